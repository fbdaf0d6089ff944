#include "core/Session.h"

#include <vector>

#include "platform/system/Log.h"

namespace {
struct State {
  std::unique_ptr<Session> current = std::make_unique<Session>();
  std::vector<void (*)()> forgetters;
};
State& Get() {
  static State* state = new State;  // tasks may end after the program's last line
  return *state;
}
}  // namespace

Session& Session::Current() {
  return *Get().current;
}

void Session::End() {
  std::exchange(Get().current, std::make_unique<Session>())->Expire();
  // A copy: forgetting may use a store for the first time.
  for (auto forget : std::vector(Get().forgetters)) Log::Guard("the end of a session", forget);
}

AtSignOut::AtSignOut(void (*forget)()) {
  Get().forgetters.push_back(forget);
}
