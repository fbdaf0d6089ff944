#pragma once

#include "features/decks/Offers.h"

namespace expedition {

// How one of the mode's three lists of cards differs from the others.
struct Listing {
  std::span<const SelectGroup::Entry> races;  // that its wheel offers
  std::span<const SelectGroup::Entry> stars = decks::kStars;
  std::set<int> allRaces{};    // what "all races" lets pass; empty is every one
  UICardSortType firstSort{};  // what the first entry of the sorts' wheel means
  int leastLevel = -1, leastStar = 0;
  std::optional<int> season{};  // where its wheel begins; none: it has no such wheel

  // The player's cards that it shows. With a season of the expedition's own, only those that belong to it.
  decks::Ids Cards(UICardSortType sort, decks::CardFilter filter, int ownSeason = 0) const;
};
extern const Listing kTeamListing, kDeckListing, kOptionsListing;

// The cards that a run may use, while they are chosen. Nothing is accepted before the limits are known.
class TeamChoice {
 public:
  std::int64_t card4starMax = 0, card5starMax = 0, cardMax = 0;

  bool Add(const std::string& id, int star);
  bool Remove(const std::string& id);
  void Clear() { selectCardID.clear(); }
  bool Has(const std::string& id) const;
  int Count(int star) const;
  decks::Ids ids() const;  // in the order of choosing

 private:
  struct selectCard {
    std::string id;
    int star;
  };
  std::vector<selectCard> selectCardID;
};

// How many cards of the team have fallen, and what it costs to bring them back. What an answer leaves out is
// worked out.
struct Revival {
  std::int64_t dead = 0, price = 0, total = 0;

  void Load(const Json& team);
  void OneRevived(const Json& answer);
  void AllRevived(const Json& answer);
  bool CanReviveAll(std::int64_t cash) const { return dead > 0 && cash >= total; }
  friend bool operator==(const Revival&, const Revival&) = default;
};

int StarOf(const UserCardInfo& card);  // 0 for one that the table lacks

}  // namespace expedition
