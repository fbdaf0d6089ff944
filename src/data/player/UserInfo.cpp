/*
 * Holds the parts of the player's profile that need more than reading a field: what a level opens,
 * how far the guides have come, the month card and the correction of currencies after a server
 * answer. Currency changes pass through Change, which marks the profile dirty only when a value
 * differs; Broadcast later turns that mark into one message. Guide steps take another way: they
 * raise Deed::done and leave the mark alone. The level questions are static and read only the
 * tables below and the client's settings.
 */
#include "data/player/UserInfo.h"

#include <algorithm>
#include <limits>
#include <span>

#include "core/GameClient.h"
#include "data/player/Seams.h"
#include "data/player/UserCardGroups.h"
#include "data/player/UserData.h"
#include "net/Deed.h"
#include "ui/framework/UISystem.h"

namespace {

// The level that opens each card slot and rune slot of a deck, and each deck.
constexpr int kCardSlots[] = {1, 1, 1, 3, 5, 10, 20, 30, 35, 40};
constexpr int kRuneSlots[] = {6, 20, 30, 40};
constexpr int kDecks[] = {1,   15,  25,  35,  45,  55,  65,  75,  85,  95,
                          100, 102, 105, 108, 110, 112, 115, 118, 120, 120};
constexpr int kNever = std::numeric_limits<int>::max();

// Counts the thresholds that the level has reached, so each table must be in ascending order.
// Equal entries open together: level 1 gives three card slots, level 10 gives six.
int OpenAt(std::span<const int> levels, int level) {
  return static_cast<int>(std::ranges::upper_bound(levels, level) - levels.begin());
}
// Numbers count from 1. One outside the table gives kNever, not an error.
int LevelOf(std::span<const int> levels, int number) {
  return number >= 1 && number <= std::ssize(levels) ? levels[static_cast<std::size_t>(number - 1)] : kNever;
}
// At level 10 six card slots are open, so this looks up the seventh and gives 20. At level 40 all
// ten are open, and the eleventh gives kNever.
int NextLevel(std::span<const int> levels, int level) {
  return LevelOf(levels, OpenAt(levels, level) + 1);
}

// Where the guides end. They are over for whom the server lists more than this many newer ones.
constexpr std::size_t kNewGuides = 6;
constexpr std::pair<const char*, int> kLastSteps[] = {{"1", 21}, {"2", 17}, {"3", 17}, {"4", 13}, {"5", 17},
                                                      {"6", 5},  {"7", 7},  {"8", 8},  {"9", 9},  {"10", 9}};

}  // namespace

UserInfo::UserInfo(Json data) : Record(std::move(data)) {
  const Json newGuides = OriginalData()["NewFreshStep"];
  // Seven entries or more end the guides. Reach is used and not SetFreshStep, so building a
  // profile doesn't raise Deed::done.
  if (newGuides.isArray() && newGuides.size() > kNewGuides) {
    for (auto [guide, step] : kLastSteps) Reach(guide, step);
  }
  for (Json map : OriginalData()["mapStageHardIds"]) HardMaps.push_back(map.text());
}

void UserInfo::Correct(const GameServer::Response& look, const Json& held) {
  // The numbers of a crossed look are not used; the whole profile is requested instead.
  if (look.isCrossed) return void(UserData::RequestUserInfo());
  // A currency that is left out falls back to its present value, which Change then sees as no
  // change.
  for (const char* currency : {"Coins", "Cash", "InoriStone", "DragonGlass"})
    Change(currency, held[currency].integer(Long(currency)));
  // Comes after the loop, so "Coin" wins when an answer has both names.
  SetCoins(held["Coin"].integer(Coins()));  // some answers call them so
}

// The arena king's decks have a default of their own.
std::string UserInfo::DefaultGroup() const {
  const Known<UserCardGroups>& decks = UserData::CardGroup();
  return decks && decks->IsArenaking() ? decks->DefaultGroup : Text("DefaultGroupId");
}
void UserInfo::SetDefaultGroup(std::string_view deck) {
  const Known<UserCardGroups>& decks = UserData::CardGroup();
  // Neither branch sets dirty_, so a new default deck doesn't cause "OnUpdateUserInfo".
  if (decks && decks->IsArenaking())
    decks->DefaultGroup = deck;
  else
    Write("DefaultGroupId", deck);
}

std::string UserInfo::InviteCode() const {
  const GameClient& client = GameClient::Instance();
  const std::string& language = client.m_strLanguage;
  const bool manyServers =
      client.isPassport() && !client.ConsoleMode() && language != "ru" && language != "thai";
  return (manyServers ? seams::ServerKey(seams::GameServerID()) : "") + Text("InviteCode");
}

Clock::Date UserInfo::CardExpire() const {
  return Clock::Read(Text("OnCard")).value_or(Clock::Date{.year = 1});
}
bool UserInfo::isCardUser() const {
  return Clock::FromUtc(CardExpire()) > Clock::FromUtc(UserData::Now());
}

void UserInfo::SetFreshStep(std::string_view guide, int step) {
  if (Reach(guide, step)) ++Deed::done;  // the server is still to hear of it
}
bool UserInfo::Reach(std::string_view guide, int step) {
  // An equal or lower step changes nothing and reports false, so SetFreshStep counts only real
  // progress.
  if (GetFreshStep(guide) >= step) return false;
  if (!FreshStep().isObject()) Record::Write("FreshStep", Json::Object());
  FreshStep().set(guide, fmt::to_string(step));
  return true;
}

bool UserInfo::IsHardMap(std::string_view map) const {
  return std::ranges::find(HardMaps, map) != HardMaps.end();
}

void UserInfo::Broadcast() {
  // The mark is cleared before the message goes out, so a change that a listener makes is kept for
  // the next call.
  if (!std::exchange(dirty_, false)) return;
  UISystem::BroadcastMessage("OnUpdateUserInfo");
}

int UserInfo::CardSlotThatLevel(int level) {
  return OpenAt(kCardSlots, level);
}
int UserInfo::RuneSlotThatLevel(int level) {
  return OpenAt(kRuneSlots, level);
}
int UserInfo::CardGroupNumThatLevel(int level) {
  const GameClient& client = GameClient::Instance();
  // Caps what the table allows: level 120 opens 20 decks, but console mode stops at 10.
  int most = client.ConsoleMode() ? 10 : *client.m_strLanguage == "en" ? 12 : kNever;
  return std::min(OpenAt(kDecks, level), most);
}
int UserInfo::CardNextSlotLevel(int level) {
  return NextLevel(kCardSlots, level);
}
int UserInfo::RuneNextSlotLevel(int level) {
  return NextLevel(kRuneSlots, level);
}
int UserInfo::LevelOfCardUnlock(int slot) {
  return LevelOf(kCardSlots, slot);
}
int UserInfo::LevelOfRuneUnlock(int slot) {
  return LevelOf(kRuneSlots, slot);
}
int UserInfo::LevelOfDeckUnlock(int deck) {
  return LevelOf(kDecks, deck);
}
