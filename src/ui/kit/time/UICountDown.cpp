/*
 * Shows the whole seconds left, rounded down, so the last second reads 0. At the end it hides and
 * gives up its callback before calling it, so that the callback may call Init again.
 */
#include "ui/kit/time/UICountDown.h"

#include "platform/system/Time.h"

void UICountDown::Init(int seconds, Callback<> callback) {
  cd_ = seconds;
  callback_ = std::move(callback);
  startTime = Time::Real();
  object().Show();
  Show(seconds);
}

void UICountDown::Show(int seconds) {
  value_ = seconds;
  if (auto* label = object().GetBelow<Label>()) label->text = seconds;
}

void UICountDown::Frame() {
  const double left = startTime + cd_ - Time::Real();
  if (left > 0) return Show(static_cast<int>(left));
  object().Hide();
  std::exchange(callback_, nullptr)();
}
