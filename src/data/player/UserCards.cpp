/*
 * Keeps the owned cards by id, with counters for race and star and id lists for each camp. Cards
 * come in through SetUserCardInfo or, without the counters, through addCardInfo. Sorted orders are
 * worked out on demand and stored per comparer, so whatever changes the set or a card's growth has
 * to clear them. The chosen sort type and order_ together decide what GetUserCardIDs returns.
 */
#include "data/player/UserCards.h"

#include <fmt/format.h>

#include "core/DebugLog.h"
#include "data/player/Player.h"
#include "data/static/CardData.h"

// Card numbers from here on stay out of the list and the camps: 19999 is listed, 20000 is not.
// They still count for star and race.
constexpr int kFirstEquipment = 20000;

void UserCards::SetData(const Json& answer) {
  for (Json card : answer["Cards"]) SetUserCardInfo(UserCardInfo(card));
}

void UserCards::SetUserCardInfo(const UserCardInfo& card) {
  // A known card is replaced without going through the counters below, which would otherwise count
  // it twice.
  if (m_dictUserCardInfo.Contains(card.UserCardId())) {
    m_dictUserCardInfo.Set(card.UserCardId(), card);
    sorted_.clear();
    return;
  }
  if (card.CardNumber() < kFirstEquipment) addCardInfo(card);
  if (const CardData* base = card.BaseCard()) {
    SetMaxStar(base->Star());
    ++raceNums_[base->Race()];
  }
}

// An empty card or a known id changes nothing and gives false, so the stored orders remain valid.
bool UserCards::addCardInfo(const UserCardInfo& card) {
  if (!card || m_dictUserCardInfo.Contains(card.UserCardId())) return false;
  m_dictUserCardInfo.Set(card.UserCardId(), card);
  if (!card.IsContract()) dictCardsByCamp[card.GodGraceCamp()].push_back(card.UserCardId());
  sorted_.clear();
  return true;
}

void UserCards::RemoveCards(const IdList<UserCardInfo>& kept) {
  m_dictUserCardInfo.RemoveIf([&](const auto& card) { return !kept.Contains(card.id); });
  // The camp lists hold bare ids and have to be thinned out separately, or getCardIDsByCamp would
  // name cards that are gone.
  for (auto& [camp, ids] : dictCardsByCamp) {
    std::erase_if(ids, [&](const std::string& id) { return !kept.Contains(id); });
  }
  sorted_.clear();
}

// Methods here that change a card search the list directly instead, so they also reach one that
// the hero wears.
UserCardInfo UserCards::GetUserCardInfo(std::string_view id) const {
  UserCardInfo card = m_dictUserCardInfo.Find(id);
  return card.EquipType() == "1" ? UserCardInfo() : card;
}

std::vector<std::string> UserCards::GetUserCardIDs() const {
  return m_eCardsSortType == CardSortType::OrderByGetTime ? m_dictUserCardInfo.Ids() : Sorted();
}

std::vector<std::string> UserCards::GetUserContractCardIDs(bool isContract) const {
  return Player::Current().Split(GetUserCardIDs(), isContract);
}

std::vector<std::string> UserCards::getCardIDsByCamp(int camp) const {
  auto found = dictCardsByCamp.find(camp);
  return found == dictCardsByCamp.end() ? std::vector<std::string>() : found->second;
}

int UserCards::RaceNum(std::string_view race) const {
  auto found = raceNums_.find(race);
  return found == raceNums_.end() ? 0 : found->second;
}

// Stored orders need no clearing here, since each is kept under its own comparer and stays right
// while the cards do not change.
void UserCards::SetCardsSortType(CardSortType type) {
  m_eCardsSortType = type;
  order_ = type == CardSortType::OrderById ? UserCard::ComparerById : UserCard::ComparerFor(type);
}

// Sets order_ but not the cards' sort type. The next SetCardsSortType replaces it, and so does
// UpdateCard, which calls that method.
void UserCards::SetConstractSortType(ConstractSortType type, CardSortType sortType, bool sort,
                                     bool cardSort) {
  order_ = type == ConstractSortType::OrderByCondition
               ? UserCard::ComparerByCondition(sortType, sort, cardSort)
               : UserCard::ComparerByCardsID(sortType, sort);
}

const std::vector<std::string>& UserCards::Sorted() const {
  // An entry that already exists is the finished order. A new one is empty and gets filled below,
  // and the reference to it holds until sorted_ is cleared.
  auto [place, isNew] = sorted_.try_emplace(order_);
  if (!isNew) return place->second;

  std::vector<UserCardInfo> cards;
  for (const auto& [id, card] : m_dictUserCardInfo) {
    // A level of -1 means that none was sent. Such a card is logged and left out, so the result
    // can be shorter than UserCardsNum().
    if (card.Level() != -1)
      cards.push_back(card);
    else
      DebugLog::LogWarning(fmt::format("当前缺失卡牌: {} 等级", card.CardId()));
  }
  order_.Sort(cards);
  for (const UserCardInfo& card : cards) place->second.push_back(card.UserCardId());
  return place->second;
}

bool UserCards::SetCardLock(std::string_view id, bool lock) {
  UserCardInfo card = m_dictUserCardInfo.Find(id);
  card.SetLock(lock);
  return static_cast<bool>(card);
}

// A new level can move the card in any order, so all stored ones go. Setting the sort type again
// puts the cards' own order back in place of a contract order.
void UserCards::UpdateCard(std::string_view id, int level, int exp) {
  m_dictUserCardInfo.Find(id).UpdateCard(level, exp);
  sorted_.clear();
  SetCardsSortType(m_eCardsSortType);
}
void UserCards::UpdateCard(std::string_view id, std::string_view skill) {
  m_dictUserCardInfo.Find(id).UpdateCard(skill, true);
  sorted_.clear();
  SetCardsSortType(m_eCardsSortType);
}
