// What the roads to the servers ask of the player, and tell.

#include <algorithm>
#include <array>
#include <set>

#include "core/Session.h"
#include "data/player/BlackList.h"
#include "data/player/Look.h"
#include "data/player/Seams.h"
#include "data/player/UserCards.h"
#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "data/player/UserLegion.h"
#include "data/player/UserRunes.h"
#include "data/static/Names.h"
#include "net/Seams.h"
#include "platform/system/Time.h"

namespace {

bool unshown = false;  // the answer got lost that would have shown what has come
const AtSignOut kForget([] { unshown = false; });

void TellOfNew(const Known<UserCards>& cards, const Known<UserRunes>& runes) {
  int left = 10;  // as many as a pack holds; nobody wants to see hundreds pass
  const auto tell = [&left](const std::vector<std::string>& before, const std::vector<std::string>& now,
                            const auto& nameOf) {
    const std::set<std::string> known(before.begin(), before.end());
    for (const std::string& id : now) {
      const std::string name = known.contains(id) ? "" : nameOf(id);
      if (!name.empty() && left-- > 0) seams::PopNotice("player.hasCome", {name});
    }
  };
  if (cards && UserData::Cards())
    tell(cards->GetUserCardIDs(), UserData::Cards()->GetUserCardIDs(),
         [](const std::string& id) { return NameOfCard(UserData::Cards()->GetUserCardInfo(id).CardId()); });
  if (runes && UserData::Runes())
    tell(runes->GetUserRuneIDs(), UserData::Runes()->GetUserRuneIDs(),
         [](const std::string& id) { return NameOfRune(UserData::Runes()->GetUserRuneInfo(id).RuneId()); });
}

}  // namespace

namespace seams {

void SetServerTime(const Clock::Date& now) {
  UserData::SetNow(now);
}

std::string PlayerUid() {
  return UserData::Uid();
}
std::string PlayerNickName() {
  return UserData::Info() ? UserData::Info()->NickName() : "";
}
std::string CrossServerUid() {
  const CrossServerInfo& info = UserData::Instance().CrossServer;
  return info ? info.myCrossUID() : "";
}
std::string CrossServerNickName() {
  const CrossServerInfo& info = UserData::Instance().CrossServer;
  return info ? info.myCrossName() : "";
}
int PlayerLegion() {
  return UserData::Legion() ? UserData::Legion()->LegionID() : 0;
}
std::string PlayerFaction() {
  return UserData::Instance().MyFaction;
}
std::string PlayerCrossServerFaction() {
  return UserData::Instance().MyCrossServerFaction;
}
bool IsBlackListed(const std::string& uid) {
  return BlackList::Instance().Contains(uid);
}

Task<bool> LearnBooks(bool answerLost) {
  if (!UserData::Info()) co_return true;  // the player is not in the game yet
  constexpr double kPatience = 15;
  const Ref<Session> session = &Session::Current();
  BroadcastMessage("OnNewChips");  // who shows them asks for them
  const bool inArenaKing = ArenaKingIsOnTop();
  const auto cards = UserData::Cards();
  const auto runes = UserData::Runes();
  unshown |= answerLost;
  const std::array looks{UserData::RequestUserInfo(), UserData::RequestUserCards(),
                         UserData::RequestUserRunes(), UserData::RequestUserCardGroup()};
  const double end = Time::Real() + kPatience;
  co_await Until([&] { return Time::Real() >= end || std::ranges::none_of(looks, &Task<bool>::running); });
  if (!session) co_return false;
  const bool known =
      std::ranges::all_of(looks, [](const auto& look) { return look.done() && look.result(); });
  if (unshown && !inArenaKing && !ArenaKingIsOnTop()) TellOfNew(cards, runes);  // that mode has its own
  unshown &= !known;
  co_return known;
}
Task<> CatchUp() {
  return Look::CatchUp();
}

void RequestUserInfo() {
  UserData::RequestUserInfo();
}
void OnPurchase() {
  UserData::RequestUserInfo();
  UserData::RequestUserCards();
  UserData::RequestUserRunes();
}
void RequestUserRanks() {
  UserData::RequestUserRanks();
}
void SetPlayerLegion(const Json& legion) {
  UserData::UpdateLegion(legion);
}
void OnBossStart() {
  if (UserData::Info()) UserData::Info()->SetBoss(true);
}
void OnSalary() {
  if (UserData::Info()) UserData::Info()->SetSalaryCount(UserData::Info()->SalaryCount() + 1);
}
void OnFriendApply() {
  if (UserData::Info()) UserData::Info()->SetFriendApplyNum(UserData::Info()->FriendApplyNum() + 1);
}

}  // namespace seams
