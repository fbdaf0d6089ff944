/*
 * Sends a window's request and ties the window's opening to the answer. A window that is not open
 * yet asks the server directly and is then reported as loaded; an open one goes through Ask. In
 * For and Again a failure is handed to the window system and then thrown as Cancelled, which ends
 * the waiting task.
 */
#include "ui/framework/AskToOpen.h"

#include "net/Ask.h"
#include "ui/framework/UISystem.h"

namespace {

Task<GameServer::Response> For(UIWindow& window, std::string operation, Form form) {
  auto answer = co_await GameServer::Request(std::move(operation), std::move(form), Asker::Player);
  if (!answer) {
    UISystem::OnWindowLoadFailedAndBackward(&window);
    throw Cancelled();
  }
  UISystem::OnLoadOK(&window);
  co_return answer;
}

Task<GameServer::Response> Again(UIWindow& window, std::string operation, Form form) {
  auto answer = co_await Ask(&window, std::move(operation), std::move(form));
  if (!answer) {
    UISystem::OnWindowLoadFailedAndBackward(&window);
    throw Cancelled();
  }
  co_return answer;
}

}  // namespace

Task<GameServer::Response> AskToOpen(UIWindow* window, std::string operation, Form form) {
  // No coroutine itself: whether the window is open is decided at the call, not when the answer
  // comes.
  return window->inited() ? Again(*window, std::move(operation), std::move(form))
                          : For(*window, std::move(operation), std::move(form));
}

Task<GameServer::Response> AskToShow(UIWindow* window, std::string operation, Form form) {
  return window->inited() ? Ask(window, std::move(operation), std::move(form))
                          : For(*window, std::move(operation), std::move(form));
}
