#pragma once

#include <deque>
#include <functional>
#include <string>
#include <string_view>

// The platform's log: one line an entry, on the error stream unless somebody listens.
namespace Log {

enum class Level { Info, Warning, Error };

void Write(Level level, std::string_view text);
inline void Info(std::string_view text) {
  Write(Level::Info, text);
}
inline void Warning(std::string_view text) {
  Write(Level::Warning, text);
}
inline void Error(std::string_view text) {
  Write(Level::Error, text);
}

// Any thread may log; the listener is called under the log's lock. Returns the listener before it.
using Listener = std::function<void(Level, std::string_view)>;
Listener Listen(Listener listener);
void Print(Level level, std::string_view text);  // what happens when nobody listens
std::deque<std::string> TakeLatest();  // what has been written since the last call, at most a hundred entries

// Runs `action`; an exception ends only that and is logged with what was being done.
bool Guard(std::string_view doing, const std::function<void()>& action);

// Who called whom up to here, a line each; `addr2line` finds the places in the source.
std::string CallStack();

}  // namespace Log
