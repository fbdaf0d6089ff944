// A new profile, and what follows from it.

#include "core/Once.h"
#include "core/Session.h"
#include "core/framework/TimeUtil.h"
#include "data/player/Look.h"
#include "data/player/Seams.h"
#include "data/player/UserCardGroups.h"
#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "data/player/UserRanks.h"
#include "net/Seams.h"
#include "platform/files/Preferences.h"
#include "platform/scene/Stage.h"
#include "platform/values/Text.h"
#include "ui/framework/UISystem.h"

namespace TimeUtil = ZFramework::Utilities::TimeUtil;

namespace {

void OnLevelChanged(int level) {
  seams::PopNotice("恭喜您升到了$0级", {fmt::to_string(level)});
  seams::AfterBonusShow([] { seams::GuideLevelUp(); });
  seams::ChannelLevelUp();
}

std::string DayOf(const Clock::Date& date) {
  return TimeUtil::Format(date, "yyyy-MM-dd");
}

// By these the next profile tells whether the player's day has changed.
void RememberLogin(const UserInfo& info) {
  // The day is the device's own local one, not that of UserData::Now.
  const Clock::Date now = Clock::Local(Clock::NowMs());
  Preferences::SetText(info.UID() + "_LastGetUserInfo", TimeUtil::Format(now, "yyyy-MM-dd HH:mm:ss"));
  Preferences::SetText(info.UID() + "LoginTimes", fmt::to_string(info.LoginTimes()));
}

// A new day has brought an award of the daily sign-in.
bool CheckSignAward(const UserInfo& info) {
  const std::string day = info.UID() + "_LastGetUserInfo", times = info.UID() + "LoginTimes";
  // The first profile of an account on this device has nothing to be compared with, so it
  // announces no award.
  if (!Preferences::Has(day) || !Preferences::Has(times)) return false;
  // Either sign is enough: another number of logins, or another day. The stored text begins with
  // the day, so the time of day after it does not matter.
  return Preferences::Text(times) != fmt::to_string(info.LoginTimes()) ||
         !Preferences::Text(day).starts_with(DayOf(Clock::Local(Clock::NowMs())));
}

// Counts the days in a row on which this account was used here.
void ConsectiveDay() {
  const auto write = [](const Clock::Date& day) {
    return fmt::format("{}_{}_{}", day.year, day.month, day.day);
  };
  const Clock::Date today = Clock::Local(Clock::NowMs());
  Clock::Date yesterday = today;
  // On the first of a month this gives day 0; the way through a time stamp and back makes it the
  // last day of the month before.
  --yesterday.day;
  yesterday = Clock::Local(Clock::FromLocal(yesterday));

  const std::string key = "LastLoginTime" + seams::SavedPassport().Uid, last = Preferences::Text(key);
  const std::vector<std::string> parts = Text::Split(last, "_");
  // The record is year, month, day and count, joined by underscores. Without exactly four parts,
  // or with a count that is no number, it starts from 0.
  std::int64_t days = parts.size() == 4 ? Text::Whole(parts[3]).value_or(0) : 0;
  // The closing underscore keeps day 1 from matching day 12. Later profiles of the same day find
  // today's date in the record and do not raise the count again.
  if (last.starts_with(write(yesterday) + "_")) ++days;
  Preferences::SetText(key, fmt::format("{}_{}", write(today), days));
}

Task<> RefreshUntilLogout(Session&) {
  const Once once(nullptr, "the profile's refresh");
  // Together these make the 300 s between two rounds. After a sleep the first wait may be over at
  // once, and the second still leaves time to connect.
  constexpr double kPause = 295, kUntilTheLineIsUp = 5;
  for (;;) {
    co_await RealSeconds(kPause);  // a computer that has slept has much to hear
    co_await Seconds(kUntilTheLineIsUp);
    // Neither request is awaited, so a slow answer does not delay the next round. The first round
    // comes 300 s after the start, not at once.
    UserData::RequestUserInfo();
    UserData::RequestUserRanks();
  }
}

// An answer can report success and still carry no Uid. It must then neither replace the profile
// nor pass for a success, so LoadUserInfo asks this in both places.
bool NamesPlayer(const GameServer::Response& answer) {
  return !answer.Data()["Uid"].text().empty();
}

const AtSignOut kForget([] {
  if (Stage::Find<UserData>()) UserData::Clear();
  UserInfo::NewbieTaskShow = false;
  UserInfo::DiscountCouponList.clear();
  UserCardGroups::m_strTmpName.clear();
});

}  // namespace

