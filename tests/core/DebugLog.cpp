/*
 * Checks the in-game console: the stamps on its lines, how much it keeps, its commands, and that
 * there is one of it. OpenConsole creates it from its layout and presses the key that shows it;
 * Shown lets a step pass first, since the label is brought up to date with the frame and not with
 * the call.
 */
#include "core/DebugLog.h"

#include "Harness.h"
#include "app/Program.h"
#include "platform/scene/Input.h"
#include "platform/scene/Layout.h"
#include "platform/system/Log.h"
#include "platform/system/Time.h"
#include "sample/Server.h"
#include "ui/framework/UISystem.h"

namespace {

class DebugLogTest : public Harness {
 protected:
  static DebugLog& OpenConsole() {
    Object& root = Layout::Load("Main/DebugRoot")->Create(nullptr);
    Input::Key("F1");
    Stage::Step(0.1);
    return *root.Get<DebugLog>();
  }
  static std::string Shown(DebugLog& console) {
    Stage::Step(0.1);
    return console.m_pobjLabel->text;
  }
};

TEST_F(DebugLogTest, StampsLinesWithTheLocalTime) {
  std::vector<std::string> lines;
  Log::Listen([&](Log::Level, std::string_view text) { lines.emplace_back(text); });
  Clock::Set(Clock::FromLocal({.hour = 9, .minute = 5, .second = 7, .millisecond = 42}));
  DebugLog::Log("first");
  DebugLog::LogWarning("second");
  // The milliseconds follow without leading zeros, 42 as .42, and a warning has none.
  EXPECT_EQ(lines, (std::vector<std::string>{"09:05:07.42: first", "09:05:07: second"}));
}

TEST_F(DebugLogTest, TheConsoleShowsTheLastHundredLines) {
  DebugLog& console = OpenConsole();
  for (int i = 1; i <= 149; ++i) DebugLog::Log(fmt::format("line {}.", i));
  // With this line there are 150, so 51 to 150 remain. It goes around DebugLog and must be shown
  // all the same.
  Log::Info("line 150.");  // as what a call is stopped by
  std::string text = Shown(console);
  EXPECT_EQ(console.m_pobjLabel->lineCount(), 100);
  EXPECT_EQ(text.find("line 50."), text.npos);
  EXPECT_LT(text.find("line 51."), text.find("line 150."));

  // A single entry that wraps takes up several lines, so the limit is on lines as they are drawn
  // and not on entries.
  DebugLog::Log(std::string(1000, 'w'));  // takes several
  Shown(console);
  EXPECT_LE(console.m_pobjLabel->lineCount(), 100);
}

TEST_F(DebugLogTest, CommandsAnswerInTheConsole) {
  DebugLog& console = OpenConsole();
  const std::string bad = "[ff0000]Error: Bad Scene Index[-]";
  for (auto [input, answer] :
       {std::pair<std::string, std::string>{"load", "[ff0000]Error: Need Scene Index Param[-]"},
        {"load two", bad},
        {"load 99999", bad},
        {"load -1", bad},
        {" show  ", "[00ff00]command/>  show  [-]"},
        {"hello you", ": hello you"}}) {
    // Cleared before each command, so that the end of the text is the answer to this one.
    console.OnSubmit("clear");
    console.m_pobjInput->text = input;
    console.OnSubmit(input);
    EXPECT_TRUE(Shown(console).ends_with(answer)) << Shown(console);
    EXPECT_EQ(*console.m_pobjInput->text, "");
  }
  std::string before = Shown(console);
  // Blank input is dropped without an echo.
  console.OnSubmit("   ");
  EXPECT_EQ(Shown(console), before);
  console.OnSubmit("hide");
  EXPECT_FALSE(console.m_pobjLogPanel->shown());
  console.OnSubmit("quit");
  EXPECT_TRUE(Stage::quitting());
}

TEST_F(DebugLogTest, ASecondConsoleGoesAtOnce) {
  EXPECT_EQ(DebugLog::Instance(), nullptr);
  DebugLog& console = OpenConsole();
  Ref<Object> second = &Layout::Load("Main/DebugRoot")->Create(nullptr);
  // The newcomer destroys its own object while it is being created, which empties the Ref.
  EXPECT_FALSE(second);
  EXPECT_EQ(DebugLog::Instance(), &console);
}

TEST_F(DebugLogTest, TheConsoleStaysWhenTheSceneIsLoadedAnew) {
  // Declared before the program starts, so that it is still there when Program::End runs.
  const sample::Server server;
  Program::Start({.offScreen = true, .server = server.address()});
  StepFor(0.5);
  for (int i = 0; i < 2; ++i) {
    Ref<UIWindow> before = UISystem::TopWindow();
    DebugLog::Instance()->OnSubmit("load 0");
    StepFor(0.5);
    // The old window is gone and another stands in its place, while the console that gave the
    // command lives on for the second round.
    EXPECT_FALSE(before);
    EXPECT_TRUE(UISystem::TopWindow());
  }
  Program::End();
}

}  // namespace
