/*
 * Checks the word filter, which takes its words from a JSON list stored in the preferences, and
 * the prefix tree that finds objects by text. Listing stores a list before it fills a table from
 * it, so a test that calls it works with its own words. Among overlapping words Filter takes the
 * longest, GetSensitiveString the first listed.
 */
#include "core/SensitiveTable.h"

#include "Harness.h"
#include "core/TrieController.h"
#include "platform/files/Preferences.h"
#include "platform/values/Json.h"

namespace {

class SensitiveTableTest : public Harness {
 protected:
  static SensitiveTable Listing(std::string_view words) {
    Preferences::SetText("WordData", words);
    SensitiveTable table;
    table.init(true);
    return table;
  }
};

TEST_F(SensitiveTableTest, MasksTheLongestWordAtEachPlace) {
  // The "*z" entry shows that the search runs over text already masked: "aa" turns "aaz" into
  // "**z", and "*z" then matches at the second place. In "aab" that place reads "*b", which is no
  // word.
  SensitiveTable table = Listing(R"(["ab", "abc", "aa", "坏蛋", "bad😀", "*z", ""])");
  for (auto [text, masked] : {std::pair{"", ""},
                              {"xabcx", "x***x"},
                              {"aab", "**b"},  // the second word begins inside the first one's mask
                              {"aaz", "***"},  // and this one with it
                              {"你坏蛋!", "你**!"},
                              {"bad😀", "*****"},  // a star for each UTF-16 unit
                              {"AB", "AB"},
                              {"<ab>ab</ab>", "<ab>**</ab>"},
                              {"[ab]", "[**]"},
                              {"1 < 2 ab", "1 < 2 **"}}) {
    EXPECT_EQ(table.Filter(text, true), masked);
  }
  // Without the flag, text inside a tag is masked like the rest.
  EXPECT_EQ(table.Filter("<ab>ab", false), "<**>**");
}

TEST_F(SensitiveTableTest, FindsTheFirstWordInTheListsOrder) {
  SensitiveTable table = Listing(R"(["a", "ab", "坏蛋"])");
  EXPECT_EQ(table.GetSensitiveString("xxab"), "a");
  EXPECT_EQ(table.GetSensitiveString("<坏蛋>"), "坏蛋");
  EXPECT_EQ(table.GetSensitiveString("none"), "");
}

TEST_F(SensitiveTableTest, IsFilledAnewOnlyWhenAsked) {
  SensitiveTable table;
  EXPECT_EQ(table.Filter("one two", true), "one two");
  Preferences::SetText("WordData", R"(["one"])");
  table.init(false);
  Preferences::SetText("WordData", R"(["two"])");
  table.init(false);
  // Passing false adds the stored list to the words already held, so both are masked; passing true
  // empties the table first.
  EXPECT_EQ(table.Filter("one two", true), "*** ***");
  table.init(true);
  EXPECT_EQ(table.Filter("one two", true), "one ***");
}

TEST(TrieController, FindsObjectsByThePrefixesOfTheirTexts) {
  TrieController<int> tree;
  for (auto [text, object] : {std::pair{"ab", 1}, {"abc", 2}, {"abc", 3}, {"abc", 3}, {"b", 1}, {"", 9}}) {
    tree.InsertString(text, object);
  }
  EXPECT_EQ(tree.stringCount(), 3);
  // A prefix also finds what longer texts hold, and 3, stored twice under "abc", comes only once.
  EXPECT_EQ(tree.Search("a"), (std::vector{1, 2, 3}));
  EXPECT_EQ(tree.Search("abc"), (std::vector{2, 3}));
  EXPECT_EQ(tree.Search("ac"), std::vector<int>());
  EXPECT_EQ(tree.Search(""), std::vector<int>());
  EXPECT_EQ(tree.GetAllString(), (std::vector<std::string>{"ab", "b"}));
}

}  // namespace
