#pragma once

#include "platform/Widgets.h"

// A button that gives way under the finger, can wait for an answer, carry a red point and be one of a
// ZButtonGroup:
//
//   <object class="ZButton" field="m_btnClaim" size="200 56" text="Claim" click="OnClickClaim"/>
//
//   m_btnClaim->loading = true;  // grey, and deaf to touches
//
// A layout may put more into it, each shown in its own state only.
class ZButton : public Button {
 public:
  enum class VisualState { Normal, Hovered, Pressed, Disabled };

  SETTING(bool, loading, false);
  SETTING(bool, blockClickWhenLoading, true);
  SETTING(bool, redPointVisible, false);
  SETTING(bool, useDisabledGrayscale, true);
  SETTING(float, pressedScale, 0.96f);
  OPTIONAL_FIELD(Object, normalObjects);
  OPTIONAL_FIELD(Object, hoveredObjects);
  OPTIONAL_FIELD(Object, pressedObjects);
  OPTIONAL_FIELD(Object, disabledObjects);
  OPTIONAL_FIELD(Object, loadingObjects);
  OPTIONAL_FIELD(Object, redPointObjects);

  VisualState CurrentVisualState() const;

  void Configure(const Attributes& attributes) override;
  void Created() override { ShowState(); }
  void OnClick() override;
  CALLS(ZButton)

 protected:
  bool CanInteract() const override { return interactable && !(loading && blockClickWhenLoading); }
  bool LooksGrey() const override { return useDisabledGrayscale && !CanInteract(); }
  void ShowState() override;

 private:
  Ref<Object> look_;  // shrinks, while the touch area around it stays as it is
  float scale_ = 1;
};
