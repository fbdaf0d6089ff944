#include "ui/kit/widgets/LayoutHelpers.h"

#include "platform/Screen.h"
#include "platform/Time.h"
#include "ui/kit/Common.h"

void AutoSize::Frame() {
  constexpr float kBetween = (9 / 16.f + 10 / 16.f) / 2;
  const float shape = static_cast<float>(Screen::pixelHeight()) / static_cast<float>(Screen::pixelWidth());
  if (std::exchange(shape_, shape) == shape) return;
  for (const Ref<Object>& object : m_tsfObjs) {
    if (object) object->SetScale(shape > kBetween ? m_vecSizeOn_16_10 : m_vecSizeOn_16_9);
  }
}

void AutoRotation::Frame() {
  object().SetRotation(object().rotation() + *movement * (m_fASpeed * static_cast<float>(Time::Delta())));
}

void UILabelAutoWidth::Started() {
  if (auto* label = object().Get<Label>()) m_fOriginWidth = label->lineWidth;
}

void UILabelAutoWidth::LateFrame() {
  auto* label = object().Get<Label>();
  if (!label) return;
  label->lineWidth = std::max(1.f, m_fOriginWidth - BoundsOf(*m_pobjLeft, *object().parent()).width());
}

void UISpriteColorSync::LateFrame() {
  if (auto* sprite = object().Get<Sprite>()) sprite->color = *spriteMaster->color;
}

void UIMessageHandler::Send(Trigger felt) {
  if (felt != trigger || functionName->empty()) return;
  Object& receiver = target ? *target : object();
  if (includeChildren) {
    receiver.CallBelow(*functionName, &object());
  } else {
    receiver.Call(*functionName, &object());
  }
}

void InputHint::Created() {
  object().Need<TextInput>().hint = Common::FillByKey(*hintId);
}
