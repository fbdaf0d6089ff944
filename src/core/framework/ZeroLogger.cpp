/*
 * Puts a listener before the platform's log that adds time and type to each text and also queues
 * it for a file. Write shapes an entry and pushes it to PendingOutput, from which a thread of its
 * own pops and writes. Init is meant for one call, as each starts another thread on the same
 * queue.
 */
#include "core/framework/ZeroLogger.h"

#include <fmt/format.h>

#include <fstream>
#include <stdexcept>
#include <thread>

#include "core/EnumExtensions.h"
#include "core/framework/Channel.h"
#include "core/framework/TimeUtil.h"
#include "platform/files/Files.h"
#include "platform/system/Log.h"
#include "platform/values/Text.h"

namespace ZFramework::Log {
namespace {

constexpr std::string_view kFolder = "RunningLog/";

// What waits to be written. It outlives the program's end, since other threads may still log.
Utilities::Channel<std::string>& PendingOutput() {
  static auto* pendingOutput = new Utilities::Channel<std::string>;
  return *pendingOutput;
}

std::string Now(std::string_view pattern) {
  return Utilities::TimeUtil::Format(Clock::Local(Clock::NowMs()), pattern);
}

std::string Prefix(LogType type) {
  return fmt::format("[{}][{}]:", Now("yyyy-MM-dd HH:mm:ss.fff"), EnumExtensions::String(type));
}

LogType TypeOf(::Log::Level level) {
  if (level == ::Log::Level::Error) return LogType::Error;
  return level == ::Log::Level::Warning ? LogType::Warning : LogType::Log;
}

}  // namespace

std::string ZeroLogger::LogPath() {
  return fmt::format("{}/{}", Files::Folder(), kFolder);
}

void ZeroLogger::Init() {
  // Dots stand between the digits of the time, since Windows allows no colon in file names.
  std::string name = Now("yyyy-MM-dd_HH.mm.ss") + ".txt";
  if (!Files::Write(std::string(kFolder) + name, "")) throw std::runtime_error("there can be no log file");
  std::ofstream sw(LogPath() + name, std::ios::app);
  if (!sw) throw std::runtime_error("the log file cannot be opened");
  // The thread owns the stream and never ends, so it is detached. Flushing after each entry leaves
  // only what is still queued to be lost when the program stops.
  std::thread([sw = std::move(sw)]() mutable {
    while (true) sw << PendingOutput().Pop() << std::flush;
  }).detach();

  ::Log::Listener origin = ::Log::Listen(nullptr);
  // Without an earlier listener, the platform's own Print shows the texts.
  if (!origin) origin = ::Log::Print;
  ::Log::Listen([origin](::Log::Level level, std::string_view text) {
    LogType type = TypeOf(level);
    // Only the shown text gets its prefix here; Write receives the bare one, because it adds a
    // prefix itself.
    origin(level, Prefix(type).append(text));
    Write(type, text, type == LogType::Error ? ::Log::CallStack() : "");
  });
}

void ZeroLogger::Write(LogType type, std::string_view logString, std::string_view stackTrace) {
  // Line breaks within the text become a visible "\n", so that the text of an entry stays on one
  // line.
  std::string entry = Prefix(type) + Text::Join(Text::Split(logString, "\n"), "\\n") + '\n';
  if (type != LogType::Warning && type != LogType::Log) entry.append(stackTrace).append("\n\n");
  PendingOutput().Push(std::move(entry));
}

}  // namespace ZFramework::Log
