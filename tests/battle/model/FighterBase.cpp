/*
 * Checks the model of one side of a battle: its cards by area, its runes, its hit points and the
 * player's picks. A test begins a battle from a JSON answer, changes the side through calls such
 * as MoveCard or AddBuff, and often compares its rows as strings of UUIDs. Messages are announced
 * with ExpectLogged before the call that logs them. Two tests also count callbacks, since a
 * refused call must still answer its caller.
 */
#include "battle/BattleTest.h"
#include "data/static/CardDataBase.h"
#include "data/static/RuneDataBase.h"

namespace {

class BattleSide : public BattleTest {
 protected:
  // An empty slot prints as "-" and a space follows each entry, so rows can be joined and a filled
  // row ends in a space.
  static std::string Ids(const FighterBase::Row& row) {
    std::string ids;
    for (const auto& card : row) ids += (card ? card->UUID() : "-") + " ";
    return ids;
  }
  FighterBase::CardData& Card(const char* uuid) const { return *Me().GetCard(uuid); }
  void Move(const char* uuid, Area area) { Me().MoveCard(&Card(uuid), area, true, {}); }
};

// The answer offers HeroHP 300, surplusHP 500 and one remaining use. Stage ignores these and
// starts with 1000 and full uses, Realtime takes 300 and the one use, and both PVE kinds take 500
// but get full uses.
TEST_F(BattleSide, WhatIsCarriedOverDependsOnTheKind) {
  const int full = RuneDataBase::Instance().GetRuneForID("2")->SkillTimes();
  for (auto [type, hp, uses] : {std::tuple{Type::Stage, 1000, full},
                                {Type::Realtime, 300, 1},
                                {Type::PVE, 500, full},
                                {Type::PVERecord, 500, full}}) {
    Begin(Answer(R"({"AttackPlayer": {"HeroHP": "300", "surplusHP": 500,
                     "Runes": [{"UUID": "atk_rune_1", "RuneId": 2, "RemainSkillTimes": 1}]}})"),
          type);
    EXPECT_EQ(Me().HP, hp);
    EXPECT_EQ(Me().HPMax(), 1000);
    EXPECT_EQ(Me().GetRune("atk_rune_1")->RemainSkillTimes(), uses);
    Close();
  }
}

// "nobody" matches no card and leaves no gap in its row. Figures may come as strings or fractions:
// "20" reads as 20, and 2.9 is cut to 2.
TEST_F(BattleSide, ASnapshotKeepsItsFigures) {
  Begin(Answer(R"({"AttackPlayer": {
    "PrepareCards": [{"UUID": "nobody"}, {"UUID": "atk_3", "HP": 30, "Wait": 1, "Attack": 3}],
    "StageCards": [{"UUID": "atk_2", "HP": "20", "Wait": 0, "Attack": 2.9, "buff": [1104]}],
    "CemeteryCards": [{"UUID": "atk_1", "HP": 0, "Wait": 0, "Attack": 1}]}})"));
  EXPECT_EQ(Ids(Me().WaitingCards()) + Ids(Me().BattleCards()) + Ids(Me().DeadCards()), "atk_3 atk_2 atk_1 ");
  EXPECT_EQ(Card("atk_3").currWait, 1);
  EXPECT_EQ(std::pair(Card("atk_2").currHP, Card("atk_2").currATK), std::pair(20, 2));
  EXPECT_FALSE(Card("atk_2").buffVFXsCache);
  EXPECT_EQ(Him().GetCard("def_1")->status(), Area::Instock);
}

