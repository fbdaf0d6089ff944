/*
 * Checks a number on a label that counts towards a new value over time and tells the caller when
 * that is over. The fixture starts at 100 of 100 and adds the Label before the TweenNumber. What
 * matters throughout is that a waiting caller is told exactly once, however the count ends.
 */
#include "ui/kit/text/TweenNumber.h"

#include "Harness.h"

namespace {

class Counting : public Harness {
 protected:
  Counting() {
    Object& object = Object::Create("number");
    label = &object.Add<Label>();
    label->color = Color{1, 1, 1, 1};
    number = &object.Add<TweenNumber>();
    number->SetMax(100);
    number->SetCurrent(100);
    StepFor(0.1);
  }
  Label* label;
  TweenNumber* number;
  int calls = 0;
};

TEST_F(Counting, CountsEvenlyAndTellsItsEndOnce) {
  number->StepTo(20, 1, {Forever, [this] { ++calls; }});
  StepFor(0.5);
  EXPECT_NEAR(std::stoi(*label->text), 60, 2);
  // CurrentValue is the goal from the start; it is the text that lags behind, at 100 - 80 * 0.5 =
  // 60 by now.
  EXPECT_EQ(number->CurrentValue(), 20);
  StepFor(0.6);
  EXPECT_EQ(*label->text, "20");
  EXPECT_EQ(*label->color, *number->m_colorLow);
  EXPECT_EQ(calls, 1);
  number->StepTo(20, 1, {Forever, [this] { ++calls; }});  // it is there
  StepFor(0.1);
  EXPECT_EQ(calls, 2);
}

TEST_F(Counting, NobodyWaitsInVainForACountThatIsCutShort) {
  // A new value, a quicker count and an unknown number each end the running count, and its caller
  // must hear of that once.
  const std::function<void()> cuts[] = {[this] { number->SetCurrent(70); },
                                        [this] { number->StepTo(70, 0.05); },
                                        [this] { number->SetUnknown(); }};
  for (const auto& cut : cuts) {
    calls = 0;
    number->StepTo(20, 1, {Forever, [this] { ++calls; }});
    StepFor(0.2);
    cut();
    StepFor(0.2);
    EXPECT_EQ(calls, 1);
  }
}

TEST_F(Counting, OneThatIsHiddenOrDestroyedEndsAtOnce) {
  number->StepTo(20, 1, {Forever, [this] { ++calls; }});
  StepFor(0.2);
  label->Hide();
  StepFor(0.1);
  EXPECT_EQ(calls, 1);
  EXPECT_EQ(*label->text, "20");

  // A count that begins while the label is hidden goes straight to its end as well.
  number->StepTo(50, 1, {Forever, [this] { ++calls; }});
  StepFor(0.1);
  EXPECT_EQ(calls, 2);
  EXPECT_EQ(*label->text, "50");

  label->Show();
  number->StepTo(80, 1, {Forever, [this] { ++calls; }});
  StepFor(0.2);
  label->object().DestroyNow();
  StepFor(1);
  EXPECT_EQ(calls, 3);
}

TEST_F(Counting, FromOneEndOfItsRangeToTheOther) {
  number->SetCurrent(2'000'000'000);
  // The way is 4,000,000,000 long, more than a 32-bit int holds. A quarter of it leads from 2e9 to
  // 1e9.
  number->StepTo(-2'000'000'000, 1);
  StepFor(0.25);
  EXPECT_NEAR(std::stoi(*label->text), 1e9, 1e8);
}

TEST_F(Counting, ShortensLongNumbersAndKeepsAnUnknownOne) {
  number->m_bCutNum = true;
  number->m_nMinCuttableNum = 10'000;
  // Shortening begins at 10,000 itself and rounds up: 10,001 becomes 11K and 1,500,000 becomes 2M.
  for (auto [value, text] : {std::pair{9'999, "9999"}, {10'000, "10K"}, {10'001, "11K"}, {1'500'000, "2M"}}) {
    number->SetCurrent(value);
    EXPECT_EQ(*label->text, text);
  }
  number->SetUnknown();
  number->SetCurrent(5);
  EXPECT_EQ(*label->text, "?????");
}

}  // namespace
