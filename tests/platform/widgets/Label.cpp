/*
 * Checks how texts are broken into lines, measured and drawn. Some tests build a TextLayout
 * directly and compare its lines, with sizes counted in letter heights; others set up a Label and
 * read its size in units. The drawing tests open a screen, step the stage and look at the captured
 * pixels, where one unit is one pixel and the label's origin is the middle of the picture. The
 * destructor of the fixture closes the screen again.
 */
#include "platform/widgets/Label.h"

#include "Harness.h"
#include "platform/drawing/Picture.h"
#include "platform/drawing/Screen.h"
#include "platform/drawing/TextLayout.h"
#include "platform/drawing/Typeface.h"
#include "platform/files/Assets.h"
#include "platform/system/Time.h"
#include "platform/values/Text.h"

namespace {

// Writes a layout as one string, with "|" between lines, so that an empty line shows as "||". The
// runs of a line are joined, which hides where the colour changes.
std::string Lines(const TextLayout& layout) {
  std::string out;
  for (const TextLayout::Line& line : layout.lines()) {
    if (&line != &layout.lines().front()) out += '|';
    for (const TextLayout::Run& run : line.runs) out += run.text;
  }
  return out;
}

class LabelTest : public Harness {
 protected:
  Label& label = Object::Create("label").Add<Label>();
  LabelTest() { label.SetSize({20, 20}); }
  // Runs after each test here, including those that open no screen and those that stop early.
  ~LabelTest() override { Screen::Close(); }
};

TEST_F(LabelTest, TakesNumbersAndPartsOfTexts) {
  label.text = std::int64_t{-12};
  EXPECT_EQ(*label.text, "-12");
  label.text = std::string_view("abc").substr(1);
  EXPECT_EQ(*label.text, "bc");
}

TEST_F(LabelTest, LinesBreakWhereTheLanguageAllowsIt) {
  struct Case {
    std::string_view text;
    TextLayout::Limits limits;  // in letter heights
    std::string_view lines;
  };
  // Marks that are valid vanish from the lines, "[[" becomes one bracket, and unknown or
  // unfinished marks stay as text. Without shrink, a word that is too wide is split; with it, the
  // letters get smaller first, so "Latecomer" stays whole. Of five accents on one letter, four
  // remain.
  const Case cases[] = {
      {"one two three", {}, "one two three"},
      {"one two three", {.width = 4}, "one two|three"},
      {"one\n\ntwo\n", {.width = 4}, "one||two|"},
      {"", {.width = 4}, ""},
      {"[ff0000]red [00ff00]green[-] red", {.width = 5}, "red green|red"},
      {"a[[b] [zz0000]c [-", {}, "a[b] [zz0000]c [-"},
      {"unbreakable", {.width = 3}, "unbre|akabl|e"},
      {"一二三四五六", {.width = 3.1f}, "一二三|四五六"},
      {"一二三，四五六", {.width = 3.1f}, "一二|三，四|五六"},  // no line starts with a comma
      {"一二（三四）五", {.width = 3.1f}, "一二|（三|四）五"},  // nor ends with an opening bracket
      {"ไทยเมืองไทย", {.width = 2.5f}, "ไทย|เมือง|ไทย"},          // vowels written in front start a syllable
      {"one two three four", {.width = 4, .lines = 2}, "one two|three…"},
      {"one two three four", {.width = 4, .height = 1.3f}, "one tw…"},
      {"one two three four", {.width = 4, .shrink = true}, "one two three four"},
      {"one two three four", {.width = 6, .height = 2, .shrink = true}, "one two three|four"},
      {"Latecomer", {.width = 3.294f, .height = 2.0f, .shrink = true}, "Latecomer"},
      {"Quartermaster's Sack", {.width = 6, .height = 2.6f, .shrink = true}, "Quartermaster's|Sack"},
      {"a\u0301\u0302\u0303\u0304\u0305b", {}, "a\u0301\u0302\u0303\u0304b"},  // marks pile up
      {"ש\u05b8\u05b8\u05b8\u05b8\u05b8", {}, "ש\u05b8\u05b8\u05b8\u05b8"},
      {"س\u0651\u0651\u0651\u0651\u0651", {}, "س\u0651\u0651\u0651\u0651"},
  };
  for (const Case& it : cases) {
    TextLayout layout(it.text, "", true, it.limits, 0);
    EXPECT_EQ(Lines(layout), it.lines);
    // No width means no limit. One percent is allowed for rounding.
    if (it.limits.width > 0) EXPECT_LE(layout.size().x, it.limits.width * 1.01f) << it.text;
  }
}

TEST_F(LabelTest, WordsOfAnyLengthGoOnInTheNextLine) {
  for (std::string letter : {"W", "i", "é", "e\u0301", "เ", "字", "&", "a "}) {
    std::string word;
    for (int i = 0; i < 1000; ++i) word += letter;
    const TextLayout wrapped(word, "", false, {.width = 50}, 0),
        cut(word, "", false, {.width = 50, .lines = 1}, 0);
    // Breaks and blanks are taken out on both sides, since a blank may vanish where a line ends.
    // What remains must be the whole word, with no letter lost or doubled.
    const std::string text = Lines(cut),
                      whole = Text::Replace(Text::Replace(Lines(wrapped), "|", ""), " ", "");
    EXPECT_EQ(whole, Text::Replace(word, " ", ""));
    if (letter == "เ") continue;  // never ends a line, so it stays in one
    for (const TextLayout* layout : {&wrapped, &cut}) {
      // The widest line must fit and also be nearly full: stopping more than two letter heights
      // early would mean that the break came too soon.
      EXPECT_LE(layout->size().x, 50) << letter;
      EXPECT_GT(layout->size().x, 48) << letter;
    }
    EXPECT_TRUE(text.ends_with("…")) << text;
    EXPECT_GT(wrapped.lines().size(), 4u) << letter;
  }
}

TEST_F(LabelTest, IsMeasuredInUnits) {
  label.text = "Measure";
  Vec2 size = label.textSize();
  EXPECT_GT(size.x, 60);
  EXPECT_LT(size.x, 100);
  label.text = "[ff0000]Mea[-]sure";
  // Marks take up no room, though they split the text into several runs; hence the tolerance.
  EXPECT_NEAR(label.textSize().x, size.x, 0.5f);
  label.marks = false;
  // Now the marks are ordinary letters: 18 characters are shown instead of 7.
  EXPECT_GT(label.textSize().x, size.x * 2);
  label.text = "Measure";
  label.SetSize({40, 40});
  EXPECT_NEAR(label.textSize().x, size.x * 2, 0.01f);
  // The text is twice this wide at size 40, so shrinking has to halve it.
  label.lineWidth = size.x;
  label.shrink = true;
  EXPECT_NEAR(label.textSize().x, size.x, 0.5f);
  label.pivot = Pivot::Left;
  EXPECT_NEAR(label.area().left, 0, 0.001f);
  // The area is counted in letter sizes, so it is multiplied by 40 to compare it with units.
  EXPECT_NEAR(label.area().right * 40, size.x, 0.5f);
}

TEST_F(LabelTest, IsSeenWhereItWasMeasured) {
  Screen::Open(1136, 640, true);
  label.text = "HH[ff0000]HH";
  label.color = Color{0, 1, 0, 1};
  label.pivot = Pivot::Left;
  label.SetSize({100, 100});
  Stage::Step(0.016);
  auto picture = Screen::Capture();
  // The bounds start inside out, so if nothing is drawn they stay that way and the checks below
  // fail.
  int left = 1136, right = 0, top = 640, bottom = 0, greenUpTo = 0;
  for (int y = 0; y < 640; ++y) {
    for (int x = 0; x < 1136; ++x) {
      Color seen = picture->pixel(x, y);
      // Either colour counts as a letter; the dim pixels of smoothed edges do not.
      if (std::max(seen.r, seen.g) < 0.6f) continue;
      left = std::min(left, x), right = std::max(right, x), top = std::min(top, y),
      bottom = std::max(bottom, y);
      if (seen.g > 0.6f) greenUpTo = std::max(greenUpTo, x);
    }
  }
  float width = label.textSize().x;
  EXPECT_NEAR(left, 568 + 9, 4);  // a letter has some room beside it
  EXPECT_NEAR(right, 568 + width - 9, 4);
  // The mark replaces the label's green from the third of four equal letters on, so green ends at
  // half the width.
  EXPECT_NEAR(greenUpTo, 568 + width / 2 - 9, 4);
  EXPECT_NEAR((top + bottom) / 2, 320, 2);  // capitals stand in the middle
  EXPECT_NEAR(bottom - top, 71, 3);
}

// Where letters are seen: for each row of the screen, how many pixels are bright.
std::vector<int> Rows() {
  const auto picture = Screen::Capture();
  std::vector<int> rows(static_cast<std::size_t>(picture->height()));
  for (int y = 0; y < picture->height(); ++y)
    for (int x = 0; x < picture->width(); ++x)
      rows[static_cast<std::size_t>(y)] += picture->pixel(x, y).g > 0.6f;
  return rows;
}

TEST_F(LabelTest, ALongTextIsAsSharpAsAShortOne) {
  Screen::Open(1136, 640, true);
  label.text = "HHHH";
  label.pivot = Pivot::Top;
  label.object().SetPosition({0, 100});
  Stage::Step(0.016);
  const std::vector<int> line = Rows();
  std::string text = "HHHH";
  for (int i = 0; i < 300; ++i) text += "\nHHHH";
  label.text = text;
  label.object().SetPosition({0, 100 + 200 * 25});
  Stage::Step(0.016);
  const std::vector<int> lines = Rows();
  // The text hangs from y = 100, which is row 320 - 100 = 220 of the picture; these rows cover its
  // letters.
  for (int y = 215; y < 245; ++y) EXPECT_EQ(lines[y], line[y]) << y;
}

// Numbers are drawn apart from what stands before them.
TEST_F(LabelTest, TheBlankBeforeANumberIsAsWideAsAnyOther) {
  Screen::Open(1136, 640, true);
  label.pivot = Pivot::Right;
  // A size that is no whole number lets small errors in the width of each letter add up over sixty
  // letters.
  label.SetSize({10.06f, 10.06f});
  const auto gap = [&](const std::string& text) {
    label.text = text + " 1";
    Stage::Step(0.016);
    const auto picture = Screen::Capture();
    std::vector<int> seen;  // columns with letters
    // The text ends at the middle of the screen, so only the left half is searched. Columns are
    // collected in rising order, each once.
    for (int x = 0; x < 568; ++x)
      for (int y = 300; y < 340; ++y)
        if (picture->pixel(x, y).g > 0.5f && (seen.empty() || seen.back() != x)) seen.push_back(x);
    // Goes from right to left, so the first jump of more than two columns is the blank before the
    // "1". Without such a jump the result is 0.
    const auto last =
        std::ranges::adjacent_find(seen.rbegin(), seen.rend(), [](int b, int a) { return b - a > 2; });
    return last == seen.rend() ? 0 : *last - *std::next(last);
  };
  EXPECT_NEAR(gap(std::string(60, 'H')), gap("H"), 1);
}

TEST_F(LabelTest, EmojiHaveTheirOwnColoursAndTheSizeOfLetters) {
  Screen::Open(320, 200, true);
  label.color = Color{0, 0, 1, 1};
  label.SetSize({100, 100});
  // Several of these consist of more than one code point, such as a skin tone or a flag's two
  // letters, but each must be as wide as a single emoji.
  for (const char* one : {"👍", "❤️", "🥰", "👍🏽", "🤷‍♂️", "🇩🇪"}) {
    label.text = one;
    EXPECT_NEAR(label.textSize().x, 105, 5) << one;
  }
  label.text = "👍";
  Stage::Step(0.016);
  // The middle of the picture, inside the emoji: it is not tinted with the label's blue.
  const Color seen = Screen::Capture()->pixel(160, 100);
  EXPECT_GT(seen.r, 0.8f);
  EXPECT_LT(seen.b, 0.5f);
  const float blank = (label.text = "a a", label.textSize().x) - (label.text = "aa", label.textSize().x);
  label.text = "🇩🇪🇫🇷 👍";
  // Three emoji of about 105 each and one blank: the four letters of the flags must pair up into
  // two.
  EXPECT_NEAR(label.textSize().x, 315 + blank, 15);
}

// The first letter is a large one, the second small.
TEST_F(LabelTest, HebrewAndArabicAreWrittenFromRightToLeft) {
  Screen::Open(1136, 640, true);
  label.SetSize({100, 100});
  for (const char* word : {"שי", "سر"}) {
    label.text = word;
    Stage::Step(0.016);
    const auto picture = Screen::Capture();
    int left = 0, right = 0;
    // Counts bright pixels on both sides of the middle, where the word is centred. The large first
    // letter has to be on the right.
    for (int y = 200; y < 440; ++y)
      for (int x = 468; x < 668; ++x) (x < 568 ? left : right) += picture->pixel(x, y).g > 0.6f;
    EXPECT_GT(left, 0) << word;
    EXPECT_GT(right, left) << word;
  }
}

// There is nothing to compare: the test passes if layout and drawing get through broken UTF-8,
// stray marks and odd limits.
TEST_F(LabelTest, AnyBytesCanBeShown) {
  Screen::Open(320, 200, true);
  for (int round = 0; round < 200; ++round) {
    std::string bytes;
    for (int i = Random::Whole(0, 60); i > 0; --i) {
      const char* parts[] = {"[",  "]",        "[ff0000]",         "[-]",     "\n", " ", "เ", "่",
                             "字", "\xe0\xb9", "\xf0\x9f\x98\x80", "\xcc\x81"};
      // Two of three pieces come from the list, which is rich in marks, joining characters and
      // cut-off sequences; the others are any single byte, zero included. The upper bound of Whole
      // is excluded, so 12 fits the twelve parts.
      bytes += Random::Whole(0, 3) ? std::string(parts[Random::Whole(0, 12)])
                                   : std::string(1, static_cast<char>(Random::Whole(0, 256)));
    }
    label.text = bytes;
    label.lineWidth = static_cast<float>(Random::Whole(0, 60));
    label.maxHeight = static_cast<float>(Random::Whole(0, 60));
    label.maxLines = Random::Whole(0, 4);
    label.shrink = Random::Whole(0, 2) == 1;
    label.effect = static_cast<TextEffect>(Random::Whole(0, 3));
    Stage::Step(0.016);
  }
}

TEST_F(LabelTest, AFontThatCannotBeReadIsReplacedByTheUsualOne) {
  label.text = "Text";
  float usual = label.textSize().x;
  std::string assets = Assets::Folder();
  // From here on font files are looked up in another folder, so the old one is kept to be put back
  // before a real font is loaded.
  Assets::SetFolder("tests");
  for (const char* file : {"no-such-font.ttf", "main.cpp"}) {
    // Has to come before the font is set and measured, since that is when the message is logged.
    ExpectLogged(file);
    Typeface::Set("main", file);
    EXPECT_EQ(label.textSize().x, usual);
    // Changing the text forces new layouts with the same unreadable font, which must not log a
    // second message.
    label.text = "Text ";
    label.text = "Text";
    EXPECT_EQ(label.textSize().x, usual);  // it is told once
  }
  Assets::SetFolder(assets);
  Typeface::Set("main", "NotoSans-Bold.ttf");
  EXPECT_GT(label.textSize().x, usual);
  // The typeface is shared by all labels, so the bold one must not stay for later tests.
  Typeface::Set("main", "");
}

}  // namespace
