#include "data/player/Look.h"

#include <algorithm>
#include <map>

#include "core/Session.h"
#include "data/player/UserData.h"
#include "net/Seams.h"
#include "platform/network/Http.h"
#include "platform/system/Log.h"
#include "platform/system/Time.h"

namespace {

int looks = 0;                        // so far
std::map<std::string, int> answered;  // the latest look at each thing that was
int booked = 0;                       // the last frame in which something was
bool inAdvance = false;               // the profile may hold already what is still to be booked
Task<> learning;                      // runs while the books may be wrong

const AtSignOut kForget([] {
  answered.clear();
  booked = 0;
  inAdvance = false;
});

constexpr std::string_view kProfile = "user.php?do=GetUserinfo";
bool IsBook(std::string_view operation) {
  return operation == kProfile || operation == "card.php?do=GetUserCards" ||
         operation == "rune.php?do=GetUserRunes" || operation == "card.php?do=GetCardGroup";
}
Task<> LearnUntilKnown(Session&) {
  constexpr double kFirstPause = 5, kLongestPause = 300;  // seconds
  for (double pause = kFirstPause;; pause = std::min(2 * pause, kLongestPause)) {
    co_await Until([] { return !UserData::Instance().InBattle; });  // no profile is taken before
    co_await RealSeconds(pause);
    if (co_await seams::LearnBooks()) break;
  }
}

}  // namespace

Look::Look(std::string operation)
    : operation_(std::move(operation)), number_(++looks), frame_(Time::Frame()), earlier_(Http::UnderWay()) {}

// Whoever looks in the frame of a booking sees it: the server has acted before.
bool Look::LacksABooking() const {
  return booked > frame_;
}
bool Look::IsTheLatest() const {
  int& latest = answered[operation_];
  if (number_ < latest) return false;
  latest = number_;
  return true;
}
bool Look::HasOvertaken() const {
  return std::ranges::any_of(Http::UnderWay(), [&](auto request) { return earlier_.contains(request); });
}
// Bookings add to the profile and take from it, so one that it held before has now counted twice.
void Look::Booked() {
  booked = Time::Frame();
  if (std::exchange(inAdvance, false)) CatchUp();
}
Task<> Look::CatchUp() {
  if (!learning.running()) learning = LearnUntilKnown(Session::Current());
  return learning;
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
  if (!answer && IsBook(operation)) CatchUp();
  if (answer && look.IsTheLatest()) {
    if (operation == kProfile) inAdvance = look.HasOvertaken();
    // A fault in a part must not keep windows waiting.
    Log::Guard(operation, [&] { take(answer); });
  }
  co_return answer;
}
