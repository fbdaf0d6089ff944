/*
 * Checks how long effects live and how often they report their end. EffectTest writes layouts as
 * temporary assets, EffectLife::Show creates them by name, and the callback from Count adds to one
 * counter, so a report too many shows as well as a missing one.
 */
#include "Harness.h"
#include "TempAssets.h"
#include "platform/motion/EffectLife.h"
#include "platform/motion/SpriteAnimation.h"
#include "platform/widgets/Sprite.h"

namespace {

class EffectTest : public Harness {
 protected:
  void Write(const std::string& name, std::string_view text) {
    assets_.Write("Effects/" + name + ".xml", text);
  }
  Callback<> Count() {
    return {Forever, [this] { ++over; }};
  }
  int over = 0;

 private:
  TempAssets assets_;
};

TEST_F(EffectTest, AnAnimationShowsItsPicturesInTime) {
  Object& object = Object::Create("flash");
  auto& sprite = object.Add<Sprite>();
  auto& animation = object.Add<SpriteAnimation>();
  animation.frames = std::vector<std::string>{"a", "b", "c"};
  animation.rate = 4;
  auto pictures = [&] {
    std::string seen;
    for (int i = 0; i < 5; ++i) {
      Stage::Step(0.25);
      seen += *sprite.sprite;
    }
    return seen;
  };
  animation.Play();
  EXPECT_EQ(*sprite.sprite, "a");
  // Play shows the first picture at once, so the steps of 0.25 seconds see it only when the loop
  // comes round again. Without a loop the last picture stays.
  EXPECT_EQ(pictures(), "bcccc");
  EXPECT_FALSE(animation.playing());
  animation.loop = true;
  animation.Play();
  EXPECT_EQ(pictures(), "bcabc");
}

TEST_F(EffectTest, LastsAsLongAsItsLongestPartAndReportsOnce) {
  // The scale needs 1 second with its delay and the three pictures 0.75. The endless rotation must
  // not count, or the effect would never end.
  Write("fx_burst", R"(<object>
    <object class="TweenScale" from="0" to="2" duration="0.5" delay="0.5"/>
    <object class="TweenRotation" from="0" to="360" style="loop"/>
    <sprite class="SpriteAnimation" frames="a b c" rate="4"/>
  </object>)");
  Ref<Object> effect = EffectLife::Show("fx_burst", nullptr, Count());
  ASSERT_TRUE(effect);
  Stage::Step(0.1);
  StepFor(0.95);
  EXPECT_TRUE(effect);
  EXPECT_EQ(over, 0);
  StepFor(0.1);
  EXPECT_FALSE(effect);
  EXPECT_EQ(over, 1);
}

TEST_F(EffectTest, ReportsAlsoWhenMissingOrDestroyed) {
  // No object comes back, yet the callback has already run, so a caller waiting for the end is not
  // left hanging.
  EXPECT_EQ(EffectLife::Show("fx_nothing", nullptr, Count()), nullptr);
  EXPECT_EQ(over, 1);
  Write("fx_endless", R"(<object class="TweenRotation EffectLife" from="0" to="360" style="loop"/>)");
  Object* effect = EffectLife::Show("fx_endless", nullptr, Count());
  StepFor(5);
  EXPECT_EQ(over, 1);
  effect->DestroyNow();
  EXPECT_EQ(over, 2);
}

TEST_F(EffectTest, MayStayAndPlayAgain) {
  Write("fx_ready", R"(<object class="EffectLife" seconds="1" destroy="false"/>)");
  Object* effect = EffectLife::Show("fx_ready", nullptr, Count());
  StepFor(1.1);
  EXPECT_EQ(over, 1);
  auto* life = effect->Get<EffectLife>();
  EXPECT_FALSE(life->playing());
  // Given again for the second round, and before Play so that it is there when the round ends.
  life->over = Count();
  life->Play();
  StepFor(1.1);
  EXPECT_EQ(over, 2);
}

}  // namespace
