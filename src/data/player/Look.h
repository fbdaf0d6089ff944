#pragma once

#include <functional>
#include <string>

#include "net/GameServer.h"

// A look at what the server has of the player. Answers come in any order, and what he does between them:
//
// - An answer counts only while no later look at the same has been answered.
// - One that an act has crossed is asked for again at once. The next act lets the profile pass.
// - No profile is taken while an act or a battle is under way: what it may hold already is still to be
//   booked, and would count twice.
//
// When profile, cards, runes or decks cannot be had, or are crossed again, that one is asked for until it
// comes.
//
//   co_await Look::At(asker, "legion.php?do=GetUserLegion", {}, [](const auto& success) { ... });
class Look {
 public:
  using Take = std::function<void(const GameServer::Response& success)>;
  static Task<GameServer::Response> At(Asker asker, std::string operation, Form form, Take take);

  // For who asks by another road: one of these is made as the request is sent.
  explicit Look(std::string operation);
  bool IsCrossed() const;
  bool IsTheLatest() const;  // and an earlier one is not from now on

 private:
  std::string operation_;
  int number_, done_;
};
