/*
 * Converts between written prices and whole hundredths, so that prices are added and compared as
 * integers.
 */
#include "features/store/catalogue/Money.h"

#include <fmt/format.h>

#include <algorithm>

#include "platform/values/Numbers.h"
#include "platform/values/Text.h"

namespace store {

Money ReadMoney(std::string_view text) {
  constexpr Money kMost = 1'000'000'000'000;  // beyond any price, and no sum of such runs over
  // Rounds because 0.29 * 100 falls just short of 29.
  return std::clamp(RoundToEven(Text::Real(text).value_or(0) * 100), -kMost, kMost);
}

std::string FullMoney(Money amount) {
  // The sign is written apart, as -5 / 100 is 0 and would lose it: -5 gives "-0.05".
  return fmt::format("{}{}.{:02}", amount < 0 ? "-" : "", std::abs(amount / 100), std::abs(amount % 100));
}

std::string ShortMoney(Money amount) {
  std::string text = FullMoney(amount);
  // "30.00" shrinks to "30." first, then loses its point.
  text.erase(text.find_last_not_of('0') + 1);
  if (text.ends_with('.')) text.pop_back();
  return text;
}

}  // namespace store
