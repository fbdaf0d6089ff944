#pragma once

#include <deque>
#include <string>
#include <string_view>

#include "platform/widgets/Widgets.h"

// The client's log. Each line carries the local time and goes to the platform's log. Where the scene has a
// console (the layout "Main/DebugRoot", in debug builds), that shows whatever is logged there.
//
// F1 opens the console and closes it. It takes commands: hide, show, clear, load N, quit.
class DebugLog : public Component {
 public:
  static void Log(std::string_view text);
  static void LogWarning(std::string_view text);
  static void LogError(std::string_view text);
  static DebugLog* Instance();  // the console; null when the scene has none

  void Created() override;
  void Frame() override;
  void OnSubmit(const std::string& input);
  CALLS(DebugLog, OnSubmit)

  FIELD(Label, m_pobjLabel);
  FIELD(TextInput, m_pobjInput);
  FIELD(ScrollBar, m_pobjScrollBar);
  FIELD(Object, m_pobjLogPanel);

 private:
  void ShowLines();
  std::deque<std::string> lines_;
};
