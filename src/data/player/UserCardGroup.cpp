/*
 * Turns one deck's JSON into two lists, cards and runes by id, and answers totals, orders and
 * updates from them. A server deck carries its cards and runes as arrays, while the arena king's
 * names them by id and gets fixed levels. Sorted orders are snapshots: the setters compute them
 * and the getters hand them out. Changes reach the deck's own records one by one through the
 * update methods, or in bulk through Follow, which copies from the owned cards or runes.
 */
#include "data/player/UserCardGroup.h"

#include <algorithm>
#include <map>

#include "data/player/Player.h"
#include "data/player/UserCard.h"
#include "data/player/UserCardGroups.h"
#include "data/player/UserCards.h"
#include "data/player/UserRunes.h"
#include "data/static/CardData.h"
#include "data/static/RuneData.h"
#include "platform/values/Numbers.h"
#include "platform/values/Text.h"

static Json EmptyDeck() {
  return Json::Object({{"GroupId", ""},
                       {"Name", ""},
                       {"UserCardIds", ""},
                       {"UserRuneIds", ""},
                       {"UserCardInfo", ""},
                       {"UserRuneInfo", ""},
                       {"Type", "0"}});
}

UserCardGroup::UserCardGroup() : Record(EmptyDeck()) {}

// An index matters just for a deck that is no object. Otherwise Index stays 0, and Name() on a
// record without a "Name" is then empty, because CardGroupName(0) is.
UserCardGroup::UserCardGroup(const Json& deck, int index) : Record(deck.isObject() ? deck : EmptyDeck()) {
  if (!deck.isObject()) {
    Index = index;
    m_n32MaxRace = 1;
    return;
  }

  if (const Json cards = deck["UserCardInfo"]; cards.isArray()) {
    std::map<std::string, int> races;
    // Cards that the table lacks still join the deck but count for no race.
    for (Json each : cards) {
      if (!each.isObject()) continue;
      const UserCardInfo card(each);
      AddCard(card);
      if (const CardData* base = card.BaseCard()) ++races[base->Race()];
    }
    m_n32MaxRace = 1;
    // Race 1 leads at the start and a later race has to beat the leader, so a tie goes to the
    // lower number. With two cards of race 1 and three each of races 3 and 4, race 3 wins. An
    // empty array leaves race 1.
    for (int race = 2; race <= 4; ++race) {
      if (races[std::to_string(race)] > races[std::to_string(m_n32MaxRace)]) m_n32MaxRace = race;
    }
  }
  if (const Json runes = deck["UserRuneInfo"]; runes.isArray()) {
    for (Json each : runes) {
      if (const UserRuneInfo rune(each); rune) m_dictUserRuneInfo.Set(rune.UserRuneId(), rune);
    }
  }
}

UserCardGroup UserCardGroup::Arenaking(const Json& deck) {
  UserCardGroup group;
  for (const char* key : {"GroupId", "Name", "UserCardIds", "UserRuneIds", "Type"}) {
    if (deck.has(key)) group.Write(key, deck[key]);
  }
  // Here "UserCardInfo" is looked up by id instead of being walked as an array. An id without an
  // entry is skipped, so the deck can hold fewer cards than UserCardIds() lists.
  for (const std::string& id : Text::Split(group.UserCardIds(), "_")) {
    const Json card = deck["UserCardInfo"][id];
    if (!card) continue;
    group.AddCard(UserCardInfo({.userCardId = card["UserCardId"].text(),
                                .baseCardId = card["CardId"].text(),
                                .level = 15,
                                .isEvolution = true,
                                .newSkill = card["NewSkill"].text(),
                                .washTime = Narrow(card["Wash"].integer())}));
  }
  // In this layout "UserRuneInfo" is a text of ids joined by "_", and it replaces the
  // "UserRuneIds" copied above. Each id serves as both ids of its rune.
  if (deck.has("UserRuneInfo")) {
    const std::string runes = deck["UserRuneInfo"].text();
    group.Write("UserRuneIds", runes);
    for (const std::string& id : Text::Split(runes, "_")) {
      if (!id.empty()) group.m_dictUserRuneInfo.Set(id, UserRuneInfo(id, id, RuneData::MaxLevel));
    }
  }
  return group;
}

// Both ways of building a deck add cards through here, which keeps the highest star in step with
// the list. A card that the table lacks is stored without touching it.
void UserCardGroup::AddCard(const UserCardInfo& card) {
  m_dictUserCardInfo.Set(card.UserCardId(), card);
  if (const CardData* base = card.BaseCard()) m_n32MaxStar = std::max(m_n32MaxStar, base->Star());
}

