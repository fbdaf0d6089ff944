/*
 * Holds the rules for which cards a window lists, which may join a team, and what reviving costs.
 * Listing::Cards narrows a sorted list by level, star and season. TeamChoice checks its limits on
 * each Add, so they must be set first. Revival takes the server's numbers and works out its own
 * where an answer lacks them.
 */
#include "features/expedition/team/TeamRules.h"

#include <algorithm>

#include "data/static/CardData.h"

namespace expedition {
namespace {

constexpr SelectGroup::Entry kTeamStars[] = {{"allStartLv", 0}, {"startLv_4", 4}, {"startLv_5", 5}};

std::int64_t TotalOf(const Json& answer, std::int64_t otherwise) {
  return answer["reviveCostTotal"].integer(answer["reviviTotal"].integer(otherwise));
}

}  // namespace

const Listing kTeamListing{.races = decks::kRaces,
                           .stars = kTeamStars,
                           .allRaces = {1, 2, 3, 4, 5, 6, 98},
                           .leastLevel = 2,
                           .leastStar = 4,
                           .season = 0};
const Listing kDeckListing{
    .races = decks::kRacesWithoutGods, .firstSort = UICardSortType::OrderByAttackUp, .season = 0};
const Listing kOptionsListing{.races = decks::kRacesWithoutGods, .allRaces = {1, 2, 3, 4, 5, 98}};

decks::Ids Listing::Cards(UICardSortType sort, decks::CardFilter filter, int ownSeason) const {
  filter.allRaces = allRaces;
  // A value-initialized sort means the player has chosen none, so the listing's own first sort
  // applies.
  decks::Ids ids = decks::ListCards(sort == UICardSortType{} ? firstSort : sort, filter);
  std::erase_if(ids, [&](const std::string& id) {
    const UserCardInfo card = decks::OwnedCard(id);
    return card.Level() < leastLevel || StarOf(card) < leastStar ||
           (ownSeason > 0 && !decks::InSeason(*card.BaseCard(), ownSeason));
  });
  return ids;
}

int StarOf(const UserCardInfo& card) {
  return card && card.BaseCard() ? card.BaseCard()->Star() : 0;
}

bool TeamChoice::Add(const std::string& id, int star) {
  // Stars other than 4 and 5 get a limit of 0, so the count check refuses them. With card5starMax
  // at 3, the fourth five-star card is refused even if cardMax leaves room.
  const std::int64_t most = star == 5 ? card5starMax : star == 4 ? card4starMax : 0;
  if (Count(star) >= most || std::ssize(selectCardID) >= cardMax || Has(id)) return false;
  selectCardID.push_back({id, star});
  return true;
}

bool TeamChoice::Remove(const std::string& id) {
  return std::erase_if(selectCardID, [&](const selectCard& card) { return card.id == id; }) > 0;
}

bool TeamChoice::Has(const std::string& id) const {
  return std::ranges::count(selectCardID, id, &selectCard::id) > 0;
}

int TeamChoice::Count(int star) const {
  return static_cast<int>(std::ranges::count(selectCardID, star, &selectCard::star));
}

decks::Ids TeamChoice::ids() const {
  decks::Ids ids;
  for (const selectCard& card : selectCardID) ids.push_back(card.id);
  return ids;
}

void Revival::Load(const Json& team) {
  std::int64_t counted = 0;
  // A card without an alive field counts as living here, and the tally matters only if deadCardNum
  // is absent.
  for (const Json& card : team["data"]) counted += card["alive"].text("1") != "1";
  *this = {team["deadCardNum"].integer(counted), team["reviviExpand"].integer(), TotalOf(team, 0)};
}

void Revival::OneRevived(const Json& answer) {
  dead = answer["deadCardNum"].integer(std::max<std::int64_t>(dead, 1) - 1);
  // The old price is subtracted before the next line replaces it. Without figures in the answer, 3
  // dead at a price of 30 and a total of 90 become 2 dead, price 30, total 60.
  total = TotalOf(answer, total > price ? total - std::max<std::int64_t>(price, 0) : 0);
  price = answer["reviviExpand"].integer(dead > 0 ? price : 0);
}

void Revival::AllRevived(const Json& answer) {
  // If some are still dead the old price stays; otherwise the whole state is cleared.
  const std::int64_t left = answer["deadCardNum"].integer();
  *this = left > 0 ? Revival{left, price, TotalOf(answer, 0)} : Revival{};
}

}  // namespace expedition
