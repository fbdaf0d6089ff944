/*
 * Fills the store from the server and exchanges points for goods. Each row decides from the shared
 * Integral whether it can be bought, and passes a press up to the store window. After a successful
 * exchange the awards are handed over and the whole list is requested again, which renews points
 * and counts.
 */
#include "features/evilwave/season/EvilWaveStore.h"

#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "features/evilwave/EvilWaveDataCenter.h"
#include "net/Ask.h"
#include "platform/values/Numbers.h"
#include "ui/framework/AskToOpen.h"
#include "ui/kit/boxes/GeneralBoxes.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/lists/FillGrid.h"
#include "ui/kit/rewards/AwardTypes.h"
#include "ui/kit/rewards/TakeAwards.h"
#include "ui/kit/text/HeldOfNeeded.h"

namespace {

using enum award::Type;

const AwardForm kGoods{
    .count = "AwardNum",
    .shown = {kCoins, kDiamonds, kTickets, kCard, kRune, kChips, kItem, kContractTickets, kDragonGlass},
    .anyCard = true};

}  // namespace

void EvilWaveStoreItem::Init(const Json& goods) {
  goods_ = goods;
  // With a limit of 5 and 3 bought, 2 remain. A limit of 0 means no limit: remaining is then not
  // tested and its label is hidden.
  const std::int64_t limit = goods["buyTimes"].integer(), remaining = limit - goods["HaveBuyTimes"].integer();
  m_btnBuy->interactable =
      (limit == 0 || remaining >= 1) && evilwave::Run().Integral >= goods["point"].integer();
  m_labRemaining->Show(limit != 0);
  m_labRemaining->text = Common::FillByKey(
      remaining >= 1 ? "StarExpeditionRemainder3" : "StarExpeditionRemainder2", {std::to_string(remaining)});
  m_labPrice->text = PriceText(goods["point"], evilwave::Run().Integral);

  CommonReward& icon = *m_cell->m_reward;
  icon.skillFromLevel = 0;
  m_cell->Show(goods, kGoods);
  // The steps below are for cards alone, which are set again from the goods with their own level.
  if (goods["AwardType"].text() != kCard) return;
  icon.SetData(goods, true);
  icon.level = Narrow(goods["Level"].integer());
}

void EvilWaveStoreItem::OnClickBuy() {
  object().GetAbove<EvilWaveStore>()->onClickBuy(goods_);
}

void EvilWaveStore::OnLoad(Navigation& navigation) {
  navigation.startLoading = true;
  Fill();
}

Task<> EvilWaveStore::Fill() {
  const auto answer = co_await AskToShow(this, "evilWave.php?do=Store");
  if (!answer) co_return ask::OnLostAct(nullptr);
  // Must come before the grid is filled, since each row's Init compares its price with Integral.
  evilwave::Run().Integral = answer["UserAvailablePoint"].integer();
  m_labPoints->text = answer["UserAvailablePoint"].text();
  FillGrid(m_gridGoods, m_item, answer["StoreProps"], &EvilWaveStoreItem::Init);
}

// Takes the goods by value, because a refill can replace the row's record while the request is
// under way.
Task<> EvilWaveStore::onClickBuy(Json goods) {
  const auto answer = co_await Act(this, "evilWave.php?do=Exchange", {{"goodsId", goods["goodsId"].text()}},
                                   [goods] { TakeAwards(goods); });
  if (!answer) co_return;
  Fill();
  RectConfirmBox::Show("ui_devilTrials_devilTrialsBuyOk", "agree");
}
