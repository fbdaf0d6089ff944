/*
 * Checks the rules of equipment on values, without opening a window: filtering, wearing,
 * resonance, the state before an advance, forging progress and recipes. Pieces are built from JSON
 * fields, and lists are compared as ids joined by underscores, which tests the choice and the
 * order at once.
 */
#include "features/equipment/EquipRules.h"

#include "Tour.h"
#include "ui/kit/equips/SkillResonance.h"

using namespace equipment;

namespace {

// In the hub, for the tables and the player's pieces.
using EquipRules = HubTour;

UserEquipInfo Piece(int id, int cardId, int tier, int bonus, const char* second = "0",
                    const char* third = "0") {
  return UserEquipInfo(Json::Object({{"UserCardId", id},
                                     {"CardId", cardId},
                                     {"Level", tier},
                                     {"ForgeProcess", bonus},
                                     {"SuppleSkill", second},
                                     {"SkillNew", third}}));
}

TEST_F(EquipRules, FiltersKeepTheOrderOfEqualPieces) {
  const Items all{Piece(1, 20001, 1, 90), Piece(2, 20002, 2, 100), Piece(3, 20003, 1, 5),
                  Piece(4, 20001, 1, 9), Piece(5, 20002, 1, 90)};
  const std::set<std::string> names{"20001", "20002", "20003"};
  // Piece 3 is of another kind than the default one and appears only when fangju is asked for.
  // Pieces 1 and 5 both have a bonus of 90 and stay in that order whichever way the bonuses are
  // sorted. An empty set of names lets nothing through.
  const std::pair<Filter, const char*> cases[] = {
      {{.Sort_type = names}, "1_2_4_5"},
      {{.kind = EquipType::fangju, .Sort_type = names}, "3"},
      {{.Sort_level = 2, .Sort_type = names}, "2"},
      {{.Sort_Get = Filter::kLeastFirst, .Sort_type = names}, "4_1_5_2"},
      {{.Sort_Get = Filter::kMostFirst, .Sort_type = names}, "2_1_5_4"},
      {{.Sort_type = {"20002"}}, "2_5"},
      {{}, ""}};
  for (const auto& [filter, ids] : cases) EXPECT_EQ(JoinedIds(filter(all)), ids);
}

TEST_F(EquipRules, OnePieceOfEachKindIsWorn) {
  // The new piece 9 goes to the front and drives out piece 2, which is of its kind; the other two
  // keep their order.
  const Group group{"7", {Piece(1, 20005, 1, 0), Piece(2, 20001, 1, 0), Piece(3, 20003, 1, 0)}};
  EXPECT_EQ(group.Wearing(Piece(9, 20002, 1, 0)), "9_1_3");
  EXPECT_EQ(group.Without(group.userEquip[0]), "2_3");
  for (const char* none :
       {R"({"groupId": false})", R"({"groupId": "False"})", R"({"groupId": 0, "card": {"404": 1}})"}) {
    EXPECT_EQ(Group::From(Json::Parse(none)).groupId, "");
    EXPECT_TRUE(Group::From(Json::Parse(none)).userEquip.empty());
  }
}

TEST_F(EquipRules, MoreThanThreeResonateAsThree) {
  const Items worn{Piece(1, 20001, 3, 0, "113", "113"), Piece(2, 20005, 2, 0, "113")};
  EXPECT_EQ(Resonance::Count(worn[0], worn).at("113"), 4);
  EXPECT_EQ(Resonance::Level(Resonance::Count(worn[0], worn), "113"), 2u);
  // Piece 3 is not among the worn ones, so Count tries it on: piece 1 leaves with its two entries
  // of 113, and the level drops from 2 to 1.
  EXPECT_EQ(Resonance::Level(Resonance::Count(Piece(3, 20002, 1, 0), worn), "113"), 1u)
      << "in place of the weapon";
}

TEST_F(EquipRules, EachAdvanceHasBroughtOneSkill) {
  const auto before = [](const UserEquipInfo& after) {
    const UserEquipInfo it = BeforeAdvance(after);
    return fmt::format("{} +{} {} {}", it.Level(), it.ForgeProcess(), it.SuppleSkill(), it.SkillNew());
  };
  EXPECT_EQ(before(Piece(1, 20001, 2, 110, "103")), "1 +100 0 0");
  EXPECT_EQ(before(Piece(1, 20001, 3, 310, "103", "104")), "2 +300 103 0");
  ExpectLogged("进阶之后的数据不对");
  EXPECT_EQ(before(Piece(1, 20001, 1, 0)), "1 +0 0 0");
}

TEST(EquipFigures, ProgressWithinATier) {
  // The share is taken within the range: 140 in 100_300 is 40 of 200, or 20%. A range without
  // width, such as 7_7, and an empty one both give 0%, and reaching the upper end gives MAX.
  const struct {
    const char *now, *range, *percent;
  } cases[] = {{"0", "0_100", "0%"},   {"140", "100_300", "20%"}, {"1", "0_3", "33.33%"},
               {"1", "0_32", "3.12%"}, {"300", "100_300", "MAX"}, {"5", "7_7", "0%"},
               {"5", "", "0%"}};
  for (const auto& it : cases)
    EXPECT_EQ(ForgeProgress(Json::Object({{"ForgeProcess", it.now}, {"exp", it.range}})).Percent(),
              it.percent);
}

TEST(EquipFigures, TheFirstShortageDecides) {
  Json entry =
      Json::Parse(R"({"Synthetise": [{"SynType": 1, "SynValue": "100"}, {"SynType": "2", "SynValue": 10},
                                              {"SynType": 4, "SynValue": 999}]})");
  Props six;
  // Seven materials are wanted, two of each, but the stock holds the first six. The plain recipe
  // is therefore short of props, whereas Recipe(entry, 6) finds nothing lacking. The SynType 4
  // entry of 999 does not count as a shortage.
  for (int id = 1; id <= 7; ++id) {
    entry["Synthetise"].push(Json::Object({{"SynType", 10}, {"SynValue", id}, {"SynNum", 2}}));
    if (id < 7) six[std::to_string(id)] = 2;
  }
  EXPECT_EQ(Recipe(entry).CheckMateriaEnough(99, 9, {}), Recipe::kCoins);
  EXPECT_EQ(Recipe(entry).CheckMateriaEnough(100, 9, {}), Recipe::kCash);
  EXPECT_EQ(Recipe(entry).CheckMateriaEnough(100, 10, six), Recipe::kProps);
  EXPECT_EQ(Recipe(entry, 6).CheckMateriaEnough(100, 10, six), Recipe::kNothing);
}

}  // namespace
