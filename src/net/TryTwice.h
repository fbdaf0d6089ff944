#pragma once

#include <functional>

#include "core/Session.h"
#include "net/GameServer.h"
#include "platform/scene/Task.h"

// A look for a window that shows something already. The player hears of a failure when the second try has
// failed, too: he may just have had a success.
//
//   const auto answer = co_await TryTwice("shop.php?do=GetGoods");
template <class Answer>
Task<Answer> TryTwice(std::function<Task<Answer>(Asker)> look) {
  const Ref<Session> session = &Session::Current();
  Answer answer = co_await look(Asker::Client);
  if (!answer && session) answer = co_await look(Asker::Player);
  co_return answer;
}

inline Task<GameServer::Response> TryTwice(std::string operation, Form form = {}) {
  return TryTwice<GameServer::Response>([operation = std::move(operation), form = std::move(form)](Asker by) {
    return GameServer::Request(operation, form, by);
  });
}
