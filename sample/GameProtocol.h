#pragma once

#include <functional>
#include <optional>
#include <set>

#include "sample/Protocol.h"
#include "sample/Settings.h"

namespace sample {

// The game server's signed requests. A request carries its number, the client's parameters and a signature
// over salt, host, player id and number; with a body key all of it travels inside the packed and signed field
// "z".
//
// Numbers must grow. Requests that travel side by side may overtake each other, so a number counts as used
// when it came before or lies far behind the newest. A login starts a new count: a client that was restarted
// draws a new first number.
class GameProtocol : public Protocol {
 public:
  GameProtocol(const Settings& settings, std::function<std::string()> playerId)
      : settings_(settings), playerId_(std::move(playerId)) {}

  Request Read(const Post& post) override;
  void Complete(Json answer) const override;
  Json Failure(const std::string& message, int type) const override;
  void Delivered(const Request& request) override;

 private:
  using Clock = std::chrono::steady_clock;

  Fields Unpack(const Fields& form, std::string& query) const;
  void CheckParameters(const Fields& query) const;
  void CheckCommonFields(Fields& fields) const;
  void CheckSignature(const Request& request, const Fields& query, const std::string& host);
  void CheckNumber(const Request& request, const std::string& text);

  const Settings& settings_;
  std::function<std::string()> playerId_;
  std::set<std::int64_t> numbers_;
  std::optional<Clock::time_point> profileSent_;  // from then on the client signs with the player's id
};

}  // namespace sample
