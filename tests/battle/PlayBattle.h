#pragma once

#include <source_location>
#include <string_view>

// For the tour of a feature that has just started a battle: lets the server play it to its end, closes the
// result box, and returns when the battle window has gone. Tells whether the player has won.
//
//   Tap("Fight");
//   EXPECT_TRUE(PlayBattle("maze-result"));  // with a name, it leaves a picture of the result box
bool PlayBattle(std::string_view picture = {}, std::source_location line = std::source_location::current());
