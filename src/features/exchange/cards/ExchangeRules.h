#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "platform/values/Json.h"

// What decides when cards are composed, decomposed and sold.
namespace exchange {

using Ids = std::vector<std::string>;

// The chips for one card.
struct Chips {
  std::int64_t own = 0, universal = 0;
  std::int64_t needed = 0;   // 0: the card cannot be composed
  std::int64_t minimum = 0;  // of its own ones

  bool CanCompose() const { return own >= minimum && universal >= needed - own; }
  bool ready() const { return CanCompose() && needed != 0; }
  // The universal chips that a composition takes: as many as may be, or only what its own ones leave.
  std::int64_t userAllFarg(bool universalFirst) const;
  void subNum(bool universalFirst);  // the card has been composed
  std::string Counter() const;
};

// Universal chips lie in four pools, "3" to "6", which are listed among the chips as cards of their own.
bool IsPool(std::string_view cardId);
std::string PoolOf(const Json& entry);
std::int64_t PoolSize(const Json& chipList, std::string_view pool);  // by the whole answer

struct Milestone {
  std::int64_t count = 0;  // of decomposed cards
  std::string gems, chips;
};
std::vector<Milestone> Milestones(const Json& award);  // the nearest first
Json ChipAwards(const Json& yields);  // of all decomposed cards together, an award for each kind
Json ChipAward(const std::string& chipId, std::int64_t count);

// These take ids of the player's cards and runes.
bool IsListedToDecompose(const std::string& id);
bool IsDecomposable(const std::string& id);
bool IsPreciousToDecompose(const std::string& id);

bool IsCardListedToSell(const std::string& id, bool unstrengthenedOnly);
bool IsRuneListedToSell(const std::string& id, bool unstrengthenedOnly);
bool IsCardSellable(const std::string& id, bool unstrengthenedOnly);
bool IsRuneSellable(const std::string& id);
bool IsPreciousToSell(const Ids& cards, const Ids& runes);
std::int64_t PriceOf(const Ids& cards, const Ids& runes);  // of those that are still there

}  // namespace exchange
