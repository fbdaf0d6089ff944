/*
 * Pins down what ChatMarkup::Clean makes of a received chat line: the link and colour forms on its
 * list stay markup, and other tags come out as escaped text. One test compares the results
 * literally, one reads the cleaned line through RichText as a player would see it, and one bounds
 * the time a very long line may take.
 */
#include "net/ChatMarkup.h"

#include <gtest/gtest.h>

#include "platform/drawing/RichText.h"

namespace {

TEST(ChatMarkup, OnlyTheClientsOwnFormsStayMarkup) {
  struct Case {
    std::string_view received, shown;
  };
  const std::string_view card = R"([<a href="event:card_12"><u>Ember Knight</u></a>])";
  const std::string_view sender =
      R"(<font color='#ff8000'>Hero</font><a href="event:user_7##Ann"><u>Ann</u></a> : a &lt; b)";
  // A form is judged as a whole, so one extra attribute in a font tag gets both its ends escaped.
  // In the last case the link has no end: its beginning is escaped, yet the complete font tag
  // inside it survives.
  for (auto [received, shown] : {
           Case{"", ""},
           Case{card, card},
           Case{sender, sender},
           Case{"<font color='red'>Hero</font>", "<font color='red'>Hero</font>"},
           Case{"<b>loud</b>", "&lt;b&gt;loud&lt;/b&gt;"},
           Case{R"(<a href="http://bad.example"><u>free cards</u></a>)",
                R"(&lt;a href="http://bad.example"&gt;&lt;u&gt;free cards&lt;/u&gt;&lt;/a&gt;)"},
           // A nickname cannot leave its place.
           Case{R"(<a href="event:user_7##x" onclick="y"><u><img src=x></u></a>)",
                R"(<a href="event:user_7##x&quot; onclick=&quot;y"><u>&lt;img src=x&gt;</u></a>)"},
           Case{R"(<font color='red' size='99'>Hero</font>)",
                R"(&lt;font color='red' size='99'&gt;Hero&lt;/font&gt;)"},
           Case{R"(<a href="event:card_1)", R"(&lt;a href="event:card_1)"},
           Case{R"(<a href="event:card_1"><u>x <font color='#0'>y</font>)",
                R"(&lt;a href="event:card_1"&gt;&lt;u&gt;x <font color='#0'>y</font>)"},
       }) {
    EXPECT_EQ(ChatMarkup::Clean(received), shown);
  }
}

TEST(ChatMarkup, ReadersSeeWhatWasWritten) {
  const std::string line = ChatMarkup::Clean(
      R"(<a href="event:user_7##R&D "<3>""><u>R&D "<3>"</u></a> : 1 &lt; 2 <img src="Imgs/x"><a href="event:quit">x</a>)");
  const RichText text(line, 10'000, {});
  std::string shown;
  for (const RichText::Piece& piece : text.pieces) shown += piece.text;
  EXPECT_EQ(shown, R"(R&D "<3>" : 1 < 2 <img src="Imgs/x"><a href="event:quit">x</a>)");
  // The event:quit link is absent because Clean has turned it into text.
  EXPECT_EQ(text.links, std::vector<std::string>{R"(event:user_7##R&D "<3>")"});
}

// Searching the rest of the line at each of them would take a minute.
TEST(ChatMarkup, ManyBeginningsWithoutAnEndTakeNoTime) {
  // One copy has 26 characters, so about 154,000 links begin here and none ends.
  std::string line;
  while (line.size() < 4'000'000) line += R"(<a href="event:card_1"><u>)";
  const auto start = std::chrono::steady_clock::now();
  EXPECT_EQ(ChatMarkup::Clean(line).find('<'), std::string::npos);
  EXPECT_LT(std::chrono::steady_clock::now() - start, std::chrono::seconds(10));
}

}  // namespace
