/*
 * Checks the stateless helpers of the framework: texts, times, paths, hexadecimal, integer
 * division, CSV, JSON and enum names. Most tests are tables of inputs with exact results, chosen
 * at the edges where such functions tend to differ. CSV is tested through streams, reading by
 * itself first and then reading back what the writer produced. Bad input is refused with an
 * exception in some helpers and turned into a plain default in others, so the expected kind
 * matters to callers.
 */
#include <gtest/gtest.h>

#include <sstream>

#include "core/EnumExtensions.h"
#include "core/framework/Csv.h"
#include "core/framework/HexUtil.h"
#include "core/framework/JsonMapper.h"
#include "core/framework/MD5Helper.h"
#include "core/framework/MathUtil.h"
#include "core/framework/PathUtil.h"
#include "core/framework/StringUtil.h"
#include "core/framework/TimeUtil.h"
#include "platform/motion/Tween.h"

namespace {

using namespace ZFramework::Utilities;
using StringUtil::Comparison;

TEST(StringUtil, TrimsOnePrefixOrSuffix) {
  EXPECT_EQ(StringUtil::TrimSuffix("file.txt.txt", ".txt", Comparison::Exact), "file.txt");
  EXPECT_EQ(StringUtil::TrimSuffix("file.txt", ".TXT", Comparison::Exact), "file.txt");
  EXPECT_EQ(StringUtil::TrimSuffix("file.txt", ".TXT", Comparison::IgnoreCase), "file");
  EXPECT_EQ(StringUtil::TrimSuffix("txt", ".txt", Comparison::Exact), "txt");
  // The match is cut by its length in the text, not in the prefix: "İ" takes two bytes in UTF-8
  // and "i" only one.
  EXPECT_EQ(StringUtil::TrimPrefix("İstanbul", "i", Comparison::IgnoreCase), "stanbul");
  EXPECT_EQ(StringUtil::TrimPrefix("", "a", Comparison::Exact), "");
  EXPECT_TRUE(StringUtil::StartsWithAny("ФЕЯ", Comparison::IgnoreCase, {"x", "фе"}));
  EXPECT_FALSE(StringUtil::EndsWithAny("abc", Comparison::Exact, {"ab", "C"}));
  EXPECT_FALSE(StringUtil::EndsWithAny("abc", Comparison::Exact, {}));
}

TEST(StringUtil, MasksTheMiddle) {
  struct Case {
    std::string_view text;
    int count;
    std::string_view masked;
  };
  // At least one character stays visible at each end, so 10 stars shrink to 4 for "abcdef". Of the
  // visible rest the left side gets the smaller half: 11 - 4 = 7 gives 3 on the left and 4 on the
  // right. Counting goes by characters, not bytes.
  for (auto [text, count, masked] :
       {Case{"abcdefghijk", 4, "abc****hijk"}, Case{"abcdef", 10, "a****f"}, Case{"abcd", 1, "a*cd"},
        Case{"abcd", 0, "abcd"}, Case{"ab", 1, "ab"}, Case{"红狐狸牌", 2, "红**牌"}}) {
    EXPECT_EQ(StringUtil::Mask(text, count), masked);
  }
}

TEST(StringUtil, MakesTexts) {
  EXPECT_EQ(StringUtil::Format("{0}, {1}!", "Hello", 5), "Hello, 5!");
  // With no arguments the text comes back as it is, so braces in it do no harm; with arguments, an
  // index beyond them throws.
  EXPECT_EQ(StringUtil::Format("{0}"), "{0}");
  EXPECT_THROW(StringUtil::Format("{1}", 5), std::runtime_error);
  // Empty and blank segments are passed over until one has content.
  EXPECT_EQ(StringUtil::GetFirstSegBefore(" ;;a;b ", ';'), "a");
  EXPECT_EQ(StringUtil::GetFirstSegBefore(";;", ';'), "");
  std::string random = StringUtil::Random(1000);
  EXPECT_EQ(random.size(), 1000u);
  EXPECT_EQ(random.find_first_not_of(RandomHelper::szCharIndex), random.npos);
  EXPECT_EQ(StringUtil::Random(-1), "");
}

TEST(TimeUtil, TellsTimes) {
  // Milliseconds are cut off, not rounded: 1.999 seconds is still 1.
  EXPECT_EQ(TimeUtil::TimeStamp(Clock::FromUtc({.second = 1, .millisecond = 999})), 1);
  // ParseTimeStamp gives local time, and turning it back through FromLocal makes the test hold in
  // any time zone. The stamp is in seconds, the clock's value in milliseconds.
  EXPECT_EQ(Clock::FromLocal(TimeUtil::ParseTimeStamp(1'700'000'000)), 1'700'000'000'000);
  EXPECT_EQ(TimeUtil::Format({2024, 2, 3, 4, 5, 6, 7}, "yyyy-MM-dd_HH.mm.ss.fff f"),
            "2024-02-03_04.05.06.007 7");
  // The "mm" inside "Summer" must not be taken for minutes.
  EXPECT_EQ(TimeUtil::SecondToStrTime(60, "Summer ends: HH:mm"), "Summer ends: 00:01");
  constexpr int kDay = 24 * 60 * 60;
  // Hours appear only from 3600 seconds on and don't roll over into days: 5 days and 3661 seconds
  // are 120 + 1 hours, 1 minute and 1 second. Negative times show as zero.
  for (auto [seconds, text] : {std::pair{59, "00:59"},
                               {3599, "59:59"},
                               {3600, "01:00:00"},
                               {5 * kDay + 3661, "121:01:01"},
                               {-5, "00:00"}}) {
    EXPECT_EQ(TimeUtil::SecondToStrTime(seconds), text);
  }
}

TEST(PathUtil, JoinsAndCutsPaths) {
  // Unlike std::filesystem::path, a later part with a leading slash doesn't start the path anew.
  EXPECT_EQ(PathUtil::Combine({"a/", "/b", "c"}), "a/b/c");
  EXPECT_EQ(PathUtil::Combine({"/root/", "x"}), "/root/x");
  EXPECT_EQ(PathUtil::Combine({"a", "", "b"}), "a/b");
  // An empty last part leaves a closing slash, while an empty one in the middle vanishes.
  EXPECT_EQ(PathUtil::Combine({"a", ""}), "a/");
  EXPECT_EQ(PathUtil::Combine({"/", "a"}), "/a");
  EXPECT_EQ(PathUtil::GetDirectoryName("a/b/c.txt"), "a/b");
}

TEST(HexUtil, RefusesWhatIsNotHexadecimal) {
  EXPECT_EQ(MD5Helper::ComputeHashString(""), "d41d8cd98f00b204e9800998ecf8427e");
  EXPECT_EQ(HexUtil::HexToBytes(HexUtil::ToHexString("Fox")), "Fox");
  // This one fails for its odd number of digits, the next for characters that are not digits.
  EXPECT_THROW(HexUtil::HexToBytes("abc"), std::invalid_argument);
  EXPECT_THROW(HexUtil::HexToBytes("no"), std::invalid_argument);
}

TEST(MathUtil, RoundsQuotientsDownAndUp) {
  // Division in C++ cuts towards zero, so the signs matter: -7 / 2 gives -3, which is right for
  // CeilDiv, but FloorDiv must give -4.
  for (int a = -7; a <= 7; ++a) {
    for (int b : {-3, -2, 2, 3}) {
      EXPECT_EQ(MathUtil::FloorDiv(a, b), std::floor(static_cast<double>(a) / b)) << a << "/" << b;
      EXPECT_EQ(MathUtil::CeilDiv(a, b), std::ceil(static_cast<double>(a) / b)) << a << "/" << b;
    }
  }
  // The four numbers are left, bottom, right and top: the middle of the top edge is ((1 + 5) / 2,
  // 8).
  EXPECT_EQ(MathUtil::CenterT({1, 2, 5, 8}), (Vec2{3, 8}));
  EXPECT_EQ(MathUtil::CenterR({1, 2, 5, 8}), (Vec2{5, 5}));
}

TEST(Csv, ReadsQuotedFields) {
  // The text packs in the odd cases: a byte order mark, both line endings, doubled quotes, text
  // after a closing quote, which is dropped, a quote left open, which ends with its line, and a
  // trailing comma, which adds no field.
  std::istringstream text(
      "\uFEFF\"x,y\",z\r\n\"say \"\"hi\"\"\" dropped,,\"open, to the end\n,a\na,b,\n\nlast");
  CsvFileReader reader(text);
  CsvRow row;
  std::vector<std::vector<std::string>> rows;
  while (reader.ReadRow(row)) rows.push_back(row);
  // A blank line ends the reading just as the end of the text does, so "last" is not among the
  // rows.
  EXPECT_EQ(rows, (std::vector<std::vector<std::string>>{
                      {"x,y", "z"}, {"say \"hi\"", "", "open, to the end"}, {"", "a"}, {"a", "b"}}));
  // The failed read leaves the row as it was, still holding "a" and "b".
  EXPECT_EQ(row.size(), 2u);
}

TEST(Csv, WritesWhatItReads) {
  std::stringstream text;
  CsvRow row;
  row.assign({"a,b", "c", "\"d\""});
  CsvFileWriter(text).WriteRow(row);
  // Only fields with a comma or a quote in them are quoted, and quotes inside are doubled.
  EXPECT_EQ(text.str(), "\"a,b\",c,\"\"\"d\"\"\"\n");
  CsvRow read;
  EXPECT_TRUE(CsvFileReader(text).ReadRow(read));
  EXPECT_EQ(read, row);

  EXPECT_THROW(CsvFileReader(std::filesystem::path("/no/such/file")), std::ios_base::failure);
  // On Linux this device opens normally but fails each write for lack of space. Streams buffer, so
  // the error can only show in WriteRow if the row is flushed there.
  CsvFileWriter full(std::filesystem::path("/dev/full"));
  EXPECT_THROW(full.WriteRow(row), std::ios_base::failure);
}

TEST(JsonMapper, VisitsListsAndObjects) {
  std::string seen;
  auto visit = [&](const Json& key, const Json& item) { seen += key.dump() + item.dump() + " "; };
  JsonMapper::GetKeyValue(Json::Parse(R"(["a", "b"])"), visit);
  JsonMapper::GetKeyValue(Json::Parse(R"({"2": 1, "1": null})"), visit);
  // List items get their index as a number, object members their name as text. Members come in the
  // order they were written, "2" before "1", and a null is visited too.
  EXPECT_EQ(seen, R"(0"a" 1"b" "2"1 "1"null )");
  EXPECT_THROW(JsonMapper::GetKeyValue(Json("text"), visit), JsonError);
}

TEST(EnumExtensions, TurnsValuesIntoTextsAndBack) {
  EXPECT_EQ(EnumExtensions::String(TweenStyle::BackAndForth), "backAndForth");
  EXPECT_EQ(EnumExtensions::ToEnum<TweenStyle>("loop"), TweenStyle::Loop);
  try {
    EnumExtensions::ToEnum<TweenStyle>("twice");
    // Reached only if nothing was thrown; the try block is there because the message is checked,
    // not just the type.
    FAIL();
  } catch (const std::invalid_argument& problem) {
    EXPECT_STREQ(problem.what(), "No enum member with description 'twice' found in TweenStyle.");
  }
}

}  // namespace
