/*
 * Checks the effects that cover the screen, run an action while nothing can be seen, and uncover
 * it again. Note makes an action that adds a letter to story, so the tests can tell when actions
 * ran and in which order. Middle reads the pixel in the centre of the captured screen, which shows
 * whether the cover is really there.
 */
#include "platform/system/Time.h"
#include "ui/framework/TransferViewEffect.h"
#include "ui/kit/Kit.h"

namespace {

class Transitions : public Kit {
 protected:
  static TransferViewEffect& effect() { return TransferViewEffect::Instance(); }
  static Color Middle() {
    auto picture = Screen::Capture();
    return picture->pixel(picture->width() / 2, picture->height() / 2);
  }
  static constexpr Color kBlue{0, 0, 1, 1};
  std::string story;
  Callback<> Note(std::string what) {
    return {Forever, [this, what] { story += what; }};
  }
};

TEST_F(Transitions, TheActionRunsWhileTheScreenIsCovered) {
  effect().showFadeChangeViewEffect(kBlue, Note("a"));
  StepFor(0.13);
  EXPECT_EQ(story, "");
  StepFor(0.05);
  EXPECT_EQ(story, "a");
  Color covered = Middle();
  EXPECT_GT(covered.b, 0.7f);
  EXPECT_LT(covered.r, 0.1f);
  EXPECT_TRUE(effect().isPlaying());
  StepFor(0.25);
  EXPECT_FALSE(effect().isPlaying());
}

TEST_F(Transitions, WhoeverIsInterruptedGetsTheActionAtOnce) {
  effect().showFadeChangeViewEffect(kBlue, {Forever, [&] {
                                              story += "a";
                                              effect().showFadeChangeViewEffect(
                                                  kBlue, Note("b"));  // nobody's action may be lost
                                            }});
  StepFor(0.05);
  // This call finishes the first fade early: its action adds a and starts a fade with b, which is
  // cut short in turn and adds b. Only c is left to wait.
  effect().showFadeChangeViewEffect(kBlue, Note("c"));
  EXPECT_EQ(story, "ab");
  // From an open screen 0.13 s is too short, as the test above shows. Here the cover had already
  // closed for 0.05 s.
  StepFor(0.13);  // the rest of the way takes its share of the time
  EXPECT_EQ(story, "abc");
}

TEST_F(Transitions, ABandSweepsInRealTime) {
  // At four times the speed, 0.9 s would count as 3.6 s and the action would have run long before
  // the checks below.
  Time::SetScale(4);
  for (auto direct : {BlackMovingEffectDirect::LEFT, BlackMovingEffectDirect::RIGHT}) {
    story.clear();
    effect().showBlackMovingChangeViewEffect(direct, Note("a"));
    StepFor(0.3);
    Save(direct == BlackMovingEffectDirect::LEFT ? "sweep-left" : "sweep-right");
    StepFor(0.6);
    EXPECT_EQ(story, "");
    EXPECT_LT(Middle().g, 0.01f);
    StepFor(0.4);
    EXPECT_EQ(story, "a");
    EXPECT_FALSE(effect().isPlaying());
  }
}

}  // namespace
