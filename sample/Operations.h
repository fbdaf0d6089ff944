#pragma once

#include <initializer_list>
#include <optional>
#include <string_view>
#include <utility>

#include "sample/Game.h"

namespace sample {

// One request on its way through the game: what was asked, and the answer so far, which begins as the
// operation's file has it.
struct Call {
  const Request& request;
  Game& game;
  Json answer;
  Player player;
  // Whether the player acts by this; else that shows in what it changes. An operation says so when it may
  // change nothing that lasts, or when the clock or a first visit brings something new to a mere look.
  std::optional<bool> acts = {};

  std::string operator[](std::string_view field) const;  // throws Complaint when the client did not send it
};

using Operation = void (*)(Call&);

// What a file cannot answer, because it changes the game, is a function in sample/operations:
//
//   const Operations kShop{{"shop.php?do=Buy", [](Call& call) { call.player.Pay("Coins", 100); }}};
class Operations {
 public:
  Operations(std::initializer_list<std::pair<const char*, Operation>> operations);
  static Operation Find(std::string_view operation);  // null when there is none
};

}  // namespace sample
