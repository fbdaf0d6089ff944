/*
 * Hands each entry to the one listener, or to the error stream when there is none, and keeps the
 * latest hundred until TakeLatest empties the list. One lock covers listener, list and output, so
 * the entries of several threads come one after another.
 */
#include "platform/system/Log.h"

#include <execinfo.h>

#include <array>
#include <cstdio>
#include <cstdlib>
#include <exception>
#include <memory>
#include <mutex>
#include <string>
#include <utility>

namespace Log {
namespace {
// Recursive because Write holds it while the listener runs: one that logs something itself would
// otherwise lock up its thread.
std::recursive_mutex& Lock() {
  static std::recursive_mutex lock;
  return lock;
}
Listener& Current() {
  static Listener listener;
  return listener;
}
std::deque<std::string>& Latest() {
  static std::deque<std::string> latest;
  return latest;
}
}  // namespace

void Write(Level level, std::string_view text) {
  constexpr std::size_t kMost = 100;
  std::scoped_lock hold(Lock());
  Latest().emplace_back(text);
  if (Latest().size() > kMost) Latest().pop_front();
  Current() ? Current()(level, text) : Print(level, text);
}

// What others write is logged, too, and control characters would command the terminal.
std::string Printable(std::string_view text) {
  std::string printable(text);
  for (std::size_t i = 0; i < printable.size(); ++i) {
    const auto byte = static_cast<unsigned char>(printable[i]);
    const bool second = i > 0 && text[i - 1] == '\xc2' && byte >= 0x80 && byte < 0xa0;  // U+0080 to U+009F
    if (second) printable[i - 1] = '?';
    if (second || (byte < ' ' && byte != '\n' && byte != '\t') || byte == 0x7f) printable[i] = '?';
  }
  return printable;
}

void Print(Level level, std::string_view text) {
  const char* mark = level == Level::Error ? "error: " : level == Level::Warning ? "warning: " : "";
  // Printable has turned zero bytes into '?', so none can cut the entry short here.
  std::fprintf(stderr, "%s%s\n", mark, Printable(text).c_str());
}

Listener Listen(Listener listener) {
  std::scoped_lock hold(Lock());
  return std::exchange(Current(), std::move(listener));
}

std::deque<std::string> TakeLatest() {
  std::scoped_lock hold(Lock());
  return std::exchange(Latest(), {});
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

std::string CallStack() {
  std::array<void*, 64> calls;
  int count = backtrace(calls.data(), static_cast<int>(calls.size()));
  std::unique_ptr<char*, decltype(&std::free)> lines(backtrace_symbols(calls.data(), count), std::free);
  std::string stack;
  // Begins at 1 to leave out CallStack itself. The lines are one block that is freed as a whole;
  // when there is no memory for it, the text stays empty.
  for (int i = 1; lines && i < count; ++i) stack.append(i > 1 ? "\n" : "").append(lines.get()[i]);
  return stack;
}

}  // namespace Log
