/*
 * Holds the code of small components that work independently of each other, each on its own object
 * or the ones its layout names. Those that follow a size, a width or a colour compare or copy it
 * every frame, so a change needs no call from elsewhere.
 */
#include "ui/kit/widgets/LayoutHelpers.h"

#include "platform/drawing/Screen.h"
#include "platform/system/Time.h"
#include "ui/kit/common/Common.h"

void AutoSize::Frame() {
  // Halfway between the two shapes, about 0.594: 1920 by 1080 is 0.5625 and takes the first size,
  // 1920 by 1200 is 0.625 and takes the second.
  constexpr float kBetween = (9 / 16.f + 10 / 16.f) / 2;
  const float shape = static_cast<float>(Screen::pixelHeight()) / static_cast<float>(Screen::pixelWidth());
  // shape_ begins at 0, which no screen has, so the first frame sets the sizes.
  if (std::exchange(shape_, shape) == shape) return;
  for (const Ref<Object>& object : m_tsfObjs) {
    if (object) object->SetScale(shape > kBetween ? m_vecSizeOn_16_10 : m_vecSizeOn_16_9);
  }
}

void AutoRotation::Frame() {
  // Times the frame's length, so the speed doesn't depend on the frame rate.
  object().SetRotation(object().rotation() + *movement * (m_fASpeed * static_cast<float>(Time::Delta())));
}

void BoxColliderAutoSize::Frame() {
  const float width = Screen::size().x;
  // The exchange stands first so that the width is recorded even when m_bAdjustNow alone asks for
  // a fit.
  if (std::exchange(m_fWidthRecorder, width) == width && !m_bAdjustNow) return;
  m_bAdjustNow = false;
  After(0, [this] { Fit(); });  // when everything has found its place on that screen
}

void BoxColliderAutoSize::Fit() {
  for (TouchArea* area : {m_colBig.get(), m_colSmall.get()}) {
    if (!area) continue;
    const Rect widgets = BoundsOf(object(), area->object());
    // Only the big area gets the further height; the adjustment below goes to both.
    const float more = area == m_colBig ? m_fBigColExtent : 0;
    area->size = Vec2{widgets.width(), widgets.height() + more} + *m_vecSizeAdjust;
    if (m_bSetCenter) area->centre = widgets.centre();
  }
}

void UILabelAutoWidth::Started() {
  if (auto* label = object().Get<Label>()) m_fOriginWidth = label->lineWidth;
}

void UILabelAutoWidth::LateFrame() {
  auto* label = object().Get<Label>();
  if (!label || !m_pobjLeft) return;
  // Worked out from the width at the start, not the last one, so it grows back when the neighbour
  // shrinks. It never falls below 1.
  label->lineWidth = std::max(1.f, m_fOriginWidth - BoundsOf(*m_pobjLeft, *object().parent()).width());
}

void UISpriteColorSync::LateFrame() {
  auto* sprite = object().Get<Sprite>();
  if (sprite && spriteMaster) sprite->color = *spriteMaster->color;
}

void UIMessageHandler::Send(Trigger felt) {
  if (felt != trigger || functionName->empty()) return;
  auto tell = [this](auto& self, Object& receiver) -> void {
    // The list is taken before the call, which may add or remove children: new ones aren't told,
    // and those that died or were hidden are skipped below.
    const std::vector<Object*> below = receiver.children();
    receiver.Call(*functionName, &object());
    if (!includeChildren) return;
    for (Object* child : below) {
      if (child->alive() && child->shown()) self(self, *child);
    }
  };
  tell(tell, target ? *target : object());
}

void InputHint::Created() {
  // Need also provides the text input if the object has none yet.
  object().Need<TextInput>().hint = Common::FillByKey(*hintId);
}
