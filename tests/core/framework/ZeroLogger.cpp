/*
 * Logs from three threads at once while a listener collects the same entries, then reads the file
 * back and compares both. The file has to hold the entries unbroken and in the order the listener
 * saw them, with line breaks inside an entry escaped.
 */
#include "core/framework/ZeroLogger.h"

#include <thread>

#include "Harness.h"
#include "platform/files/Files.h"
#include "platform/system/Log.h"
#include "platform/system/Time.h"
#include "platform/values/Text.h"

namespace {

using ZeroLoggerTest = Harness;

TEST_F(ZeroLoggerTest, EntriesFromAllThreadsReachTheFileWholeAndInOrder) {
  // The frozen clock fixes both the file's name and each entry's stamp.
  Clock::Set(Clock::FromLocal({2024, 1, 2, 3, 4, 5, 6}));
  std::vector<std::string> shown;
  Log::Listen([&](Log::Level, std::string_view text) { shown.emplace_back(text); });
  ZFramework::Log::ZeroLogger::Init();

  Log::Warning("two\nlines\n");
  std::vector<std::thread> threads;
  for (char name : {'a', 'b', 'c'}) {
    threads.emplace_back([name] {
      for (int i = 0; i < 200; ++i) Log::Info(std::string(100, name));
    });
  }
  for (std::thread& thread : threads) thread.join();
  Log::Error("last");

  auto content = [] { return Files::Read("RunningLog/2024-01-02_03.04.05.txt").value_or(""); };
  ASSERT_TRUE(StepUntil([&] { return content().ends_with("\n\n"); }));
  std::vector<std::string> lines = Text::Split(content(), "\n");
  EXPECT_EQ(lines[0], R"([2024-01-02 03:04:05.006][Warning]:two\nlines\n)");
  // One warning, 3 * 200 infos and one error make 602, so the error has index 601.
  ASSERT_EQ(shown.size(), 602u);
  EXPECT_TRUE(std::equal(shown.begin() + 1, shown.end(), lines.begin() + 1));
  EXPECT_EQ(lines[601], "[2024-01-02 03:04:05.006][Error]:last");
  EXPECT_NE(lines[602], "");  // the calls that led there
}

}  // namespace
