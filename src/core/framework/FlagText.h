#pragma once

#include <string>

#include "platform/values/Json.h"

// The game's servers write a flag as a text, "True" or "False", or as a boolean. This is the text of both.
inline std::string FlagText(const Json& flag) {
  if (flag.kind() != Json::Kind::Bool) return flag.text();
  return flag.flag() ? "True" : "False";
}
