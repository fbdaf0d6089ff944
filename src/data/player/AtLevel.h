#pragma once

#include <cstddef>
#include <span>

// The entry for a level in one of the tables that begin with level 0; 0 where the table does not reach.
inline int AtLevel(std::span<const int> table, int level) {
  return level >= 0 && level < std::ssize(table) ? table[static_cast<std::size_t>(level)] : 0;
}