std::string UserCardGroup::Name() const {
  return Has("Name") ? Text("Name") : UserCardGroups::CardGroupName(Index);
}

Json UserCardGroup::CampNum() const {
  const Json camps = OriginalData()["CampNum"];
  return camps.empty() ? Json("") : camps;
}

// One such card is enough, and a skill of "0" counts as none. A deck without cards gives false.
bool UserCardGroup::HaveNullSkillNew() const {
  return std::ranges::any_of(m_dictUserCardInfo, [](const auto& card) { return card.value.HasNoSkillNew(); });
}

// Any order but OrderByGetTime comes from sortedCards_, which is empty until SetCardsSortType has
// filled it.
std::vector<std::string> UserCardGroup::GetUserCardIDs(bool isContract) const {
  const bool byTime = m_eCardsSortType == CardSortType::OrderByGetTime;
  return GetUserCardIDs(byTime ? m_dictUserCardInfo.Ids() : sortedCards_, isContract);
}
std::vector<std::string> UserCardGroup::GetUserCardIDs(const std::vector<std::string>& ids, bool isContract) {
  return Player::Current().Split(ids, isContract);
}
std::vector<std::string> UserCardGroup::GetUserRuneIDs() const {
  return m_eRunesSortType == RuneSortType::OrderByGetTime ? m_dictUserRuneInfo.Ids() : sortedRunes_;
}

// The order is worked out now, from the cards as they are. UpdateCard and Follow do not sort
// again, so call this once more when their changes should show in the order.
void UserCardGroup::SetCardsSortType(CardSortType type) {
  m_eCardsSortType = type;
  sortedCards_ = m_dictUserCardInfo.SortedIds(UserCard::ComparerFor(type));
}
void UserCardGroup::SetRunesSortType(RuneSortType type) {
  m_eRunesSortType = type;
  sortedRunes_ = m_dictUserRuneInfo.SortedIds(UserRuneInfo::ComparerFor(type));
}

// A bonus below zero does not count here, and neither does that of a card that the table lacks.
int UserCardGroup::GetAttack() const {
  return m_dictUserCardInfo.Sum([](const UserCardInfo& card) {
    return card.BaseCard() ? card.BaseAttack() + std::max(0, card.AddAtk()) : 0;
  });
}
// Works like GetAttack: 1000 hit points from the table with a bonus of 50 give 1050, and with a
// bonus of -50 they stay 1000.
int UserCardGroup::GetEnergy() const {
  return m_dictUserCardInfo.Sum([](const UserCardInfo& card) {
    return card.BaseCard() ? card.BaseHp() + std::max(0, card.AddHp()) : 0;
  });
}
int UserCardGroup::GetCost() const {
  return m_dictUserCardInfo.Sum(&UserCardInfo::DeckCost);
}

// The card found is a copy that shares its data with the one in the list, so writing to it changes
// the deck.
void UserCardGroup::UpdateCard(std::string_view id, int level, int exp) {
  GetUserCardInfo(id).UpdateCard(level, exp);
}
void UserCardGroup::UpdateCard(std::string_view id, std::string_view skill) {
  // True counts this as a wash, which raises the card's WashTime by one.
  GetUserCardInfo(id).UpdateCard(skill, true);
}
void UserCardGroup::UpdateRune(std::string_view id, int level, int exp) {
  GetUserRuneInfo(id).UpdateRune(level, exp);
}

// Overwrites the keys that the fresh record has and leaves the others alone, so what the deck
// alone knows survives. The result is false when the fresh record is empty.
static bool Take(Json record, const Record& fresh) {
  for (const auto& [key, value] : fresh.OriginalData().members()) record.set(key, value);
  return static_cast<bool>(fresh);
}
bool UserCardGroup::Follow(const UserCards& owned) {
  // The results are joined with &=, which does not stop early: cards after a missing one are still
  // brought up to date. A card that the hero wears counts as missing, since UserCards hides it.
  bool all = true;
  for (const auto& [id, card] : m_dictUserCardInfo)
    all &= Take(card.OriginalData(), owned.GetUserCardInfo(id));
  return all;
}
bool UserCardGroup::Follow(const UserRunes& owned) {
  bool all = true;
  for (const auto& [id, rune] : m_dictUserRuneInfo)
    all &= Take(rune.OriginalData(), owned.GetUserRuneInfo(id));
  return all;
}
