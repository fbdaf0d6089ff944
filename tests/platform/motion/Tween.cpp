/*
 * Checks tweens from the single value up to whole sequences. Tests start a tween, step the stage
 * by known times and compare the value with the one worked out by hand, while a log of words shows
 * which end calls ran and in what order. The same rules are then tried from tasks that wait for a
 * tween, from tweens written in a layout and from sequences. Much of it is about endings: exact
 * end values, and silence after a stop or a destroyed object.
 */
#include "platform/motion/Tween.h"

#include "Harness.h"
#include "platform/motion/DesignedTween.h"
#include "platform/motion/Sequence.h"
#include "platform/scene/Layout.h"
#include "platform/scene/Task.h"
#include "platform/system/Time.h"
#include "platform/widgets/Sprite.h"
#include "platform/widgets/UIPanel.h"

namespace {

// Stands in for a game window: its task waits for two tweens in turn, OnFinished is called by name
// from a layout, and m_glow may stay unbound.
struct Window : Component {
  Task<> Show() {
    co_await Tween::Position(this, {10, 0}, 0.5);
    log += "there ";
    co_await Tween::Number(this, 0, 1, 0.5, [](double) {});
    log += "counted ";
  }
  void OnFinished() { log += "finished "; }
  CALLS(Window, OnFinished)
  OPTIONAL_FIELD(Sprite, m_glow);
  std::string log;
};

class TweenTest : public Harness {
 protected:
  Object& object = Object::Create("object");
  float x() const { return object.position().x; }
  // The word is copied into the callback, which may run long after this call has returned.
  Callback<> Note(std::string word) {
    return {Forever, [this, word] { log += word + " "; }};
  }
  std::string log;
};

TEST_F(TweenTest, MovesFromWhereItIsAndEndsExactlyThere) {
  object.SetPosition({1, 0});
  Tween::Position(object, {0.3f, 7}, 1).then(Note("end"));
  Stage::Step(0.5);
  EXPECT_FLOAT_EQ(x(), 0.65f);
  StepFor(0.48);
  EXPECT_EQ(log, "");
  StepFor(0.1);
  // Compared exactly: the last frame must set the target itself and not a sum of small steps.
  EXPECT_EQ(object.position(), Vec3(0.3f, 7));
  EXPECT_EQ(log, "end ");
}

TEST_F(TweenTest, EasesMeetBothEndsAndTheirOwnMiddle) {
  // Each value is the ease a quarter of the way through. InCubic gives 0.25 cubed, 0.015625, and
  // OutCubic 1 - 0.75 cubed, 0.578125.
  const std::pair<Ease, double> quarters[] = {
      {Ease::Linear, 0.25},         {Ease::InQuad, 0.0625},    {Ease::OutQuad, 0.4375},
      {Ease::InOutQuad, 0.125},     {Ease::InCubic, 0.015625}, {Ease::OutCubic, 0.578125},
      {Ease::InOutCubic, 0.0625},   {Ease::InSine, 0.0761205}, {Ease::OutSine, 0.3826834},
      {Ease::InOutSine, 0.1464466},
  };
  for (auto [ease, quarter] : quarters) {
    std::vector<double> seen;
    Tween::Number(&object, 0, 1, 1, [&](double now) { seen.push_back(now); }).ease(ease);
    for (int i = 0; i < 6; ++i) Stage::Step(0.25);
    // Six steps but four values: after the one that reaches 1 the function is not called again.
    ASSERT_EQ(seen.size(), 4u);
    EXPECT_NEAR(seen[0], quarter, 1e-6);
    EXPECT_EQ(seen[3], 1);
  }
}

TEST_F(TweenTest, ACurveGoesThroughItsPoints) {
  // The curve gives the share of the way at each moment. It is halfway up at 0.125, hence 50, and
  // ends at 0, so the object finishes where it started and not at 100.
  Tween::Position(object, {100, 0}, 1).curve({{0, 0}, {0.25f, 1}, {0.75f, 1}, {1, 0}});
  for (float expected : {50, 100, 100, 100, 100, 100, 50, 0}) {
    Stage::Step(0.125);
    EXPECT_FLOAT_EQ(x(), expected);
  }
}

TEST_F(TweenTest, StylesGoOnUntilStopped) {
  Object& other = Object::Create("other");
  Tween::Position(object, {4, 0}, 4).style(TweenStyle::Loop).then(Note("never"));
  Tween pulse = Tween::Position(other, {4, 0}, 4).style(TweenStyle::BackAndForth);
  std::string path;
  for (int i = 0; i < 10; ++i) {
    Stage::Step(1);
    path += fmt::format("{}{} ", x(), other.position().x);
  }
  // Each pair is the looping object, then the one going back and forth. At the fourth second the
  // first is back at 0 while the second has reached 4 and turns.
  EXPECT_EQ(path, "11 22 33 04 13 22 31 00 11 22 ");
  Tween::StopAll(&object);
  pulse.Stop();
  Stage::Step(1);
  EXPECT_EQ(x(), 2);
  EXPECT_EQ(other.position().x, 2);
  EXPECT_EQ(log, "");
}

TEST_F(TweenTest, PlaysReversesAndResets) {
  // After 1 second the delay has used up half, so the tween is halfway, at 5.
  Tween tween = Tween::Position(object, {10, 0}, 1).from(0).delay(0.5).then(Note("in"));
  Stage::Step(1);
  EXPECT_FLOAT_EQ(x(), 5);
  tween.Reverse();
  Stage::Step(0.25);
  EXPECT_FLOAT_EQ(x(), 2.5);
  EXPECT_EQ(log, "");
  Stage::Step(0.25);
  EXPECT_EQ(x(), 0);
  EXPECT_EQ(log, "in ");
  EXPECT_FALSE(tween.running());
  // An end call is used up when it has run, so a second run needs its own; "in" is not heard
  // again.
  tween.then(Note("again"));
  tween.Play();
  StepFor(1.1);
  EXPECT_EQ(x(), 10);
  EXPECT_EQ(log, "in again ");
  tween.Reset();
  EXPECT_EQ(x(), 0);
  tween.Play();
  Stage::Step(0.4);
  EXPECT_EQ(x(), 0);  // its delay, anew
}

TEST_F(TweenTest, FollowsTheGamesTimeOrTheRealOne) {
  Time::SetScale(4);
  Object& other = Object::Create("other");
  Stage::Step(0);
  Tween::Position(object, {8, 0}, 8);
  Tween::Position(other, {8, 0}, 8).realTime();
  // With the scale at 4 one real second is four of the game: the first tween gets to 4, the one in
  // real time to 1.
  Stage::Step(1);
  EXPECT_EQ(x(), 4);
  EXPECT_EQ(other.position().x, 1);
}

TEST_F(TweenTest, StandsStillWhileHidden) {
  Object& parent = Object::Create("parent");
  object.SetParent(&parent);
  Tween::Position(object, {2, 0}, 2);
  Stage::Step(1);
  // Hiding the parent is enough to hold the tween. The five seconds do not count, and it goes on
  // from 1.
  parent.Hide();
  StepFor(5);
  EXPECT_EQ(x(), 1);
  parent.Show();
  Stage::Step(1);
  EXPECT_EQ(x(), 2);
}

TEST_F(TweenTest, EndsSilentlyWithItsObjectOrOwner) {
  Object& owner = Object::Create("owner");
  Object& other = Object::Create("other");
  // The owner is another object than the one moved. When it is destroyed the tween stops, though
  // its target is still there.
  Tween::Position(object, {1, 0}, 1).owner(&owner).then(Note("object"));
  Tween::Position(other, {1, 0}, 1).then(Note("other"));
  owner.DestroyNow();
  other.DestroyNow();
  StepFor(2);
  EXPECT_EQ(x(), 0);
  EXPECT_EQ(log, "");
}

TEST_F(TweenTest, TheLaterTweenOfAThingHasIt) {
  Tween::Position(object, {10, 0}, 1).then(Note("first"));
  Tween glow = Tween::Scale(object, 2, 0.1).style(TweenStyle::Loop);
  Stage::Step(0.5);
  // Takes the position over from the first tween, which no longer moves anything but still reports
  // when its own second is up. The looping scale has no end to wait for, so the new one stops it.
  Tween::Position(object, {0, 0}, 0.25).then(Note("second"));
  Tween::Scale(object, 1, 0.25);
  StepFor(2);
  EXPECT_EQ(x(), 0);  // the first did not take it back
  EXPECT_EQ(log, "second first ");
  EXPECT_FALSE(glow.running());
}

TEST_F(TweenTest, AnEndCallMayDoAnything) {
  // Starts tweens while the stage is busy ending others. The log is set after the hundred are made
  // and still reads "started " after the step, so none of them ends within it.
  Tween::Position(object, {1, 0}, 1).then({Forever, [this] {
                                             for (int i = 0; i < 100; ++i)
                                               Tween::Scale(object, 3, 0)
                                                   .then(Note(""));  // more than there is room for
                                             Tween::Position(object, {5, 0}, 1).from({2, 0});
                                             log = "started ";
                                           }});
  // The Ref turns empty when its object is destroyed, here by the end call of the object's own
  // tween.
  Ref<Object> doomed = &Object::Create("doomed");
  Tween::Scale(doomed, 2, 1).then({Forever, [&] { doomed->DestroyNow(); }});
  Tween::Rotation(object, {0, 0, 90}, 1).then({Forever, [] { throw std::runtime_error("on purpose"); }});
  // The exception is caught and logged, and the other end calls of the same step still run.
  ExpectLogged("end of a tween: on purpose");
  Stage::Step(1);
  EXPECT_EQ(log, "started ");
  EXPECT_EQ(x(), 2);
  EXPECT_FALSE(doomed);
  Stage::Step(1);
  EXPECT_EQ(x(), 5);

  Tween::Number(&object, 0, 1, 1, [](double) {
    throw std::runtime_error("in its middle");
  }).then(Note("never"));
  // The function throws on its first call, which ends the tween: no second call, and no end call.
  ExpectLogged("tween of object: in its middle");  // once
  StepFor(2);
  EXPECT_EQ(log.find("never"), log.npos);
}

TEST_F(TweenTest, TasksWaitForTweens) {
  Window& window = object.Add<Window>();
  Task<> show = window.Show();
  StepFor(0.6);
  EXPECT_EQ(window.log, "there ");
  StepFor(0.6);
  EXPECT_EQ(window.log, "there counted ");
  EXPECT_TRUE(show.done());

  Task<> stopped = window.Show();
  Stage::Step(0.1);
  Tween::StopAll(&window);
  Stage::Step(0.1);
  Stage::Step(0.1);
  // A task whose tween was stopped is neither running nor done: it is given up at its wait, and
  // what follows there is not executed.
  EXPECT_FALSE(stopped.running());
  EXPECT_FALSE(stopped.done());
}

TEST_F(TweenTest, ChangesWhatWidgetsShow) {
  auto& panel = object.Add<UIPanel>();
  auto& sprite = Object::Create("sprite", &object).Add<Sprite>();
  Tween::Alpha(object, 0.5f, 1);
  // Halfway from white the colour is 1, 0.5, 0.5 with an alpha of 0.625. The tween started at its
  // end changes only the alpha, so the red stays.
  Tween::Color(sprite, {1, 0, 0, 0.25f}, 1).then({Forever, [&] { Tween::Alpha(&sprite, 1, 1); }});
  Tween::Fill(sprite.object(), 0, 1).from(0.8f);
  Stage::Step(0.5);
  EXPECT_EQ(panel.alpha, 0.75f);
  EXPECT_EQ(*sprite.color, (Color{1, 0.5f, 0.5f, 0.625f}));
  EXPECT_FLOAT_EQ(sprite.fill, 0.4f);
  StepFor(2);
  EXPECT_EQ(*sprite.color, (Color{1, 0, 0, 1}));
  // The object has a panel but no sprite of its own, so there is nothing to fill.
  EXPECT_THROW(Tween::Fill(object, 1, 1), std::invalid_argument);

  Window& window = object.Add<Window>();
  EXPECT_THROW(Tween::Scale(window.m_glow, 1, 1), Gone);  // a field that is not bound
  window.m_glow = &sprite;
  Tween::Scale(window.m_glow, {3, 2, 1}, 0);
  // A tween of no duration still waits for a step, but one of no length is enough.
  Stage::Step(0);
  EXPECT_EQ(sprite.object().scale(), Vec3(3, 2, 1));
}

TEST_F(TweenTest, LayoutsCarryTweens) {
  Object& root = Layout::Parse(R"(<object class="Window">
    <object name="bar" class="TweenPosition" from="-100 0" to="0 0" duration="0.5" finished="OnFinished"/>
    <sprite name="glow" class="TweenAlpha" from="1" to="0" style="backAndForth" duration="0.8" autoplay="true"/>
    <object name="lid" class="TweenRotation" from="0" to="90" ease="inOutSine"/>
    <object name="star" class="TweenScale" from="0" to="2 3 1"/>
  </object>)",
                               "Window")
                     ->Create(nullptr);
  // Only the glow has autoplay; the bar waits for Play.
  auto& slide = *root.Child("bar")->Get<TweenPosition>();
  const auto place = [&] { return slide.object().position().x; };
  std::string& told = root.Get<Window>()->log;

