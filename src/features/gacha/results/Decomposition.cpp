/*
 * Translates the default rules between JSON and a set of options, and keeps a mark on each result
 * of a draw. The JSON lists types under each rarity, while a Selection holds rarities and types
 * apart. Decomposition marks its entries by the defaults, Switch flips single marks, and From
 * reports just those that differ from the defaults.
 */
#include "features/gacha/results/Decomposition.h"

namespace gacha {

Selection Selection::Of(const Json& defaults) {
  Selection selection;
  const auto choose = [&](std::int64_t id, int first, int count) {
    // Ids count from 1, so type 2 sets bit kRarities + 1. Ids out of range are ignored.
    if (id >= 1 && id <= count) selection.options.set(first + id - 1);
  };
  // Types are pooled over the rarities: {"4": ["1"], "5": ["2"]} selects rarities 4 and 5 and
  // types 1 and 2, and AsDefault then writes both types under both rarities.
  for (auto [rarity, types] : defaults.members()) {
    choose(Json(rarity).integer(), 0, kRarities);
    for (Json type : types) choose(type.integer(), kRarities, kGoodsTypes);
  }
  return selection;
}

Json Selection::AsDefault() const {
  Json types = Json::Array(), defaults = Json::Object();
  for (int type = 1; type <= kGoodsTypes; ++type)
    if (options[kRarities + type - 1]) types.push(std::to_string(type));
  for (int rarity = 1; rarity <= kRarities && !types.empty(); ++rarity)
    if (options[rarity - 1]) defaults.set(std::to_string(rarity), types);
  return defaults;
}

bool IsDefault(const Json& defaults, const Goods& goods) {
  for (Json type : defaults[std::to_string(goods.rarity())])
    if (type.integer() == goods.type()) return true;
  return false;
}

Decomposition::Decomposition(const Json& results, const Json& defaults) {
  for (Json result : results) {
    order_.push_back(entries_.size());
    entries_.push_back({Goods(result)});
  }
  MarkBy(defaults);
}

int Decomposition::totalPoint() const {
  int total = 0;
  for (const Entry& entry : entries_) total += entry.marked ? entry.goods.points() : 0;
  return total;
}

void Decomposition::Switch(std::size_t index) {
  entries_.at(index).marked = !marked(index);
  // Each index stays in order_ exactly once, moved to the end by its latest switch.
  std::erase(order_, index);
  order_.push_back(index);
}

void Decomposition::MarkBy(const Json& defaults) {
  // Overwrites marks that were switched by hand, but leaves order_ as it is.
  for (Entry& entry : entries_) entry.marked = IsDefault(defaults, entry.goods);
}

Decomposition::Departures Decomposition::From(const Json& defaults) const {
  Departures departures;
  for (std::size_t index : order_) {
    // A mark switched twice is back at its default and is not reported.
    if (marked(index) == IsDefault(defaults, goods(index))) continue;
    std::string& list = marked(index) ? departures.decompose : departures.keep;
    // Switching index 4 and then index 1 to decompose gives "5_2".
    list += (list.empty() ? "" : "_") + std::to_string(index + 1);
  }
  return departures;
}

}  // namespace gacha
