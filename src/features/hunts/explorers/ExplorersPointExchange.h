#pragma once

#include "platform/widgets/Arrange.h"
#include "ui/framework/UIWindow.h"
#include "ui/kit/rewards/NamedAward.h"
#include "ui/kit/text/StringIDLabel.h"

class ExplorersPointExchangeItem : public Component {
 public:
  void Init(const Json& offer, std::int64_t points);
  std::string GetID() const { return offer_["goodsId"].text(); }
  void OnClickBuy() { buy.Send(GetID()); }
  Task<> OnClickItem();
  CALLS(ExplorersPointExchangeItem, OnClickBuy, OnClickItem)

  EVENT(buy);  // with the id; the layout names who hears it: buy="onClickBuy"
  FIELD(AwardCell, m_award);
  FIELD(Label, const_xn, const_je);  // how many are left; the price
  FIELD(Object, m_objLimitPoint);
  FIELD(StringIDLabel, m_labelLimitPoint);
  FIELD(Button, m_btnBuy);

 private:
  Json offer_;
};

// What the secret land's points buy. Some of it opens only when enough of them have been earned.
class ExplorersPointExchange : public UIWindow {
 public:
  static constexpr std::string_view kPath = "GUI/RuinExplorers/ExplorersPointExchange";
  void OnLoad(Navigation& navigation) override;

  Task<> onClickBuy(std::string goodsId);
  void LoadAnew() { GetData(); }
  CALLS(ExplorersPointExchange, onClickBuy, LoadAnew)

  FIELD(Grid, m_gridOffers);
  FIELD(Template, m_offer);
  FIELD(Label, m_labPoints);

 private:
  Task<> GetData();
};
