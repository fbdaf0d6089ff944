#pragma once

#include <utility>

#include "features/events/Offers.h"

namespace activitycentre {

// The numbers of the quest centre and of the tower have 32 bits; a larger one makes its answer unreadable.
inline int Int(const Json& value) {
  const std::int64_t whole = rest::Whole(value);
  if (!std::in_range<int>(whole)) throw JsonError("too large a number");
  return static_cast<int>(whole);
}

}  // namespace activitycentre
