/*
 * Builds decks from server answers and checks names, sums, orders and updates across decks. The
 * constructor that takes an id reads the arena king's differently shaped answer; the other reads a
 * list under Groups. Sums and stars depend on the static tables of OwnedTest, and some tests also
 * set the Player hooks that tell contract cards apart.
 */
#include "data/player/UserCardGroups.h"

#include "core/LanguageSystem.h"
#include "data/player/OwnedTest.h"
#include "data/player/UserCards.h"

class UserCardGroupsTest : public OwnedTest {
 protected:
  // Dereferences the lookup, so the key has to be in the language table.
  static std::string Name(std::string_view key) {
    return *LanguageSystem::Instance().IDTable().GetUIString(key);
  }
};

TEST_F(UserCardGroupsTest, DecksWithoutANameGetOne) {
  // Deck 1 is the one that defends, deck 3 has a type that is dropped, and the bare 7 is no deck.
  // That leaves 3 in total and 2 of the player's own.
  const UserCardGroups decks(Json::Parse(R"({"Groups": [
    {"GroupId": "1", "Name": "", "Type": "1"},
    {"GroupId": "2", "Name": "", "Type": "0"},
    {"GroupId": "3", "Name": "", "Type": "2"},
    {"GroupId": "4", "Name": "A"},
    7
  ]})"));
  EXPECT_EQ(decks.TotalGroupNums(), 3);
  EXPECT_EQ(decks.UserGroupNums(), 2);
  EXPECT_EQ(decks.GetUserCardGroupIDs(), (Ids{"2", "4"}));
  EXPECT_EQ(decks.GetDefenseGroup()->Name(), Name("对战卡组"));
  EXPECT_EQ(decks.GetUserCardGroup("2")->Name(), Name("第一卡组"));
  EXPECT_EQ(decks.GetUserCardGroup("4")->Name(), "A");
  EXPECT_FALSE(decks.GetUserCardGroup("3"));
  EXPECT_FALSE(decks.GetUserCardGroup(""));
  // The deck that defends counts here too: three exist, so the fourth name is next.
  EXPECT_EQ(decks.NextAvailableName(), Name("第四卡组"));
}

TEST_F(UserCardGroupsTest, NamesEndAtTwenty) {
  Json list = Json::Array();
  // Ids are sent as numbers here but looked up as text.
  for (int i = 1; i <= 21; ++i) list.push(Json::Object({{"GroupId", i}, {"Name", ""}}));
  const UserCardGroups decks(Json::Object({{"Groups", list}}));
  EXPECT_EQ(decks.GetUserCardGroup("20")->Name(), Name("cardGroundName20"));
  EXPECT_EQ(decks.GetUserCardGroup("21")->Name(), "");
  // Names exist for 1 to 20; just outside that range the result is empty.
  EXPECT_EQ(UserCardGroups::CardGroupName(0), "");
  EXPECT_EQ(UserCardGroups::CardGroupName(21), "");

  const UserCardGroups none(Json{});
  EXPECT_EQ(none.TotalGroupNums(), 0);
  EXPECT_FALSE(none.hasDefenseGroup());
}

TEST_F(UserCardGroupsTest, ADeckSumsUpItsCards) {
  const UserCardGroups decks(Json::Parse(R"({"Groups": [{"GroupId": "1", "UserCardInfo": [
    {"UserCardId": "1", "CardId": "9", "Level": 1, "AddAtk": "-5", "AddHp": 7, "SkillNew": "3"},
    {"UserCardId": "2", "CardId": "101", "Level": 9, "AddAtk": 4, "Evolution": 1, "SkillNew": "3"},
    {"UserCardId": "3", "CardId": "4711", "Level": 1, "AddAtk": 1000, "SkillNew": "3"},
    ""
  ], "UserRuneInfo": [""]}]})"));
  // Card 9 gives 20 at level 1 and its -5 is left out; card 101 has no attack at level 9 and gives
  // just its 4; card 4711 is not in the table, so its 1000 does not count.
  EXPECT_EQ(decks.GetAttack("1"), 20 + 4);
  // Card 9 has 200 at level 1 and 7 added; the other two give nothing.
  EXPECT_EQ(decks.GetEnergy("1"), 207);
  // Card 101 has evolved and costs its EvoCost of 2 instead of 8.
  EXPECT_EQ(decks.GetCost("1"), 5 + 2);
  EXPECT_EQ(decks.GetCost("7"), 0);
  EXPECT_EQ(decks.GetUserCardGroup("1")->UserCardsNum(), 3);
  EXPECT_EQ(decks.GetUserCardGroup("1")->GetUserRuneIDs(), Ids());
  EXPECT_EQ(decks.GetUserCardGroup("1")->MaxStar(), 5);
  EXPECT_EQ(decks.GetUserCardGroup("1")->MaxRace(), 1) << "the first of equal ones";
  EXPECT_FALSE(decks.GetUserCardGroup("1")->HaveNullSkillNew());
  EXPECT_TRUE(UserCardGroup(Json::Parse(R"({"UserCardInfo": [{"CardId": "9"}]})")).HaveNullSkillNew());
}

