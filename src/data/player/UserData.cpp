/*
 * Gives the whole program one place to reach the player's data, through static getters on a single
 * shared object. Cards, runes and decks exist twice, for the player and for the arena king, and
 * the plain getters choose between them at each call. Thieves and legion are replaced as whole
 * objects when new data comes. The rest works out contract limits and keeps small lists and flags
 * in the preferences.
 */
#include "data/player/UserData.h"

#include <algorithm>

#include "data/player/Seams.h"
#include "data/player/Thief.h"
#include "data/player/UserInfo.h"
#include "data/player/UserLegion.h"
#include "data/player/UserRanks.h"
#include "platform/files/Preferences.h"
#include "platform/scene/Stage.h"
#include "platform/values/Numbers.h"

UserData& UserData::Instance() {
  // The object is looked for on the stage before one is created, so one that is already there gets
  // used. The checks run at each call, and an empty reference is filled again.
  static Ref<UserData> instance;
  if (!instance) instance = Stage::Find<UserData>();
  if (!instance) instance = &Object::Create("UserData").Add<UserData>();
  return *instance;
}

void UserData::Created() {
  ranks_ = std::make_shared<UserRanks>();
}

// Like the getters below, this returns a reference to the member itself, which shows a later
// replacement. Copy the pointer to hold on to the present object.
const Known<UserInfo>& UserData::Info() {
  return Instance().info_;
}
// Empty as long as there is no user info.
std::string UserData::Uid() {
  return Info() ? Info()->UID() : "";
}
const Known<UserStages>& UserData::Stages() {
  return Instance().stages_;
}
const Known<UserStages>& UserData::HardStages() {
  return Instance().hardStages_;
}
const Known<UserMapHardStates>& UserData::MapHardStates() {
  return Instance().mapHardStates_;
}
const Known<UserCardAlbum>& UserData::CardAlbum() {
  return Instance().cardAlbum_;
}
const Known<UserRuneAlbum>& UserData::RuneAlbum() {
  return Instance().runeAlbum_;
}
const Known<UserEquips>& UserData::Equips() {
  return Instance().equips_;
}
const Known<UserFriends>& UserData::Friends() {
  return Instance().friends_;
}
const Known<UserLegion>& UserData::Legion() {
  return Instance().legion_;
}
const Known<LegionList>& UserData::Legions() {
  return Instance().legions_;
}
const Known<ThievesInfo>& UserData::Thieves() {
  return Instance().thieves_;
}
const Known<UserRanks>& UserData::Ranks() {
  return Instance().ranks_;
}
const std::vector<AppellationInfo>& UserData::Appellation() {
  return Instance().appellation_;
}
const std::vector<GraceFromGodInfo>& UserData::Cemp() {
  return Instance().cemp_;
}

// These three give the arena king's data whatever is on screen, unlike Cards, Runes and CardGroup.
const Known<UserCards>& UserData::ArenaKingCards() {
  return Instance().arenaKingCards_;
}
const Known<UserRunes>& UserData::ArenaKingRunes() {
  return Instance().arenaKingRunes_;
}
const Known<UserCardGroups>& UserData::ArenaKingCardGroup() {
  return Instance().arenaKingCardGroup_;
}

// The choice is made anew at each call, so two calls can return different sets. Runes and
// CardGroup make the same test, which keeps the three matched.
const Known<UserCards>& UserData::Cards() {
  const UserData& my = Instance();
  return seams::ArenaKingIsOnTop() ? my.arenaKingCards_ : my.cards_;
}
const Known<UserRunes>& UserData::Runes() {
  const UserData& my = Instance();
  return seams::ArenaKingIsOnTop() ? my.arenaKingRunes_ : my.runes_;
}
const Known<UserCardGroups>& UserData::CardGroup() {
  const UserData& my = Instance();
  return seams::ArenaKingIsOnTop() ? my.arenaKingCardGroup_ : my.cardGroup_;
}

// An unknown camp gives a default GraceFromGodInfo, so callers get a value and no null.
GraceFromGodInfo UserData::FindForID(std::string_view camp) {
  auto found = std::ranges::find(Cemp(), camp, &GraceFromGodInfo::Id);
  return found == Cemp().end() ? GraceFromGodInfo() : *found;
}

void UserData::UpdateThieves(const Json& data) {
  // Empty data keeps the thieves known so far. UpdateLegion has no such check and replaces the
  // legion each time.
  if (!data) return;
  Instance().thieves_ = std::make_shared<ThievesInfo>(data);
}
void UserData::UpdateLegion(const Json& data) {
  Instance().legion_ = std::make_shared<UserLegion>(data);
}

// Counts up from key "1" and stops at the first limit that is missing or above the player's level,
// so limits have to rise with their keys. With limits 20, 35 and 50, level 40 gives 2. Info() has
// to be set once there are limits.
int UserData::ContractOpenNum() {
  const Json& limits = Instance().ConCardLimit;
  int open = 0;
  while (limits.has(fmt::to_string(open + 1)) &&
         limits[fmt::to_string(open + 1)].integer() <= Info()->Level())
    ++open;
  return open;
}
// Looks up the limit after the last open one: in the example above, key "3" and so level 50. When
// all are open that key is missing, and the fallback is 1.
int UserData::ContractOpenNextLevel() {
  return Narrow(Instance().ConCardLimit[fmt::to_string(ContractOpenNum() + 1)].integer(1));
}

namespace {

// An empty list is stored too, as an empty JSON array, which ReadTexts can tell from nothing
// stored.
void SaveTexts(std::string_view key, const std::vector<std::string>& texts) {
  Json all = Json::Array();
  for (const std::string& text : texts) all.push(text);
  Preferences::SetText(key, all.dump());
  Preferences::Save();
}
// The result says whether anything was stored, not whether the list has entries. The old content
// is dropped in either case.
bool ReadTexts(std::string_view key, std::vector<std::string>& texts) {
  texts.clear();
  const std::string stored = Preferences::Text(key);
  for (Json text : Json::TryParse(stored)) texts.push_back(text.text());
  return !stored.empty();
}

}  // namespace

// Saving and reading have to use the same key, spelled as it is: another spelling would no longer
// find the lists already stored.
void UserData::SavePomptIDArray() const {
  SaveTexts("PomptIDArr", PomptIdList);
}
bool UserData::ReadPomptIDArray() {
  return ReadTexts("PomptIDArr", PomptIdList);
}
void UserData::SaveStageIDArray() const {
  SaveTexts("StageIDArr", BattleGuideList);
}
bool UserData::ReadStageIDArray() {
  return ReadTexts("StageIDArr", BattleGuideList);
}

// This flag and the two below are read from the preferences at each call. Just the exact text "1"
// means yes; a missing key or any other text means no.
bool UserData::isHaveHarmoniousProp() {
  return Preferences::Text("HarmoniousProp") == "1";
}
bool UserData::isActiveNum() {
  return Preferences::Text("Active") == "1";
}
bool UserData::isExploreNum() {
  return Preferences::Text("Explore") == "1";
}