TEST_F(BattleSide, OddCardsAreToldOf) {
  ExpectLogged("战斗数据中存在空卡");
  ExpectLogged("卡牌模板ID 424242 未找到");
  Begin(Answer(
      R"({"AttackPlayer": {"Cards": [{"UUID": null}, {"UUID": "a", "CardId": 1, "Race": 0, "NewSkill1": "77"},
    {"UUID": "b", "CardId": 424242, "Race": 4, "SkillNew": "88", "HP": 1e12}]}})"));
  const CardData& proto = *CardDataBase::Instance().GetCardForID("1");
  // Race 0 gives way to the template's race, while 4 is kept. Card b has no template, so its name
  // adds nothing here.
  EXPECT_EQ(Card("a").Race + Card("b").Race + Card("b").Name(), proto.Race() + "4");
  // 1e12 does not fit an int and is clamped, not wrapped.
  EXPECT_EQ(Card("b").currHP, std::numeric_limits<int>::max());
  EXPECT_EQ(Card("a").GetSpellInSlot(1), "77");
  EXPECT_EQ(Card("a").GetSpellInSlot(2), proto.LockSkill1());
  EXPECT_EQ(Card("a").GetSpellInSlot(3), proto.LockSkill2());
  EXPECT_EQ(Card("b").GetSpellInSlot(1) + Card("b").GetSpellInSlot(4) + Card("b").GetSpellInSlot(5), "88");
  EXPECT_FALSE(Me().GetCard(""));
}

TEST_F(BattleSide, RowsKeepTheirGapsUntilTheyAreTidied) {
  Begin(Answer());
  for (const char* uuid : {"atk_1", "atk_2", "atk_3"}) Move(uuid, Area::Fighting);
  Move("atk_2", Area::Cemetery);
  Move("atk_1", Area::Cemetery);
  EXPECT_EQ(Me().LastDeadCard(), &Card("atk_1"));
  Move("atk_1", Area::Fighting);
  // The cards that left keep slots 0 and 1 open, so atk_1 returns to the end and not to its old
  // place.
  EXPECT_EQ(Ids(Me().BattleCards()), "- - atk_3 atk_1 ");
  EXPECT_EQ(Ids(Me().DeadCards()), "atk_2 ");
  // Null marks a gap in the row, yet a search for it must not find one.
  EXPECT_EQ(Me().GetBattleCardIndex(nullptr), -1);
  Me().TidyCard({});
  EXPECT_EQ(Ids(Me().BattleCards()), "atk_3 atk_1 ");

  int done = 0;
  ExpectLogged("Card has already in Fighting");
  ExpectLogged("Card not found!");
  // A card already in place and a null card change nothing, but both callbacks run; a caller
  // waiting for the move would otherwise hang.
  for (auto* card : {&Card("atk_3"), Me().GetCard("nobody")})
    Me().MoveCard(card, Area::Fighting, true, {Forever, [&] { ++done; }});
  StepFor(0.1);
  EXPECT_EQ(done, 2);
  EXPECT_EQ(Ids(Me().BattleCards()), "atk_3 atk_1 ");
}

TEST_F(BattleSide, ACardThatChangesSidesStaysItsOwners) {
  Begin(Answer(R"({"AttackPlayer": {"season_buffs": [5]}, "DefendPlayer": {"season_buffs": [5]}})"));
  FighterBase::CardData& card = Card("atk_1");
  Move("atk_1", Area::Fighting);
  card.currHP = 1;
  card.AddBuff({.buffId = 1, .effect = 5, .stack = 2});
  Card("atk_2").AddBuff({.buffId = 1, .effect = 5, .stack = 10});
  Card("atk_2").AddBuff({.buffId = 2, .effect = 6, .stack = 100});
  card.currOpponent()->MoveCard(&card, Area::Fighting, false, {});
  EXPECT_EQ(Ids(Me().BattleCards()) + Ids(Him().BattleCards()), "- atk_1 ");
  EXPECT_TRUE(card.currOpponent() == &Me() && !Him().GetCard("atk_1"));
  EXPECT_EQ(card.currHP, 1);

  EXPECT_EQ(card.ChangeBuffStack(1, 1)->stack, 3);
  EXPECT_FALSE(card.ChangeBuffStack(2, 1) || card.RemoveBuff(2));
  for (UnseenSide* side : {&Me(), &Him()}) {
    for (int effect : {5, 6}) side->CalcSeasonBuffStat(effect);
  }
  // Stacks count for the owner: 3 on atk_1 plus 10 on atk_2 make 13, though atk_1 now stands in
  // the opponent's row. Effect 6 is not among the season_buffs, so its 100 stacks leave no entry.
  EXPECT_EQ(Me().stats, (std::map<int, int>{{5, 13}}));
  EXPECT_EQ(Him().stats, (std::map<int, int>{{5, 0}}));

  // A second entry for a known UUID leaves the current HP and buffs alone. The move to Waiting
  // then restores 100, not the 5 given here.
  Me().AddCard(Json::Parse(R"({"UUID": "atk_1", "CardId": "1", "HP": 5, "Wait": 4})"));
  EXPECT_TRUE(card.currHP == 1 && card.dictBuffs.size() == 1);
  Move("atk_1", Area::Waiting);
  EXPECT_EQ(std::pair(card.currHP, card.currWait), std::pair(100, 4));
  EXPECT_EQ(Ids(Him().BattleCards()), "- ");
}

