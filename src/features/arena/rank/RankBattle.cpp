/*
 * Runs the duels for a place in the ranking. Reload takes the competitors, the wait, the price of
 * another fight and the player's place from one answer, while the number of fights left lives in
 * UserInfo. Fight and OnClickAddCnt change that number there first and then copy it to the label.
 */
#include "features/arena/rank/RankBattle.h"

#include "battle/Battle.h"
#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "features/arena/Rules.h"
#include "features/arena/rank/BattleRecords.h"
#include "features/arena/rank/RankInterface.h"
#include "features/tutorial/Offers.h"
#include "net/Ask.h"
#include "platform/values/Numbers.h"
#include "ui/kit/boxes/AskWithRecharge.h"
#include "ui/kit/navigation/OpenWindow.h"

Task<> RankBattle::Reload() {
  const auto answer = co_await Load("arena.php?do=GetRankCompetitors");
  ShowCompetitors(answer["Competitors"]);
  m_labelCDTime->setTime(Narrow(answer["Countdown"].integer()));
  m_strCash = answer["Cash"].text();
  m_objMyRank->text = answer["Rank"].text();
  m_objBattleCnt->text = UserData::Info()->RankTimes();
  GuideSystem::OnEvent(GuideEvent::EnterRankBattleInterface);
}

Task<> RankBattle::Fight(Json competitor) {
  const auto [won, result] =
      co_await battle::Fight(&BattleGroundBase::StartRankBattle, competitor["Rank"].text());
  if (!result) co_return;
  // Books the fight locally, since a loss brings no Reload: the wait starts and one fight is taken
  // off, though never below zero.
  if (m_labelCDTime->NowTime() < 1) {
    m_labelCDTime->setTime(arena::kCoolDown);
    UserInfo& player = *UserData::Info();
    if (player.RankTimes() > 0) player.SetRankTimes(player.RankTimes() - 1);
    m_objBattleCnt->text = player.RankTimes();
  }
  BookAward(result);
  // After a loss the competitors on show stay as they are.
  if (won) Reload();
}

void RankBattle::OnBuyTime() {
  UserData::RequestBuyTime(UserData::ECoolTimeType::RankBattle, m_labelCDTime->until());
}

Task<> RankBattle::OnClickAddCnt() {
  if (!co_await AskWithRecharge("addChallengeNum", {m_strCash})) co_return;
  // The question names the price from the last Reload, but the amount taken off is the one in the
  // server's answer.
  const auto book = [](const GameServer::Response& answer) {
    UserInfo& player = *UserData::Info();
    player.SetRankTimes(player.RankTimes() + 1);
    player.Gain("Cash", -answer["Cash"].integer());
  };
  if (co_await Act(this, "arena.php?do=BuyRankTime", {}, book))
    m_objBattleCnt->text = UserData::Info()->RankTimes();
}

void RankBattle::OnClickRank() {
  OpenWindow<RankInterface>();
}
void RankBattle::OnClickRecord() {
  OpenWindow(&BattleRecords::Init, BattleRecords::Mode::RankBattle);
}
