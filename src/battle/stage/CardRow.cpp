/*
 * Shrinks a crowded row, fades cards that scroll out of its middle, and sets a ground's picture.
 */
#include "battle/stage/CardRow.h"

#include "battle/stage/FightCard.h"
#include "platform/widgets/Texture.h"

void CardRow::MakeRoomFor(int cards) {
  // With 6 fitting, 11 cards give 5 / 10, half size.
  object().SetScale(cards > fitting ? static_cast<float>(fitting - 1) / static_cast<float>(cards - 1) : 1);
}

void CardRow::LateFrame() {
  if (!m_scrollsIn) return;
  // With the defaults, fading begins 254 from the middle and is complete at 324.
  const float edge = cell * static_cast<float>(fitting - 1) / 2 + 4;
  for (Object* child : object().children()) {
    auto* card = child->Get<FightCard>();
    if (!card) continue;
    const float beyond = std::abs(child->PointIn(*m_scrollsIn).x) - edge;
    card->SetOpacity(std::clamp(1 - beyond / (cell * 0.7f), 0.f, 1.f));
  }
}

void GroundPicture::Started() {
  object().Need<Texture>().path = *picture;
}
