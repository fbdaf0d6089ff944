/*
 * Prepares the battle pass for opening and tells the hub whether it has news. Both load the pass
 * through BattlePassController; Prepare fetches the gifts on sale first.
 */
#include "features/battlepass/Offers.h"

#include "core/Once.h"
#include "features/battlepass/BattlePassController.h"
#include "net/Loading.h"

namespace battlepass {
namespace {

Task<bool> PrepareFor(Session&) {
  Once once(nullptr, "the battle pass");
  Loading loading(nullptr);
  StoreController::Instance().GetPassportPayChannels();
  const auto goods = co_await PassportPay::GetBattlePassGift();
  if (!goods) co_return false;
  std::vector<GoodsData>& gifts = UserBattlePassData::Instance().BattlePassGiftList;
  // Emptied only after the goods have arrived, so a failed request keeps the former list.
  gifts.clear();
  for (const Json& record : store::ListIn(goods.returnObjs()[0])) gifts.emplace_back(record, false, true);

  const Result pass = co_await BattlePassController::GetAllBattlePassInfo(Asker::Player);
  BattlePassController::OpenMessageBox(pass.error);
  // True even if the pass itself failed to load; the player has then seen the message.
  co_return true;
}

}  // namespace

Task<std::optional<bool>> News() {
  const Result look = co_await BattlePassController::GetAllBattlePassInfo();
  const bool asBefore = look.lost && UserBattlePassData::Pass();  // no answer ends no pass
  if (!look && !asBefore) co_return std::nullopt;
  co_return UserBattlePassData::CheckRedPoint();
}

Task<bool> Prepare() {
  return PrepareFor(Session::Current());
}

}  // namespace battlepass
