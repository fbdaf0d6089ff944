/*
 * Turns bytes into hexadecimal text and back; text that cannot be turned back throws
 * std::invalid_argument.
 */
#pragma once

#include <stdexcept>
#include <string>
#include <string_view>

#include "platform/values/Encoding.h"

namespace ZFramework::Utilities::HexUtil {

inline std::string ToHexString(std::string_view data) {
  return Encoding::Hex(data);
}

inline std::string HexToBytes(std::string_view str) {
  // Two digits make one byte, so "abc" is refused before any decoding.
  if (str.size() % 2 != 0) throw std::invalid_argument("length of string must be multiple of 2");
  auto bytes = Encoding::FromHex(str);
  if (!bytes) throw std::invalid_argument("string is not hexadecimal");
  return *bytes;
}

}  // namespace ZFramework::Utilities::HexUtil
