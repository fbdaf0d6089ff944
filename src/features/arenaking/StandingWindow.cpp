/*
 * Shows wins, battles left and the countdown to the next battle, and sells one battle at a time.
 * ShowStanding reads the values from the server's answer and hands them to Init. Both Init and a
 * purchase go through SetBattles, which keeps the stored count, its label and the countdown in
 * step.
 */
#include "features/arenaking/StandingWindow.h"

#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "net/Ask.h"
#include "platform/values/Numbers.h"
#include "ui/kit/boxes/GeneralBoxes.h"

namespace arenaking {
namespace {

constexpr int kRecoveredBattles = 5;  // no more come back with time

}  // namespace

void StandingWindow::Init(int price, int wins, int battles) {
  m_nBuyBattlesCash = price;
  m_SLabelWinNum->Format({std::to_string(wins)});
  SetBattles(battles);
}

void StandingWindow::ShowStanding(const Json& fightInfo) {
  const auto whole = [&](const char* key) { return Narrow(fightInfo[key].integer()); };
  m_CDTime->setTime(whole("RecoverCD"));
  Init(whole("BuyBattlesCash"), whole("Win"), whole("FightCount"));
}

void StandingWindow::SetBattles(int battles) {
  m_nFightCount = battles;
  m_SLabelLostNum->Format({std::to_string(battles)});
  // With 4 battles left the countdown shows; with 5 or more it is hidden.
  m_CDTime->object().parent()->Show(battles < kRecoveredBattles);
}

Task<> StandingWindow::OnBuyBattlesCash() {
  // Copied before the waits, so the price the player agrees to is the one taken from the cash,
  // even if the member changes meanwhile.
  const int price = m_nBuyBattlesCash;
  if (!co_await AgreeCancelBox::Ask("buyPvpBattlesTips$0", {std::to_string(price)})) co_return;
  const auto answer = co_await Act(this, "arenaking.php?do=BuyBattles", {},
                                   [price] { UserData::Info()->SetCash(UserData::Info()->Cash() - price); });
  if (!answer) co_return;
  // An answer without NextCash keeps the price just paid.
  m_nBuyBattlesCash = Narrow(answer["NextCash"].integer(price));
  SetBattles(m_nFightCount + 1);
}

}  // namespace arenaking