TEST_F(BattleSide, OnlyReadyCardsOfThePlayerArePicked) {
  Begin(Answer());
  Move("atk_3", Area::Waiting);
  Him().MoveCard(Him().GetCard("def_1"), Area::Waiting, true, {});
  EXPECT_FALSE(Me().hasActiveWaitingCard() || Him().hasActiveWaitingCard());
  Pick({"atk_2", "atk_1"});

  int done = 0;
  const Callback<> count{Forever, [&] { ++done; }};
  for (const char* refused : {"atk_3", "atk_1", "nobody"}) {
    ExpectLogged(fmt::format("Card {} not in waiting", refused));
    Me().CardSimulateEnter(refused, count);
  }
  ExpectLogged("Card atk_3 not inwaiting");
  Me().CardSimulateExit("atk_3", count);
  Him().CardSimulateEnter("def_1", count);
  Me().CardSimulateExit("atk_2", count);
  // Three refused entries, two exits and the opponent's entry make six answers, with no step of
  // time between.
  EXPECT_EQ(done, 6);
  EXPECT_EQ(Me().ManualBattleCards() + Him().ManualBattleCards(), "atk_1,");

  Me().ChangeWaitForAll(-5);
  Me().ManagedCardEnter({});
  EXPECT_EQ(Me().ManualBattleCards(), "atk_3,atk_2,atk_1,");
}

TEST_F(BattleSide, AWaitThatASkillHasRaisedOutlastsAMove) {
  // The battle is decided: the raises add up. It goes on: the answer's list tells the wait.
  for (auto [win, waits] : {std::pair{1, "5 8 0"}, {0, "6 6 0"}}) {
    Begin(Answer(fmt::format(R"({{"Win": {}}})", win)));
    window->RecordPlayer->Play(Json::Parse(
        R"([{"Round": 2, "isAttack": true, "Opps": [{"Opp": 1025, "UUID": "def_3", "Value": "3"}]}])"));
    window->RecordPlayer->CardMessage(
        {}, Json::Parse(R"([{"UUID": "def_3", "Wait": 6}, {"UUID": "def_1", "Wait": 9}])"));
    std::vector<int> seen;
    // def_3 is reset twice. In the decided battle the raise of 3 gives 5, then 8; in the other the
    // listed 6 holds both times. def_1 was not raised, so its listed 9 is ignored.
    for (const char* uuid : {"def_3", "def_3", "def_1"}) {
      if (seen.size() < 2) ExpectLogged("raised the wait of card def_3");
      Him().GetCard(uuid)->Reset();
      seen.push_back(Him().GetCard(uuid)->currWait);
    }
    EXPECT_EQ(fmt::format("{} {} {}", seen[0], seen[1], seen[2]), waits);
    Close();
  }
}

}  // namespace
