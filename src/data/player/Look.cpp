#include "data/player/Look.h"

#include <map>

#include "core/Session.h"
#include "platform/system/Log.h"
#include "platform/system/Time.h"

namespace {

// Frames tell what came first. Whoever looks in the frame of a booking sees it: the server has acted before.
int booked = 0;
std::map<std::string, int> answered;  // when the latest answered look at each thing was sent

const AtSignOut kForget([] {
  booked = 0;
  answered.clear();
});

}  // namespace

Look::Look(std::string operation) : operation_(std::move(operation)), asked_(Time::Frame()) {}

bool Look::LacksABooking() const {
  return booked > asked_;
}
bool Look::IsTheLatest() const {
  int& latest = answered[operation_];
  if (asked_ < latest) return false;
  latest = asked_;
  return true;
}
void Look::Booked() {
  booked = Time::Frame();
}

Task<GameServer::Response> Look::At(Asker asker, std::string operation, Form form, Take take) {
  const Ref<Session> session = &Session::Current();
  Look look(operation);
  auto answer = co_await GameServer::Request(operation, form, asker);
  if (answer && session && look.LacksABooking()) {
    look = Look(operation);
    answer = co_await GameServer::Request(operation, std::move(form), asker);
  }
  if (!session) co_return GameServer::Response::Failed(GameServer::kSignedOut);
  // A fault in a part must not keep windows waiting.
  if (answer && look.IsTheLatest()) Log::Guard(operation, [&] { take(answer); });
  co_return answer;
}
