#pragma once

#include <string>
#include <vector>

#include "features/store/catalogue/Money.h"
#include "platform/values/Json.h"

// Something that is sold for real money through one pay channel: a product, such as a heap of crystals, or a
// gift pack. Copies share `data`. What the record lacks reads as an empty text.
class GoodsData {
 public:
  // One thing that a gift pack holds.
  struct Content {
    std::string type, amount, id;  // the award type's code; no id for a currency
    bool random = false;
    friend bool operator==(const Content&, const Content&) = default;
  };

  GoodsData() = default;
  GoodsData(Json data, bool fromMasterServer, bool isGift);

  int tabShop() const;
  bool IsBattlePass() const;
  bool IsFund() const;
  bool HoldsGrowthFund() const;        // however its contents are written, and whatever else they hold
  std::string CurrencySymbol() const;  // "¥", "$", or none
  store::Money Price() const { return store::ReadMoney(productDefaultPrice); }
  const std::string& Key() const { return isGift ? giftId : productId; }  // as the account service knows it
  std::vector<Content> Contents() const;                                  // the fixed ones first

  Json data;
  bool isGift = false;
  bool isFromMasterServer = false;
  int index = 0;      // in a window's list
  std::string payID;  // of the pay channel that lists it
  std::string productName, productPoint, productDefaultCurrency, productDefaultPrice;
  std::string productId;  // in the platform's store; gifts may share one
  std::string giftId;
  std::string giftType;  // the contents, as JSON
  std::string productType;
};
