/*
 * Hands each log line to the one installed listener, or prints it to stderr while there is none;
 * one lock keeps threads from writing while another replaces the listener.
 */
#include "platform/Log.h"

#include <cstdio>
#include <exception>
#include <mutex>
#include <string>
#include <utility>

namespace Log {
namespace {
// Recursive, because Write calls the listener with the lock held, and a listener that logs
// something itself would otherwise block on its own thread.
std::recursive_mutex& Lock() {
  static std::recursive_mutex lock;
  return lock;
}
Listener& Current() {
  static Listener listener;
  return listener;
}
}  // namespace

void Write(Level level, std::string_view text) {
  std::scoped_lock hold(Lock());
  if (Current()) return Current()(level, text);
  const char* mark = level == Level::Error ? "error: " : level == Level::Warning ? "warning: " : "";
  std::fprintf(stderr, "%s%.*s\n", mark, static_cast<int>(text.size()), text.data());
}

Listener Listen(Listener listener) {
  std::scoped_lock hold(Lock());
  return std::exchange(Current(), std::move(listener));
}

bool Guard(std::string_view doing, const std::function<void()>& action) {
  try {
    action();
    return true;
  } catch (const std::exception& problem) {
    Error(std::string(doing) + ": " + problem.what());
  } catch (...) {
    Error(std::string(doing) + ": unknown exception");
  }
  return false;
}

}  // namespace Log
