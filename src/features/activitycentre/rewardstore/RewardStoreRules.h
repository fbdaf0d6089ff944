#pragma once

#include <bitset>
#include <climits>
#include <functional>

#include "features/activitycentre/quests/QuestRecords.h"

// What the shops of quest seasons list, charge and refuse.
namespace rewardstore {

using Good = QuestSeasonShopItemData;

enum ShopFilterType { All, Card, Contract, Rune, Item, kFilterTypes };

// The kinds of goods that are listed: several of them, or all while none is chosen.
class Filters {
 public:
  void Click(int type);
  bool IsSet(int type) const {
    return type == All ? chosen_.none() : chosen_.test(static_cast<std::size_t>(type));
  }
  // First what can be had, last what is sold out.
  std::vector<Good> List(std::vector<Good> goods) const;

 private:
  bool Shows(const Good& good) const;
  std::bitset<kFilterTypes> chosen_;
};

bool CanBeHad(const Good& good);

struct CurrencyCost {
  std::string iconName;
  int cost = 0;
  int held = INT_MAX;  // by the player, where that is known
  friend bool operator==(const CurrencyCost&, const CurrencyCost&) = default;
};
std::vector<CurrencyCost> CostsOf(const Good& good, const QuestShopSummaryData& shop);  // none: it is free

enum class PurchaseBlockReason { None, SoldOut, InsufficientCurrency, Unavailable };
PurchaseBlockReason BlockReasonOf(const Good& good, const QuestShopSummaryData& shop);

// A sentence with blanks where its "{0}", "{1}" and so on were, wide enough for things to be laid over them.
struct Sentence {
  struct Place {
    int line = 0;
    float x = 0;  // the thing's middle, from that of the line
    friend bool operator==(const Place&, const Place&) = default;
  };
  static Sentence WithRoomFor(const std::vector<float>& widths, std::string_view pattern, float lineWidth,
                              const std::function<float(const std::string&)>& measure);
  std::string text;
  int lines = 1;
  std::map<std::size_t, Place> places;  // of the things that it names
};

}  // namespace rewardstore
