/*
 * Checks how numbered places in a text are filled, which key a server id gives, and how long a
 * random string is.
 */
#include "ui/kit/Common.h"

#include <gtest/gtest.h>

namespace {

TEST(Common, FillsTexts) {
  // A number without a value, such as "$2" for two values, and a lone "$" stay as they are.
  for (auto [fill, filled] : {std::pair{"$1 of $0, $0", "b of a, a"}, {"$2 $x $", "$2 $x $"}, {"", ""}}) {
    EXPECT_EQ(Common::FillString(fill, {"a", "b"}), filled);
  }
  // What has been filled in is not searched again, otherwise "$1" would become "b" and the result
  // "bb".
  EXPECT_EQ(Common::FillString("$0$1", {"$1", "b"}), "$1b");
}

TEST(Common, InviteCodesBeginWithTheirServersKey) {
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

}  // namespace
