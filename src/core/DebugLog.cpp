/*
 * Stamps log lines with the local time for the platform's log, and runs the console that displays
 * them. The static log methods work without a console. While the panel is open, Frame fetches the
 * newest lines from the platform's log, keeps a limited number and moves the label by the scroll
 * bar. OnSubmit carries out a typed command and logs the input in any case.
 */
#include "core/DebugLog.h"

#include <algorithm>

#include "core/Seams.h"
#include "core/framework/TimeUtil.h"
#include "platform/scene/Input.h"
#include "platform/scene/Stage.h"
#include "platform/system/Log.h"
#include "platform/values/Text.h"

namespace {
constexpr std::size_t kLines = 100;
constexpr float kViewHeight = 406;

Ref<DebugLog> console;
bool searched = false;

std::string Stamped(std::string_view pattern, std::string_view text) {
  return fmt::format("{}: {}", ZFramework::Utilities::TimeUtil::Format(Clock::Local(Clock::NowMs()), pattern),
                     text);
}
}  // namespace

void DebugLog::Log(std::string_view text) {
  ::Log::Info(Stamped("HH:mm:ss.f", text));
}
void DebugLog::LogWarning(std::string_view text) {
  ::Log::Warning(Stamped("HH:mm:ss", text));
}
void DebugLog::LogError(std::string_view text) {
  ::Log::Error(Stamped("HH:mm:ss", text));
}

DebugLog* DebugLog::Instance() {
  // The scene is searched once, even if nothing is found, so that later calls cost little. Created
  // clears the flag, which lets a console that arrives later be found.
  if (!std::exchange(searched, true)) {
    console = Stage::Find<DebugLog>();
    if (console) console->object().SetName("DebugRoot");
  }
  return console;
}

void DebugLog::Created() {
  searched = false;
  // This searches the scene anew; if that yields another console, this one gives way.
  if (Instance() != this) object().DestroyNow();
}

// Long ones take several of the lines on the screen.
void DebugLog::ShowLines() {
  std::ranges::move(::Log::TakeLatest(), std::back_inserter(lines_));
  if (lines_.size() > kLines) lines_.erase(lines_.begin(), lines_.end() - kLines);
  m_pobjLabel->text = Text::Join(lines_, "\n");
  // Drops the oldest entries until the label fits. The last one stays however long it is, which
  // also ends the loop.
  while (m_pobjLabel->lineCount() > static_cast<int>(kLines) && lines_.size() > 1) {
    lines_.pop_front();
    m_pobjLabel->text = Text::Join(lines_, "\n");
  }
}

void DebugLog::Frame() {
  if (Input::WentDown("F1")) {
    m_pobjLogPanel->Show(!m_pobjLogPanel->shown());
    m_pobjInput->Focus(m_pobjLogPanel->shown());
  }
  if (!m_pobjLogPanel->shown()) return;
  ShowLines();
  float height = m_pobjLabel->textSize().y, room = kViewHeight - height;
  // A text 812 high gives a bar of one half and a room of -406, so the label moves between 0 and
  // -406. The lower bound of 1 keeps an empty text from dividing by zero.
  m_pobjScrollBar->barSize = std::min(kViewHeight / std::max(height, 1.f), 1.f);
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
    ::Log::TakeLatest();
    // Emptying this alone would not do: lines still waiting in the platform's log would come in
    // with the next ShowLines, so those are taken first.
    lines_.clear();
  } else if (command == "load") {
    // Text that is no whole number and an index that LoadScene refuses end in the same error; only
    // a missing one has its own.
    auto scene = words.size() < 2 ? std::nullopt : Text::Whole(words[1]);
    if (words.size() < 2)
      error = "Need Scene Index Param";
    else if (!scene || !seams::LoadScene(*scene))
      error = "Bad Scene Index";
  } else if (command == "quit") {
    Stage::Quit();
  } else {
    known = false;
  }
  // An unknown word is no error: the input is logged as it was typed.
  Log(known ? "[00ff00]command/> " + input + "[-]" : input);
  if (!error.empty()) Log("[ff0000]Error: " + error + "[-]");
  m_pobjInput->text = "";
}
