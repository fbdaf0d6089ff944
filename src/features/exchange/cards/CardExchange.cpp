/*
 * Holds the exchange's tabs together. The compose page and the shop get calls of their own beside
 * the ones that the base class sends to the pages: the shop on loading and refreshing, and either
 * one when its tab is shown.
 */
#include "features/exchange/cards/CardExchange.h"

#include "features/exchange/cards/CardCompose.h"
#include "features/store/Offers.h"
#include "ui/kit/Seams.h"
#include "ui/kit/navigation/OpenWindow.h"

void seams::ShowCardShop() {
  CardExchange::Show(CardExchange::Module::CardShop);
}

void CardExchange::Show(Module module) {
  // The tab is chosen only when OpenWindow returns a window.
  if (auto* window = OpenWindow<CardExchange>()) window->m_tabs->Choose(static_cast<int>(module));
}

void CardExchange::OnLoad(Navigation& navigation) {
  ExchangeWindow::OnLoad(navigation);
  shop().Init();
  // Compose is the tab at the start; Show picks its own afterwards.
  m_tabs->Choose(static_cast<int>(Module::Compose));
}

void CardExchange::OnRefresh(Navigation& navigation) {
  ExchangeWindow::OnRefresh(navigation);
  shop().Draw();
}

void CardExchange::UpdateWindow(Module shown) {
  // This asks the server only if the chips are still lacking.
  if (shown == Module::Compose) object().GetBelow<CardCompose>()->Refresh();
  if (shown == Module::CardShop) shop().SetGoods();
}

void CardExchange::OnGatchaOver() {
  shop().OnGatchaOver();
}

CardShop& CardExchange::shop() const {
  return *object().GetBelow<CardShop>();
}
