#pragma once

#include <functional>

#include "core/Session.h"
#include "net/Asker.h"
#include "platform/scene/Task.h"

// A look for a window that shows something already. The player hears of a failure when the second try has
// failed, too: he may just have had a success.
//
//   co_await TryTwice<GameServer::Response>([](Asker by) { return GameServer::Request(kGoods, {}, by); });
template <class Answer>
Task<Answer> TryTwice(std::function<Task<Answer>(Asker)> look) {
  const Ref<Session> session = &Session::Current();
  Answer answer = co_await look(Asker::Client);
  if (!answer && session) answer = co_await look(Asker::Player);
  co_return answer;
}
