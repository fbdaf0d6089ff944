/*
 * Makes trouble from two random generators, one for Blow and one for FaultFor, so the number of
 * requests does not shift what Blow draws.
 */
#include "sample/Weather.h"

#include "sample/Chat.h"

namespace sample {

Weather::Weather(Server& server, unsigned seed, Tell tell)
    : server_(server), sky_(seed), answers_(seed), tell_(std::move(tell)) {
  server_.SetMeddler(this);
}

// The meddler goes first, so no new answer can be made late after the final Release.
Weather::~Weather() {
  server_.SetMeddler(nullptr);
  server_.chat().SetManners(Chat::Manners::Good);
  server_.Release();
}

void Weather::Blow() {
  server_.chat().SetManners(Chat::Manners::Good);
  switch (sky_() % 30) {
    case 0:
      server_.SetDataVersion(static_cast<int>(sky_() % 1'000'000));
      return tell_("the tables are new");
    case 1:
      server_.chat().SetManners(Chat::Manners::HangUp);
      return tell_("the chat drops");
    default:
      if (sky_() % 2) server_.Release();
  }
}

std::optional<Fault> Weather::FaultFor(const Request& request) {
  static constexpr std::pair<Fault, const char*> kFaults[] = {
      {Fault::HangUp, "lost"}, {Fault::Late, "late"}, {Fault::Refusal, "refused"}};
  unsigned& before = troubles_[request.operation];  // what the client asks all the time gets through mostly
  // The first trouble of an operation has a chance of 1 in 3, the next 1 in 8, then 1 in 13.
  if (answers_() % (3 + 5 * before)) return {};
  const auto [fault, name] = kFaults[answers_() % std::size(kFaults)];
  if (fault == Fault::Late && Server::Late().answers > 0) return {};  // two would arrive in any order
  ++before;
  tell_(request.operation + " is " + name);
  return fault;
}

}  // namespace sample
