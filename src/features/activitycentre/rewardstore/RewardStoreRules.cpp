/*
 * Works out what a shop lists, what a good costs, why it is refused, and where pictures sit in a
 * price sentence. Filters holds the chosen kinds and List applies them, while CostsOf and
 * BlockReasonOf read a good against its shop's summary. Sentence::WithRoomFor breaks a pattern
 * into lines with the caller's measure. Apart from chosen_, nothing is kept between calls.
 */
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
      // A condition or a value above the limit makes a contract: without a condition, 10000 is
      // still a Card and 10001 a Contract.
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
  // The bit of All is never set. "All" means that no bit is, so unchoosing the last kind brings
  // everything back.
  if (type == All) chosen_.reset();
  if (type > All && type < kFilterTypes) chosen_.flip(static_cast<std::size_t>(type));
}

bool Filters::Shows(const Good& good) const {
  if (IsSet(All)) return true;
  // A good without awards counts as an Item; with several, one match is enough.
  if (good.Award.empty()) return IsSet(Item);
  return std::ranges::any_of(good.Award, [this](const rest::Award& award) { return IsSet(TypeOf(award)); });
}

std::vector<Good> Filters::List(std::vector<Good> goods) const {
  std::erase_if(goods, [this](const Good& good) { return !Shows(good); });
  std::ranges::sort(goods, {}, [](const Good& good) {
    // Sold out is asked first, so an exchangeable good that is sold out still ranks 2. ItemId
    // settles ties, as the sort isn't stable.
    return std::pair(good.IsSoldOut() ? 2 : good.Exchangeable ? 0 : 1, good.ItemId);
  });
  return goods;
}

bool CanBeHad(const Good& good) {
  return good.Exchangeable && !good.IsSoldOut();
}

std::vector<CurrencyCost> CostsOf(const Good& good, const QuestShopSummaryData& shop) {
  // The single price counts when there is no cost list. What the player holds isn't given here, so
  // held stays INT_MAX.
  if (good.CreditCosts.empty() && good.CostExp > 0) return {{shop.FirstCreditIcon, good.CostExp}};
  std::vector<CurrencyCost> costs;
  for (const auto& [id, cost] : good.CreditCosts) {
    if (cost <= 0) continue;
    const auto credit = shop.Credits.find(id);
    // A currency that the shop doesn't know gets no icon and counts as none held.
    costs.push_back(credit == shop.Credits.end()
                        ? CurrencyCost{"", cost, 0}
                        : CurrencyCost{credit->second.ExpIcon, cost, credit->second.Amount});
  }
  return costs;
}

PurchaseBlockReason BlockReasonOf(const Good& good, const QuestShopSummaryData& shop) {
  if (good.IsSoldOut()) return PurchaseBlockReason::SoldOut;
  for (const auto& [id, cost] : good.CreditCosts) {
    // Asks contains first, because at throws for a missing id. A shortage is reported even if the
    // good isn't exchangeable either.
    if (cost > 0 && (!shop.Credits.contains(id) || shop.Credits.at(id).Amount < cost))
      return PurchaseBlockReason::InsufficientCurrency;
  }
  return good.Exchangeable ? PurchaseBlockReason::None : PurchaseBlockReason::Unavailable;
}

Sentence Sentence::WithRoomFor(const std::vector<float>& widths, std::string_view pattern, float lineWidth,
                               const std::function<float(const std::string&)>& measure) {
  // Blanks count only between letters, so all is measured between some.
  const auto width = [&](const std::string& text) { return measure("0" + text + "0") - measure("00"); };
  // Blanks are divided by later, so a font that gives them no width gets half a zero's, at least
  // 8.
  const float blank = width(" ") >= 1 ? width(" ") : std::max(measure("0") / 2, 8.f);

  Sentence sentence;
  std::vector<std::string> lines(1);
  std::string words;
  const auto add = [&](const std::string& part) {  // answers where in its line it begins
    // A part moves to a new line whole and is not split, even if it is wider than the line.
    if (!part.empty() && !lines.back().empty() && width(lines.back() + part) > lineWidth)
      lines.emplace_back();
    const float begin = width(lines.back());
    lines.back() += part;
    return begin;
  };
  for (std::size_t at = 0; at < pattern.size(); ++at) {
    const std::size_t end = pattern.find_first_not_of("0123456789", at + 1);
    // Anything but digits closed by a brace, such as "{}" or "{a}", stays as text.
    if (pattern[at] != '{' || end == at + 1 || end == pattern.npos || pattern[end] != '}') {
      words += pattern[at];
      continue;
    }
    // A number too large to parse leaves this start value, which the next check drops along with
    // unknown and repeated indexes.
    std::size_t index = widths.size();
    std::from_chars(&pattern[at + 1], &pattern[end], index);
    at = end;
    if (index >= widths.size() || sentence.places.contains(index)) continue;
    add(std::exchange(words, ""));
    // For a width of 30 and blanks of 5, (30 + 16) / 5 = 9.2 gives 10 blanks, with the middle 25
    // after their beginning.
    const float blanks =
        std::clamp(std::ceil((widths[index] + 2 * InlineSpacing) / blank), 1.f, MaxCurrencyPlaceholderSpaces);
    const float begin = add(std::string(static_cast<std::size_t>(blanks), ' '));
    sentence.places[index] = {static_cast<int>(lines.size()) - 1, begin + blanks * blank / 2};
  }
  add(words);

  constexpr std::string_view kNoBreak = "\u00a0";  // keeps the blanks before it at a line's end
  for (std::string& line : lines) {
    if (&line != &lines.back()) line += kNoBreak;
    sentence.text += (&line == &lines.front() ? "" : "\n") + line;
  }
  sentence.lines = static_cast<int>(lines.size());
  for (auto& [index, place] : sentence.places)
    place.x -= measure(lines[static_cast<std::size_t>(place.line)]) / 2;
  return sentence;
}

}  // namespace rewardstore
