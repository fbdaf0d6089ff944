/*
 * Takes a message box from loading to its result. Load runs OnLoad while the box is still parked,
 * Present brings it to its depth and plays the opening, and a result makes UISystem take it off
 * its queue and call Destroy for the closing motion. Once `destroyed` is set, further results are
 * dropped.
 */
#include "ui/framework/UIMessageBox.h"

#include "platform/motion/Tween.h"
#include "platform/scene/Input.h"
#include "platform/system/Log.h"
#include "ui/framework/UISystem.h"

void UIMessageBox::SetCallback(Callback<int> callback, bool immediately) {
  m_pfunCallback = std::move(callback);
  ImmediatelyCallback = immediately;
}

OutcomeWait<int> UIMessageBox::Result() {
  return Reply<int>([this](Callback<int> report) { SetCallback(std::move(report)); });
}

void UIMessageBox::Load(Navigation& navigation) {
  Log::Guard("OnLoad of " + object().name(), [&] { OnLoad(navigation); });
  resetSprite = navigation.resetSprite;
  if (navigation.startLoading) UISystem::StartLoading(this);
}

// The order follows the depth: Low at -500 adds 0, Medium at -600 adds 20, Top at -1200 adds 140.
void UIMessageBox::Present() {
  constexpr double kReading = 0.4;  // seconds until a message can have been read
  Input::CameToFront(kReading);
  Vec3 place = object().position();
  object().SetPosition({place.x, place.y, static_cast<float>(zOrder)});
  Log::Guard("OnPresent of " + object().name(), [&] { OnPresent(); });
  // 20 orders a layer at least: the panels of a box behind it lie above their own box's order.
  SetSortingOrder(UISystem::MessageBox + (Layer_MessageBox_Low - zOrder) / 5);
}

void UIMessageBox::OnLoad(Navigation&) {
  ScaleRoot().SetScale(0);
  if (!mask) return;
  // Remembered because OnPresent fades the mask back to the opacity that the layout gave it.
  origin_alpha = mask->alpha();
  mask->SetAlpha(0);
}

void UIMessageBox::OnPresent() {
  if (mask) Tween::Alpha(*mask, origin_alpha, FadeInOutTime);
  Tween::Scale(ScaleRoot(), 1, FadeInOutTime).then({this, [this] { OnEnter(); }});
}

void UIMessageBox::Destroy(Callback<> onFinished) {
  // A second call returns here, and its onFinished is not called.
  if (std::exchange(destroyed, true)) return;
  BeginClosing();
  Log::Guard("OnUnload of " + object().name(), [&] { OnUnload(); });
  if (mask) Tween::Alpha(*mask, 0, FadeInOutTime);
  Tween::Scale(ScaleRoot(), 0.1f, FadeInOutTime).then({this, [this, onFinished] {
                                                         object().DestroyNow();
                                                         onFinished();
                                                       }});
}

void UIMessageBox::Report(int result) {
  if (destroyed) return;
  // Otherwise the report travels along as the finishing callback of DestroyMessageBox and runs
  // after the closing motion.
  if (ImmediatelyCallback) return CloseThenReport(result);
  ImmediatelyCallback = true;
  // The box itself will have gone by then.
  UISystem::DestroyMessageBox(
      this, {Forever, [report = std::exchange(m_pfunCallback, nullptr), result] { report(result); }});
}

void UIMessageBox::CloseThenReport(int result) {
  if (destroyed) return;
  // Taken out of the box first, so the report depends on none of its fields once it has begun to
  // close.
  Callback<int> report = std::exchange(m_pfunCallback, nullptr);
  UISystem::DestroyMessageBox(this);
  report(result);
}
