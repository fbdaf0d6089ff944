/*
 * Slides a box in from the right and, after a click, out to the left. OnLoad parks the panel
 * outside the screen, OnPresent starts the way in, and OnSliderIn lets the player touch it. The
 * operation stored in the tween's finished callback also tells OnClick whether the box is already
 * leaving. When the box is gone, it takes itself out of BonusShow's queue.
 */
#include "ui/kit/rewards/Slider_MsgBox.h"

#include "core/ResourceSystem.h"
#include "platform/system/Log.h"
#include "ui/framework/UISystem.h"
#include "ui/kit/rewards/BonusShow.h"
#include "ui/kit/rewards/MessageBoxContent.h"

void Slider_MsgBox::OnLoad(Navigation&) {
  constexpr float kHalfOfPanel = 350;
  // On a screen 1280 wide the panel waits at x 1630, and OnClick sends it to -1630.
  outside_ = {UISystem::Width() + kHalfOfPanel, 0, 0};
  m_touch->Enable(false);
  m_pobjMessageBox->object().SetPosition(outside_);
}

MessageBoxContent* Slider_MsgBox::Init(std::string_view strName) {
  auto page = ResourceSystem::Load<Layout>(fmt::format("GUI/CommonWindows/BonusShowBox/Content/{}", strName));
  if (!page) return nullptr;
  m_pobjContent = &page->Create(&m_pobjMessageBox->object());
  m_pobjContent->SetPosition({0, 0, -5});
  return m_pobjContent->Get<MessageBoxContent>();
}

void Slider_MsgBox::Slide(Vec3 to, std::string_view then) {
  // Starting from the present position lets OnClick turn round a box that is still on its way in,
  // without a jump.
  m_pobjMessageBox->from = m_pobjMessageBox->object().position();
  m_pobjMessageBox->to = to;
  m_pobjMessageBox->finished.Set(object(), then);
  m_pobjMessageBox->Reset();
  m_pobjMessageBox->Play();
}

void Slider_MsgBox::OnPresent() {
  Slide({}, "OnSliderIn");
}

void Slider_MsgBox::OnSliderIn() {
  m_touch->Enable(true);
  for (const auto& tell : OnSliderInEvent) tell();
}

void Slider_MsgBox::OnClick() {
  if (m_pobjMessageBox->finished.operation == "OnSliderOut") return;  // it is leaving
  m_touch->Enable(false);
  Slide(outside_ * -1, "OnSliderOut");
}

void Slider_MsgBox::Destroy(Callback<> onFinished) {
  // A second call returns here, and its onFinished is not called.
  if (std::exchange(destroyed, true)) return;
  Log::Guard("OnUnload of " + object().name(), [&] { OnUnload(); });
  object().DestroyNow();
  // The callback is a parameter and outlives DestroyNow; members of the box should not be used
  // from here on.
  onFinished();
}

void Slider_MsgBox::Destroyed() {
  std::erase_if(BonusShow::m_queueMsg, [this](const auto& box) { return box.get() == this; });
}
