/*
 * Runs the practice duels on top of DuelWindow: Reload fills the list and the countdown, and Fight
 * plays one duel, starts the wait, asks for new competitors and shows a chip if one was won.
 */
#include "features/arena/hub/FreeBattle.h"

#include "battle/Battle.h"
#include "core/DebugLog.h"
#include "data/player/UserData.h"
#include "features/arena/Rules.h"
#include "features/exchange/Offers.h"
#include "platform/values/Numbers.h"
#include "ui/kit/navigation/OpenWindow.h"
#include "ui/kit/rewards/BonusShow.h"

Task<> FreeBattle::Reload() {
  const auto answer = co_await Load("arena.php?do=GetCompetitors");
  ShowCompetitors(answer["Competitors"]);
  m_labelCDTime->setTime(Narrow(answer["Countdown"].integer()));
}

Task<> FreeBattle::Fight(Json competitor) {
  const auto [won, result] =
      co_await battle::Fight(&BattleGroundBase::StartFreeBattle, competitor["Uid"].text(), true);
  if (!result) co_return;
  // Starts the wait at once, without waiting for the server's countdown, which Reload then puts in
  // its place.
  if (m_labelCDTime->NowTime() < 1) m_labelCDTime->setTime(arena::kCoolDown);
  Reload();
  if (!result.has("Award")) co_return;
  DebugLog::Log(result.dump());
  // Only an award with a chip is shown here.
  if (!result["Award"].has("Chip")) co_return;
  BonusShow::AddBonus("Chip_" + result["Award"]["Chip"].text());
  BonusShow::Show();
}

void FreeBattle::OnBuyTime() {
  UserData::RequestBuyTime(UserData::ECoolTimeType::FreeBattle, m_labelCDTime->until());
}

void FreeBattle::OnFrageMent() {
  OpenWindow<MagicCardFragment>();
}
