/*
 * Plays a one second effect from a layout written for the test and checks when it reports and
 * whether it outlives its end. Make puts the wanted attributes into the layout, loads it and lets
 * both callbacks append to told. The tests step the clock to either side of the expected moments
 * and compare told.
 */
#include "ui/kit/Effect.h"

#include "Harness.h"
#include "TempAssets.h"

namespace {

class UIEffects : public Harness {
 protected:
  Effect& Make(std::string_view times) {
    assets_.Write(
        "Effects/spark.xml",
        fmt::format("<object class='Effect' {}><sprite class='TweenAlpha' to='1' duration='1'/></object>",
                    times));
    Layout::Forget();
    Effect* made = nullptr;
    Effect::Create("spark", {Forever, [&](Effect* effect) { made = effect; }});
    made->m_pfunTrigger = {Forever, [this] { told += "trigger "; }};
    made->m_pfunCallback = {Forever, [this] { told += "callback "; }};
    return *made;
  }
  TempAssets assets_;
  std::string told;
};

TEST_F(UIEffects, TellsItsTimesOnceAndGoesAway) {
  Ref<Effect> effect = &Make("m_fTriggerTime='0.3' m_fPreparation='0.6'");
  StepFor(0.4);
  EXPECT_EQ(told, "trigger ");
  StepFor(0.4);
  EXPECT_EQ(told, "trigger callback ");
  StepFor(0.5);
  EXPECT_EQ(told, "trigger callback ");
  EXPECT_FALSE(effect);
}

TEST_F(UIEffects, WithoutATimeItCallsBackAtItsEndAndMayBePlayedAgain) {
  Effect& effect = Make("m_fPreparation='0' doNotDestory='true'");
  // No preparation time is set, so the report comes with the end of the tween: not yet at 0.8 s,
  // but by 1.2 s.
  StepFor(0.8);
  EXPECT_EQ(told, "");
  StepFor(0.4);
  EXPECT_EQ(told, "callback ");
  EXPECT_FALSE(effect.object().shown());
  effect.m_pfunCallback = {Forever, [this] { told += "never"; }};
  effect.Play();
  // Stopped halfway; the second that follows runs past the point where the end would have
  // reported.
  StepFor(0.5);
  effect.Stop();
  StepFor(1);
  EXPECT_EQ(told, "callback ");
}

}  // namespace
