#pragma once

#include <string>
#include <string_view>

// Chat lines are markup: the clients put links to cards, runes, players and rooms into them, and a colour on
// the sender's title. All else that a player has written, name included, must stay plain text for those who
// read it.
namespace ChatMarkup {

// Plain text, as it is written in markup. Its line breaks become blanks: no name starts a line of its own.
std::string Escape(std::string_view text);

// A link as the chat shows and reads it: Link("card_12", "Ember Knight").
std::string Link(std::string_view target, std::string_view shown);

// Letters of a received line that are shown, far more than a player can write. A link counts as five more,
// wherever it leads: an invitation names the whole room.
constexpr std::size_t kLongestLine = 300;

// A received line in which the forms that the clients write are still markup, and nothing else is. What is
// longer is cut off.
std::string Clean(std::string_view line);

}  // namespace ChatMarkup
