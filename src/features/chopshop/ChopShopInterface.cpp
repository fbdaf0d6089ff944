/*
 * Runs the windows of a goods-for-points event on answers from devoteMazeActivity.php. In the main
 * window Fill takes the status, adds up what the goods on offer bring and passes the rest to Show,
 * which also redraws after an exchange. OnClickExchange books the goods spent and the reward, then
 * moves the points from totalPoint to recordPoint_ before it calls Show. The ranking opens from
 * the main window and the list of awards from the ranking; both load their own data.
 */
#include "features/chopshop/ChopShopInterface.h"

#include "core/DebugLog.h"
#include "data/player/AlbumData.h"
#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "data/static/PropDataBase.h"
#include "features/chopshop/ItemPrefab.h"
#include "net/Ask.h"
#include "platform/values/Numbers.h"
#include "ui/framework/AskToOpen.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/common/ImgLoader.h"
#include "ui/kit/lists/FillGrid.h"
#include "ui/kit/navigation/OpenWindow.h"
#include "ui/kit/rewards/BonusShow.h"
#include "ui/kit/rows/RangeAwardRow.h"
#include "ui/kit/rows/RankRow.h"

namespace {

using enum award::Type;

const AwardForm kRankAwards{.type = "type",
                            .amount = "value",
                            .id = "id",
                            .count = "value",
                            .shown = {kCoins, kDiamonds, kTickets, kCard, kChips, kItem, kContractTickets},
                            .countText = "x {}",
                            .anyCard = true};

// Collects the parts of the reward as bonus entries first and shows them together at the end.
void TakeReward(const GameServer::Response& answer) {
  const Json reward = answer["actStatus"]["reward"];
  for (const Json& card : reward["card"]) BonusShow::AddBonus("Card_" + card["CardId"].text());
  BonusShow::AddAmounts(reward, {"Ticket", "Cash", "Coins"});
  // Walked as a list only if it is an array; anything else is replaced by an empty Json.
  for (const Json& chips : reward["cardChips"].isArray() ? reward["cardChips"] : Json())
    BonusShow::AddBonus(fmt::format("CardChip_{}_{}", chips["ChipId"].text(), chips["Num"].text()));
  for (const Json& item : reward["Prop"])
    BonusShow::AddBonus(fmt::format("Prop_{}&{}", item["PropId"].text(), item["Num"].text()));
  // No tickets, or a count of 0, adds no entry.
  if (const std::int64_t tickets = reward["ContractTicket"].integer())
    BonusShow::AddBonus(fmt::format("ConTicket_{}", tickets));
  BonusShow::Show();
}

}  // namespace

void GoodPrefab::Init(const Json& goods) {
  const std::string id = goods["PropId"].text();
  const PropData* item = PropDataBase::Instance().GetPropDataForID(id);
  // An unknown item is logged, yet its row still shows its worth and count, with "?" for the name
  // and no picture loaded.
  if (!item) DebugLog::LogError("don't find Prop  " + id);
  m_strlabelHint->text = fmt::format("1 {} = {} Point", item ? item->Name() : "?", goods["point"].text());
  m_labelCount->text = goods["num"].text();
  if (item) Common::LoadPropImg(id, m_tex);
}

void ChopShopInterface::OnLoad(Navigation& navigation) {
  navigation.startLoading = true;
  // Stays off until Show knows whether there are points to gain.
  m_buttonExchange->interactable = false;
  Fill();
}

Task<> ChopShopInterface::Fill() {
  const auto answer = co_await AskToOpen(this, "devoteMazeActivity.php?do=GetActStatus");
  const Json status = answer["actStatus"], event = status["actInfo"], says = status["dialog"];
  m_strlabelName->text = UserData::Info()->NickName();
  m_strlabelStartT->text = Common::FillByKey("chopshop.start", {status["time"]["start_time"].text()});
  m_strlabelEndT->text = Common::FillByKey("chopshop.end", {status["time"]["end_time"].text()});
  goods_ = status["goods"];
  FillGrid(m_GoodGrid, m_goods, goods_, &GoodPrefab::Init);
  // LoadAnew runs Fill again on the same window, so the sum has to start from zero each time.
  totalPoint = 0;
  // The sum saturates, so huge values from the server stop at the limit instead of wrapping round.
  for (const Json& goods : goods_) totalPoint = SaturatedSum(totalPoint, goods["totalPoint"].integer());
  recordPoint_ = status["recordPoint"].integer();
  Show(status, {event["doing"], event["end"], says["goods"], says["point"]});
}

