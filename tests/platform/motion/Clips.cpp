/*
 * Plays clips from a small layout and checks when their cues are called and where the moved object
 * stands at that moment. TestChest writes down what it hears, so one string shows order, count and
 * position together. The tests raise the speed to put many clip seconds into few frames, which
 * shows that results do not depend on the frame length.
 */
#include "platform/motion/Clips.h"

#include "Harness.h"
#include "platform/scene/Layout.h"

namespace {

class TestChest : public Component {
 public:
  void OnCue(Cue cue) {
    // Each entry is the text, the number and the lid's x at the time of the call, so "grow1@50"
    // means that the lid was at 50.
    heard += fmt::format("{}{}@{:.0f} ", cue.text, cue.number, m_lid->position().x);
    if (cue.text == "hold") m_clips->speed = 0;
  }
  void OnOver(std::string name) { heard += name + " over "; }
  Task<> OpenAndTell() {
    co_await m_clips->Play("open");
    opened = true;
  }
  CALLS(TestChest, OnCue, OnOver)

  FIELD(Clips, m_clips);
  FIELD(Object, m_lid);
  std::string heard;
  bool opened = false;
};

class ClipsTest : public Harness {
 protected:
  // Written out of the order of their time on purpose.
  static constexpr std::string_view kChest = R"(<object class="TestChest">
    <object field="m_clips" class="Clips" finished="OnOver">
      <object field="m_lid"/>
      <clip name="open" seconds="3">
        <cue second="2" call="OnCue" text="late" number="2"/>
        <step of="m_lid" change="position" to="0 0" second="1" duration="1"/>
        <step of="m_lid" change="position" from="20 0" to="100 0" duration="1"/>
        <step of="m_lid" change="shown" to="false" second="2.5"/>
        <cue second="1.5" call="OnCue" text="grow" number="1"/>
      </clip>
      <clip name="wait" seconds="1" loop="true"><cue second="0.5" call="OnCue" text="tick"/></clip>
      <clip name="track">
        <step of="m_lid" change="position" to="100 0" duration="1"/>
        <cue second="0.3" call="OnCue" text="hold"/>
      </clip>
    </object>
  </object>)";
  TestChest& chest = *Layout::Parse(kChest, "chest")->Create(nullptr).Get<TestChest>();
  Clips& clips = *chest.m_clips;
};

TEST_F(ClipsTest, ShortFramesAndOneLongFrameTellTheSame) {
  for (int frames : {1, 7, 200}) {
    chest.heard.clear();
    // The clip hides the lid at 2.5 seconds, so each round has to show it again.
    chest.m_lid->Show();
    clips.speed = 40;  // so that one frame is long enough, whatever its limit
    clips.Play("open");
    EXPECT_EQ(chest.m_lid->position().x, 20);
    // At speed 40 the frames add up to 3.2 clip seconds, enough for the 3 of the clip. At 1.5 the
    // lid is halfway from 100 to 0, hence 50.
    for (int i = 0; i < frames; ++i) Stage::Step(0.08 / frames);
    EXPECT_EQ(chest.heard, "grow1@50 late2@0 open over ") << frames;
    EXPECT_FALSE(chest.m_lid->shown());
    EXPECT_FALSE(clips.playing());
  }
}

TEST_F(ClipsTest, ALoopMissesNoRound) {
  clips.speed = 32;
  clips.Play("wait");
  Stage::Step(0.1);
  // 3.2 clip seconds in one step pass 0.5, 1.5 and 2.5, hence three ticks, and 0.2 of the fourth
  // round remains.
  EXPECT_EQ(chest.heard, "tick0@0 tick0@0 tick0@0 ");
  EXPECT_NEAR(clips.time(), 0.2, 1e-6);
}

TEST_F(ClipsTest, ACueHoldsItAtItsOwnSecond) {
  clips.speed = 20;
  clips.Play("track");
  StepFor(1);
  EXPECT_NEAR(chest.m_lid->position().x, 30, 0.01);
  clips.speed = 1;
  StepFor(1);
  EXPECT_EQ(chest.heard, "hold0@30 track over ");
}

TEST_F(ClipsTest, OneAtATime) {
  chest.OpenAndTell();
  StepFor(3.1);
  EXPECT_TRUE(std::exchange(chest.opened, false));

  chest.heard.clear();
  // Playing "mine" breaks off "open", so the waiting task never goes on. "open" had put the lid at
  // 20, and "track" has gone 0.3 of the way from there to 100 at its cue: 44.
  clips.Define("mine", [&](Sequence& clip) { clip.At(0.5, [&] { clips.Play("track"); }).At(9, [] {}); });
  chest.OpenAndTell();
  clips.Play("mine");
  StepFor(4);
  EXPECT_FALSE(chest.opened);
  EXPECT_EQ(chest.heard, "hold0@44 ");
  EXPECT_THROW(clips.Play("dance"), std::invalid_argument);
  EXPECT_EQ(clips.current(), "track");
}

TEST_F(ClipsTest, AStepThatCannotBeReadIsNamed) {
  auto problems =
      Layout::Parse(R"(<object><object name="a"/><step of="a" change="alpha" to="red"/></object>)", "bad")
          ->Check();
  ASSERT_EQ(problems.size(), 1u);
  EXPECT_EQ(problems[0], "bad.xml:1: this step cannot change to \"red\"");
}

}  // namespace
