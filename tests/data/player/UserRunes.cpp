/*
 * Checks the order, lookup and in-place change of owned runes and equipment. The records come from
 * JSON, while names, types and experience are looked up by rune or card id. The sort type stays
 * set on the rune list, and equipment handles write back into the JSON they were built from.
 */
#include "data/player/UserRunes.h"

#include "data/player/OwnedTest.h"
#include "data/player/UserEquips.h"
#include "platform/values/Text.h"

using UserRunesTest = OwnedTest;

TEST_F(UserRunesTest, Orders) {
  UserRunes runes(Json::Parse(R"({"Runes": [
    {"UserRuneId": "a", "RuneId": "500", "Level": 1},
    {"UserRuneId": "b", "RuneId": "700", "Level": 1},
    {"UserRuneId": "c", "RuneId": "900", "Level": 2},
    {"UserRuneId": "d", "RuneId": "10", "Level": 2},
    {"UserRuneId": "e", "RuneId": "20", "Level": 2},
    {"UserRuneId": "f", "RuneId": "4711", "Level": 2}
  ]})"));
  auto order = [&](RuneSortType type) {
    runes.SetRunesSortType(type);
    return Text::Join(runes.GetUserRuneIDs(), "");
  };
  EXPECT_EQ(order(RuneSortType::OrderByStar), "fecbad");
  EXPECT_EQ(order(RuneSortType::OrderByGetTime), "abcdef");
  // Lower levels come first: b and a have level 1, the others level 2.
  EXPECT_EQ(order(RuneSortType::OrderByLevel), "bafdec");

  // Raising b to level 3 moves it to the end without setting the sort type again.
  runes.UpdateRune("b", 3, 70);
  EXPECT_EQ(Text::Join(runes.GetUserRuneIDs(), ""), "afdecb");
  EXPECT_EQ(runes.GetUserRuneInfo("b").Exp(), 70);
  EXPECT_FALSE(runes.GetUserRuneInfo("z"));
}

TEST_F(UserRunesTest, ARuneForDisplay) {
  // A rune built without a server record derives its experience: rune 500 has 30 at level 2. Level
  // 5 and rune 4711 give 0 instead of failing.
  EXPECT_EQ(UserRuneInfo("0", "500", 2).Exp(), 30);
  EXPECT_EQ(UserRuneInfo("0", "500", 5).Exp(), 0);
  EXPECT_EQ(UserRuneInfo("0", "4711", 2).Exp(), 0);
}

TEST_F(UserRunesTest, Equipment) {
  // The records are keyed by position in an object, whereas an empty collection arrives as an
  // array; both must be readable.
  const Json info = Json::Parse(R"({
    "0": {"UserCardId": "1", "CardId": "20005", "Level": "2"},
    "1": {"UserCardId": "2", "CardId": "20006"},
    "2": {"UserCardId": "3", "CardId": "20999"}
  })");
  const UserEquips equips(info);
  EXPECT_EQ(equips.GetUserEquipIDs(), (Ids{"3", "2", "1"}));
  EXPECT_EQ(UserEquips(Json::Parse("[]")).GetUserEquipIDs(), Ids());

  UserEquipInfo helmet = equips.GetUserEquipInfo("1");
  EXPECT_EQ(helmet.Name(), "Tin Helmet");
  EXPECT_EQ(helmet.Type(), EquipType::fangju);
  EXPECT_EQ(helmet.Terminate(), 3);
  EXPECT_EQ(equips.GetUserEquipInfo("2").Type(), EquipType::wuqi) << "what is none of the three";
  EXPECT_EQ(equips.GetUserEquipInfo("3").Name(), "") << "the table lacks it";

  // Unlocking a record that has no Lock field adds none. Once it has been locked, unlocking writes
  // "0" and keeps the field.
  helmet.SetLock(false);
  EXPECT_FALSE(info["0"].has("Lock"));
  helmet.SetLock(true);
  EXPECT_EQ(info["0"]["Lock"].text(), "1");
  helmet.SetLock(false);
  EXPECT_EQ(info["0"]["Lock"].text(), "0");
}
