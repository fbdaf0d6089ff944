#include "features/activitycentre/rewardstore/RewardStoreRules.h"

#include <charconv>
#include <cmath>

#include "ui/kit/rewards/AwardTypes.h"

namespace rewardstore {
namespace {

using enum award::Type;
constexpr int kLastPlainCardId = 10000;
constexpr float InlineSpacing = 8, MaxCurrencyPlaceholderSpaces = 80;

ShopFilterType TypeOf(const rest::Award& award) {
  switch (award.AwardType) {
    case kCard:
    case kChips:
      return !award.ContractCondition.value_or("").empty() || award.AwardValue > kLastPlainCardId ? Contract
                                                                                                  : Card;
    case kSkin:
      return Card;
    case kContractTickets:
      return Contract;
    case kRune:
      return Rune;
    default:
      return Item;
  }
}

}  // namespace

void Filters::Click(int type) {
  if (type == All) chosen_.reset();
  if (type > All && type < kFilterTypes) chosen_.flip(static_cast<std::size_t>(type));
}

bool Filters::Shows(const Good& good) const {
  if (IsSet(All)) return true;
  if (good.Award.empty()) return IsSet(Item);
  return std::ranges::any_of(good.Award, [this](const rest::Award& award) { return IsSet(TypeOf(award)); });
}

std::vector<Good> Filters::List(std::vector<Good> goods) const {
  std::erase_if(goods, [this](const Good& good) { return !Shows(good); });
  std::ranges::sort(goods, {}, [](const Good& good) {
    return std::pair(good.IsSoldOut() ? 2 : good.Exchangeable ? 0 : 1, good.ItemId);
  });
  return goods;
}

bool CanBeHad(const Good& good) {
  return good.Exchangeable && !good.IsSoldOut();
}

std::vector<CurrencyCost> CostsOf(const Good& good, const QuestShopSummaryData& shop) {
  if (good.CreditCosts.empty() && good.CostExp > 0) return {{shop.FirstCreditIcon, good.CostExp}};
  std::vector<CurrencyCost> costs;
  for (const auto& [id, cost] : good.CreditCosts) {
    if (cost > 0) costs.push_back({shop.Credits.contains(id) ? shop.Credits.at(id).ExpIcon : "", cost});
  }
  return costs;
}

PurchaseBlockReason BlockReasonOf(const Good& good, const QuestShopSummaryData& shop) {
  if (good.IsSoldOut()) return PurchaseBlockReason::SoldOut;
  for (const auto& [id, cost] : good.CreditCosts) {
    if (cost > 0 && (!shop.Credits.contains(id) || shop.Credits.at(id).Amount < cost))
      return PurchaseBlockReason::InsufficientCurrency;
  }
  return good.Exchangeable ? PurchaseBlockReason::None : PurchaseBlockReason::Unavailable;
}

Sentence Sentence::WithRoomFor(const std::vector<float>& widths, std::string_view pattern,
                               const std::function<float(const std::string&)>& measure) {
  // Blanks count only between letters, so all is measured between some.
  const auto width = [&](const std::string& text) { return measure("0" + text + "0") - measure("00"); };
  const float blank = width(" ") >= 1 ? width(" ") : std::max(measure("0") / 2, 8.f);

  Sentence sentence;
  for (std::size_t at = 0; at < pattern.size(); ++at) {
    const std::size_t end = pattern.find_first_not_of("0123456789", at + 1);
    if (pattern[at] != '{' || end == at + 1 || end == pattern.npos || pattern[end] != '}') {
      sentence.text += pattern[at];
      continue;
    }
    std::size_t index = widths.size();
    std::from_chars(&pattern[at + 1], &pattern[end], index);
    at = end;
    if (index >= widths.size() || sentence.places.contains(index)) continue;
    const float blanks =
        std::clamp(std::ceil((widths[index] + 2 * InlineSpacing) / blank), 1.f, MaxCurrencyPlaceholderSpaces);
    sentence.places[index] = width(sentence.text) + blanks * blank / 2;
    sentence.text.append(static_cast<std::size_t>(blanks), ' ');
  }
  for (auto& [index, x] : sentence.places) x -= measure(sentence.text) / 2;
  return sentence;
}

}  // namespace rewardstore