TEST_F(UserCardGroupsTest, CardsOfAllDecks) {
  const Json answer = Json::Parse(R"({"Groups": [
    {"GroupId": "1", "UserCardInfo": [{"UserCardId": "1", "CardId": "9", "Level": 2, "WashTime": 0},
                                      {"UserCardId": "5", "CardId": "10001", "Level": 0}],
     "UserRuneInfo": [{"UserRuneId": "71", "RuneId": "500", "Level": 1}]},
    {"GroupId": "2", "UserCardInfo": [{"UserCardId": "2", "CardId": "101", "Level": 1},
                                      {"UserCardId": "1", "CardId": "9", "Level": 2, "WashTime": 0}],
     "UserRuneInfo": [{"UserRuneId": "72", "RuneId": "20", "Level": 3}]}
  ]})");
  UserCards cards;
  cards.SetData(Json::Parse(R"({"Cards": [{"UserCardId": "5", "CardId": "10001"}]})"));
  Player::Current().Cards = [&] { return &cards; };
  Player::Current().HasDecks = [] { return true; };
  UserCardGroups decks(answer);

  // No order has been chosen yet, and until then the list is empty.
  EXPECT_EQ(decks.GetUserCardIDs(), Ids());
  decks.SetCardsSortType(CardSortType::OrderByGetTime);
  // Attacks are 10, 12 and 30 by level; card 1 stands in both decks but is listed once.
  EXPECT_EQ(decks.GetUserCardIDs(), (Ids{"5", "2", "1"})) << "by attack, contracts too";
  decks.SetRunesSortType(RuneSortType::OrderByStar);
  EXPECT_EQ(decks.GetUserRuneIDs(), (Ids{"72", "71"}));
  EXPECT_TRUE(decks.IsInOneGroupForCard("5"));
  EXPECT_FALSE(decks.IsInOneGroupForCard("6"));
  EXPECT_TRUE(decks.IsInOneGroupForRune("71"));
  EXPECT_EQ(decks.GetUserCardGroup("1")->GetUserCardIDs(true), Ids{"5"});
  EXPECT_EQ(decks.GetUserCardGroup("1")->GetUserCardIDs(false), Ids{"1"});

  // A card that grows does so in each deck, once.
  decks.UpdateCard("1", "77");
  decks.UpdateCard("1", 3, 50);
  decks.UpdateRune("71", 4, 150);
  for (const char* deck : {"1", "2"}) {
    const UserCardInfo card = decks.GetUserCardGroup(deck)->GetUserCardInfo("1");
    EXPECT_EQ(card.SkillNew(), "77");
    // It was 0 and rises by one, although the card is in two decks.
    EXPECT_EQ(card.WashTime(), 1);
    EXPECT_EQ(card.Level(), 3);
  }
  EXPECT_EQ(decks.GetUserRuneInfo("71").Level(), 4);
}

TEST_F(UserCardGroupsTest, TheArenaKingsDecks) {
  const Json answer = Json::Parse(R"({
    "1": {"GroupId": "31", "Name": "Kings", "UserCardIds": "8_6_7", "UserRuneIds": "", "UserRuneInfo": "10_20",
          "UserCardInfo": {"7": {"UserCardId": "7", "CardId": "12", "NewSkill": "5", "Wash": "2"},
                           "8": {"UserCardId": "8", "CardId": "9"}}},
    "2": {"GroupId": "32", "Type": "2"}
  })");
  // A plain copy might share its data with the original, so a deep clone is needed to notice
  // changes.
  const Json before = answer.clone();
  const UserCardGroups decks("31", answer);
  EXPECT_TRUE(decks.IsArenaking());
  EXPECT_EQ(decks.DefaultGroup, "31");
  EXPECT_EQ(decks.TotalGroupNums(), 1);

  const auto deck = decks.GetUserCardGroup("31");
  // The order is that of UserCardIds, 8_6_7; 6 has no card info and is left out.
  EXPECT_EQ(deck->GetUserCardIDs(false), (Ids{"8", "7"}));
  EXPECT_EQ(deck->MaxStar(), 4);
  const UserCardInfo card = deck->GetUserCardInfo("7");
  // The answer names no level; this card counts as level 15, and rune 20 below stands at the last
  // table entry, 150.
  EXPECT_EQ(card.Level(), 15);
  EXPECT_EQ(card.SkillNew(), "5");
  EXPECT_EQ(card.WashTime(), 2);
  EXPECT_EQ(deck->UserRuneIds(), "10_20");
  EXPECT_EQ(deck->GetUserRuneIDs(), (Ids{"10", "20"}));
  EXPECT_EQ(decks.GetUserRuneInfo("20").Exp(), 150);
  EXPECT_EQ(answer, before);
}

TEST_F(UserCardGroupsTest, ANewDeckIsEmpty) {
  const UserCardGroup deck(Json{}, 3);
  EXPECT_EQ(deck.Index, 3);
  EXPECT_EQ(deck.Name(), "");
  EXPECT_EQ(deck.MaxRace(), 1);
  EXPECT_EQ(deck.CampNum().text(), "");
  EXPECT_EQ(deck.UserCardsNum(), 0);
}

TEST_F(UserCardGroupsTest, SomeLevelOpensTheDeckThatDefends) {
  Player::Current().Level = [] { return 14; };
  EXPECT_FALSE(UserCardGroups::defenseGroupActive());
  Player::Current().Level = [] { return 15; };
  EXPECT_TRUE(UserCardGroups::defenseGroupActive());
}
