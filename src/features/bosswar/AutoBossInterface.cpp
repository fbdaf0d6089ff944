/*
 * Runs boss fights one after another until the player pauses or a step fails. OnClickStart sets
 * the running state and calls CreateBattle, which fights when the countdown is over, buys off the
 * wait if that is ticked, or else just waits, and then plans its own next call. Each fight gets an
 * AutoBossResult row that waits for the outcome and shows it. SetRunning changes m_bInBattle and
 * drops the planned call together, so the two stay in agreement.
 */
#include "features/bosswar/AutoBossInterface.h"

#include "core/Once.h"
#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "data/static/CardDataBase.h"
#include "net/Ask.h"
#include "platform/system/Time.h"
#include "platform/values/Numbers.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/time/Duration.h"

namespace {

constexpr int kAfterFight = 5, kAfterPurchase = 1, kLongestWait = 5;  // seconds
constexpr int kRowsInView = 3;
constexpr Color kFailure{200 / 255.f, 10 / 255.f, 0, 197 / 255.f};

Task<GameServer::Response> Request(const char* operation) {
  return GameServer::Request(operation, {}, Asker::Actor);
}

}  // namespace

Task<> AutoBossResult::Init(int number, std::string bossId) {
  const CardData* boss = CardDataBase::Instance().GetCardForID(bossId);
  m_pobjIndex->Format({std::to_string(number)});
  m_pobjEnemy->text = boss ? boss->CardName() : "";
  // Set before MissNoOutcome starts, whose wait would end at once if the row were not counting.
  m_bCounting = true;
  m_fCountStart = Time::Real();
  MissNoOutcome(Session::Current(), this);

  co_await m_waiter->Wait({.first = 0, .interval = 3}, {});
  if (m_waiter->waiting()) {  // the server knows of no such fight
    m_waiter->Forget();
    co_return ShowFailure(Common::FillByKey("bosswar.noResult"));
  }
  const auto answer = co_await Act(Request("boss.php?do=GetFightData"),
                                   [](const auto& fight) { bosswar::BookFight(fight["ExtData"]); });
  if (answer) co_return OnBattleResult(answer);
  UserData::RequestUserInfo();  // the fight has been paid for all the same
  ShowFailure(answer.ErrorMessage());
}

void AutoBossResult::Frame() {
  if (!m_bCounting) return;
  const int seconds = static_cast<int>(Time::Real() - m_fCountStart);
  m_pobjCounting->text = MinutesAndSeconds(seconds);
}

// The player may leave before the result.
Task<> AutoBossResult::MissNoOutcome(const Session& player, Ref<AutoBossResult> row) {
  // Ends when the row is gone or has stopped counting. Only a row that vanished while it counted
  // leaves an outcome to be asked for.
  co_await Until([row] { return !row || !row->m_bCounting; });
  if (!row) co_await bosswar::AskForTheOutcome(player);
}

void AutoBossResult::OnBattleResult(const GameServer::Response& answer) {
  const Json award = answer["ExtData"]["Award"];
  m_bCounting = false;
  m_pobjCounting->text = "";
  m_pobjInBattle = false;
  m_pobjFinish = true;
  m_pobjTexWin = answer["Win"].integer() == 1;
  m_pobjTexLoose = answer["Win"].integer() != 1;
  m_pobjExp->text = award["Exp"].text("0");
  m_pobjCoins->text = award["Coins"].text("0");
  // Unlike the two above, this gives no "0" as a default, and an empty text hides the prefix as
  // well.
  m_pobjHonor->text = award["Honor"].text();
  m_pobjHonorPrefix = !m_pobjHonor->text->empty();
}

void AutoBossResult::ShowFailure(const std::string& message) {
  m_bCounting = false;
  m_pobjInBattle = false;
  m_pobjCounting->effectColor = kFailure;
  m_pobjCounting->text = message;
}

void AutoBossInterface::OnLoad(Navigation& navigation) {
  navigation.startLoading = false;
  navigation.transparent = true;
}

void AutoBossInterface::Init(std::string bossId, int coolDown) {
  m_strBossID = std::move(bossId);
  m_pobjCountDown->setTime(coolDown);
}

void AutoBossInterface::OnClickStart() {
  if (ask::OnlyLearns(this)) return;
  SetRunning(true);
  CreateBattle();
}

void AutoBossInterface::OnClickPause() {
  SetRunning(false);
}

void AutoBossInterface::SetRunning(bool running) {
  // Drops the step already planned, so that starting again does not leave two chains of calls
  // running.
  Cancel("CreateBattle");
  m_bInBattle = running;
  m_pobjStartAttack = false;
  m_pobjIndicator = running;
  m_pobjPause = running;
  m_pobjContinue = !running;
  running ? m_pobjDots->StartRoll() : m_pobjDots->StopRoll();
}

// Fights, or buys off the wait, and then plans the next step. Does nothing while another step is under way.
Task<> AutoBossInterface::CreateBattle() {
  const Once once(this, "step");
  const int left = m_pobjCountDown->NowTime();
  // Looks again after at most 5 seconds: 2 left give a wait of 3, and 120 left give 5. A tick set
  // during a long countdown is thus noticed soon.
  int wait = std::min(left, kLongestWait - 1) + 1;
  if (left < 1 || m_pobjAutoClearCD->checked) {
    const auto step = left < 1 ? Fight() : BuyTime();
    if (!co_await step) co_return OnClickPause();
    wait = left < 1 ? kAfterFight : kAfterPurchase;
  }
  // The player may have paused during the step; then nothing more is planned.
  if (m_bInBattle) After(wait, "CreateBattle");
}

Task<bool> AutoBossInterface::Fight() {
  const auto answer = co_await bosswar::StartFight(Session::Current(), this);
  if (!answer) co_return false;
  m_pobjCountDown->setTime(Narrow(answer["CanFightTime"].integer()));
  auto& row = m_row->Create<AutoBossResult>(&m_pobjBattleList->object());
  row.object().SetName(fmt::format("{:04}", ++m_n32Index));
  row.object().SetIndex(0);  // the newest on top
  m_pobjBattleList->Reposition();
  if (m_n32Index > kRowsInView) m_pobjPanel->ResetPosition();
  // Waits for the row to finish, so the next fight is planned after this one's result. A fight
  // that ends in a failure message still returns true, and the chain goes on.
  co_await row.Init(m_n32Index, m_strBossID);
  co_return true;
}

Task<bool> AutoBossInterface::BuyTime() {
  const auto pay = [](const auto& bought) { UserData::Info()->Gain("Cash", -bought["Cash"].integer()); };
  const auto answer = co_await Act(Request("boss.php?do=BuyTime"), pay, this);
  // The next step then finds less than 1 second left and fights.
  if (answer) m_pobjCountDown->setTime(0);
  co_return answer.Success();
}
