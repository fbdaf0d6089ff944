/*
 * Shows the card of an id. The CardObject is made for the first known id and filled again for
 * later ones; a click opens that card's details.
 */
#include "features/welfare/CardAward.h"

#include "data/static/CardDataBase.h"
#include "ui/kit/details/CardRuneDetailsWindow.h"

void CardAward::Init(std::string_view cardId) {
  m_n32ID = cardId;
  const CardData* card = CardDataBase::Instance().GetCardForID(cardId);
  object().Show(card);
  if (!card) return;
  if (!cardObject) cardObject = CardObject::Create(CardObject::Type::Middle, &object());
  cardObject->Init(card);
}

void CardAward::OnClickCard() {
  CardRuneDetailsWindow::ShowBaseCard(m_n32ID);
}
