/*
 * Checks helpers that turn values into text, keys, tags, dates and numbers, mostly through tables
 * of input and expected output. Those helpers are called directly and need no setup. The date
 * tests use the harness fixture instead, because they set the clock or the client's locale, and
 * the results depend on both.
 */
#include "ui/kit/common/Common.h"

#include "Harness.h"
#include "core/GameClient.h"
#include "ui/kit/common/CommonUtil.h"
#include "ui/kit/text/HTMLParser.h"
#include "ui/kit/time/TimeProc.h"

namespace {

TEST(Common, FillsTexts) {
  // An index without an argument, such as $2 of two, stays as written, and so does a $ with no
  // digit after it.
  for (auto [fill, filled] : {std::pair{"$1 of $0, $0", "b of a, a"}, {"$2 $x $", "$2 $x $"}, {"", ""}}) {
    EXPECT_EQ(Common::FillString(fill, {"a", "b"}), filled);
  }
  // Inserted text is not searched again: $0 becomes "$1", and that is not then turned into "b".
  EXPECT_EQ(Common::FillString("$0$1", {"$1", "b"}), "$1b");
}

TEST(Common, InviteCodesBeginWithTheirServersKey) {
  // The first three keys fit the id's last four digits in base 35: 34 is the last digit, and 9999
  // = 8*1225 + 5*35 + 24. 1004712903 looks alike and still has no key.
  for (auto [id, key] : {std::pair{"1004710034", "00Z"},
                         {"1004719999", "85P"},
                         {"34", "00Z"},
                         {"1004712903", ""},
                         {"10047-123", ""},
                         {"server", ""},
                         {"", ""}}) {
    EXPECT_EQ(Common::GenerateGSKey(id), key) << id;
  }
  EXPECT_EQ(Common::RandomString(3).size(), 3u);
}

TEST(Common, FindsTheEndOfATaggedText) {
  struct Case {
    std::string_view text;
    int length;
    std::string_view content;
  };
  HTMLParser parser;
  // A > inside a quoted attribute does not end the tag, while an apostrophe in the text opens no
  // quote. The length runs through the closing tag: 14 + 1 + 4 = 19.
  for (auto& [text, length, content] : {
           Case{"<a href='x>y'>x</a> more", 19, "x"},
           Case{"<a>it's <b>new</b></a> more", 22, "it's <b>new</b>"},
           Case{"<u><font color=\"red\">x</font></u>", 33, "x"},
           Case{"<b>x</b>", 0, "<b>x</b>"},
           Case{"plain <a>x</a>", 0, ""},
       }) {
    EXPECT_EQ(parser.CheckTag(text), length) << text;
    EXPECT_EQ(parser.GetString(), content);
  }
}

using Times = Harness;

TEST_F(Times, StampsAreReadOnThisDevicesClock) {
  const Clock::Date noon{.year = 2024, .month = 7, .day = 1, .hour = 12, .weekday = 1};
  const std::int64_t stamp = Common::GetStamp_New(noon, false);
  EXPECT_EQ(Common::GetTime(fmt::to_string(stamp)), noon);
  EXPECT_EQ(Common::GetPPTime(fmt::format("{}000", stamp)), noon);
  EXPECT_EQ(Common::GetTime_New(stamp * 1000, true), noon);
  EXPECT_THROW(Common::GetTime("soon"), std::invalid_argument);
  EXPECT_EQ(Common::ConvertDateTimeInt({.day = 2, .second = 3}), 86403);
  // 90061 is 86400 + 3600 + 60 + 1, counted from the first day of year 1, so one full day gives
  // day 2.
  EXPECT_EQ(Common::GetTimeDateBySceonds(90061),
            (Clock::Date{.year = 1, .day = 2, .hour = 1, .minute = 1, .second = 1, .weekday = 2}));

  Clock::Set(stamp * 1000);
  EXPECT_EQ(Common::Epoch(), stamp);
  // The moment lies 2.5 seconds back, and the fraction is cut off towards zero.
  EXPECT_EQ(CommonUtil::NowOffsetSeconds(stamp * 1000 - 2500), -2);
}

// There is no summer time: it is the same hour all year.
TEST_F(Times, DeadlinesAreShownOnTheRealmsClock) {
  const std::int64_t summer = Clock::FromUtc({.year = 2024, .month = 7, .hour = 20});
  GameClient& client = GameClient::Instance();
  client.m_strLocale = "EN";
  // 20:00 UTC is 12:00 at eight hours behind and 4:00 the next day at eight hours ahead.
  EXPECT_EQ(TimeProc::ToRealmTimeZone(summer).hour, 12);
  client.m_strLocale = "ZH_CN";
  EXPECT_EQ(TimeProc::ToRealmTimeZone(summer).hour, 4);
  client.m_strLocale = "RU";
  EXPECT_EQ(TimeProc::ToRealmTimeZone(summer), Clock::Local(summer));
}

TEST(Common, SmallTexts) {
  EXPECT_EQ(Common::ShortColorString({1, 0.5f, 0, 0.2f}), "FF7F00");
  for (auto [text, number] : {std::pair{"a", "10"}, {"F", "15"}, {"g", "g"}, {"ab", "ab"}, {"", ""}}) {
    EXPECT_EQ(Common::strToIntStr(text), number);
  }
  EXPECT_TRUE(Common::IsRuChar(U'ё') && Common::IsRuChar(U'Ж'));
  EXPECT_FALSE(Common::IsRuChar(U'x') || Common::IsRuChar(U'ї'));
}

TEST(Common, DiscountsAndNumbers) {
  for (auto [discount, text] : {std::pair{0.85f, "八五折"},
                                {0.8f, "八折"},
                                {0.1f, "一折"},
                                {0.05f, "低于一折"},
                                {0.996f, "原价"},
                                {1.2f, ""},
                                {-0.1f, ""}}) {
    EXPECT_EQ(CommonUtil::ConvertToChineseDiscount(discount), text) << discount;
  }
  // Only a value that is whole before rounding loses its decimals: 3 gives "3", but 2.999 rounds
  // to "3.0".
  for (auto [value, text] : {std::pair{3.f, "3"}, {2.5f, "2.5"}, {0.126f, "0.13"}, {2.999f, "3.0"}}) {
    EXPECT_EQ(CommonUtil::FormatNumber(value, "0.0#"), text);
  }
  EXPECT_EQ(CommonUtil::ConvertArrayStringToArrayInt("1_x_3", '_'), (std::vector<int>{1, 0, 3}));
}

}  // namespace
