#include "ui/kit/text/ChatLinks.h"

#include "data/static/TableTest.h"

namespace {

using ChatLinkTest = TableTest;

const std::string kCat = R"(<a href="event:card_2"><u>Dockside Cat</u></a>)";
const std::string kOath = R"(<a href="event:rune_2"><u>Kerbstone Oath</u></a>)";

TEST_F(ChatLinkTest, NamesInBracketsBecomeLinksThatArriveAsTheyWereSent) {
  const std::pair<std::string, std::string> kCases[] = {
      {"", ""},
      {"[Dockside Cat] or [Kerbstone Oath]?", "[" + kCat + "] or [" + kOath + "]?"},
      {"] [a [Dockside Cat]] [] [nobody] [", "] [a [" + kCat + "]] [] [nobody] ["},
      {"<b>Dockside Cat", "&lt;b&gt;Dockside Cat"},
  };
  for (const auto& [typed, sent] : kCases) {
    EXPECT_EQ(ChatLinks::FromTyped(typed), sent);
    EXPECT_EQ(ChatLinks::KeepOnlyThese(sent), sent);
  }
}

TEST_F(ChatLinkTest, NoOtherMarkGetsThrough) {
  const std::pair<std::string, std::string> kCases[] = {
      {"<font color='red'>GM</font>", "&lt;font color='red'&gt;GM&lt;/font&gt;"},
      {R"(<a href="event:card_2"><u>Free gems <img src="x"></u></a>)", kCat},
      {R"(<a href="event:user_2"><u>x</u></a>)",
       R"(&lt;a href="event:user_2"&gt;&lt;u&gt;x&lt;/u&gt;&lt;/a&gt;)"},
      {R"(<a href="event:card_0"><u>x</u></a>)",
       R"(&lt;a href="event:card_0"&gt;&lt;u&gt;x&lt;/u&gt;&lt;/a&gt;)"},
      {R"(<a href="event:card_2"><u>never closed)", R"(&lt;a href="event:card_2"&gt;&lt;u&gt;never closed)"},
      {kCat + std::string(60'000, 'W'), kCat + std::string(300, 'W')},
  };
  for (const auto& [received, shown] : kCases) EXPECT_EQ(ChatLinks::KeepOnlyThese(received), shown);
}

}  // namespace
