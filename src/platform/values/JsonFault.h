#pragma once

#include <cstddef>
#include <string_view>

struct TextPlace {
  std::size_t line = 1;
  std::size_t column = 1;  // in characters
};

// Where a text stops being JSON. The parser is built for speed and does not remember.
TextPlace FaultPlace(std::string_view text);
