/*
 * Both ways to buy again take their goods from the buyer's last purchase, so SetCards has to come
 * before either. The button goes through an offer, while NetSBuy repeats the same goods in the
 * same batch size without asking.
 */
#pragma once

#include "features/store/packs/CardPackBuyer.h"
#include "ui/framework/UIWindow.h"

// What a card pack has brought, and a button for another one.
class UIStoreContinueBuy : public UIWindow {
 public:
  static constexpr std::string_view kPath = "GUI/Store/UIStoreContinueBuy";

  void OnLoad(Navigation& navigation) override;
  void OnRefresh(Navigation&) override { m_buyer->Unlock(); }
  void SetCards(const store::PackPurchase& purchase);

  void OnGUIContinueBuy() {
    m_buyer->Offer([this] { return m_buyer->last.goods; });
  }
  void NetSBuy() { m_buyer->BuyUnasked(m_buyer->last.goods, m_buyer->last.isTenTimesBatch); }
  void OnGatchaOver();
  CALLS(UIStoreContinueBuy, OnGUIContinueBuy, NetSBuy, OnGatchaOver)

  FIELD(CardPackBuyer, m_buyer);
  FIELD(ScrollPanel, m_scroll);
  FIELD(Grid, m_gridCards);
  FIELD(Template, m_card);
};
