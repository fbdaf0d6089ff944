/*
 * Sends a request to the game server and, while the answer gets lost, sends it up to three times
 * more with a pause before each, so four times at most. Any other answer ends the loop at once.
 */
#include "net/Insist.h"

#include "core/Session.h"
#include "net/Failure.h"
#include "platform/system/Time.h"

static Task<GameServer::Response> Send(Session&, std::string operation, Form form) {
  constexpr double kPause = 2, kPatience = 30;  // seconds; nobody waits for him longer
  const double end = Time::Real() + kPatience;
  auto answer = co_await GameServer::Request(operation, form);
  for (int tries = 3; tries > 0 && answer.NetError() && Time::Real() < end; --tries) {
    co_await RealSeconds(kPause);
    answer = co_await GameServer::Request(operation, form);
  }
  // A lost sign-in is left out here because MessageFilter tells of it whoever asks.
  if (!answer && !IsSignInLost(answer.Type())) GameServer::MessageFilter(answer, Asker::Player);
  co_return answer;
}

Task<GameServer::Response> Insist(std::string operation, Form form) {
  return Send(Session::Current(), std::move(operation), std::move(form));
}
