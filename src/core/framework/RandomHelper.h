#pragma once

#include <string>
#include <string_view>

namespace ZFramework::Utilities::RandomHelper {

// The characters of random texts and invite codes, whose servers know their order. There is no O: it looks
// like the 0.
inline constexpr std::string_view szCharIndex = "0123456789ABCDEFGHIJKLMNPQRSTUVWXYZ";

std::string RandomAlphaNumString(int length, std::string_view characters = szCharIndex);

}  // namespace ZFramework::Utilities::RandomHelper
