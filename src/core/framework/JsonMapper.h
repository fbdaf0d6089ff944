#pragma once

#include <functional>

#include "platform/values/Json.h"

// For tables that servers send as a list or as an object, as it comes.
namespace JsonMapper {

// Visits each item with its index, or each member with its name.
inline void GetKeyValue(const Json& value,
                        const std::function<void(const Json& key, const Json& item)>& visit) {
  if (value.isArray()) {
    int index = 0;
    for (Json item : value) visit(index++, item);
  } else if (value.isObject()) {
    for (auto [name, item] : value.members()) visit(name, item);
  } else {
    throw JsonError("neither a list nor an object");
  }
}

}  // namespace JsonMapper
