/*
 * Checks that a label shows the text which its stringID names and that Format fills the numbered
 * places in it. The fixture writes a small text table first and then makes the label, so the tests
 * know the texts. Format starts from the text of the id, not from what the label shows at the
 * moment.
 */
#include "ui/kit/text/StringIDLabel.h"

#include "Harness.h"
#include "TempAssets.h"
#include "core/GameClient.h"
#include "ui/kit/common/Common.h"

namespace {

class StringIDLabelTest : public Harness {
 protected:
  StringIDLabelTest() {
    assets_.Write("texts/chs/a.json", R"({"coins": "$0 coins of $1", "odd": "$10 $$0 $x $2 $"})");
    label = &Object::Create("label").Add<StringIDLabel>();
  }
  TempAssets assets_;
  StringIDLabel* label;
};

TEST_F(StringIDLabelTest, ShowsTheTextOfItsId) {
  // Spaces around an id do not count, so this is the same id as "coins" below and setting that one
  // leaves "else" alone.
  label->stringID = " coins ";
  EXPECT_EQ(label->text(), "$0 coins of $1");
  label->SetText("else");
  label->stringID = "coins";  // which it is already
  EXPECT_EQ(label->text(), "else");
  label->stringID = "";
  EXPECT_EQ(label->text(), "else");
  label->stringID = "unknown";
  EXPECT_EQ(label->text(), "N/A");
}

TEST_F(StringIDLabelTest, FillsTheTextOfItsIdAgainAndAgain) {
  label->stringID = "coins";
  label->Format({"1"});
  EXPECT_EQ(label->text(), "1 coins of $1");
  // A value that looks like a place is not filled in turn: "$1" stays although there is a second
  // value.
  label->Format({"$1", "9"});
  EXPECT_EQ(label->text(), "$1 coins of 9");
  label->stringID = "odd";
  label->Format({"a", "b"});
  // A place is one digit, so "$10" is place 1 followed by a 0. "$$0" keeps its first sign, while
  // "$x", "$2" without a third value and the last "$" stay as they are.
  EXPECT_EQ(label->text(), "b0 $a $x $2 $");
  label->stringID = "";
  label->Format({"c"});  // a plain text has its places filled once
  EXPECT_EQ(label->text(), "b0 $a $x $2 $");
  EXPECT_EQ(Common::FillByKey("unknown", {"a"}), "");
}

TEST_F(StringIDLabelTest, MakesTheLabelThatIsMissing) {
  Object& made =
      Layout::Parse("<object class='StringIDLabel' id='coins' lineWidth='90' pivot='left'/>", "coins")
          ->Create(nullptr);
  Label& own = *made.Get<Label>();
  EXPECT_EQ(own.lineWidth, 90);
  EXPECT_EQ(own.pivot, Pivot::Left);
  made.CallBelow("Format", std::vector<std::string>{"7", "9"});
  EXPECT_EQ(*own.text, "7 coins of 9");
}

TEST_F(StringIDLabelTest, LettersHaveTheSizeOfTheLanguage) {
  struct Case {
    std::string_view language;
    float size, withEnglishSet;
  };
  // Setting mFontSize_en changes ru alone, from 31 to 20, since its own size is zero here; en
  // keeps 24.8, which is 31 * 0.8.
  for (auto [language, size, withEnglishSet] :
       {Case{"chs", 31, 31}, Case{"en", 24.8f, 24.8f}, Case{"ru", 31, 20}, Case{"thai", 31, 31},
        Case{"fr", 31, 31}, Case{"de", 31, 31}}) {
    GameClient::Instance().m_strLanguage = std::string(language);
    auto& plain = Object::Create("plain").Add<StringIDLabel>();
    EXPECT_FLOAT_EQ(plain.label().size().y, size) << language;
    auto& other = Object::Create("other").Add<StringIDLabel>();
    other.mFontSize_en = Vec2{20, 20};
    other.mFontSize_ru = Vec2{};
    EXPECT_FLOAT_EQ(other.FontSize().y, withEnglishSet) << language;
  }
  GameClient::Instance().m_strLanguage = "chs";
  label->SetFontSize({40, 40});
  EXPECT_EQ(label->label().size(), (Vec2{40, 40}));
}

}  // namespace
