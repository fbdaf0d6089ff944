#include "features/exchange/cards/CardExchange.h"

#include "ui/kit/Seams.h"
#include "ui/kit/navigation/OpenWindow.h"
#include "ui/kit/rewards/TopCommonInfoBar.h"

void seams::ShowCardShop() {
  CardExchange::Show(CardExchange::Module::CardShop);
}

void CardExchange::Show(Module module) {
  if (auto* window = OpenWindow<CardExchange>()) window->m_tabs->Choose(static_cast<int>(module));
}

void CardExchange::OnLoad(Navigation& navigation) {
  ExchangeWindow::OnLoad(navigation);
  m_tabs->Choose(static_cast<int>(Module::Compose));
}

void CardExchange::OnRefresh(Navigation& navigation) {
  ExchangeWindow::OnRefresh(navigation);
  if (auto* bar = m_shopPage->GetBelow<TopCommonInfoBar>()) bar->UpdateCurrency();
}

void CardExchange::UpdateWindow(Module shown) {
  if (shown != Module::CardShop) return;
  m_shopPage->CallBelow("Init");
  m_shopPage->CallBelow("SetGoods");
}

void CardExchange::OnGatchaOver() {
  m_shopPage->CallBelow("OnGatchaOver");
}
