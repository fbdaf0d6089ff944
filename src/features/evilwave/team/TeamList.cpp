/*
 * Builds one record for each usable server entry, then works out which records are listed, in what
 * order and which are chosen. The records stay where they are in `cards`, and `shown` holds only
 * indices into it, so listing anew never moves a card. A choice is a flag on the record itself:
 * Toggle sets it, List may clear it, and Chosen collects the flagged ones.
 */
#include "features/evilwave/team/TeamList.h"

#include <algorithm>
#include <map>

#include "data/static/CardDataBase.h"
#include "features/evilwave/Parts.h"
#include "platform/values/Numbers.h"
#include "platform/values/Text.h"

namespace evilwave {
namespace {

// kNoRace is 7, one past the real races, so a card whose race cannot be read sorts behind the
// others and matches none of the races 1 to 6.
constexpr int kRaces = 6, MAX_STARS = 6, kNoRace = kRaces + 1;

int AtTeamLevel(const std::vector<int>& byLevel) {
  return std::ssize(byLevel) > kTeamLevel ? byLevel[kTeamLevel] : 0;
}

// Equal ones keep their order.
void SortBy(std::vector<std::size_t>& cards, auto key) {
  // A multimap puts a new entry behind those with an equal key. The second sort in List relies on
  // this to keep the first one's order among ties.
  std::multimap<decltype(key(0)), std::size_t> sorted;
  for (std::size_t card : cards) sorted.emplace(key(card), card);
  cards.clear();
  for (const auto& entry : sorted) cards.push_back(entry.second);
}

}  // namespace

TeamList::TeamList(const Json& entries, ContentType type) : type_(type) {
  for (Json entry : entries) {
    const CardData* base = CardDataBase::Instance().GetCardForID(entry["CardId"].text());
    const bool usable = entry["Status"].text() == "1";
    // For RevertConfirm only the cards whose status is not "1" are kept.
    if (!base || (type == ContentType::RevertConfirm && usable)) continue;
    const std::int64_t race = Text::Whole(base->Race()).value_or(0);
    cards.push_back(
        {.card = UserCardInfo(UserCardInfo::Values{.userCardId = entry["UserCardId"].text(),
                                                   .baseCardId = base->CardId(),
                                                   .level = kTeamLevel,
                                                   .isEvolution = true,
                                                   .newSkill = entry["SkillNew"].text(),
                                                   .washTime = Narrow(entry["WashTime"].integer())}),
         .race = race >= 1 && race <= kRaces ? static_cast<int>(race) : kNoRace,
         .star = base->Star(),
         .level = kTeamLevel,
         .atk = AtTeamLevel(base->AttackArray()),
         .stamina = AtTeamLevel(base->HpArray()),
         .cost = base->Cost(),
         .enable = usable || type == ContentType::Meditate});
  }
  List(0, 0, 0);
}

void TeamList::List(int race, int star, int order) {
  shown.clear();
  // The walk goes from the last entry to the first, so among equal cards the later entry is listed
  // first. The decrement inside the condition lets the unsigned index reach 0 without wrapping.
  for (std::size_t i = cards.size(); i-- > 0;) {
    CardShowSimple& card = cards[i];
    if (type_ == ContentType::FightSelect && !card.enable) continue;
    if ((race == 0 ? card.star != MAX_STARS : card.race == race) && (star == 0 || card.star == star))
      shown.push_back(i);
    else if (type_ != ContentType::FightSelect)
      card.selected = false;
  }
  SortBy(shown, [this](std::size_t i) { return std::pair(cards[i].race, cards[i].star); });

  constexpr int CardShowSimple::* kKeys[] = {&CardShowSimple::level, &CardShowSimple::atk,
                                             &CardShowSimple::stamina, &CardShowSimple::cost};
  // Two orders share a key: 4 is stamina rising, and 5 gives 5 / 2 = 2, stamina again, with the
  // odd remainder asking for falling. From 8 on, or below 0, the list stays by race and star.
  if (order < 0 || order / 2 >= std::ssize(kKeys)) return;
  SortBy(shown, [&](std::size_t i) { return cards[i].*kKeys[order / 2]; });
  if (order % 2 == 1) std::ranges::reverse(shown);
}

bool TeamList::Toggle(std::size_t card) {
  if (type_ == ContentType::SelectedNomal) return false;
  // This is read before the flags are cleared, so clicking the card that is already chosen leaves
  // none chosen.
  const bool choose = !cards[card].selected;
  if (type_ != ContentType::FightSelect) {
    for (CardShowSimple& other : cards) other.selected = false;
  } else if (choose && MaxSelectedCount != -1 && std::ssize(Chosen()) >= MaxSelectedCount) {
    // Only a further choice is refused here; taking one back passes even at the limit. With the
    // default limit of 0 nothing can be chosen for a fight until the limit is set.
    return false;
  }
  cards[card].selected = choose;
  return true;
}

std::vector<UserCardInfo> TeamList::Chosen() const {
  std::vector<UserCardInfo> chosen;
  for (const CardShowSimple& one : cards) {
    if (one.selected) chosen.push_back(one.card);
  }
  return chosen;
}

std::string TeamList::CountText() const {
  const auto usable = std::ranges::count(cards, true, &CardShowSimple::enable);
  // A RevertConfirm list holds no usable cards, so its total stands on both sides, as in "4/4";
  // otherwise 5 usable cards of 8 give "5/8".
  return fmt::format("{}/{}", type_ == ContentType::RevertConfirm ? std::ssize(cards) : usable, cards.size());
}

}  // namespace evilwave
