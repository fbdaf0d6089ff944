/*
 * Runs the ranked season's home. Reload takes everything on show from one answer: competitors, the
 * player's standing, the wait, the fights left, the honour phase and the prices. Fights and
 * changed decks lead back to it, while purchases only correct the label concerned.
 */
#include "features/arena/season/RankBattleSeason.h"

#include "battle/Battle.h"
#include "data/player/EndWait.h"
#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "features/arena/Rules.h"
#include "features/arena/rank/BattleRecords.h"
#include "features/arena/season/RankBattleSeasionList.h"
#include "features/arena/season/RankBattleSeasonCardGroup.h"
#include "features/tutorial/Offers.h"
#include "net/Ask.h"
#include "platform/values/Numbers.h"
#include "ui/kit/boxes/AskWithRecharge.h"
#include "ui/kit/boxes/CommonRole.h"
#include "ui/kit/boxes/GeneralBoxes.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/navigation/OpenWindow.h"

namespace {
constexpr int kMostFights = 10, kRules = 9;
}

Task<> RankBattleSeason::Reload() {
  const auto answer = co_await Load("seasonArena.php?do=GetHomePage");
  const bool honour = answer["honourStatus"].text() == "1";
  ShowCompetitors(answer["Competitors"]);
  // The player's row, the wait and the fights left come together, and stay as they were if the
  // answer has no such entry.
  if (const Json mine = answer["UserRank"]) {
    m_MyRankInfo->object().Show();
    m_MyRankInfo->Init(mine);
    m_labelCDTime->setTime(Narrow(mine["ClearTime"].integer()));
    m_objBattleCnt->text = mine["RankTimes"].text();
  }
  // Comes after ShowCompetitors, so that the rows it has just filled get the honour mark as well.
  for (auto* row : object().AllBelow<RankBattleSeasionTarget>()) row->m_objHonour = honour;
  m_ObjOPenHonour = honour;
  m_ObjCloseHonour = !honour;
  m_labelHonourTime->text =
      honour ? Common::FillByKey("HonourOverTime", {answer["honourTime"]["PointFightOverDate"].text()}) : "";
  // A price missing from the answer keeps its last value, at first the default in the header.
  m_ClearTimeCash = answer["ClearTimeCash"].integer(m_ClearTimeCash);
  m_BuyTimeStone = answer["BuyTimeStone"].integer(m_BuyTimeStone);
  GuideSystem::OnEvent(GuideEvent::EnterRankBattleInterface);
}

Task<> RankBattleSeason::Fight(Json competitor) {
  const auto end =
      co_await battle::Fight(&BattleGroundBase::StartRankSeasionBattle, competitor["Rank"].text());
  // Runs whatever the outcome. The wait and the fights left are not counted here but come with the
  // new answer.
  Reload();
  BookAward(end.result);
}

Task<> RankBattleSeason::OnBuyTime() {
  const int left = m_labelCDTime->NowTime();
  if (left < 1) co_return co_await AlphaBox::Tell("NotNeedTime");
  // With 61 seconds left and 20 a minute, two minutes are paid: 40.
  const auto price = arena::CoolDownPrice(left, m_ClearTimeCash);
  if (co_await EndWait(*this, m_labelCDTime->until(), price, "seasonArena.php?do=BuyFreeTime"))
    m_labelCDTime->setTime(0);
}

Task<> RankBattleSeason::OnClickAddCnt() {
  // The label is the only place where the number of fights left is kept, so it is read back from
  // there. At ten or more no further fight is sold.
  if (Json(*m_objBattleCnt->text).integer() >= kMostFights)
    co_return co_await AlphaBox::Tell("AchieveUpperLimit");
  if (!co_await AskWithRecharge("AddSeasonChallengeNum", {std::to_string(m_BuyTimeStone)})) co_return;
  // The price is copied, so a Reload while the request is out cannot change the amount taken off.
  const auto book = [price = m_BuyTimeStone] { UserData::Info()->Gain("InoriStone", -price); };
  if (const auto answer = co_await Act(this, "seasonArena.php?do=BuyRankTime", {}, book))
    m_objBattleCnt->text = answer["RankTimes"].text();
}

void RankBattleSeason::OnUpdateGroupButton() {
  // Lets the deck window refresh this one from below; DuelWindow::Load then takes its quiet path,
  // as this window is not on top.
  if (auto* decks = OpenWindow<RankBattleSeasonCardGroup>())
    decks->OnRefreshRankSeasionMain = {this, [this] { Reload(); }};
}

void RankBattleSeason::OnClickRank() {
  OpenWindow<RankBattleSeasionList>();
}
void RankBattleSeason::OnClickRankAwards() {
  OpenWindow(&RankBattleAwards::Init, RankBattleAwards::kSeason);
}
void RankBattleSeason::OnWarReport() {
  OpenWindow(&BattleRecords::Init, BattleRecords::Mode::Season);
}
Task<> RankBattleSeason::OnIntroduce() {
  return CommonRole::Show(kRules);
}
