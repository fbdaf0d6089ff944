/*
 * Builds a text by drawing one of the given characters for each place.
 */
#include "core/framework/RandomHelper.h"

#include <algorithm>

#include "platform/system/Time.h"

std::string ZFramework::Utilities::RandomHelper::RandomAlphaNumString(int length,
                                                                      std::string_view characters) {
  // A negative length counts as 0; cast as it is, it would become a huge size.
  std::string text(static_cast<std::size_t>(std::max(length, 0)), ' ');
  for (char& letter : text) {
    letter = characters[static_cast<std::size_t>(Random::Whole(0, static_cast<int>(characters.size())))];
  }
  return text;
}