  slide.Reset();
  EXPECT_EQ(place(), -100);
  slide.Play().then(Note("in"));
  StepFor(0.6);
  EXPECT_EQ(place(), 0);
  EXPECT_EQ(told, "finished ");
  slide.Reverse();
  StepFor(0.3);
  // Stops the tween on its way back. The start is then changed, and once enabled it runs on to the
  // new one, -200.
  slide.Enable(false);
  const float stands = place();
  StepFor(0.6);
  EXPECT_EQ(place(), stands);
  slide.from = Vec3(-200, 0);
  slide.Enable(true);
  StepFor(0.5);
  EXPECT_EQ(place(), -200);
  // The function named in the layout is told of both ends, while the callback given to then hears
  // only the first.
  EXPECT_EQ(told, "finished finished ");
  EXPECT_EQ(log, "in ");

  // The steps above come to 2 seconds, or two and a half times 0.8.
  EXPECT_NEAR(root.Child("glow")->Get<Sprite>()->alpha(), 0.5,
              0.05);  // two seconds: there, back, half the way
}

TEST_F(TweenTest, SequencesKeepTheirSeconds) {
  Window& window = object.Add<Window>();
  Object& badge = Object::Create("badge", &object);
  badge.Hide();
  Sequence show(&window);
  show.At(0.5, [&] {
    badge.Show();
    log += "shown ";
  });
  show.At(0, Tween::Position(badge, {10, 0}, 1));  // goes on though the badge is hidden
  // Append places this at the length so far, 1 second, and it runs after the tween has set its
  // last value: hence 10.
  show.Append([&] { log += fmt::format("end at {} ", badge.position().x); });
  EXPECT_EQ(show.length(), 1);
  Stage::Step(0.5);
  EXPECT_EQ(log, "shown ");
  EXPECT_EQ(badge.position().x, 5);
  Stage::Step(0.5);
  EXPECT_EQ(log, "shown end at 10 ");
}

}  // namespace
