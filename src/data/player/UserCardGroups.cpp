/*
 * Collects the decks, either the player's from a server answer or the arena king's, and files
 * their cards and runes in common lists. Both constructors pass each deck through Add, which
 * decides whether it is listed at all. Questions about one deck are answered by looking it up.
 * Changes to a card or rune go to all listed decks, because each holds records of its own.
 */
#include "data/player/UserCardGroups.h"

#include <array>
#include <memory>
#include <utility>

#include "data/player/Player.h"
#include "data/player/UserCard.h"
#include "data/player/UserInfo.h"
#include "net/Seams.h"

// Keys for seams::FillByKey, where deck number n uses entry n - 1. The size of the array is also
// the highest number that CardGroupName can name.
static constexpr std::array<std::string_view, 20> g_szCardGroupTxtKey = {
    "第一卡组",         "第二卡组",         "第三卡组",         "第四卡组",         "第五卡组",
    "第六卡组",         "第七卡组",         "第八卡组",         "第九卡组",         "第十卡组",
    "cardGroundName11", "cardGroundName12", "cardGroundName13", "cardGroundName14", "cardGroundName15",
    "cardGroundName16", "cardGroundName17", "cardGroundName18", "cardGroundName19", "cardGroundName20"};

UserCardGroups::UserCardGroups(const Json& answer) {
  const Json decks = answer["Groups"];
  // Without decks NextAvailableIndex stays 0, for which NextAvailableName() gives an empty text.
  if (!decks.isArray() || decks.empty()) return;

  NextAvailableIndex = 1;
  int position = 0;
  for (Json each : decks) {
    if (each["GroupId"].text().empty()) continue;  // nobody could choose or save it
    ++position;
    const bool defends = each["Type"].text() == "1";
    auto deck = std::make_shared<UserCardGroup>(each, defends ? 0 : NextAvailableIndex);
    if (!defends) ++NextAvailableIndex;
    if (deck->Name().empty()) {
      // A defending deck that came earlier takes no number. Of three unnamed decks with the
      // defending one second, the first gets number 1 and the third gets 3 - 1 = 2.
      const int number = position - (hasDefenseGroup() ? 1 : 0);
      if (defends)
        deck->SetName(defenseGroupName());
      else if (position <= std::ssize(g_szCardGroupTxtKey))
        deck->SetName(CardGroupName(number));
    }
    // This has to follow the naming above, or the defending deck would already count as an earlier
    // one.
    if (defends) defenseGroupId = deck->GroupId();
    Add(std::move(deck));
  }
}

UserCardGroups::UserCardGroups(std::string_view defaultGroup, const Json& decks)
    : DefaultGroup(defaultGroup), m_bIsArenaking(true) {
  // The keys have to run from "1" without a gap, as their count is the upper bound: two decks are
  // read from "1" and "2".
  for (std::size_t i = 1; i <= decks.size(); ++i) {
    Add(std::make_shared<UserCardGroup>(UserCardGroup::Arenaking(decks[std::to_string(i)])));
  }
}

void UserCardGroups::Add(Known<UserCardGroup> deck) {
  // Such a deck stays out of the common lists as well, so its cards do not count as being in a
  // deck.
  if (deck->Type() == 2) return;
  // GetUserCardIDs gives either contract cards or the others, so it takes two passes to file them
  // all.
  for (const bool contracts : {false, true}) {
    for (const std::string& id : deck->GetUserCardIDs(contracts))
      m_dictUserCards.Set(id, deck->GetUserCardInfo(id));
  }
  for (const std::string& id : deck->GetUserRuneIDs()) m_dictUserRunes.Set(id, deck->GetUserRuneInfo(id));
  m_dictUserCardGroups.Set(deck->GroupId(), deck);
}

std::vector<std::string> UserCardGroups::GetUserCardGroupIDs() const {
  std::vector<std::string> ids;
  for (const auto& [id, deck] : m_dictUserCardGroups) {
    if (!deck->isFightGroup()) ids.push_back(id);
  }
  return ids;
}

// The first deck is the player's ordinary one, so a defending deck needs a level that allows at
// least two.
bool UserCardGroups::defenseGroupActive() {
  return UserInfo::CardGroupNumThatLevel(Player::Current().Level()) > 1;
}
std::string UserCardGroups::defenseGroupName() {
  return seams::FillByKey(defenseGroupNameId);
}

// Numbers start at 1: 1 reads the first key and 20 the last, while 0 and 21 give an empty text.
std::string UserCardGroups::CardGroupName(int index) {
  if (index < 1 || index > std::ssize(g_szCardGroupTxtKey)) return "";
  return seams::FillByKey(g_szCardGroupTxtKey[static_cast<std::size_t>(index - 1)]);
}

// Covers the cards of all listed decks. The order stands until the next call, whatever happens to
// the cards in between.
void UserCardGroups::SetCardsSortType(CardSortType type) {
  sortedCards_ = m_dictUserCards.SortedIds(UserCard::ComparerFor(type));
}
void UserCardGroups::SetRunesSortType(RuneSortType type) {
  sortedRunes_ = m_dictUserRunes.SortedIds(UserRuneInfo::ComparerFor(type));
}

int UserCardGroups::GetAttack(std::string_view id) const {
  const auto deck = GetUserCardGroup(id);
  return deck ? deck->GetAttack() : 0;
}
int UserCardGroups::GetEnergy(std::string_view id) const {
  const auto deck = GetUserCardGroup(id);
  return deck ? deck->GetEnergy() : 0;
}
int UserCardGroups::GetCost(std::string_view id) const {
  const auto deck = GetUserCardGroup(id);
  return deck ? deck->GetCost() : 0;
}

// The function runs once for each deck that has the card, so its result should not depend on how
// often it is called. It has to use the card's setters: assigning a whole new card would replace
// just the local copy.
void UserCardGroups::ChangeCard(std::string_view id, const std::function<void(UserCardInfo&)>& change) {
  for (const auto& [name, deck] : m_dictUserCardGroups) {
    if (UserCardInfo card = deck->GetUserCardInfo(id)) change(card);
  }
}
// The common list shares its records with the decks, so it sees the new values without an update
// of its own.
void UserCardGroups::UpdateCard(std::string_view id, int level, int exp) {
  for (const auto& [name, deck] : m_dictUserCardGroups) deck->UpdateCard(id, level, exp);
}
void UserCardGroups::UpdateCard(std::string_view id, std::string_view skill) {
  for (const auto& [name, deck] : m_dictUserCardGroups) deck->UpdateCard(id, skill);
}
void UserCardGroups::UpdateRune(std::string_view id, int level, int exp) {
  for (const auto& [name, deck] : m_dictUserCardGroups) deck->UpdateRune(id, level, exp);
}
