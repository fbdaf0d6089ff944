#pragma once

#include <algorithm>
#include <functional>
#include <typeinfo>

#include "core/Once.h"
#include "core/Session.h"
#include "net/Asker.h"
#include "platform/scene/Task.h"
#include "platform/system/Time.h"

namespace ask {
void OnLostLook();  // the player has waited for its answer in vain
}

// Sends a request again while its answer gets lost: for a player until his patience ends, for a debtor until
// it comes. `send` is silent; who has signed out wants nothing any more.
template <class Answer>
Task<Answer> Patiently(Session&, Asker asker, std::function<Task<Answer>()> send,
                       std::function<bool(const Answer&)> isLost) {
  constexpr double kPatience = 30, kFirstPause = 1, kLongestPause = 300;  // seconds
  constexpr int kTries = 3;
  const double end = Time::Real() + kPatience;
  double pause = kFirstPause;
  for (int tries = 1;; ++tries, pause = std::min(2 * pause, kLongestPause)) {
    Answer answer = co_await send();
    if (!isLost(answer)) co_return answer;
    if (asker == Asker::Player && (tries >= kTries || Time::Real() >= end)) {
      ask::OnLostLook();
      co_return answer;
    }
    co_await RealSeconds(pause);  // without a line each try fails at once
  }
}

// What the client keeps until the sign-out is asked for in silence, and ever more seldom, until it comes:
// `UntilItComes([] { return UserData::RequestCamp(); })`. The same line asks once at a time; a second task of
// it ends at once.
template <std::invocable<> Look,
          class Answer = std::remove_cvref_t<decltype(std::declval<Look>()().result())>>
  requires std::is_class_v<Look>  // a lambda's type is its own
Task<Answer> UntilItComes(Look look) {
  const Once once(nullptr, typeid(Look).name());
  co_return co_await Patiently<Answer>(Session::Current(), Asker::Debtor, std::move(look),
                                       [](const Answer& answer) { return !answer; });
}
