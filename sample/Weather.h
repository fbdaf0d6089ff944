#pragma once

#include <functional>
#include <map>
#include <random>
#include <string>

#include "sample/Server.h"

namespace sample {

// Bad weather between the client and a server that plays fair, for as long as this lives: now and then an
// answer gets lost after the server has acted, comes after later ones or is a refusal; the game's tables are
// new, and the chat drops.
class Weather : public Meddler {
 public:
  using Tell = std::function<void(const std::string& deed)>;  // on any thread
  Weather(Server& server, unsigned seed, Tell tell);
  ~Weather() override;

  void Blow();  // every few seconds; what comes late comes by this

  std::optional<Fault> FaultFor(const Request& request) override;
  void Change(const Request&, Json) override {}

 private:
  Server& server_;
  std::mt19937 sky_, answers_;  // these are given on threads of the server's
  std::map<std::string, unsigned> troubles_;
  Tell tell_;
};

}  // namespace sample
