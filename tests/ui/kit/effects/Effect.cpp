/*
 * Checks effects that are made from layouts, report by callback and then vanish, and one that
 * keeps a picture of part of the screen. The timing tests write a small layout to temporary
 * assets, collect the callbacks in one text and step the clock past each moment. The others show
 * floating numbers over a running scene, and compare single pixels after the source of the picture
 * has been hidden.
 */
#include "ui/kit/effects/Effect.h"

#include "TempAssets.h"
#include "Tour.h"
#include "platform/motion/DesignedTween.h"
#include "ui/kit/Kit.h"
#include "ui/kit/effects/InvertedEffect.h"

namespace {

class UIEffects : public Harness {
 protected:
  // The tween of one second sets the length of the effect; the given attributes set when it
  // reports. The callbacks capture the fixture, so they can add to the text even after this method
  // has returned.
  Effect& Make(std::string_view times) {
    assets_.Write(
        "Effects/spark.xml",
        fmt::format("<object class='Effect' {}><sprite class='TweenAlpha' to='1' duration='1'/></object>",
                    times));
    // Each test writes the same path with other times, so a layout remembered from before must not
    // be used.
    Layout::Forget();
    Effect* made = nullptr;
    Effect::Create("spark", {Forever, [&](Effect* effect) { made = effect; }});
    // Relies on Create having called back before it returned; otherwise the pointer would still be
    // null.
    made->m_pfunTrigger = {Forever, [this] { told += "trigger "; }};
    made->m_pfunCallback = {Forever, [this] { told += "callback "; }};
    return *made;
  }
  TempAssets assets_;
  std::string told;
};

TEST_F(UIEffects, TellsItsTimesOnceAndGoesAway) {
  Ref<Effect> effect = &Make("m_fTriggerTime='0.3' m_fPreparation='0.6'");
  // The steps add up to 0.4, 0.8 and 1.3 seconds: past the trigger at 0.3, past the callback at
  // 0.6 and past the end at 1.
  StepFor(0.4);
  EXPECT_EQ(told, "trigger ");
  StepFor(0.4);
  EXPECT_EQ(told, "trigger callback ");
  StepFor(0.5);
  EXPECT_EQ(told, "trigger callback ");
  EXPECT_FALSE(effect);
}

TEST_F(UIEffects, WithoutATimeItCallsBackAtItsEndAndMayBePlayedAgain) {
  // A preparation of 0 sets no moment of its own, so nothing is told at 0.8 seconds and the
  // callback comes with the end. The object is then hidden, not destroyed, and can be played
  // again.
  Effect& effect = Make("m_fPreparation='0' doNotDestory='true'");
  StepFor(0.8);
  EXPECT_EQ(told, "");
  StepFor(0.4);
  EXPECT_EQ(told, "callback ");
  EXPECT_FALSE(effect.object().shown());
  effect.m_pfunCallback = {Forever, [this] { told += "never"; }};
  effect.Play();
  StepFor(0.5);
  // Stopped halfway through the second run, which must not count as reaching the end.
  effect.Stop();
  StepFor(1);
  EXPECT_EQ(told, "callback ");
}

TEST_F(UIEffects, OfTheConsoleEditionStandWhereTheyAreWanted) {
  assets_.Write("Console/effects/spark.xml", "<object class='Effect'/>");
  Object& place = Object::Create("place");
  // A name without a layout still gets its callback, with a null effect, so a caller is not left
  // waiting.
  for (const char* name : {"spark", "unknown"}) {
    Effect::CreateConsoleEffect(
        name, &place, {Forever, [&](Effect* effect) { told += effect ? effect->object().path() : " none"; }});
  }
  EXPECT_EQ(told, "place/spark none");
}

// As a battle will show them, over something that moves.
TEST_F(Tour, FloatingNumbers) {
  StepFor(1);
  struct Case {
    std::string_view name;
    int number;
    std::string_view shown;
    bool critical = false;
  };
  std::vector<Ref<Object>> effects;
  // Damage and shield show the number's own minus, gains get a plus, and 0 has no sign. Six
  // numbers 180 apart reach from -450 to 450.
  for (float x = -450; auto [name, number, shown, critical] : {Case{"damage", -25, "-25"},
                                                               {"damage", -140, "-140", true},
                                                               {"damage", 0, "0"},
                                                               {"heal", 25, "+25"},
                                                               {"shield", -30, "-30"},
                                                               {"ATup", 15, "+15"}}) {
    Effect::Create(fmt::format("fx_floatnumber_{}", name), {Forever, [&](Effect* effect) {
                                                              Object& object = effect->object();
                                                              object.SetParent(UISystem::uiCamera());
                                                              object.SetPosition({x, 60, -900});
                                                              object.Call("SetNumber", number);
                                                              object.Call("SetCritical", critical);
                                                              EXPECT_EQ(*object.GetBelow<Label>()->text,
                                                                        shown);
                                                              effects.push_back(&object);
                                                            }});
    x += 180;
  }
  Film("floating-numbers", 1.2);
  // The Refs turn empty when their objects are destroyed, so this shows that all the numbers have
  // gone by themselves.
  EXPECT_TRUE(std::ranges::none_of(effects, [](auto& effect) { return bool(effect); }));
}

using KitEffects = Kit;

// A red square stands to the right of the middle; the picture shows it on its left half when the place that
// it is taken around lies further to the right.
TEST_F(KitEffects, KeepsWhatTheScreenShows) {
  auto layout = Layout::Parse(R"(
      <object><panel>
        <sprite name="red" sprite="white" at="160 0" size="80 80" color="ff0000"/>
        <object class="InvertedEffect" m_Size="0.5" at="-200 0">
          <object field="m_Cam" at="400 0"/>
          <texture field="m_QuadObj"/>
        </object>
      </panel></object>)",
                              "frozen");
  Object& made = layout->Create(camera);
  auto& frozen = *made.GetBelow<InvertedEffect>();
  EXPECT_EQ(frozen.m_QuadObj->size(), (Vec2{320, 320}));
  frozen.setRender();
  // Hidden after the picture was taken, so red on the screen can come only from the picture.
  made.Descendant("red")->Hide();
  Save("frozen");
  const auto screen = Screen::Capture();
  const auto at = [&](Vec2 point) {
    const Vec2 pixel = Screen::ToPixels(point);
    return screen->pixel(static_cast<int>(pixel.x), static_cast<int>(pixel.y));
  };
  // The place it is taken around is -200 + 400 = 200. The red square at 160 lies 40 to its left,
  // and so appears at -200 - 40 = -240.
  EXPECT_EQ(at({-240, 0}), (Color{1, 0, 0, 1}));
  // Red here would mean that the picture is mirrored.
  EXPECT_NE(at({-160, 0}), (Color{1, 0, 0, 1}));
  EXPECT_NE(at({160, 0}), (Color{1, 0, 0, 1}));
}

}  // namespace
