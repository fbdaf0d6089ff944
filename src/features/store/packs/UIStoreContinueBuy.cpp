/*
 * Fills the grid with the cards of the purchase kept in the buyer's `last`, and closes the window
 * when the player declines another pack.
 */
#include "features/store/packs/UIStoreContinueBuy.h"

#include "ui/kit/lists/FillGrid.h"

void UIStoreContinueBuy::OnLoad(Navigation&) {
  m_buyer->onAnswer = {this, [this](bool bought) {
                         if (!bought) OnClickClose();
                       }};
}

void UIStoreContinueBuy::SetCards(const store::PackPurchase& purchase) {
  // Has to be stored first, since OnGatchaOver takes no argument and reads the cards from here.
  m_buyer->last = purchase;
  OnGatchaOver();
}

void UIStoreContinueBuy::OnGatchaOver() {
  FillGrid(m_gridCards, m_card, m_buyer->last.drawn, &StoreCard::SetCardID);
  m_gridCards->Reposition();
  m_scroll->ResetPosition();
}
