/*
 * Checks the text and the filling of an experience bar against a table of levels.
 */
#include "ui/kit/widgets/ExpBar.h"

#include "ui/kit/Kit.h"

namespace {

using ExpBarTest = Kit;

TEST_F(ExpBarTest, ShowsTheWayThroughALevel) {
  ExpBar& bar = *Layout::Parse("<panel><object use='GUI/Common/ExpBar'/></panel>", "bar")
                     ->Create(camera)
                     .GetBelow<ExpBar>();
  constexpr std::array kBegins = {0, 100, 300, 300};
  // Level 1 runs from 100 to 300, so 150 gives 50/200 and a quarter. Too much experience fills the
  // bar and no more; a negative level empties it.
  const struct {
    int level, exp, cap;
    const char* text;
    float filled;
  } kCases[] = {{1, 150, 9, "50/200", 0.25f}, {0, 150, 9, "150/100", 1}, {1, 150, 1, "max", 1},
                {3, 300, 9, "max", 1},        {2, 300, 9, "0/0", 1},     {-1, 0, 9, "", 0}};
  for (const auto& it : kCases) {
    bar.Show(kBegins, it.level, it.exp, it.cap);
    EXPECT_EQ(*bar.m_labExp->text, it.text);
    EXPECT_EQ(*bar.m_bar->value, it.filled) << it.text;
  }
}

}  // namespace
