/*
 * Lays out markup in a given width and checks the pieces that come out: their text, line breaks,
 * look and links. Shown flattens the pieces into one string, so that wrapping and splitting can be
 * compared at a glance.
 */
#include "platform/drawing/RichText.h"

#include <gtest/gtest.h>

#include "Hostile.h"

namespace {

// "/" stands between lines, "|" between pieces of one line, "[]" around a picture.
std::string Shown(const RichText& text) {
  std::string all;
  const RichText::Piece* last = nullptr;
  for (const RichText::Piece& piece : text.pieces) {
    // Heights grow upwards. After a piece from 100 down to 70, one with its top at 70 lies below
    // 71 and starts a line, while one with its top at 100 continues it.
    if (last) all += piece.area.top < last->area.bottom + 1 ? "/" : "|";
    all += piece.picture.empty() ? piece.text : "[" + piece.picture + "]";
    last = &piece;
  }
  return all;
}

TEST(RichText, ShowsWhatTheMarkupHolds) {
  for (auto [markup, shown] : {
           // Spelling out the pair here gives the list its element type, which bare braces cannot.
           std::pair{"", ""},
           {"a <b>big</b> word", "a |big| word"},
           {"one<br>two\nthree<p>four</p>five", "one/two/three/four/five"},
           {"one two three four five six", "one two/three four/five six"},
           {"一二三四五六七，八九", "一二三四五六/七，八九"},
           {"averyveryverylongwordwithoutanyend", "averyveryver/ylongwordwi/thoutanyend"},
           {"1 &lt; 2 &amp; 3", "1 < 2 & 3"},
           {"a<img src='Imgs/x' width='20' height='20'>b", "a|[Imgs/x]|b"},
           {"</i>never <b>closed", "never |closed"},
           {"a<b style='display:none'>b</b>c", "ac"},
           {"a<b style='color: red; Display : none !important'>b</b>c", "ac"},
           {"a<b style='display: block'>b</b>c", "a/b/c"},
           {"<a href ='x'> <u>one</ u ></ a >/two", "one|/two"},
           {"<font color=nonsense size=big>plain</font> text", "plain text"},
       }) {
    // A space at a line break is dropped. In "one|/two" the slash is text from the markup, not a
    // break.
    EXPECT_EQ(Shown(RichText(markup, 150, {})), shown) << markup;
  }
}

TEST(RichText, PiecesHaveTheirOwnLook) {
  RichText text("a <font color=\"#ff0000\" size=\"18\"><u>b</u></font> <a href=\"event:card_1\"><i>c</i></a>",
                300, {.size = 24, .color = {}, .linkColor = {0, 1, 0, 1}, .letterScale = 0.5f});
  ASSERT_EQ(text.pieces.size(), 3u);
  const auto& [a, b, c] = std::tie(text.pieces[0], text.pieces[1], text.pieces[2]);
  // The letter scale applies to the default size, 24 * 0.5 = 12, and equally to a size from the
  // markup, 18 * 0.5 = 9.
  EXPECT_EQ(a.size, 12);
  EXPECT_EQ(b.size, 9);
  EXPECT_EQ(b.color, (Color{1, 0, 0, 1}));
  EXPECT_TRUE(b.underlined);
  EXPECT_EQ(c.color, (Color{0, 1, 0, 1}));
  EXPECT_EQ(c.font, "main italic");
  EXPECT_EQ(text.links.at(static_cast<std::size_t>(c.link)), "event:card_1");
  EXPECT_GT(c.area.left, b.area.right);
}

TEST(RichText, HostileMarkupLeavesItsText) {
  for (const auto& [name, markup] : hostile::Markup()) {
    const RichText text(markup, 300, {});
    EXPECT_TRUE(Shown(text).starts_with('x')) << name;
    EXPECT_LE(text.pieces.size(), 400u) << name;  // a paragraph each
  }
}

TEST(RichText, ParagraphsStayApartInTheLongestLetter) {
  for (const int count : {1, 100, 250}) {
    const RichText text(hostile::Times(count, "<p><font color=red>Won:</font> a card</p>"), 300, {});
    std::set<float> lines;
    // Pieces of one paragraph share their top and count once. If tops ran together far down a long
    // letter, the set would be smaller than the count.
    for (const RichText::Piece& piece : text.pieces) lines.insert(piece.area.top);
    EXPECT_EQ(std::ssize(lines), count);
    EXPECT_EQ(text.height, static_cast<float>(30 * count));
  }
}

TEST(RichText, ALongLetterKeepsItsLook) {
  const RichText text(hostile::Times(400, "a<br>") + hostile::Times(100, "<b>b</b>c"), 300, {});
  // 400 pieces "a" and 100 times "b" and "c" make 600. Neighbours that lost their difference in
  // look would merge and lower the number.
  EXPECT_EQ(text.pieces.size(), 600u);
}

}  // namespace
