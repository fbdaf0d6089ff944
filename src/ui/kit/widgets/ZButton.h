#pragma once

#include "platform/motion/Tween.h"
#include "platform/widgets/Widgets.h"
#include "ui/kit/widgets/ZButtonGroup.h"

// A button that gives way under the finger, can wait for an answer, carry a red point and be one of a
// ZButtonGroup:
//
//   <object class="ZButton" field="m_btnClaim" size="200 56" text="Claim" click="OnClickClaim"/>
//
//   m_btnClaim->loading = true;  // grey, and deaf to touches
//
// A layout may put more into it, each shown in its own state only, and say how each state looks.
class ZButton : public Button {
 public:
  enum class VisualState { Normal, Hovered, Pressed, Disabled };

  // What a state makes of the button's own colours and size. A layout gives a brightness and a size, or red,
  // green, blue and a size: pressedStyle="0.9 0.95".
  struct VisualStyle {
    Color tintMultiplier;
    Vec3 scaleMultiplier{1, 1, 1};
    friend bool operator==(const VisualStyle&, const VisualStyle&) = default;
    friend bool Parse(std::string_view text, VisualStyle& out);
  };

  SETTING(bool, loading, false);
  SETTING(bool, blockClickWhenLoading, true);
  SETTING(bool, redPointVisible, false);
  SETTING(bool, useDisabledGrayscale, true);  // in place of the disabled style's tint
  SETTING(VisualStyle, normalStyle, {});
  SETTING(VisualStyle, hoveredStyle, {{1.06f, 1.06f, 1.06f}});
  SETTING(VisualStyle, pressedStyle, {{0.92f, 0.92f, 0.92f}, {0.96f, 0.96f, 1}});
  SETTING(VisualStyle, disabledStyle, {});
  SETTING(double, stateTransitionDuration, 0.12);
  SETTING(double, pressTransitionDuration, 0.06);
  SETTING(float, clickSoundVolume, 1);  // of the player's own volume
  SETTING(float, clickSoundPitch, 1);
  OPTIONAL_FIELD(Object, tintTargets);      // all widgets in it; without one, the background
  OPTIONAL_FIELD(Object, animationTarget);  // what is scaled; without one, all that is seen of the button
  OPTIONAL_FIELD(Object, grayscaleTarget);  // without one, the button
  OPTIONAL_FIELD(Object, normalObjects);
  OPTIONAL_FIELD(Object, hoveredObjects);
  OPTIONAL_FIELD(Object, pressedObjects);
  OPTIONAL_FIELD(Object, disabledObjects);
  OPTIONAL_FIELD(Object, loadingObjects);
  OPTIONAL_FIELD(Object, redPointObjects);
  OPTIONAL_FIELD(ZButtonGroup, groupOverride);  // for one that stands elsewhere than below its group

  VisualState CurrentVisualState() const;
  ZButtonGroup* Group() const;
  int GroupIndex() const;  // -1 without a group
  bool Click();            // false when it cannot be clicked now

  void Configure(const Attributes& attributes) override;
  void Created() override;
  void OnClick() override { Click(); }
  CALLS(ZButton)

 protected:
  bool CanInteract() const override { return interactable && !(loading && blockClickWhenLoading); }
  void ShowState() override;

 private:
  // One number of a colour or size.
  struct Styled {
    float plain = 0, shown = 0;  // without any style, and as the last one has left it
    float With(float now, float factor);
  };
  struct Tinted {
    Ref<Widget> widget;
    Styled r, g, b, a;
  };
  void ChangeTo(const VisualStyle& style, double seconds);
  void Wear(const VisualStyle& style);

  std::vector<Tinted> tinted_;
  Styled width_, height_, depth_;
  VisualStyle worn_, wanted_;
  std::optional<Tween> transition_;
  bool grey_ = false;
};
