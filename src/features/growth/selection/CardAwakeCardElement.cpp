/*
 * Fills a row of fixed cells with cards, each cell keeping a copy of its card for the click that
 * opens the growth window.
 */
#include "features/growth/selection/CardAwakeCardElement.h"

#include "features/growth/window/CardGrowthWindow.h"
#include "features/tutorial/Offers.h"
#include "ui/kit/cards/CardObject.h"

void SelectCardAwake::Init(const UserCardInfo& card) {
  card_ = card;
  // The view is made once and reused, so its click is bound only once.
  if (!view_) {
    view_ = CardObject::Create(CardObject::Type::Middle, &object());
    view_->touch->click.Set(object(), "OnClickCard");
  }
  view_->Init(card);
}

void SelectCardAwake::OnClickCard() {
  GuideSystem::OnEvent(GuideEvent::EnterSelectInterface);
  CardGrowthWindow::Open(card_);
}

void CardAwakeCardElement::Init(std::span<const UserCardInfo> cards) {
  object().Show(!cards.empty());
  // Three cards in four cells hide the last cell.
  for (std::size_t i = 0; i < cardObj.size(); ++i) {
    cardObj[i]->object().Show(i < cards.size());
    if (i < cards.size()) cardObj[i]->Init(cards[i]);
  }
}
