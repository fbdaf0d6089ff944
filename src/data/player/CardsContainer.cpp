/*
 * Holds cards under the places they were added at and answers questions about them by those keys.
 * The sorted order is worked out once, in SetCardsSortType, and kept; after adding cards, call it
 * again, or a sorted list lacks them.
 */
#include "data/player/CardsContainer.h"

#include <algorithm>

#include "data/player/UserCard.h"
#include "platform/values/Text.h"

void CardsContainer::AddCard(std::string_view cardId, int level) {
  // The count before adding is the next free place: the first card gets "0". Places stay unique
  // because cards are never removed singly, only all at once.
  const int place = UserCardsNum();
  UserCardInfo card(Json::Object({{"UserCardId", place}, {"Uid", "0"}, {"CardId", cardId}}));
  card.UpdateCard(level, card.BaseExp(level));
  m_dictUserCardInfo.Set(std::to_string(place), card);
}

std::vector<std::string> CardsContainer::GetUserCardIDs() const {
  // The order of getting is that of the list itself, so it needs no sorting and includes cards
  // added since.
  return m_eCardsSortType == CardSortType::OrderByGetTime ? m_dictUserCardInfo.Ids() : sorted_;
}

std::vector<std::string> CardsContainer::GetUserCardIDs(std::span<const std::string> cardIds) const {
  std::vector<std::string> keys;
  for (const std::string& wanted : cardIds) {
    auto fits = [&](const auto& card) {
      // A place already given out is passed over. If a card is here twice and wanted three times,
      // the answer holds its two places and then an empty text.
      return card.value.CardId() == wanted && std::ranges::find(keys, card.id) == keys.end();
    };
    auto found = std::ranges::find_if(m_dictUserCardInfo, fits);
    keys.push_back(found == m_dictUserCardInfo.end() ? "" : found->id);
  }
  return keys;
}

std::array<std::string, 7> CardsContainer::GetCardIdsToArray(std::span<const std::string> keys) const {
  std::array<std::string, 7> ids;
  // Keys after the seventh are ignored, and with fewer keys the remaining entries stay empty.
  for (std::size_t i = 0; i < std::min(keys.size(), ids.size()); ++i) ids[i] = GetCardId(keys[i]);
  return ids;
}

std::string CardsContainer::GetCardIdsToString(std::span<const std::string> keys) const {
  std::vector<std::string> ids;
  for (const std::string& key : keys) ids.push_back(GetCardId(key));
  return Text::Join(ids, "_");
}

int CardsContainer::GetAttack() const {
  return m_dictUserCardInfo.Sum(&UserCardInfo::BaseAttack);
}
int CardsContainer::GetEnergy() const {
  return m_dictUserCardInfo.Sum(&UserCardInfo::BaseHp);
}
int CardsContainer::GetCost() const {
  return m_dictUserCardInfo.Sum(&UserCardInfo::DeckCost);
}

void CardsContainer::SetCardsSortType(CardSortType type) {
  m_eCardsSortType = type;
  // A snapshot of the keys, which later changes to the cards do not reorder.
  sorted_ = m_dictUserCardInfo.SortedIds(UserCard::ComparerFor(type));
}

void CardsContainer::UpdateCard(std::string_view key, int level, int exp) {
  GetUserCardInfo(key).UpdateCard(level, exp);
}
