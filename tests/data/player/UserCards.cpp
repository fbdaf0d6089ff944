/*
 * Covers the player's cards from a single one up to sorted sets, a tournament's pool and the
 * albums. UserCards takes a server list through SetData and hands out ids in the chosen order; an
 * id then leads to its UserCardInfo. Costs, attack and experience come from the tables of
 * OwnedTest, so a card missing there behaves differently from a known one. Copies of a
 * UserCardInfo share their data, which is why a change through one shows in the others.
 */
#include "data/player/UserCards.h"

#include "data/player/CardsContainer.h"
#include "data/player/OwnedTest.h"
#include "data/player/UserCardAlbum.h"
#include "data/player/UserRuneAlbum.h"
#include "platform/values/Text.h"

class UserCardsTest : public OwnedTest {
 protected:
  // SetData wants the list under Cards, as the server sends it.
  static UserCards Filled(std::string_view list) {
    UserCards cards;
    cards.SetData(Json::Object({{"Cards", Json::Parse(list)}}));
    return cards;
  }
};

TEST_F(UserCardsTest, ACardReadsWhatTheServerSends) {
  const UserCardInfo card =
      Card(R"({"CardId": 9, "Level": "2", "AddAtk": "-5", "Lock": "1", "Evolution": "1"})");
  EXPECT_EQ(card.CardId(), "9");
  EXPECT_EQ(card.Level(), 2);
  EXPECT_EQ(card.AddAtk(), -5);
  EXPECT_TRUE(card.Lock());
  EXPECT_TRUE(card.Evolution());
  // AttackArray[2] is 30; the AddAtk of -5 is not part of the base.
  EXPECT_EQ(card.BaseAttack(), 30);
  // Card 9 takes an empty Skill from the defaults, which gives one empty tag and not none.
  EXPECT_EQ(card.GetTags(), Ids{""});

  // A contract card has evolved when it has learned a skill, whatever else is said.
  EXPECT_FALSE(Card(R"({"CardId": "10001", "Evolution": "1", "SkillNew": "0"})").Evolution());
  EXPECT_TRUE(Card(R"({"CardId": "10001", "Evolution": "0", "SkillNew": "7"})").Evolution());

  UserCardInfo nothing(Json("no card"));
  nothing.SetLock(true);
  EXPECT_FALSE(nothing);
  EXPECT_FALSE(nothing.Lock());
  EXPECT_EQ(nothing.Level(), -1);
}

TEST_F(UserCardsTest, AGrownCardIsTheSameForAllWhoShowIt) {
  const UserCardInfo shown = Card(R"({"CardId": "9", "Level": 1, "WashTime": "2"})");
  UserCardInfo grown = shown;
  // Sets skill and evolution and raises WashTime, here from 2 to 3.
  grown.UpdateCard("77", true);
  grown.UpdateCard(2, 19);
  grown.SetAddHp(30);
  EXPECT_TRUE(shown.Evolution());
  EXPECT_EQ(shown.SkillNew(), "77");
  EXPECT_EQ(shown.WashTime(), 3);
  EXPECT_EQ(shown.Level(), 2);
  EXPECT_EQ(shown.Exp(), 19);
  EXPECT_EQ(shown.AddHp(), 30);
}

TEST_F(UserCardsTest, ACardOfValuesTakesItsExperienceFromTheTable) {
  const UserCardInfo card(
      {.userCardId = "5", .baseCardId = "9", .level = 2, .isEvolution = true, .washTime = 4});
  EXPECT_TRUE(card.IsArenaking());
  EXPECT_TRUE(card.Evolution());
  // Level 2 finds ExpArray[2], which is 19; level 3 lies behind the three entries and gives 0.
  EXPECT_EQ(card.Exp(), 19);
  EXPECT_EQ(card.WashTime(), 4);
  EXPECT_EQ(UserCardInfo({.baseCardId = "9", .level = 3}).Exp(), 0);  // past the table
  EXPECT_EQ(UserCardInfo({.baseCardId = "4711", .level = 1}).Exp(), 0);
}

