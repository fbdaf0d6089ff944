/*
 * Checks the UTF-8 helpers by comparing their results with literal texts. Text::Next takes one
 * code point off the front of a view and Text::Append writes one back, so a loop over both must
 * reproduce valid text. Numbers that cannot be read come back as nullopt.
 */
#include "platform/values/Text.h"

#include <gtest/gtest.h>

#include <string>
#include <vector>

TEST(Text, WalksCodePointsAndSurvivesBrokenBytes) {
  struct Case {
    std::string text;
    std::u32string points;
  };
  for (const auto& [text, points] : {
           // A broken sequence gives one U+FFFD per byte, so the three bytes of an unfinished
           // emoji give three.
           Case{"aé卡😀", U"aé卡😀"},
           Case{"\xC3", U"\uFFFD"},  // the text ends within a character
           Case{"\xF0\x9F\x98", U"\uFFFD\uFFFD\uFFFD"},
           Case{"\xE5(a", U"\uFFFD(a"},                  // what follows is not swallowed
           Case{"\xC0\xAF", U"\uFFFD\uFFFD"},            // "/" in two bytes
           Case{"\xED\xA0\x80", U"\uFFFD\uFFFD\uFFFD"},  // half of a pair
           Case{"\xF4\x90\x80\x80", U"\uFFFD\uFFFD\uFFFD\uFFFD"},
       }) {
    std::u32string seen;
    std::string written;
    // Next has to take at least one byte even from broken text, or this loop would never end.
    for (std::string_view rest = text; !rest.empty();) {
      seen += Text::Next(rest);
      Text::Append(written, seen.back());
    }
    EXPECT_EQ(seen, points) << text;
    if (seen.find(U'\uFFFD') == seen.npos) {
      EXPECT_EQ(written, text);
    }
  }
}

TEST(Text, CountsAndCutsAsServersDo) {
  // The emoji is a surrogate pair, so the sum is 1 + 1 + 2. With a limit of 3 it is dropped whole,
  // not halved.
  EXPECT_EQ(Text::Utf16Length("a卡😀"), 4u);
  EXPECT_EQ(Text::CutToUtf16("a卡😀b", 4), "a卡😀");
  EXPECT_EQ(Text::CutToUtf16("a卡😀b", 3), "a卡");
  EXPECT_EQ(Text::CutToUtf16("a卡", 9), "a卡");
}

TEST(Text, LowersLetters) {
  EXPECT_EQ(Text::Lower("Straße ÀÉÎÕÜ ŁÓDŹ Ÿ ×"), "straße àéîõü łódź ÿ ×");
  EXPECT_EQ(Text::Lower("ПРИВЕТ Ёлка ЇЖАК"), "привет ёлка їжак");
  EXPECT_EQ(Text::Lower("ΆΈΌΏ ΑΒΓΣ"), "άέόώ αβγσ");
  EXPECT_EQ(Text::Lower("TIẾNG VIỆT ƠƯ İ 卡片 123"), "tiếng việt ơư i 卡片 123");
}

TEST(Text, TrimsSplitsAndJoins) {
  EXPECT_EQ(Text::Trim(" \t a b\r\n"), "a b");
  EXPECT_EQ(Text::Trim("  "), "");
  EXPECT_EQ(Text::Split("1_22__3", "_"), (std::vector<std::string>{"1", "22", "", "3"}));
  // An empty text still has one part, an empty one.
  EXPECT_EQ(Text::Split("", "&&"), std::vector<std::string>{""});
  EXPECT_EQ(Text::Join(Text::Split("a&&b&&", "&&"), ", "), "a, b, ");
  EXPECT_EQ(Text::Replace("a<b<<c", "<", "&lt;"), "a&lt;b&lt;&lt;c");
}

TEST(Text, ReadsNumbersOrNothing) {
  EXPECT_EQ(Text::Whole(" +12 "), 12);
  // The lowest int64 is read but held at -2^53, while one past the highest int64 is refused below.
  EXPECT_EQ(Text::Whole("-9223372036854775808"), -(std::int64_t{1} << 53));
  EXPECT_EQ(Text::Real("-1.5e3"), -1500);
  for (const char* text : {"", " ", "12a", "1 2", "+-1", "0x10", "9223372036854775808"}) {
    EXPECT_EQ(Text::Whole(text), std::nullopt) << text;
  }
  for (const char* text : {"", "1,5", "nan", "inf", "1e999", "."})
    EXPECT_EQ(Text::Real(text), std::nullopt) << text;
}
