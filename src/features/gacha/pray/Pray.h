/*
 * A window holds the JSON of the pool on show, and its click handlers lead on from that pool. Both
 * draw buttons take one path, AskToDraw, and differ just in the draw they pass. The tabs do not
 * switch pools themselves: a clicked tab finds the Pray above it and hands its type to ShowPool,
 * so a tab has to sit somewhere beneath a Pray.
 */
#pragma once

#include "features/gacha/pray/Pool.h"
#include "platform/widgets/Widgets.h"
#include "ui/framework/UIWindow.h"
#include "ui/kit/cards/CardObject.h"
#include "ui/kit/widgets/Mark.h"

// The pools that the player can pray at, a tab for each.
class Pray : public UIWindow {
 public:
  static constexpr std::string_view kPath = "GUI/Pray/Pray";

  void OnLoad(Navigation& navigation) override;
  void OnRefresh(Navigation& navigation) override;
  void ShowPool(const std::string& type);

  void OnClickPrayOnceTimes() { AskToDraw(gacha::Draw::Once); }
  void OnClickPrayTenTimes() { AskToDraw(gacha::Draw::Ten); }
  void OnClickPointDetailsl();
  void OnClickTicketDetailsl();
  void OnClickNewCurrencyDetailsl();
  void OnClickLuckyDetailsl();
  // The buttons count from 1 and ShowFeatured from 0, so the second button passes 1.
  void OnClickViewCardDetails1() { ShowFeatured(0); }
  void OnClickViewCardDetails2() { ShowFeatured(1); }
  void OnClickShop();
  void OnClickPrayShop();
  void OnClickPtExchange();
  Task<> OnClickHistory();
  Task<> OnClickPrayDetails();
  Task<> OnRole();
  // Starts the private Load without awaiting it, so a caller cannot tell from the return when the
  // loading is done.
  void LoadAnew() { Load(); }
  void OnPurchaseArrived();
  CALLS(Pray, OnClickPrayOnceTimes, OnClickPrayTenTimes, OnClickPointDetailsl, OnClickTicketDetailsl,
        OnClickNewCurrencyDetailsl, OnClickLuckyDetailsl, OnClickViewCardDetails1, OnClickViewCardDetails2,
        OnClickShop, OnClickPrayShop, OnClickPtExchange, OnClickHistory, OnClickPrayDetails, OnRole, LoadAnew,
        OnPurchaseArrived)

  FIELD(Grid, m_gridTabs, m_gridCounters);
  FIELD(Template, m_tab);
  FIELD(Object, m_stoneCounter, m_ticketCounter, m_ptPanel, m_endDate);
  FIELD(Label, m_labPoints, m_labTickets, m_labLucky, m_labPT, m_labEndDate);
  FIELD(Texture, m_texBanner, m_texTicket);
  FIELDS(PriceLabel, m_labPrices);  // of one draw, of ten
  FIELDS(Texture, m_texPrices);
  FIELDS(Object, m_featured);
  FIELDS(CardObject, m_featuredCards);

 private:
  Task<> Load();
  static bool ResultsWait();  // of an earlier draw
  gacha::Payment PaymentFor(gacha::Draw draw) const;
  std::int64_t PT() const;
  Task<> AskToDraw(gacha::Draw draw);
  void ShowFeatured(int index);

  Json pool_;  // that is shown
};

// The tab of a pool.
class PrayTabImg : public Component {
 public:
  void Init(const Json& pool, bool chosen);
  void OnClickTab() { object().GetAbove<Pray>()->ShowPool(type_); }
  CALLS(PrayTabImg, OnClickTab)

  FIELD(Texture, m_texture);
  MARK(m_selected);

 private:
  // Passed to ShowPool by OnClickTab, so it has to be set before the tab can be clicked.
  std::string type_;
};
