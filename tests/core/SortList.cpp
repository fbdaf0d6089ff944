/*
 * Checks where a list that keeps its order by binary search puts a new item, forwards, in reverse
 * and within a range.
 */
#include "core/SortList.h"

#include <gtest/gtest.h>

namespace {

// Items are equal when their whole part is; the fraction tells them apart.
std::weak_ordering ByWhole(double a, double b) {
  return static_cast<int>(a) <=> static_cast<int>(b);
}

TEST(SortList, PutsEachItemWhereTheSearchMeetsItsPlace) {
  struct Case {
    std::vector<double> before;
    double item;
    std::vector<double> after;
    bool reverse = false;
  };
  // Among equal items the place depends on which one the search meets first: for 2.5 in {1, 2,
  // 2.1, 2.2, 3} that is the middle one, 2.1, and the item goes right after it, before 2.2.
  for (const auto& [before, item, after, reverse] : {
           Case{{}, 1, {1}},
           Case{{1, 2, 3}, 0, {0, 1, 2, 3}},
           Case{{1, 2, 3}, 4, {1, 2, 3, 4}},
           Case{{1, 2, 3, 4, 5}, 3.5, {1, 2, 3, 3.5, 4, 5}},
           Case{{1, 2, 2.1, 2.2, 3}, 2.5, {1, 2, 2.1, 2.5, 2.2, 3}},
           Case{{2, 2.1}, 2.5, {2, 2.1, 2.5}},
           Case{{5, 3, 1}, 4, {5, 4, 3, 1}, true},
           Case{{5, 3, 1}, 6, {6, 5, 3, 1}, true},
           Case{{5, 3, 1}, 0, {5, 3, 1, 0}, true},
       }) {
    SortList<double> list(ByWhole);
    list.Reverse = reverse;
    list.assign(before.begin(), before.end());
    list.Add(item);
    EXPECT_EQ(list, after);
  }
}

TEST(SortList, LooksOnlyInTheGivenRange) {
  SortList<double> list(ByWhole);
  // The list keeps assigned items as they come, so it is out of order here outside the searched
  // part.
  list.assign({9, 1, 3, 0});
  list.AddTo(2, 1, 3);
  EXPECT_EQ(list, (std::vector<double>{9, 1, 2, 3, 0}));
}

}  // namespace
