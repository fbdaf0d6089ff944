/*
 * Notes how widgets look, greys them and gives the look back. The controller holds one WidgetLook
 * for each widget it greyed, until it is switched off or destroyed.
 */
#include "ui/kit/widgets/ZUIGrayscaleController.h"

WidgetLook::WidgetLook(Widget& widget) : widget_(&widget), grey_(widget.grey), color_(widget.color) {
  if (auto* label = dynamic_cast<Label*>(&widget)) effectColor_ = label->effectColor;
}

void WidgetLook::Restore() const {
  if (!widget_) return;
  widget_->grey = grey_;
  auto* label = dynamic_cast<Label*>(widget_.get());
  if (!label) return;
  label->color = color_;
  label->effectColor = effectColor_;
}

void ZUIGrayscaleController::SetGrayscale(bool enabled) {
  if (grey_ == enabled || !root_) return;
  grey_ = enabled;
  if (enabled) {
    for (Widget* widget : root_->AllBelow<Widget>(!includeInactive_)) {
      looks_.emplace_back(*widget);
      widget->grey = true;
    }
  } else {
    for (const WidgetLook& look : std::exchange(looks_, {})) look.Restore();
  }
}

void ZUIGrayscaleController::Rebuild() {
  if (!grey_) return;
  // Off first: SetGrayscale ignores a value it already has, and the new notes must be taken from
  // ungreyed widgets.
  SetGrayscale(false);
  SetGrayscale(true);
}
