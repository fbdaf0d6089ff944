#include "core/DebugLog.h"

#include <charconv>

#include "core/Seams.h"
#include "platform/Log.h"
#include "platform/Stage.h"
#include "platform/Text.h"
#include "platform/Time.h"

namespace {
constexpr int kLines = 100;
constexpr float kViewHeight = 406;

Ref<DebugLog> console;
bool searched = false;
std::vector<std::string> pending;  // until the console can show them

std::string Stamp(bool milliseconds) {
  Clock::Date now = Clock::Local(Clock::NowMs());
  std::string stamp = fmt::format("{:02}:{:02}:{:02}", now.hour, now.minute, now.second);
  return milliseconds ? fmt::format("{}.{}", stamp, now.millisecond) : stamp;
}
}  // namespace

void DebugLog::Log(std::string_view text) { Write(::Log::Level::Info, fmt::format("{}: {}", Stamp(true), text)); }
void DebugLog::LogWarning(std::string_view text) {
  Write(::Log::Level::Warning, fmt::format("{}: {}", Stamp(false), text));
}
void DebugLog::LogError(std::string_view text) { Write(::Log::Level::Error, fmt::format("{}: {}", Stamp(false), text)); }

DebugLog* DebugLog::Instance() {
  if (!std::exchange(searched, true)) {
    console = Stage::Find<DebugLog>();
    if (console) console->object().SetName("DebugRoot");
  }
  return console;
}

void DebugLog::Write(::Log::Level level, std::string line) {
  ::Log::Write(level, line);
  if (!Instance()) return;
  if (console->started_) console->Append(line + "\n");
  else pending.push_back(line + "\n");
}

void DebugLog::Created() {
  searched = false;
  if (Instance() != this) object().DestroyNow();
}

void DebugLog::Started() {
  started_ = true;
  for (const std::string& line : std::exchange(pending, {})) Append(line);
}

void DebugLog::Append(std::string_view line) {
  text_ += line;
  m_pobjLabel->text = text_;
  while (m_pobjLabel->lineCount() > kLines) {
    text_.erase(0, text_.find('\n') + 1);  // each ends with one
    m_pobjLabel->text = text_;
  }
  text_.erase(0, text_.find_first_not_of(" \t\n"));
  m_pobjLabel->text = text_;
}

void DebugLog::Frame() {
  float room = kViewHeight - m_pobjLabel->textSize().y;
  m_pobjLabel->object().SetPosition({0, m_pobjScrollBar->value * room, m_pobjLabel->object().position().z});
}

void DebugLog::OnSubmit(const std::string& input) {
  std::vector<std::string> words;
  field::Parse(input, words);
  if (words.empty()) return;
  const std::string& command = words[0];
  std::string error;
  bool known = true;
  if (command == "hide") {
    m_pobjLogPanel->Hide();
  } else if (command == "show") {
    m_pobjLogPanel->Show();
  } else if (command == "clear") {
    text_.clear();
    m_pobjLabel->text = text_;
  } else if (command == "load") {
    auto scene = words.size() < 2 ? std::nullopt : Text::Whole(words[1]);
    if (words.size() < 2) error = "Need Scene Index Param";
    else if (!scene || !seams::LoadScene(*scene)) error = "Bad Scene Index";
  } else if (command == "quit") {
    Stage::Quit();
  } else {
    known = false;
  }
  Log(known ? "[00ff00]command/> " + input + "[-]" : input);
  if (!error.empty()) Log("[ff0000]Error: " + error + "[-]");
  m_pobjInput->text = "";
}
