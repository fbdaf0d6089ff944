// What the hub asks about by itself: tasks, rewards and notices that wait for the player. It does so in
// silence.

#include "account/Edition.h"
#include "account/PassportAccount.h"
#include "account/PassportCodes.h"
#include "account/UserPassportData.h"
#include "core/GameClient.h"
#include "core/Once.h"
#include "core/ResourceSystem.h"
#include "core/framework/FlagText.h"
#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "features/abyss/Offers.h"
#include "features/battlepass/Offers.h"
#include "features/hub/MainInterface.h"
#include "net/GameServer.h"
#include "net/IndepServices.h"
#include "net/Patiently.h"
#include "platform/files/Preferences.h"
#include "platform/system/Time.h"
#include "platform/values/Numbers.h"
#include "ui/framework/OnTop.h"
#include "ui/kit/navigation/OpenWindow.h"

Task<> MainInterface::OnNewbieTask() {
  const auto answer = co_await GameServer::Request("noviceTasks.php?do=GetUserTaskStatus");
  // A failed request changes nothing: button, red point and time stay as the last good answer left
  // them.
  if (!answer) co_return;
  const Json tasks = answer.Data(), end = tasks["UserTaskTime"];
  // The end time doubles as the sign that there are novice tasks at all. Without it the button is
  // hidden, and the grid is laid out again below.
  UserInfo::NewbieTaskShow = static_cast<bool>(end);
  m_objOpenUpWasteland->object().Show(UserInfo::NewbieTaskShow);
  m_objOpenUpWasteland->redPointVisible = FlagText(tasks["HaveUserAward"]) == "True";
  if (end) newBieTasktime = static_cast<int>(SaturatedSum(end.integer(), -Clock::NowMs() / 1000) / 60 % 60);
  m_pobjLiftButtonParent->Reposition();
}

// Only the official Chinese edition asks for identity cards.
Task<> MainInterface::CheckBindIDCard() {
  if (!Edition::AsksForIdentity()) {
    // Where no card is asked for, the player counts as bound, so that whoever reads this flag
    // needs no test of the edition.
    UserPassportData::SetIDCardBound(true);
    co_return;
  }
  if (GameClient::Instance().isChsOverseas()) co_return;
  const auto answer =
      co_await PP::PassportAccount::checkBindCard(UserPassportData::UserName(), Asker::Client);
  const bool bound = answer.ReturnCode() == PP::Code::kHasCard;
  if (bound) UserPassportData::SetIDCardBound(true);
  const bool unbound = answer.data["returnCode"] && answer.ReturnCode() == "0";
  // The ring goes away for a bound card and appears for an unbound one or a failed request. An
  // answer with some other code leaves it as it was.
  if (!answer || bound || unbound) m_pobjNewBindIDRing->Show(!bound);
}

// The account service lists a player's heroes by name. It is told when this one's name has changed.
Task<> MainInterface::requestPPNickName() {
  constexpr double kPause = 10;
  const auto answer = co_await PP::PassportAccount::GetUsedGameServers(Asker::Client);
  if (!answer) co_return;
  do {
    // The pause comes before the test, so at least ten seconds pass even if the player's data is
    // there already. After that it is looked for every ten seconds.
    co_await Seconds(kPause);
  } while (!UserData::Info());
  Json servers = answer.returnObjs()["GAME_SERVER"];
  // The list may arrive as a text that itself holds JSON, and is then parsed a second time.
  if (servers.isText()) servers = Json::TryParse(servers.text());
  if (!servers) co_return;
  std::string known;
  for (const Json& server : servers) {
    if (server["gsId"].text() != UserPassportData::GameServerID()) continue;
    known = server["roleInfo"].text();
    break;
  }
  const std::string name = UserData::Info()->NickName();
  // If this game server is not in the list, known stays empty and differs from any real name, so
  // the name is sent then too.
  if (known != name) PP::PassportAccount::UpdataNickNameToPP(name);
}

Task<> MainInterface::SeasonRewardNoReceive() {
  const auto answer =
      co_await UntilItComes([] { return GameServer::Request("seasonmapstage.php?do=PointAward"); });
  // Kept as text for other windows, while the red point is set from it. OnRefresh asks again only
  // as long as that point is shown.
  NoReceive = FlagText(answer["NoReceive"]);
  m_objSeason->redPointVisible = NoReceive == "True";
}

Task<> MainInterface::SetbattlePassBtnState() {
  const Once once(this, "the battle pass");
  const std::optional<bool> news = co_await battlepass::News();
  // Three cases: no value hides the button, false shows it without a red point, true shows it with
  // one.
  m_battlePassBtn->object().Show(news.has_value());
  m_battlePassBtn->redPointVisible = news.value_or(false);
  m_pobjRightButtonParent->Reposition();
}

namespace {

constexpr std::string_view kAbyssNotice = CrystalAbyssNotice::kPreference;

// The notice's window stores the day on which it may be seen again: 12345 2024 3 5, without the blanks. That
// cannot be taken apart, but it can be compared with the days of the coming week.
bool HidesAbyssNotice(const std::string& uid) {
  const std::string until = Preferences::Text(kAbyssNotice);
  const Clock::Date today = Clock::Local(Clock::NowMs());
  for (int days = 1; days <= 7; ++days) {
    Clock::Date day = today;
    day.day += days;
    // Adding days can run past the end of the month; the way through the clock's time and back
    // puts that right. From 28 February 2024, two days on is day 30, which becomes 1 March, so the
    // text ends in 202431.
    day = Clock::Local(Clock::FromLocal(day));
    if (until == fmt::format("{}{}{}{}", uid, day.year, day.month, day.day)) return true;
  }
  return false;
}

}  // namespace

Task<> MainInterface::OpenCrystalAbyssNotice() {
  constexpr int kAbyssLevel = 61;
  if (isReadCrystalAbyssNotice || !UserData::Info() || UserData::Info()->Level() < kAbyssLevel) co_return;
  // Set before the first wait, so that coming on top again while the banner is on its way does not
  // ask a second time.
  isReadCrystalAbyssNotice = true;
  const std::string uid = UserData::Info()->UID();
  if (HidesAbyssNotice(uid)) co_return;
  // What is stored for this player no longer hides the notice, so it can go. An entry that starts
  // with another id stays.
  if (Preferences::Text(kAbyssNotice).starts_with(uid)) Preferences::Delete(kAbyssNotice);
  const auto banner = co_await AbyssServiceController::GetBanner();
  // After an HTTP error the flag is taken back, and the next OnAtop tries again. Any other failure
  // counts as read for the life of this hub.
  isReadCrystalAbyssNotice = !banner.hasHttpError();
  if (!banner) co_return;
  // The banner may arrive when another window lies over the hub; the notice waits until the hub is
  // on top.
  co_await OnTop(this);
  OpenWindow(&CrystalAbyssNotice::OnTip, banner.data());
}
