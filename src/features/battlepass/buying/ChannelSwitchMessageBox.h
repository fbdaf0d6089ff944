#pragma once

#include "features/store/Offers.h"
#include "platform/widgets/Arrange.h"
#include "ui/framework/UIMessageBox.h"

namespace battlepass {

// The choice among the web channels that sell a gift. It pays, or hands the choice to whoever has opened it.
class ChannelSwitchMessageBox : public UIMessageBox {
 public:
  static constexpr std::string_view kPath = "GUI/BattlePass/ChannelSwitchMessageBox";

  // `afterAlipay` waits for what was paid there. With `chosen` the box does not pay.
  void Init(std::optional<GoodsData> goods, Callback<> afterAlipay, Callback<const std::string&> chosen = {});
  void OnClickBankCard() { OnClickToggle(0); }
  void OnClickAlipay() { OnClickToggle(1); }
  void OnClickWeChatPay() { OnClickToggle(2); }
  void OnClickPayPal() { OnClickToggle(3); }
  Task<> OnClickBuyBtn();
  void OnClickClose() { Cancel(); }
  CALLS(ChannelSwitchMessageBox, OnClickBankCard, OnClickAlipay, OnClickWeChatPay, OnClickPayPal,
        OnClickBuyBtn, OnClickClose)

  FIELD(Grid, m_options);
  FIELDS(Object, m_obj);
  FIELDS(Object, m_mask);  // on the chosen one

 private:
  void OnClickToggle(std::size_t index);

  std::size_t currentChannel = 0;
  GoodsData goodsData;
  Callback<> func;
  Callback<const std::string&> func2;
};

}  // namespace battlepass
