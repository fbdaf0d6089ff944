#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

// How windows write discounts and numbers.
class CommonUtil {
 public:
  // The time until an instant of Clock; negative when it is past.
  static std::int64_t NowOffsetSeconds(std::int64_t instant);

  // What is left of a price: 0.85 is 八五折.
  static std::string ConvertToChineseDiscount(float discount);
  static std::string CNNumber(int digit);

  static std::string FormatNumber(float value, std::string_view pattern);  // "0.0#" is for fractions only
  // Numbers that are joined into one text; a piece that is none counts as 0.
  static std::vector<int> ConvertArrayStringToArrayInt(std::string_view text, char separator);
};
