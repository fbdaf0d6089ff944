/*
 * Hashes a run of bytes with MD5 and returns the result as text.
 */
#pragma once

#include <string>
#include <string_view>

#include "platform/values/Encoding.h"

namespace ZFramework::Utilities::MD5Helper {

inline std::string ComputeHashString(std::string_view data) {
  return Encoding::Md5(data);
}

}  // namespace ZFramework::Utilities::MD5Helper
