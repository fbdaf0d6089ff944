/*
 * Compares prices with what the player holds and has him confirm them. WillPay repeats the check
 * and the question until the amounts are the same before and after his answer.
 */
#include "ui/kit/boxes/WillPay.h"

#include <algorithm>

#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "ui/framework/UISystem.h"
#include "ui/kit/boxes/GeneralBoxes.h"

namespace {

Task<> OfferRecharge() {
  (co_await UISystem::OpenBox<CancelRechargeBox>())->Init("没有足够的游戏币");
}

}  // namespace

Cost Cost::InCoins(std::int64_t amount) {
  return {amount, UserData::Info()->Coins(), [] { AlphaBox::Tell("没有足够的金币"); }};
}

Cost Cost::InDiamonds(std::int64_t amount) {
  return {amount, UserData::Info()->Cash(), [] { OfferRecharge(); }};
}

bool CanPay(const Costs& costs) {
  // Just the first lack is told. A cost without a known purse holds the maximum and so passes.
  const auto lacking = std::ranges::find_if(costs, [](const Cost& cost) { return cost.held < cost.amount; });
  if (lacking == costs.end()) return true;
  lacking->tellLack();
  return false;
}

Task<bool> WillPay(const Component&, std::function<Costs()> costs, std::function<Task<bool>()> ask) {
  for (;;) {
    const Costs asked = costs();
    if (!CanPay(asked) || !co_await ask()) co_return false;
    // If 100 was asked and the price is now 120, the loop checks and asks again with 120.
    if (std::ranges::equal(asked, costs(), {}, &Cost::amount, &Cost::amount)) co_return true;
  }
}