TEST_F(UserCardsTest, Orders) {
  // Each is named by its `UserCardId`.
  const UserCards cards = Filled(R"([
    {"UserCardId": "a", "CardId": "9", "Level": 1},
    {"UserCardId": "b", "CardId": "12", "Level": 1},
    {"UserCardId": "c", "CardId": "101", "Level": 2, "AddAtk": 100, "ContractCondition": "3"},
    {"UserCardId": "d", "CardId": "102", "Level": 0, "AddAtk": -50, "Evolution": 1, "ContractCondition": "12"},
    {"UserCardId": "e", "CardId": "4711", "Level": 9, "ContractCondition": "none"},
    {"UserCardId": "f", "CardId": "10001", "Level": 8, "AddAtk": 1}
  ])");
  using enum CardSortType;
  using enum ConstractSortType;
  // Sorts a copy, so the orders do not build on each other.
  auto plain = [&](CardSortType type) {
    UserCards sorted = cards;
    sorted.SetCardsSortType(type);
    return Text::Join(sorted.GetUserCardIDs(), "");
  };
  EXPECT_EQ(plain(OrderByGetTime), "abcdef");
  EXPECT_EQ(plain(OrderByAttack), "edfbac");  // f is above the table's levels; b before a: "12" is before "9"
  EXPECT_EQ(plain(OrderByHp), "efdbac") << "a and c differ by race";
  EXPECT_EQ(plain(OrderByCost), "edbacf");
  // Card e has the highest level, 9, yet comes first, because its CardId is not in the table.
  EXPECT_EQ(plain(OrderByLevel), "edbacf");
  EXPECT_EQ(plain(OrderById), "abcdef");

  // The flag sort gives the direction of the contract order, and cardSort that of the cards within
  // equal conditions.
  auto contract = [&](ConstractSortType type, CardSortType sortType, bool sort, bool cardSort) {
    UserCards sorted = cards;
    sorted.SetCardsSortType(OrderByLevel);
    sorted.SetConstractSortType(type, sortType, sort, cardSort);
    return Text::Join(sorted.GetUserCardIDs(), "");
  };
  EXPECT_EQ(contract(OrderByCards, OrderByAttack, true, false), "edabfc");   // f counts as of the last level
  EXPECT_EQ(contract(OrderByCards, OrderByAttack, false, false), "cfabde");  // equal ones stay ascending
  // Conditions are compared as numbers, 3 before 12; a missing one or the word none comes before
  // both.
  EXPECT_EQ(contract(OrderByCondition, OrderByLevel, true, false), "eabfcd");
  EXPECT_EQ(contract(OrderByCondition, OrderByLevel, true, true), "fabecd");
  EXPECT_EQ(contract(OrderByCondition, OrderByLevel, false, false), "dceabf");
}

TEST_F(UserCardsTest, ASetKeepsTheServersOrderAndCounts) {
  const UserCards cards = Filled(R"([
    {"UserCardId": "1", "CardId": "9", "Level": 1, "GodGraceCamp": 2},
    {"UserCardId": "2", "CardId": "101", "Level": 1, "EquipType": "1", "GodGraceCamp": "2"},
    {"UserCardId": "1", "CardId": "9", "Level": 2, "GodGraceCamp": 2},
    {"UserCardId": "3", "CardId": "20005"},
    {"UserCardId": "4", "CardId": "10001", "GodGraceCamp": 2}
  ])");
  // Card 1 keeps its first place though sent twice, and equipment is left out.
  EXPECT_EQ(cards.GetUserCardIDs(), (Ids{"1", "2", "4"}));
  // The later entry wins.
  EXPECT_EQ(cards.GetUserCardInfo("1").Level(), 2);
  EXPECT_FALSE(cards.GetUserCardInfo("2")) << "the hero wears it";
  EXPECT_FALSE(cards.GetUserCardInfo("3"));
  // Card 4 has the same camp but is a contract card, which this list leaves out.
  EXPECT_EQ(cards.getCardIDsByCamp(2), (Ids{"1", "2"}));
  EXPECT_EQ(cards.getCardIDsByCamp(7), Ids());
  EXPECT_EQ(cards.KingdomRaceNum(), 1);
  EXPECT_EQ(cards.ForestRaceNum(), 1);
  EXPECT_EQ(cards.HellRaceNum(), 0);
  EXPECT_EQ(cards.MaxStar(), 5);

  EXPECT_EQ(Filled("[]").UserCardsNum(), 0);
}

