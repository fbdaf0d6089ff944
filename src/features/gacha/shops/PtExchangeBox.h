/*
 * Declares the window for one pool's PT and its rows; a row passes its goods up to the window,
 * which knows the pool and the balance.
 */
#pragma once

#include "features/gacha/Goods.h"
#include "platform/widgets/Widgets.h"
#include "ui/framework/UIWindow.h"
#include "ui/kit/rewards/CommonReward.h"

// What the PT of one pool buy, in front of the pools.
class PtExchangeBox : public UIWindow {
 public:
  static constexpr std::string_view kPath = "GUI/Pray/PtExchange";

  // The opener has to call this, as OnLoad only sets how the window appears.
  Task<> Init(std::int64_t poolType, std::int64_t pt, std::string period);
  Task<> Offer(Json goods);
  void OnLoad(Navigation& navigation) override;
  void LoadAnew() { OnEscape(); }  // its opener tells the points
  CALLS(PtExchangeBox, LoadAnew)

  FIELD(Grid, m_grid);
  FIELD(Template, m_pobjPtItem);
  FIELD(Label, m_labTime);

 private:
  std::int64_t poolType_ = 0, pt_ = 0;
};

// One offer; it must lie below a PtExchangeBox, which the click looks up and uses without a check.
class PtPropItem : public Component {
 public:
  void Init(const Json& goods, std::int64_t secondsLeft, std::int64_t pt);
  void OnClickExchange() { object().GetAbove<PtExchangeBox>()->Offer(goods_); }
  void OnClickCard() { gacha::Goods(goods_).ShowDetails(0); }
  CALLS(PtPropItem, OnClickExchange, OnClickCard)

  FIELD(CommonReward, m_icon);
  FIELD(Label, m_labPropName, m_labTime, m_labSurplus, m_labPT);

 private:
  // A copy, needed for clicks long after the answer was read.
  Json goods_;
};
