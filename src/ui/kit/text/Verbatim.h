#pragma once

#include <string>
#include <string_view>

// What a player has written, as a value in a text that has colour marks: its brackets are shown, not obeyed.
inline std::string Verbatim(std::string_view text) {
  std::string shown;
  for (char letter : text) shown.append(letter == '[' ? 2 : 1, letter);
  return shown;
}
