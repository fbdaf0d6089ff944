/*
 * Shows the channels a gift is sold through, keeps the chosen one, and on the buy click either
 * pays or passes the channel on. Init has to store the goods and callbacks before a click can use
 * them. currentChannel indexes kChannels and m_mask, and m_obj follows the same order, so the
 * three must stay in step.
 */
#include "features/battlepass/buying/ChannelSwitchMessageBox.h"

#include <algorithm>

#include "core/Once.h"
#include "features/battlepass/buying/BuyBattlePass.h"
#include "net/Loading.h"

namespace battlepass {
namespace {

constexpr std::string_view kChannels[] = {"", "ALIPAY_WEB", "微信", "PAYPAL_EC"};  // a bank card has none

// Pays, and fetches what was bought. True for a payment with Alipay: its goods arrive later, and are left to
// the caller.
Task<bool> Pay(Session& player, std::string channel, GoodsData goods) {
  if ((co_await StoreController::Instance().PayByPassportForGift(channel, goods)).isAlipay) co_return true;
  Loading loading(nullptr);
  co_await Seconds(2);
  co_await FetchPurchase(player);
  co_return false;
}

}  // namespace

void ChannelSwitchMessageBox::Init(std::optional<GoodsData> goods, Callback<> afterAlipay,
                                   Callback<const std::string&> chosen) {
  if (!goods) return Cancel();
  goodsData = std::move(*goods);
  func = std::move(afterAlipay);
  func2 = std::move(chosen);
  const std::vector<std::string> selling = store::ChannelsOf(goodsData);
  for (std::size_t i = 1; i < std::size(kChannels); ++i)
    m_obj.at(i)->Show(std::ranges::count(selling, kChannels[i]) > 0);
  m_options->Reposition();
}

void ChannelSwitchMessageBox::OnClickToggle(std::size_t index) {
  // The old mask goes first: a second click on the same channel hides and then shows one mask,
  // which leaves it on.
  m_mask.at(std::exchange(currentChannel, index))->Hide();
  m_mask.at(index)->Show();
}

Task<> ChannelSwitchMessageBox::OnClickBuyBtn() {
  Once once(this, "buy");
  const std::string payChannel(kChannels[currentChannel]);
  if (payChannel.empty()) co_return;
  if (func2) {
    // payChannel is a local copy, so it can still be passed on after the box has closed.
    Cancel();
    func2(payChannel);
    co_return;
  }
  const bool isAlipay = co_await Pay(Session::Current(), payChannel, goodsData);
  Cancel();
  if (isAlipay) func();
}

}  // namespace battlepass