void ChopShopInterface::Show(const Json& status, std::initializer_list<Json> lines) {
  // The picture is loaded only when the address is new. An empty address leaves the old picture
  // and the remembered address alone.
  if (const std::string icon = status["headIcon"].text();
      !icon.empty() && std::exchange(headIcon_, icon) != icon)
    ImgLoader::ShowWeb(*m_objUITexture, icon);
  m_strlabelPointCnt->text = fmt::format("{} Point", recordPoint_);
  m_buttonExchange->interactable = totalPoint > 0;
  FillGrid(m_ItemGrid, m_target, status["exchangeStatus"], &ItemPrefab::Init);
  // Lines still unread from the last status are dropped. Empty ones are skipped, and the first of
  // the rest appears at once through OnClickDialog.
  m_strDialog.clear();
  for (const Json& line : lines) {
    if (!line.text().empty()) m_strDialog.push_back(line.text());
  }
  OnClickDialog();
}

void ChopShopInterface::OnClickDialog() {
  // With nothing left to say, the last line stays on screen. Of three lines, Show brings the
  // first, two clicks bring the others, and a third click changes nothing.
  if (m_strDialog.empty()) return;
  m_htmlDialog->html = m_strDialog.front();
  m_strDialog.pop_front();
}

Task<> ChopShopInterface::OnClickExchange() {
  // Captures the goods as they are at the click and no pointer to the window, so a Fill that gives
  // goods_ a new list during the wait does not alter what is spent.
  const auto book = [given = goods_](const GameServer::Response& told) {
    for (const Json& goods : given)
      AlbumData::Instance().Spend(goods["PropId"].text(), goods["num"].integer());
    TakeReward(told);
  };
  const auto answer = co_await Act(this, "devoteMazeActivity.php?do=GetReward", {}, book);
  // Without an answer the points, the goods and the button are left as they were.
  if (!answer) co_return;
  DebugLog::Log(answer.Data().dump());
  // Has to come before Show, which reads both numbers: with 100 recorded and 30 on offer it shows
  // 130 and, as the total is now 0, switches the button off.
  recordPoint_ = SaturatedSum(recordPoint_, std::exchange(totalPoint, 0));
  for (GoodPrefab* goods : m_GoodGrid->object().AllBelow<GoodPrefab>()) goods->Clear();
  const Json status = answer["actStatus"], says = status["dialog"];
  // Lines meant for the exchange are preferred, with the usual ones as a fallback. "finsh" is the
  // key as the server spells it, so keep it.
  Show(status, {says[says.has("reward") ? "reward" : "goods"], says[says.has("finsh") ? "finsh" : "point"]});
}

void ChopShopInterface::OnClickRank() {
  OpenWindow<ChopShopRankInterface>();
}

void ChopShopRankInterface::OnLoad(Navigation& navigation) {
  navigation.startLoading = navigation.transparent = true;
  OnClickTop();
}

// The operation is taken by value because the coroutine outlives the call; a reference to the
// caller's temporary string would dangle after the first wait.
Task<> ChopShopRankInterface::Fill(std::string operation, bool fromTop) {
  Form form{{"Amount", 150}};
  // Only the list from the top names a starting rank; the one around the player leaves it out.
  if (fromTop) form.Add("StartRank", 1);
  const Json ranks = (co_await AskToOpen(this, operation, form))["rankList"];
  m_list->Init(static_cast<int>(ranks.size()),
               [ranks](RankRow& row, int index) { row.Show(ranks[index], kSmallRankKeys); });
  m_list->ResetPosition();
}

void ChopShopRankInterface::OnClickAward() {
  OpenWindow<ChopShopAwardInterface>();
}

void ChopShopAwardInterface::OnLoad(Navigation& navigation) {
  navigation.startLoading = navigation.transparent = true;
  Fill();
}

Task<> ChopShopAwardInterface::Fill() {
  const auto answer = co_await AskToOpen(this, "devoteMazeActivity.php?do=GetRankRewardList");
  FillGrid(m_objGrids, m_objperson, answer["rankRewardList"], [](RangeAwardRow& row, const Json& entry) {
    row.ShowPlaces(entry["range"]);
    row.ShowAwards(entry, kRankAwards);
  });
}
