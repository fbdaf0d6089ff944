/*
 * Waits out a fight in two ways: FightWaiter reports it to a callback, while AskForTheOutcome only
 * refreshes the profile at the end. StartFight turns to the second when no window is left to wait.
 */
#include "features/bosswar/FightWaiter.h"

#include "battle/Battle.h"
#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "net/Ask.h"

namespace bosswar {

Task<> FightWaiter::Wait(Patience patience, Callback<> onReady) {
  // Lets an earlier Wait end first; its callback is about to be overwritten, and it would hang for
  // good.
  StopAsking();
  patience_ = patience;
  onReady_ = std::move(onReady);
  m_bInWaiting = true;
  After(patience.first, "CheckStatus");
  co_await Reply([this](Callback<> over) { onAskingOver_ = std::move(over); });
}

Task<> FightWaiter::CheckStatus() {
  const int round = round_;
  const auto answer = co_await GameServer::Request("boss.php?do=GetStatus", {},
                                                   patience_.polls ? Asker::Player : Asker::Client);
  // StopAsking has raised the round meanwhile, so this answer belongs to a wait that is over.
  if (round != round_) co_return;
  const std::int64_t status = answer ? answer["Status"].integer() : patience_.polls ? 0 : kComputing;
  if (status == kReady) co_return OnFightEnd();
  const bool hopeless = status != kComputing;
  // The count is 1 at its first comparison, so polls of 0 never match and the asking goes on.
  if (hopeless || ++m_n32LoopNum == patience_.polls) {
    UserData::RequestUserInfo();  // the fight has been paid for all the same
    co_return hopeless ? StopAsking() : Forget();
  }
  After(patience_.interval, "CheckStatus");
}

void FightWaiter::OnFightEnd() {
  if (!m_bInWaiting) return;
  // Forgotten before the report, so a second word finds nobody waiting and onReady_ may itself
  // start a new Wait.
  Forget();
  onReady_();
}

void FightWaiter::Forget() {
  m_bInWaiting = false;
  StopAsking();
}

void FightWaiter::StopAsking() {
  Cancel("CheckStatus");
  ++round_;
  m_n32LoopNum = 0;
  std::exchange(onAskingOver_, {})();
}

// The server pays when the fight begins, so a profile that has come since then holds the award already.
void BookFight(const Json& result) {
  battle::BookAward(result);
  UserData::RequestUserInfo();
}

Task<> AskForTheOutcome(const Session&) {
  // Twenty polls, three seconds apart, make about a minute; the profile is refreshed even if no
  // result came.
  constexpr int kInterval = 3, kMostPolls = 20;
  for (int poll = 0; poll < kMostPolls; ++poll) {
    const auto answer = co_await GameServer::Request("boss.php?do=GetStatus");
    if (answer && answer["Status"].integer() != FightWaiter::kComputing) break;
    co_await Seconds(kInterval);
  }
  UserData::RequestUserInfo();
}

Task<GameServer::Response> StartFight(const Session& player, Ref<const Component> window) {
  const auto answer = co_await Act(GameServer::Request("boss.php?do=Fight", {}, Asker::Actor), {}, window);
  if (ask::IsLost(answer) || (answer && !window)) AskForTheOutcome(player);
  co_return answer;
}

}  // namespace bosswar
