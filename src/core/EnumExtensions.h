#pragma once

#include <fmt/format.h>

#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

#include "platform/scene/Field.h"

// The description texts of enumerations: the names that a NamesOf function beside them gives.
namespace EnumExtensions {

template <class T>
std::string String(T value) {
  std::vector<std::string> names;
  field::Parse(NamesOf(value), names);
  return names.at(static_cast<std::size_t>(value));
}

template <class T>
T ToEnum(std::string_view description) {
  T value;
  if (field::Parse(description, value)) return value;
  std::string_view type = __PRETTY_FUNCTION__;  // "... [T = Ease]"
  type.remove_prefix(type.rfind(' ') + 1);
  type.remove_suffix(1);
  throw std::invalid_argument(
      fmt::format("No enum member with description '{}' found in {}.", description, type));
}

}  // namespace EnumExtensions
