// What the roads to the servers ask of the player, and tell.

#include "data/player/BlackList.h"
#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "data/player/UserLegion.h"
#include "net/Deed.h"
#include "net/Seams.h"

namespace seams {

void SetServerTime(const Clock::Date& now) {
  UserData::SetNow(now);
}

std::string PlayerUid() {
  return UserData::Uid();
}
std::string PlayerNickName() {
  // Empty until the first profile has come.
  return UserData::Info() ? UserData::Info()->NickName() : "";
}
std::string CrossServerUid() {
  const CrossServerInfo& info = UserData::Instance().CrossServer;
  // An empty text also stands for a player who has no part in a cross-server battle.
  return info ? info.myCrossUID() : "";
}
std::string CrossServerNickName() {
  const CrossServerInfo& info = UserData::Instance().CrossServer;
  return info ? info.myCrossName() : "";
}
int PlayerLegion() {
  // 0 stands for no legion, or for one not yet known.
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

void RequestUserInfo() {
  UserData::RequestUserInfo();
}
void RequestUserRanks() {
  UserData::RequestUserRanks();
}

// News that no look under way may hold.
void OnPurchase() {
  // Raising the count makes each Look already under way count as crossed. It comes before the
  // requests, so that a look made for them starts from the new count.
  ++Deed::done;
  UserData::RequestUserInfo();
  UserData::RequestUserCards();
  UserData::RequestUserRunes();
}
void SetPlayerLegion(const Json& legion) {
  // Without this, an answer asked for before the change could pass as uncrossed and bring the old
  // legion back.
  ++Deed::done;
  UserData::UpdateLegion(legion);
}
void OnBossStart() {
  ++Deed::done;
  // Before the first profile there is nothing to change.
  if (UserData::Info()) UserData::Info()->SetBoss(true);
}
void OnSalary() {
  ++Deed::done;
  // Booked here by one, without asking for a new profile.
  if (UserData::Info()) UserData::Info()->SetSalaryCount(UserData::Info()->SalaryCount() + 1);
}
void OnFriendApply() {
  ++Deed::done;
  if (UserData::Info()) UserData::Info()->SetFriendApplyNum(UserData::Info()->FriendApplyNum() + 1);
}

}  // namespace seams