TEST_F(UserCardsTest, AnOrderFollowsChanges) {
  UserCards cards = Filled(R"([
    {"UserCardId": "1", "CardId": "9", "Level": 1},
    {"UserCardId": "2", "CardId": "9", "Level": 0},
    {"UserCardId": "3", "CardId": "12"}
  ])");
  cards.SetCardsSortType(CardSortType::OrderByLevel);
  // Card 3 was sent without a level; it is missing from the order until UpdateCard gives it one,
  // and the log says so.
  ExpectLogged("当前缺失卡牌: 12 等级");
  EXPECT_EQ(cards.GetUserCardIDs(), (Ids{"2", "1"}));

  cards.UpdateCard("3", 0, 0);
  cards.UpdateCard("2", 2, 19);
  EXPECT_EQ(cards.GetUserCardIDs(), (Ids{"3", "1", "2"}));

  IdList<UserCardInfo> kept;
  kept.Set("1", cards.GetUserCardInfo("1"));
  // Despite the name, what is passed is what remains.
  cards.RemoveCards(kept);
  EXPECT_EQ(cards.GetUserCardIDs(), Ids{"1"});
  EXPECT_TRUE(cards.SetCardLock("1", true));
  EXPECT_TRUE(cards.GetUserCardInfo("1").Lock());
  EXPECT_FALSE(cards.SetCardLock("2", true));
}

TEST_F(UserCardsTest, ContractCardsAreToldApartOnceDecksHaveCome) {
  const UserCards cards =
      Filled(R"([{"UserCardId": "1", "CardId": "10001"}, {"UserCardId": "2", "CardId": "9"}])");
  Player::Current().Cards = [&] { return &cards; };
  Player::Current().HasDecks = [] { return false; };
  // Before decks have come no card counts as a contract card, so both are in the other list.
  EXPECT_EQ(cards.GetUserContractCardIDs(true), Ids());
  EXPECT_EQ(cards.GetUserContractCardIDs(false), (Ids{"1", "2"}));

  Player::Current().HasDecks = [] { return true; };
  EXPECT_EQ(cards.GetUserContractCardIDs(true), Ids{"1"});
  EXPECT_EQ(cards.GetUserContractCardIDs(false), Ids{"2"});
}

TEST_F(UserCardsTest, ATournamentDealsCardsToPlaces) {
  CardsContainer pool;
  for (const char* id : {"101", "9", "12", "101"}) pool.AddCard(id, 1);
  EXPECT_EQ(pool.GetUserCardIDs(), (Ids{"0", "1", "2", "3"}));
  // Each wanted card takes the next free place with that CardId, so 101 gives 0 and then 3; 102 is
  // not in the pool and leaves an empty id.
  EXPECT_EQ(pool.GetUserCardIDs(Ids{"101", "101", "102", "9"}), (Ids{"0", "3", "", "1"}));
  EXPECT_EQ(pool.GetUserCardInfo("1").Exp(), 7);
  EXPECT_EQ(pool.GetAttack(), 12 + 20 + 20 + 12);
  EXPECT_EQ(pool.GetEnergy(), 4 * 200);
  EXPECT_EQ(pool.GetCost(), 8 + 5 + 5 + 8);

  EXPECT_EQ(pool.GetCardIdsToString(Ids{"1", "2"}), "9_12");
  EXPECT_EQ(pool.GetCardIdsToArray(Ids{"0", "", "2"}), (std::array<std::string, 7>{"101", "", "12"}));
  EXPECT_EQ(pool.GetCardIdsToArray(Ids(9, "1"))[6], "9") << "there are seven places";

  pool.UpdateCard("2", 0, 0);
  pool.SetCardsSortType(CardSortType::OrderByAttack);
  // At level 0 card 12 falls to an attack of 10, below the 12 of both 101.
  EXPECT_EQ(pool.GetUserCardIDs(), (Ids{"2", "0", "3", "1"}));
}

TEST_F(UserCardsTest, AlbumsCountNewStars) {
  UserCardAlbum cards(Json::Parse(R"({"CardIds": ["9", 12]})"));
  EXPECT_TRUE(cards.Contains("12"));
  for (const char* id : {"101", "101", "12", "4711"}) cards.AddNewCard(id);
  // Two from the start, then 101 once and 4711, which counts although no table knows it.
  EXPECT_EQ(cards.Count(), 4);
  EXPECT_EQ(cards.FourStarCount, 0) << "the album had it already";
  EXPECT_EQ(cards.FiveStarCount, 1);

  UserRuneAlbum runes(Json::Parse(R"({"RuneIds": {"0": "500", "1": "900"}})"));
  runes.AddNewRune("10");
  EXPECT_EQ(runes.Count(), 3);
  EXPECT_EQ(runes.FiveStarCount, 1);
  EXPECT_EQ(UserRuneAlbum(Json()).Count(), 0);
}
