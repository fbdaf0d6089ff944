#pragma once

#include <string>
#include <string_view>

// Links to cards and runes in what players write: "Look at my [Ember Knight]".
namespace ChatLinks {

// What was typed, as it is sent: angle brackets are escaped, and the links are made.
std::string FromTyped(std::string_view text);
// Each name of a card or rune in square brackets becomes a link, inside its brackets.
std::string ProcessLink(std::string_view text);

// A received line in which nothing is markup but such links, and each shows the name of what it leads to.
std::string KeepOnlyThese(std::string_view line);

void Follow(std::string_view linkText);  // shows the details of its card or rune

}  // namespace ChatLinks
