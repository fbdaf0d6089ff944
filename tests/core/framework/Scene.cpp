/*
 * Checks the parts of the framework that live in a scene: components limited to one instance, the
 * Loom that runs actions later, the bridge from callbacks to tasks, and a helper for layers. Time
 * moves only when a test steps the stage, so what has run after each step can be stated exactly.
 * The Loom tests queue actions made by Say, which append to one shared text, and the order of its
 * words is the order of execution.
 */
#include "Harness.h"
#include "core/framework/Async.h"
#include "core/framework/Loom.h"
#include "core/framework/SceneUtil.h"
#include "core/framework/SingletonBehaviour.h"
#include "platform/system/Time.h"

namespace {

using namespace ZFramework::Utilities;

struct Weather : SingletonBehaviour<Weather> {
  CALLS(Weather)
};

using SingletonBehaviourTest = Harness;

TEST_F(SingletonBehaviourTest, ThereIsOneAtATime) {
  Weather& placed = Object::Create("sky").Add<Weather>();
  EXPECT_EQ(&Weather::Instance(), &placed);
  Object& other = Object::Create("other");
  other.Add<Weather>();
  // The surplus component is removed, but the object it was added to lives on.
  EXPECT_EQ(other.Get<Weather>(), nullptr);
  EXPECT_TRUE(other.alive());

  placed.object().DestroyNow();
  // With the placed one destroyed, Instance makes a new one on an object named after the type.
  EXPECT_EQ(Weather::Instance().object().name(), "Weather");
}

class FrameworkLoom : public Harness {
 protected:
  // The callback captures this, so it must not run after the fixture is gone.
  Callback<> Say(std::string word) {
    return {Forever, [this, word] { said += word + " "; }};
  }
  std::string said;
};

TEST_F(FrameworkLoom, NextFrameComesBeforeWhatIsDue) {
  Loom::RunAfterDelay(Say("five"), 5, false);
  Loom::RunAfterDelay(Say("three"), 3, false);
  Loom::RunAfterDelay(Say("now"), 0, true);
  Loom::RunNextFrame({Forever, [&] {
                        Say("next")();
                        // An action queued while the queue is being run waits for the following
                        // frame, so it can't keep the current one going without end.
                        Loom::RunNextFrame(Say("later"));
                      }});
  // An empty callback has to be accepted and skipped.
  Loom::RunNextFrame({});
  Stage::Step(0.1);
  EXPECT_EQ(said, "next now ");
  Stage::Step(0.1);
  EXPECT_EQ(said, "next now later ");
  Stage::Step(10);
  // Both delays run out within this one long step, and the actions then run in the order they were
  // added, not by due time.
  EXPECT_EQ(said, "next now later five three ");
}

TEST_F(FrameworkLoom, DelaysFollowTheClockThatWasChosen) {
  // At scale 0 the game clock stands still, so only what was queued with true, for real time, can
  // come due.
  Time::SetScale(0);
  Loom::RunAfterDelay(Say("game"), 1, false);
  Loom::RunAfterDelay(Say("real"), 1, true);
  Task<> game = Loom::WaitForTime(1, false), real = Loom::WaitForTime(1, true), next = Loom::WaitNextFrame();
  Stage::Step(0.5);
  EXPECT_TRUE(next.done());
  // Only half of the real second has passed, whereas waiting for a frame needs no time at all.
  EXPECT_TRUE(real.running());
  StepFor(1);
  EXPECT_TRUE(real.done());
  Time::SetScale(1);
  EXPECT_EQ(said, "real ");
  EXPECT_TRUE(game.running());
  StepFor(1.1);
  EXPECT_TRUE(game.done());
  EXPECT_EQ(said, "real game ");
}

TEST_F(FrameworkLoom, AnActionThatThrowsTakesNoOtherWithIt) {
  Callback<> fail{Forever, [] { throw std::runtime_error("torn"); }};
  Loom::RunNextFrame(fail);
  Loom::RunNextFrame(Say("next"));
  Loom::RunAfterDelay(fail, 0, false);
  Loom::RunAfterDelay(Say("due"), 0, false);
  // The failing action stands first in both the next-frame queue and the delayed one, so its error
  // is logged twice.
  ExpectLogged("torn");
  ExpectLogged("torn");
  Stage::Step(0.1);
  EXPECT_EQ(said, "next due ");
}

TEST_F(FrameworkLoom, ASceneCanBringItsOwnButNoSecondOne) {
  Loom& placed = Object::Create("scheduler").Add<Loom>();
  EXPECT_EQ(&Loom::Current(), &placed);
  placed.Init();
  Ref<Object> next = &Object::Create("next");
  next->Add<Loom>();
  // Here the whole object goes with the second Loom, unlike SingletonBehaviour, which gives up
  // only the component.
  EXPECT_FALSE(next);
}

using AsyncTest = Harness;

TEST_F(AsyncTest, AnOperationWithACallbackBecomesATask) {
  Callback<std::string> finish;
  auto join = [&](std::string a, std::string b, Callback<std::string> done) {
    // Keeping a copy lets the test finish the operation after join has returned, or a second time.
    finish = done;
    if (a != "wait") done(a + b);
  };
  EXPECT_EQ(Async::Run<std::string>(join, "1", "2").result(), "12");
  // The first task already has its result, and a second one is refused at the caller.
  EXPECT_THROW(finish("again"), std::logic_error);

  Task<std::string> waiting = Async::Run<std::string>(join, "wait", "");
  EXPECT_TRUE(waiting.running());
  finish("late");
  EXPECT_EQ(waiting.result(), "late");

  EXPECT_TRUE(Async::Run([](Callback<> done) { done(); }).done());
  // An exception thrown while the operation starts doesn't escape Run; it is kept in the task and
  // comes out at result.
  Task<> failed = Async::Run([](Callback<>) { throw std::runtime_error("torn"); });
  EXPECT_THROW(failed.result(), std::runtime_error);
}

using SceneUtilTest = Harness;

TEST_F(SceneUtilTest, LayersReachHiddenObjects) {
  Object& top = Object::Create("top");
  Object& low = Object::Create("low", &Object::Create("middle", &top));
  low.Hide();
  Utility::SetLayerRecursive(top, "Battle");
  EXPECT_EQ(low.renderLayer, "Battle");
}

}  // namespace
