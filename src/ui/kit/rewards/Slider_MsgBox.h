#pragma once

#include "platform/motion/DesignedTween.h"
#include "ui/framework/UIMessageBox.h"

class MessageBoxContent;

// A bonus box: it slides in from the right, rests until it is touched, and leaves to the left.
class Slider_MsgBox : public UIMessageBox {
 public:
  static constexpr std::string_view kPath = "GUI/CommonWindows/BonusShowBox/BonusShowBox";

  // Puts a page in, to be filled by the caller; null when there is none of that name.
  MessageBoxContent* Init(std::string_view strName);
  void OnClick();

  void Destroy(Callback<> onFinished) override;  // at once: the way out was its animation
  void OnLoad(Navigation& navigation) override;
  void OnPresent() override;
  void Destroyed() override;
  void OnSliderIn();
  void OnSliderOut() { CloseThenReport(1); }
  CALLS(Slider_MsgBox, OnClick, OnSliderIn, OnSliderOut)

  std::vector<Callback<>> OnSliderInEvent;

  FIELD(TweenPosition, m_pobjMessageBox);  // the panel that slides
  FIELD(ClickArea, m_touch);
  OPTIONAL_FIELD(Object, m_pobjContent);  // the page

 private:
  void Slide(Vec3 to, std::string_view then);
  Vec3 outside_;  // where it comes from
};
