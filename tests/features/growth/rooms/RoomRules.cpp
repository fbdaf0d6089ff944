/*
 * Pins down the rules behind the rooms with small tables: prices, the automatic choice and its
 * order, who may be target or material, and which skills a result names. The first tests call the
 * rules with bare numbers, without a client. The later ones use the fixture, because they need the
 * player's cards and the result window, and they reload the client's data before they look up a
 * card.
 */
#include "features/growth/rooms/RoomRules.h"

#include "RoomTour.h"

namespace growth {
namespace {

using Ids = std::vector<std::string>;

TEST(RoomRules, PricesAreCutInSinglePrecisionAndToTens) {
  struct Case {
    int star, bonus;
    std::vector<Feed> materials;
    std::int64_t price;
  };
  // The second case shows the single precision: 5 percent on 100 makes 105 on paper, but 100 *
  // 1.05f is slightly less, is cut to 104 and costs ten a point, 1040. In the third, 250 grows to
  // 252.5 and is cut to 252, hence 2520.
  const Case cases[] = {
      {3, 0, {{100, 5}, {40, 2}}, 640}, {5, 5, {{100, 5}}, 1040},
      {5, 1, {{250, 5}}, 2520},         {1, 0, {{23, 5}}, 40},
      {6, 0, {{100, 6}}, 1000},         {0, 0, {{100, 0}}, 120},
  };
  for (const Case& it : cases) EXPECT_EQ(calculateCardPrice(it.star, it.materials, it.bonus), it.price);
  const Feed runes[] = {{30, 1}, {45, 3}};
  EXPECT_EQ(calculateRunePrice(2, runes, 0), 900);
  EXPECT_EQ(calculateRunePrice(6, runes, 0), 3000);
}

TEST(RoomRules, TheAutomaticChoiceWastesLittle) {
  struct Case {
    std::int64_t need;
    std::vector<MaterialInfo> candidates;
    Ids chosen;
  };
  // The need may be passed by 9 but not by 10: 109 is taken for 100, while 60 + 50 = 110 is not,
  // so 30 follows 60. If nothing fits, the smallest is taken, unless nothing is needed. In the
  // last case the card ids decide: 8104 and 8199 stay out although 60 of 100 leaves room.
  const Case cases[] = {
      {100, {{150, "1", "a"}, {60, "1", "b"}, {50, "1", "c"}, {30, "1", "d"}}, {"b", "d"}},
      {100, {{109, "1", "a"}, {1, "1", "b"}}, {"a"}},
      {5, {{100, "1", "a"}, {20, "1", "b"}}, {"b"}},
      {0, {{20, "1", "a"}, {9, "1", "b"}, {1, "1", "c"}}, {"b"}},
      {0, {{20, "1", "a"}}, {}},
      {100, {{30, "8104", "a"}, {30, "8150", "b"}, {30, "8187", "c"}, {20, "8199", "d"}}, {"b", "c"}},
  };
  for (const Case& it : cases) EXPECT_EQ(ChooseMaterials(it.candidates, it.need, true), it.chosen);
}

TEST(RoomRules, CandidatesHaveAStrictOrderOnLongIds) {
  // Listed in the expected order, so comparing addresses gives the right answer for all 25 pairs;
  // a candidate never comes before itself, as sorting requires. 4294967297 is 2^32 + 1 and has to
  // precede 9, but cut to 32 bits it would be 1 and fall behind.
  const MaterialInfo ordered[] = {
      {1, "8009", "1"}, {90, "5", "2"}, {50, "", "3", 2}, {50, "", "4294967297", 1}, {50, "", "9", 1}};
  for (const MaterialInfo& x : ordered)
    for (const MaterialInfo& y : ordered) EXPECT_EQ(ComesFirst(x, y), &x < &y) << x.userID << " " << y.userID;
}

UserCardInfo Made(const char* kind, int level, bool evolved = false) {
  return UserCardInfo(Json::Object({{"UserCardId", fmt::format("{}0{}", kind, level)},
                                    {"CardId", kind},
                                    {"Level", level},
                                    {"Evolution", evolved ? 1 : 0},
                                    {"SkillNew", evolved ? "101" : ""}}));
}

TEST_F(RoomTour, RulesOfMaterials) {
  Reload();
  // Locked, the card may still be picked as a material but does not count as spare.
  Card("50025").SetLock(true);
  struct Case {
    const char* id;
    bool listed, spare;
  };
  for (const Case& it : {Case{"50026", true, true},
                         {"50021", true, true},
                         {"50017", true, false},
                         {"50025", true, false},
                         {"50013", false, false},
                         {"50036", false, false}}) {
    EXPECT_EQ(IsMaterial(Card(it.id), false), it.listed) << it.id;
    EXPECT_EQ(IsSpare(Card(it.id), false), it.spare) << it.id;
  }
  EXPECT_FALSE(IsMaterial(Card("50021"), true));
  EXPECT_FALSE(IsSpare(Made("10", 0), false)) << "four stars";

  // The same card passes with 3 as the last argument and fails with 2; level 9 fails even with 5.
  EXPECT_TRUE(IsEvolutionTarget(Made("6", 10), true, 3));
  EXPECT_FALSE(IsEvolutionTarget(Made("6", 10), true, 2) || IsEvolutionTarget(Made("6", 9), true, 5) ||
               IsEvolutionTarget(Made("8001", 10), true, 5) || IsEvolutionTarget(Made("6", 10), false, 5));
  EXPECT_FALSE(IsEvolutionMaterial(Made("6", 9), Card("106"), true, 5) ||
               IsEvolutionMaterial(Made("6", 10, true), Card("106"), true, 5) ||
               IsEvolutionMaterial(Card("50002"), Card("106"), false, 5));
  EXPECT_TRUE(IsEvolutionMaterial(Made("6", 0), Card("106"), false, 5));
  for (const auto& [target, universal] :
       {std::pair<const char*, Ids>{"6", {"6001", "6002", "6003"}}, {"49", {"6004"}}, {"52", {"6005"}}}) {
    for (const char* id : {"6001", "6002", "6003", "6004", "6005", "7"})
      EXPECT_EQ(SuitsRace(Made(id, 10), Made(target, 10)), std::ranges::count(universal, id) == 1)
          << target << " " << id;
  }
}

TEST_F(RoomTour, TheResultNamesOpenedSkillsAndKnowsTheCap) {
  Reload();
  // Heavy Hand opens at level 5 and Good Knots at 10. The starting level is not counted, so 5 to 9
  // opens nothing. From 9 to 15 Heavy Hand's place stays empty but its four blanks remain, and the
  // evolved card's further skill follows without a gap.
  EXPECT_EQ(OpenedSkills(Made("7", 0), 4, 10), "Heavy Hand    Good Knots");
  EXPECT_EQ(OpenedSkills(Made("7", 0), 5, 9), "");
  EXPECT_EQ(OpenedSkills(Made("7", 9, true), 9, 15), "    Good KnotsTrim the Wick");
  OpenWindow(&StrengthenResult::InitCard, "50003",
             {.exp = 18700, .preExp = 14100, .level1 = 9, .level2 = 10});
  Read("max");
  Done();
  // Announced before the window opens, because card 1 is not owned and the line is logged on the
  // way; the window must still close normally.
  ExpectLogged("userCard == null");
  OpenWindow(&StrengthenResult::InitCard, "1", {});
  Done();
}

}  // namespace
}  // namespace growth
