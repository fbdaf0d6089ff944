#pragma once

#include <string>

#include "platform/values/Json.h"

class CardData;
class CommonReward;

namespace gacha {

inline constexpr int kRarities = 5, kGoodsTypes = 7;

// What a prayer has brought, or what a pool sells for its PT. Its types are not those of awards.
class Goods {
 public:
  enum Type { Card = 1, Rune, Contract, Item, StrengthenMaterial, BindingMaterial, Chips };
  enum RairtyId { ur = 1, ssr, sr, r, n };

  Goods() = default;
  explicit Goods(Json record) : record_(std::move(record)) {}
  static std::string TypeName(std::int64_t type);  // empty for an unknown one

  std::int64_t type() const { return record_["Type"].integer(); }
  std::int64_t rarity() const { return record_["RairtyId"].integer(); }
  std::string id() const;  // of the card, rune or item
  std::string count() const { return record_["Num"].text(); }
  bool isCard() const { return type() == Card || type() == Contract; }
  bool isItem() const { return type() >= Item && type() <= BindingMaterial; }
  bool isCounted() const { return isItem() || type() == Chips; }
  const CardData* card() const;  // also of chips; null for all else
  bool isEvolved() const;        // its "ProductId" has a second part, after "&"
  int points() const;            // what it is decomposed into

  std::string Name() const;  // empty when the tables lack it
  Json Award() const;        // the same as an award record
  void Draw(CommonReward& icon) const;
  void ShowDetails(int levelWithSkill) const;  // a card that has a new skill is shown at this level

 private:
  std::string newSkill() const;

  Json record_;
};

void ShowItemInfo(std::string_view propId);
std::int64_t UnitsLeft(const Json& offered, const Json& bought);

}  // namespace gacha
