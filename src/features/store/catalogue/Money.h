#pragma once

#include <cstdint>
#include <string>
#include <string_view>

namespace store {

using Money = std::int64_t;  // real money, in whole hundredths

Money ReadMoney(std::string_view text);  // "4.99" is 499; what is no number is 0
std::string ShortMoney(Money amount);    // "25.5", "30"
std::string FullMoney(Money amount);     // "25.50", "30.00"

}  // namespace store
