#pragma once

#include <string>
#include <string_view>

namespace ZFramework::Log {

enum class LogType { Error, Assert, Warning, Log, Exception };
constexpr std::string_view NamesOf(LogType) {
  return "Error Assert Warning Log Exception";
}

// Keeps a file of each run. Once started, it stands before the platform's log: what is logged is shown as
// before, with time and type in front, and also appended to the file. Whoever logs does not wait for the
// disk.
class ZeroLogger {
 public:
  static std::string LogPath();  // the folder of the files
  static void Init();            // throws when there can be no file; the log is as before then
  // A line of the file; after an error of any kind also the calls that led there.
  static void Write(LogType type, std::string_view logString, std::string_view stackTrace);
};

}  // namespace ZFramework::Log
