#pragma once

#include <bitset>
#include <vector>

#include "features/gacha/Goods.h"

namespace gacha {

// What is to be decomposed by default: goods of any chosen rarity that are of any chosen type.
struct Selection {
  std::bitset<kRarities + kGoodsTypes> options;  // the rarities, then the types

  static Selection Of(const Json& defaults);  // all that they name
  Json AsDefault() const;                     // {"4": ["1", "2"], "5": ["1", "2"]}
  bool IsSelectNone() const { return options.none(); }
  bool IsValid() const { return IsSelectNone() || !AsDefault().empty(); }
};

bool IsDefault(const Json& defaults, const Goods& goods);

// Which results of a prayer the player keeps, and which he has decomposed into points.
class Decomposition {
 public:
  Decomposition() = default;
  Decomposition(const Json& results, const Json& defaults);

  std::size_t size() const { return entries_.size(); }
  const Goods& goods(std::size_t index) const { return entries_.at(index).goods; }
  bool marked(std::size_t index) const { return entries_.at(index).marked; }
  int totalPoint() const;

  void Switch(std::size_t index);
  void MarkBy(const Json& defaults);

  // The server applies its default, and is told where the marks depart from it: positions from 1 on, "2_5".
  struct Departures {
    std::string decompose, keep;
  };
  Departures From(const Json& defaults) const;

 private:
  struct Entry {
    Goods goods;
    bool marked = false;
  };
  std::vector<Entry> entries_;
  std::vector<std::size_t> order_;  // what was switched last comes last
};

}  // namespace gacha
