/*
 * Reads the server's two price answers into one growth::Price, and decides which cards are
 * contracts and which of them may be ended.
 */
#include "features/contracts/ContractRules.h"

#include "data/player/UserCardGroups.h"
#include "data/player/UserData.h"
#include "data/static/CardData.h"
#include "platform/values/Text.h"
#include "ui/kit/rewards/AwardTypes.h"

namespace contracts {
namespace {

// Some numbers come in quotation marks of their own.
std::string Plain(const Json& value) {
  return Text::Replace(value.text("0"), "\"", "");
}

// The cleaned text is wrapped in Json again to be read as a number: "15" in quotation marks of its
// own gives 15.
std::int64_t Amount(const Json& value) {
  return Json(Plain(value)).integer();
}

}  // namespace

growth::Price AdvancePrice(const Json& data) {
  growth::Price quote;
  // ConsumeValue is the amount for coins and diamonds but the id for an item, whose count is in
  // ConsumeNum. A second coin entry would replace the first; items add up.
  for (const Json& cost : data["evolution"]) {
    const std::string type = Plain(cost["ConsumeType"]);
    if (type == award::kCoins) quote.coins = Amount(cost["ConsumeValue"]);
    if (type == award::kDiamonds) quote.cash = Amount(cost["ConsumeValue"]);
    if (type == award::kItem)
      quote.materials.push_back(
          {Plain(cost["ConsumeValue"]), Amount(cost["HaveProp"]), Amount(cost["ConsumeNum"])});
  }
  return quote;
}

growth::Price WashPrice(const Json& data) {
  growth::Price quote{Amount(data["Coins"]), Amount(data["Cash"]), {}};
  for (const Json& item : data["Props"])
    quote.materials.push_back({Plain(item["PropId"]), Amount(item["Cnt"]), Amount(item["Num"])});
  return quote;
}

bool IsContract(const UserCardInfo& card) {
  return card.BaseCard() && card.BaseCard()->isContract();
}

bool CanTerminate(const UserCardInfo& card) {
  const auto& decks = UserData::CardGroup();
  // While the decks are not known, no card counts as placed.
  return IsContract(card) && !card.Lock() && !(decks && decks->IsInOneGroupForCard(card.UserCardId()));
}

// The record's callbacks stay as they are.
void Forget(SelectElementData& record) {
  record.m_strIDs.clear();
  record.m_eCardSortType = {};
  record.m_eCardStar = {};
  record.m_eCardRace = {};
}

}  // namespace contracts
