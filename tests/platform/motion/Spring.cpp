/*
 * Checks motions that settle: a spring towards a place, a punch that returns to its start, and a
 * scroll panel that comes to rest on a child. Each test steps the stage and looks at where things
 * stand and what was reported.
 */
#include "platform/motion/Spring.h"

#include "Harness.h"
#include "platform/motion/Tween.h"
#include "platform/scene/Input.h"
#include "platform/scene/Layout.h"
#include "platform/widgets/ScrollPanel.h"

namespace {

using SpringTest = Harness;

TEST_F(SpringTest, ArrivesExactlyAndMayBeSentOnFromThere) {
  Object& arrow = Object::Create("arrow");
  std::vector<float> rests;
  auto note = [&] { rests.push_back(arrow.position().y); };
  // The place is noted before the next spring starts, all within the end call of the first.
  Spring::To(arrow, {0, -100}, 40,
             {Forever, [&] { note(), Spring::To(arrow, {0, 10}, 25, {Forever, note}); }});
  Stage::Step(0.025);
  // Strength 40 for 0.025 seconds gives 1 - e^-1, or 0.632 of the way to -100.
  EXPECT_NEAR(arrow.position().y, -63.2, 0.1);
  StepFor(1);
  EXPECT_EQ(rests, (std::vector<float>{-100, 10}));

  // Stopped before any frame, the spring neither moves the arrow nor reports.
  Spring::To(arrow, {0, 500}, 8, {Forever, note}).Stop();
  StepFor(1);
  EXPECT_EQ(arrow.position().y, 10);
  EXPECT_EQ(rests.size(), 2u);
}

TEST_F(SpringTest, APunchComesBackAlsoWhenAnotherBreaksIn) {
  Object& label = Object::Create("label");
  label.SetScale(24);
  auto extremes = [&](int frames) {
    std::pair<float, float> seen{24, 24};
    for (; frames > 0; --frames) {
      Stage::Step(0.01);
      seen = {std::min(seen.first, label.scale().x), std::max(seen.second, label.scale().x)};
    }
    return seen;
  };
  Tween::Punch(label, {3, 3, 3}, 0.6);
  auto [least, most] = extremes(70);
  EXPECT_NEAR(most, 27, 0.01);
  EXPECT_NEAR(least, 22, 0.01);
  Tween::Punch(label, {3, 3, 3}, 0.6, 3, 0);
  extremes(10);
  // Breaks in after 0.1 seconds, while the label is still off its scale. It must go back to 24 and
  // not to the scale it found, or repeated punches would leave the label changed for good.
  Tween::Punch(label, {3, 3, 3}, 0.6, 3, 0);
  EXPECT_NEAR(extremes(70).first, 24, 0.001);
  EXPECT_EQ(label.scale(), Vec3(24, 24, 24));
}

TEST_F(SpringTest, AScrollPanelComesToRestOnAChild) {
  Object& wheel = Layout::Parse(R"(<scroll at="0 30" size="200 300" centreAmong="rows"><object name="rows">
      <column gap="60"><sprite name="a" size="200 50"/><sprite name="b" size="200 50"/>
        <sprite name="gone" hidden="true"/><sprite name="c" size="200 50"/></column></object></scroll>)",
                                "wheel")
                      ->Create(nullptr);
  auto& scroll = *wheel.Get<ScrollPanel>();
  std::string rests;
  scroll.onCentred = {Forever, [&] {
                        rests += scroll.centred()->name();
                        // The panel itself is at height 30, so that is where the middle of the
                        // centred child must be.
                        EXPECT_NEAR(scroll.centred()->ToWorld({}).y, 30, 0.01);
                      }};
  // The pause between moving and letting go makes the difference: after half a second the finger
  // has come to rest, while with none the panel is released in motion.
  auto drag = [&](float way, double rest) {
    Input::Press({0, 0}, 1);
    Input::Move({0, way}, 1);
    Stage::Step(0.016);
    StepFor(rest);
    Input::Release(1);
    StepFor(2);
  };
  StepFor(0.1);
  drag(35, 0.5);
  drag(55, 0.5);
  drag(25, 0);  // a throw
  scroll.Wheel(1), scroll.Wheel(1);
  StepFor(2);
  scroll.CentreOn(*wheel.Descendant("b"), true);
  EXPECT_EQ(rests, "abcab");
}

}  // namespace
