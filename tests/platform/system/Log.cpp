/*
 * Checks that each byte of terminal control characters is printed as a question mark, while tabs,
 * line breaks and é stay.
 */
#include "platform/system/Log.h"

#include <gtest/gtest.h>

namespace {

TEST(LogDeathTest, PrintsNothingThatCommandsATerminal) {
  EXPECT_EXIT(
      {
        Log::Print(Log::Level::Warning, "Ada\x1b[2J\a\r\x7f \xc2\x9b\x31m é\tend\nnext");
        std::exit(0);
      },
      testing::ExitedWithCode(0), "^warning: Ada\\?\\[2J\\?\\?\\? \\?\\?1m é\tend\nnext\n$");
}

}  // namespace
