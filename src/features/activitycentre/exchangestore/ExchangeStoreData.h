#pragma once

#include <array>
#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "data/static/Record.h"

// A good of the exchange store.
class ExchangeStoreItemData : public Record {
 public:
  enum State { OnSale = 1, WillOff, Off, Coming };
  static constexpr int kUnlimited = -1;
  struct Cost {
    std::string item;
    std::int64_t count;
  };

  using Record::Record;
  int ID() const { return Whole("Id"); }
  std::string Title() const { return Text("Title"); }
  bool RedPoint() const { return Text("Red") == "1"; }
  int Status() const { return Whole("goodStatus"); }
  int Times() const { return Whole("Times"); }
  int ExchangeTimes() const { return Whole("ExchangeTimes"); }
  bool IsFree() const { return Text("IsFree") == "1"; }
  std::int64_t StartTime() const { return OriginalData()["StartTime"].integer(); }  // seconds since 1970
  std::int64_t EndTime() const { return OriginalData()["EndTime"].integer(); }
  std::string StartTimeToString() const { return Text("StartTimeToString"); }
  std::string EndTimeToString() const { return Text("EndTimeToString"); }
  Json AwardList() const;
  std::vector<Cost> Conditions() const;

  int RemainNum() const;
  Json ShownAward() const;                 // the first; a card with the number of all. Absent without any.
  bool IsVisible(std::int64_t now) const;  // what is coming, from a day before
};

// What the player wants listed, and how.
struct ExchangeStoreChoices {
  enum SortType { upOrder, upReverse, downOrder, downReverse };
  static constexpr std::array<std::string_view, 6> kCostItems = {"503", "504", "505", "506", "88", "514"};

  // A good stays while its state is wanted and not all that it costs is switched off.
  std::vector<ExchangeStoreItemData> Apply(std::vector<ExchangeStoreItemData> goods) const;

  std::vector<bool> state = std::vector(4, true);  // on sale, coming, going off sale, off sale
  std::vector<bool> cost = std::vector(kCostItems.size(), true);
  std::optional<SortType> sort;  // none until the player has changed it: the group's own order
};

// One answer of the store: its goods, grouped by the items that they cost, and how many of those the player
// has.
class ExchangeStoreData {
 public:
  static constexpr std::string_view kStones = "88";
  struct Group {
    std::string item;
    std::vector<ExchangeStoreItemData> goods;  // only those that are shown, the dearest first
    bool marked = false;                       // a good has a red dot; a free one is then listed first
  };

  ExchangeStoreData() = default;
  ExchangeStoreData(const Json& data, std::int64_t now);

  std::optional<std::int64_t> GivenNum(std::string_view item) const;
  std::int64_t propNum(std::string_view item) const { return GivenNum(item).value_or(0); }
  bool CanExchange(const ExchangeStoreItemData& good) const;

  std::vector<Group> goodsCategory;  // none is empty

 private:
  Json props;
};
