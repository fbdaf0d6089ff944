/*
 * Turns an answer of the exchange store into groups of goods and decides which are listed and
 * which can be had. The ExchangeStoreData constructor files a good under each item it costs, then
 * sorts and prunes the groups; ExchangeStoreChoices::Apply later filters and sorts the goods of
 * one group by the player's wishes. The time is used in the constructor alone, so a coming good
 * appears with a new answer, not by waiting.
 */
#include "features/activitycentre/exchangestore/ExchangeStoreData.h"

#include <algorithm>
#include <functional>
#include <map>

#include "ui/kit/rewards/AwardTypes.h"

namespace {

using Good = ExchangeStoreItemData;

constexpr std::int64_t kSecondsADay = 86'400;

// Reads the value with two different defaults: if the results differ, there was no number. This
// tells a missing count from a real 0.
std::optional<std::int64_t> NumberIn(const Json& value) {
  return value.integer(0) == value.integer(1) ? std::optional(value.integer()) : std::nullopt;
}

// The place of a good in ExchangeStoreChoices::state. One that is going off sale but has none left
// counts as on sale, 0.
std::size_t StateFlagOf(const Good& good) {
  if (good.Status() == Good::Coming) return 1;
  if (good.Status() == Good::Off) return 3;
  return good.Status() == Good::WillOff && good.RemainNum() != 0 ? 2 : 0;
}

// Equal ones keep their order.
void SortBy(std::vector<Good>& goods, bool highestFirst,
            const std::function<std::int64_t(const Good&)>& key) {
  std::multimap<std::int64_t, Good> sorted;
  // The complement turns the order round without the overflow that negating the smallest number
  // would bring: 9 and 5 become -10 and -6, so 9 comes first.
  for (const Good& good : goods) sorted.emplace(highestFirst ? ~key(good) : key(good), good);
  goods.clear();
  for (const auto& [place, good] : sorted) goods.push_back(good);
}

}  // namespace

Json Good::AwardList() const {
  const Json list = OriginalData()["AwardList"];
  return list.isArray() ? list : Json::Array();
}

std::vector<Good::Cost> Good::Conditions() const {
  std::vector<Cost> costs;
  for (auto [item, count] : OriginalData()["ConditionList"].members())
    costs.push_back({std::string(item), count.integer()});
  return costs;
}

// With Times 5, 2 exchanges leave 3 and 7 leave 0. Times 0 gives -1, so callers test for != 0, not
// > 0.
int Good::RemainNum() const {
  if (Times() == 0) return kUnlimited;
  return Times() > ExchangeTimes() ? Times() - std::max(ExchangeTimes(), 0) : 0;
}

// Works on a clone, because CardNum must not end up in the good's own record.
Json Good::ShownAward() const {
  Json award = AwardList()[0].clone();
  if (AwardList().size() > 1 && award["AwardType"].text() == award::kCard)
    award.set("CardNum", AwardList().size());
  return award;
}

// A coming good without a start time stays hidden; one that starts in exactly 24 hours is not
// shown yet, in 23 hours it is.
bool Good::IsVisible(std::int64_t now) const {
  const auto start = NumberIn(OriginalData()["StartTime"]);
  return Status() != Coming || (start && *start < now + kSecondsADay);
}

std::vector<Good> ExchangeStoreChoices::Apply(std::vector<Good> goods) const {
  // A cost outside kCostItems has no switch and so keeps its good listed. A good for 503 and 504
  // goes only when both are off.
  const auto switchedOff = [this](const Good::Cost& price) {
    const auto known = std::ranges::find(kCostItems, price.item);
    return known != kCostItems.end() && !cost[static_cast<std::size_t>(known - kCostItems.begin())];
  };
  std::erase_if(goods, [&](const Good& good) {
    return !state[StateFlagOf(good)] || std::ranges::all_of(good.Conditions(), switchedOff);
  });
  if (!sort) return goods;
  // The two "up" sorts go by start, the "down" ones by end; the Order of each pair puts the latest
  // first, the Reverse the earliest.
  const auto time = *sort == upOrder || *sort == upReverse ? &Good::StartTime : &Good::EndTime;
  SortBy(goods, *sort == upOrder || *sort == downOrder, time);
  return goods;
}

ExchangeStoreData::ExchangeStoreData(const Json& data, std::int64_t now) : props(data["props"]) {
  for (const char* list : {"on", "coming"}) {
    for (const Json& record : data["stores"][list]) {
      const Good good(record);
      for (const Good::Cost& cost : good.Conditions()) {
        auto group = std::ranges::find(goodsCategory, cost.item, &Group::item);
        // Groups stand in the order in which their items first turn up. The iterator is taken from
        // insert, since the old one may no longer be valid.
        if (group == goodsCategory.end()) group = goodsCategory.insert(group, {cost.item, {}});
        group->goods.push_back(good);
        group->marked |= good.RedPoint();
      }
    }
  }
  for (Group& group : goodsCategory) {
    auto& goods = group.goods;
    SortBy(goods, true,
           [&](const Good& good) { return good.OriginalData()["ConditionList"][group.item].integer(); });
    // Must follow the sort, which would undo it. The first free good moves to the front and the
    // others keep their order.
    if (const auto free = std::ranges::find_if(goods, &Good::IsFree); group.marked && free != goods.end())
      std::rotate(goods.begin(), free, free + 1);
    std::erase_if(goods, [now](const Good& good) { return !good.IsVisible(now); });
  }
  std::erase_if(goodsCategory, [](const Group& group) { return group.goods.empty(); });
}

std::optional<std::int64_t> ExchangeStoreData::GivenNum(std::string_view item) const {
  return NumberIn(props[item]["Cnt"]);
}

// Unlimited stock, -1, passes the test for 0. An item whose count the answer lacks counts as 0
// held.
bool ExchangeStoreData::CanExchange(const Good& good) const {
  return good.Status() != Good::Off && good.Status() != Good::Coming && good.RemainNum() != 0 &&
         std::ranges::all_of(good.Conditions(),
                             [this](const Good::Cost& cost) { return propNum(cost.item) >= cost.count; });
}
