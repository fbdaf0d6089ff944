#pragma once

#include <cstdint>
#include <functional>
#include <set>
#include <string>

#include "net/GameServer.h"

// A look at what the server has of the player. Answers come in any order, and bookings between them; each
// knows what was so when it was asked for. So an answer counts only while no later look has been answered,
// and one that may lack a booking is asked for again, once:
//
//   co_await Look::At(asker, "legion.php?do=GetUserLegion", {}, [](const auto& success) { ... });
class Look {
 public:
  using Take = std::function<void(const GameServer::Response& success)>;
  static Task<GameServer::Response> At(Asker asker, std::string operation, Form form, Take take);

  // For who asks by another road: one of these is made as the request is sent.
  explicit Look(std::string operation);
  bool LacksABooking() const;
  bool IsTheLatest() const;  // and an earlier one is not from now on

  static void Booked();  // in this frame, something that a look tells, too

  static Task<> CatchUp();  // what the player owns may be known wrongly, and is asked for until it comes

 private:
  bool HasOvertaken() const;  // a request that was sent before

  std::string operation_;
  int number_, frame_;
  std::set<std::uint64_t> earlier_;  // requests that were under way then
};