Task<bool> UserData::RequestUserInfo(Asker asker) {
  return Instance().LoadUserInfo(asker);
}

Task<bool> UserData::LoadUserInfo(Asker asker) {
  const auto take = [](const auto& told) {
    if (NamesPlayer(told)) Instance().OnAckUserinfo(told.Data());
  };
  auto answer = co_await Look::At(asker, "user.php?do=GetUserinfo", {{"hallOpen", "true"}}, take);
  // In both cases the windows are not told, and the caller gets false even if the server has
  // answered well.
  if (answer.SignedOut() || InBattle) co_return false;  // a battle shows its own rewards
  // Made a failure before the broadcasts, so that OnGetUserInfo carries the error and
  // OnUpdateUserInfo is not called.
  if (answer && !NamesPlayer(answer)) answer = GameServer::Response::Failed("The profile names no player");
  UISystem::BroadcastMessage("OnGetUserInfo", answer);
  if (answer) UISystem::BroadcastMessage("OnUpdateUserInfo");
  if (UIWindow* decks = UISystem::WindowNamed("CardGroup"))
    UISystem::BroadCast(decks->object(), "updateUserInfo");
  co_return answer.Success();
}

void UserData::OnAckUserinfo(const Json& data) {
  // The old profile is set aside for the comparison of levels; all that follows already finds the
  // new one in info_.
  const Known<UserInfo> old = std::exchange(info_, std::make_shared<UserInfo>(data));
  const int level = info_->Level();
  // After a sign-in there is no old profile, so the first one never counts as a change of level.
  if (old && old->Level() != level) OnLevelChanged(level);
  // Must come before RememberLogin, which overwrites the very values that are compared here.
  if (CheckSignAward(*info_)) hasNewSignAward = true;  // until its box is shown
  RememberLogin(*info_);
  ConsectiveDay();
  Preferences::Save();
  // 0 means that no profile has come since the start or since Clear. The marks then begin at the
  // present level, so slots that were open before do not count as new.
  if (m_n32TagLevel_Card == 0) m_n32TagLevel_Card = m_n32TagLevel_Rune = level;
  SetDefaultDeck();
  if (data.has("gscode")) seams::ShowGSCode(data["gscode"].flag());
}

void UserData::SetDefaultDeck() {
  // The profile names the default deck, but the decks keep it. Both answers lead here, in
  // whichever order they come, and the later one finds the two parts it needs.
  if (info_ && cardGroup_) cardGroup_->DefaultGroup = info_->OriginalData()["DefaultGroupId"].text();
}

void UserData::Frame() {
  if (info_) info_->Broadcast();
}

void UserData::StartRequestUserInfo() {
  RefreshUntilLogout(Session::Current());
}

void UserData::Clear() {
  UserData& my = Instance();
  my.info_ = {};
  my.stages_ = my.hardStages_ = {};
  my.mapHardStates_ = {};
  my.cardGroup_ = my.arenaKingCardGroup_ = {};
  my.cards_ = my.arenaKingCards_ = {};
  my.runes_ = my.arenaKingRunes_ = {};
  my.cardAlbum_ = {};
  my.runeAlbum_ = {};
  my.equips_ = {};
  my.appellation_.clear();
  my.ConCardLimit = Json::Object();
  my.CrossServer = {};
  my.BattleGUideDate = Json();
  my.friends_ = {};
  // Unlike the other parts, the ranks become an empty record and not null, so a test for null does
  // not tell whether they have been loaded since.
  my.ranks_ = std::make_shared<UserRanks>();
  my.thieves_ = {};
  my.legion_ = {};
  my.legions_ = {};
  my.PeakOfTheWarData = {};
  my.InBattle = my.hasNewSignAward = false;
  my.m_n32TagLevel_Card = my.m_n32TagLevel_Rune = 0;
  my.MyFaction.clear();
  my.MyCrossServerFaction.clear();
}
