#include "net/Owe.h"

#include "core/Session.h"
#include "net/Failure.h"

static Task<GameServer::Response> Send(Session&, std::string operation, Form form, bool lost) {
  constexpr double kFirstPause = 3, kLongestPause = 300;  // seconds
  for (double pause = kFirstPause;; pause = std::min(2 * pause, kLongestPause)) {
    auto answer = co_await GameServer::Request(operation, form);
    // What is refused after an answer was lost has been taken already, unless the sign-in has run out.
    if (answer || (lost && !answer.NetError() && !IsSignInLost(answer.Type()))) co_return answer;
    lost |= answer.NetError();
    co_await RealSeconds(pause);
  }
}

Task<GameServer::Response> Owe(std::string operation, Form form, bool lost) {
  return Send(Session::Current(), std::move(operation), std::move(form), lost);
}
