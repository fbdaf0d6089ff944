/*
 * Has the referee fight battles and checks the records, the outcomes and what the game keeps of
 * them. A Spectator rebuilds both sides from the recorded actions alone, so that its picture can
 * be held against the referee's after each round. The fixture gives each test a Game of its own
 * and helpers that fight a series or send a request. The later tests go beyond the fight itself,
 * to picks by hand, rewards, and cards or runes taken from the player.
 */
#include "sample/battle/Referee.h"

#include <gtest/gtest.h>

#include <set>

#include "sample/battle/Battles.h"
#include "sample/world/Belongings.h"
#include "sample/world/Lists.h"

using namespace sample;

namespace {

// Follows a record as a client would: it knows the actions and nothing of the rules.
class Spectator {
 public:
  // Only the hit points are set at once. The cards go into a store by id and join a side when an
  // action moves them there, so a card the record forgets to move is missing from the comparison.
  explicit Spectator(const Json& answer) {
    for (const char* name : {"AttackPlayer", "DefendPlayer"}) {
      sides[answer[name]["UUID"].text()].hp = static_cast<int>(answer[name]["HP"].integer());
      for (const Json card : answer[name]["Cards"]) records_[card["UUID"].text()] = card;
    }
  }

  // Applies one action. The operations handled here touch separate things, and the changes are
  // added to what earlier actions left, so actions must come in the record's order and each just
  // once.
  void Watch(const Json& action) {
    const int opcode = static_cast<int>(action["Opp"].integer());
    const int value = static_cast<int>(action["Value"].integer());
    const std::string uuid = action["UUID"].text(), target = action["Target"][0].text();
    opcodes.insert(opcode);
    if (opcode == 2000) casts.insert(action["Extra"]["spell_id"].integer());
    if (opcode == 1015) Move(uuid, value);
    if (opcode == 1020) Card(target).attack += value;
    if (opcode == 1022) sides[target].hp += value;
    // The value comes in two forms: a text whose number follows its first six characters adds to
    // the shield, and a plain number changes the hit points.
    if (opcode == 1040 && action["Value"].isText())
      Card(target).shield += std::stoi(action["Value"].text().substr(6));
    if (opcode == 1040 && action["Value"].isNumber()) Card(target).hp += value;
    // A card may not get the same buff twice, nor lose or use one that it does not have.
    if (opcode == 5001) EXPECT_TRUE(buffs_.emplace(uuid, value).second);
    if (opcode == 5002) EXPECT_TRUE(buffs_.erase({uuid, value}));
    if (opcode == 5003) EXPECT_TRUE(buffs_.contains({uuid, value}));
    // 1021 without a target shortens or lengthens the wait of all waiting cards on both sides, and
    // never below 0: a wait of 1 changed by -2 becomes 0.
    for (auto& [name, side] : sides) {
      for (Standing::Card& card : side.waiting)
        if (opcode == 1021 && (target.empty() || target == card.uuid))
          card.wait = std::max(0, card.wait + value);
      // Closes the gaps that Move has left. Until then later cards keep their places in the row.
      if (opcode == 1060)
        for (auto* row : {&side.waiting, &side.fighting})
          std::erase_if(*row, [](const Standing::Card& card) { return card.uuid.empty(); });
    }
  }

  std::map<std::string, Standing> sides;
  std::set<std::int64_t> opcodes, casts;

 private:
  Standing::Card& Card(const std::string& uuid) {
    // The first three letters of an id name its side, as in def_1.
    auto& row = sides[uuid.substr(0, 3)].fighting;
    // For a card that is not in the row, find gives the end and at throws, so a wrong record fails
    // instead of changing some other card.
    return row.at(std::ranges::find(row, uuid, &Standing::Card::uuid) - row.begin());
  }

  void Move(const std::string& uuid, int area) {
    Standing& side = sides[uuid.substr(0, 3)];
    std::erase_if(side.dead, [&](const Standing::Card& card) { return card.uuid == uuid; });
    // A card that leaves a row is blanked, not erased, because its neighbours may only close up at
    // 1060; the dead have no such places and are erased above.
    for (auto* row : {&side.waiting, &side.fighting})
      for (Standing::Card& card : *row)
        if (card.uuid == uuid) card = {};
    const auto figure = [&](const char* name) { return static_cast<int>(records_.at(uuid)[name].integer()); };
    auto& row = area == 2 ? side.waiting : area == 3 ? side.fighting : side.dead;
    // The card arrives with the figures of the record, so what it lost or gained before does not
    // follow it.
    row.push_back({uuid, figure("HP"), figure("Attack"), 0, figure("Wait")});
  }

  std::map<std::string, Json> records_;
  std::set<std::pair<std::string, int>> buffs_;
};

struct SampleReferee : testing::Test {
  // The seeds are fixed, from 0 to 99, and each also names the rival, so the same deck and level
  // give the same count on every run.
  int WinsOf100(const Json& deck, int level) {
    int wins = 0;
    for (unsigned seed = 0; seed < 100; ++seed) {
      Referee referee(game, deck, Rival(game, std::to_string(seed), level), seed);
      referee.PlayOut();
      wins += referee.win() == 1;
    }
    return wins;
  }

  Json Ask(const std::string& operation, Fields fields = {}, Fields query = {}) {
    return game.Perform({operation, std::move(fields), std::move(query)})["data"];
  }

  // All actions of a record, whatever rounds they stand in.
  static void Gather(std::string& actions, const Json& answer) {
    // The round's number goes before each action, so a battle told in many answers gives the same
    // text as one told in a single answer.
    for (const Json round : answer["Battle"])
      for (const Json action : round["Opps"]) actions += round["Round"].text() + action.dump();
  }

  Game game{"sample/answers"};
};

}  // namespace

TEST_F(SampleReferee, RecordsTellWhatHasHappened) {
  std::set<std::int64_t> opcodes, casts;
  for (unsigned seed = 0; seed < 300; ++seed) {
    SCOPED_TRACE(seed);
    // Seed 60 gives 7_43_11_1_6_10002: the first three cards change at different paces, so that
    // 300 seeds bring many different decks together.
    const std::string cards =
        fmt::format("{}_{}_{}_1_6_10002", 1 + seed % 54, 1 + seed * 7 % 54, 1 + seed / 6);
    Referee referee(game, Rival(game, "Listed", 40, cards, std::to_string(1 + seed % 16)),
                    Rival(game, std::to_string(seed), 15 + seed % 30), seed);
    referee.PlayOut();
    const Json answer = referee.Answer("1");
    ASSERT_EQ(answer["Battle"].size(), referee.rounds().size());

    Spectator spectator(answer);
    for (const Referee::Round& round : referee.rounds()) {
      // Rounds count from 1 and the array from 0; the odd rounds are the attacker's.
      const Json played = answer["Battle"][round.number - 1];
      ASSERT_EQ(played["Round"].integer(), round.number);
      ASSERT_EQ(played["isAttack"].flag(), round.number % 2 == 1);
      for (const Json action : played["Opps"]) spectator.Watch(action);
      ASSERT_TRUE(spectator.sides["atk"] == round.attacker && spectator.sides["def"] == round.defender)
          << round.number;
    }
    const Standing& loser = spectator.sides[answer["Win"].integer() == 1 ? "def" : "atk"];
    // A side loses by having no hit points or by having no card left, waiting or fighting.
    ASSERT_TRUE(loser.hp == 0 || (loser.waiting.empty() && loser.fighting.empty()));
    opcodes.merge(spectator.opcodes);
    casts.merge(spectator.casts);
  }

  // Rarer operations need not come in one battle, but all of these must have come somewhere in the
  // 300.
  for (const int opcode : {1050, 1103, 1104, 1107, 1109, 1111, 1116, 5003})
    EXPECT_TRUE(opcodes.contains(opcode)) << opcode;
  const std::set<int> unseen{105, 112, 115, 138};  // these only change a number
  // Unequal means that a skill was either cast or is listed as unseen, so a listed one that does
  // get cast fails as well.
  for (int skill = 101; skill <= 139; ++skill)
    EXPECT_NE(casts.contains(skill), unseen.contains(skill)) << skill;
  // For rune 1, the first id above 1010 must be at most 1015. Had it never been cast, the id of a
  // later rune would be found, from 1021 on.
  for (int rune = 1; rune <= 16; ++rune)
    EXPECT_LE(*casts.upper_bound(1000 + rune * 10), 1005 + rune * 10) << rune;
}

TEST_F(SampleReferee, ABetterDeckWinsMore) {
  // The deck as it stands is the measure for the weaker and the raised one below.
  const int asItIs = WinsOf100(PlayersDeck(game), 35);
  EXPECT_NEAR(asItIs, 50, 25);
  EXPECT_GT(WinsOf100(PlayersDeck(game), 20), 85);
  EXPECT_LT(WinsOf100(PlayersDeck(game), 60), 15);
  EXPECT_LT(WinsOf100(PlayersDeck(game, "50015_50016_50019_50020_50025", ""), 35), asItIs - 20);

  // Comes last, because set works through to the game's own cards and each later PlayersDeck has
  // them at level 15.
  for (Json card : game.Data("card.php?do=GetUserCards")["Cards"]) card.set("Level", 15);
  EXPECT_GT(WinsOf100(PlayersDeck(game), 35), asItIs + 10);
}

TEST_F(SampleReferee, AManualBattleWaitsForPicksAndIsReplayedAsItWasFought) {
  Json answer = Ask("arena.php?do=FreeFight", {{"isManual", "1"}, {"Competitor", "1003"}});
  const std::string id = answer["BattleId"].text();
  const auto turn = [&](const char* manual, const std::string& stage) {
    return Ask("arena.php?do=FreeFightManual", {{"manual", manual}, {"battleid", id}, {"stage", stage}});
  };
  Spectator spectator(answer);
  std::string fought;
  // Each answer brings only new rounds, so it must be watched exactly once, before the next one
  // replaces it.
  const auto watch = [&] {
    Gather(fought, answer);
    for (const Json round : answer["Battle"])
      for (const Json action : round["Opps"]) spectator.Watch(action);
  };
  const Standing& mine = spectator.sides["atk"];
  // Three answers are watched here, each before the turn that follows it, and the fourth just
  // below.
  for (int passed = 0; passed < 3; ++passed, answer = turn("1", "")) watch();
  watch();
  ASSERT_EQ(answer["Win"].integer(), 0);
  EXPECT_TRUE(answer["Battle"][answer["Battle"].size() - 1]["isAttack"].flag());
  // Empty picks bring no card in, even though some are ready by now.
  EXPECT_TRUE(mine.fighting.empty());

  // A card of the other side cannot be picked. The call throws, so the answer stays as it was.
  EXPECT_THROW(turn("1", "def_1,"), Complaint);
  // Taken as a copy, since watching the next answer changes the row it stands in.
  const Standing::Card ready = mine.waiting.at(0);
  ASSERT_EQ(ready.wait, 0);
  answer = turn("1", ready.uuid + ",");
  EXPECT_EQ(answer["Battle"][0]["Opps"][0]["UUID"].text(), ready.uuid);
  EXPECT_EQ(answer["Battle"][0]["Opps"][1]["Opp"].integer(), 1060);  // and no other has entered
  watch();
  // With manual at 0 the battle is fought to its end without further picks.
  answer = turn("0", "");
  watch();
  ASSERT_NE(answer["Win"].integer(), 0);
  // Compared but not watched, or the last rounds would stand in the text twice.
  EXPECT_EQ(turn("0", ""), answer) << "for a client that has not got it";

  const Json newest = Ask("record.php?do=GetFightRecord")["FightRecords"][1];
  EXPECT_EQ(newest["NickName"].text(), "Ivy");
  EXPECT_EQ(newest["IsWin"].flag(), answer["Win"].integer() == 1);
  EXPECT_EQ(newest["Url"].text(), "record.php?do=GetBattle&id=" + id);
  // The cards are changed after the battle, so a replay that fought it anew from the present cards
  // would differ.
  for (Json card : game.Data("card.php?do=GetUserCards")["Cards"]) card.set("Level", 0);
  std::string replayed;
  Gather(replayed, Ask("record.php?do=GetBattle", {}, {{"id", id}}));
  EXPECT_EQ(replayed, fought);
}

TEST_F(SampleReferee, AModeHearsOfTheEnd) {
  const Request request{"boss.php?do=GetFightData", {}};
  Call call{request, game, Json::Object(), game.player()};
  const std::int64_t coins = call.player.Amount("Coins");
  Json boss = Rival(game, "Boss", 60, "36_48_12", "");
  // Two cards cannot bring down a million hit points in 12 rounds, so the battle must end by its
  // last round and be lost.
  boss.set("HP", 1'000'000);
  std::vector<Verdict> verdicts;
  // Called at the end of a battle; the award it returns goes to the player and into the answer.
  const auto end = [&](Call& last, const Verdict& verdict) {
    verdicts.push_back(verdict);
    return Reward(last.game, 70, 5);
  };
  Fight(call, {.attacker = PlayersDeck(game, "50005_50001", ""),
               .defender = boss,
               .end = end,
               .lastRound = 12,
               .scene = "C"});
  ASSERT_EQ(verdicts.size(), 1u);
  EXPECT_FALSE(verdicts[0].won);
  EXPECT_LE(verdicts[0].rounds, 12);
  EXPECT_GT(verdicts[0].defender.hpLost, 0);
  EXPECT_EQ(verdicts[0].attacker.dead.at(0), "50005");
  EXPECT_EQ(call.player.Amount("Coins"), coins + 70);
  EXPECT_EQ(call.answer["data"]["ExtData"],
            Json::Parse(R"({"FightScenes": "C", "Award": {"Coins": 70, "Exp": 5}})"));

  // An opponent without cards loses at once, even in a manual battle, and the end is still
  // reported.
  Fight(call, {.defender = Rival(game, "Nobody", 1, "", ""), .end = end, .manual = true});
  EXPECT_EQ(call.answer["data"]["defCardEmpty"].text(), "1");
  EXPECT_TRUE(verdicts.at(1).won);
}

TEST_F(SampleReferee, AwardsOfEveryTypeArrive) {
  const Player player = game.player();
  // Kept as plain numbers, because player goes on reading the game's present amounts.
  const std::int64_t cash = player.Amount("Cash"), coins = player.Amount("Coins");
  Give(game, Json::Array({Award(2, 30), Award(10, 3, 2), Award(10, 5), Award(7, 40, 20), Award(1001, 9)}));
  // One award may also come alone and with its numbers as texts.
  Give(game, Json::Parse(R"({"AwardType": "4", "AwardValue": "36", "CardNum": "2", "Level": "11"})"));
  EXPECT_EQ(GiveBonus(game, "Coins_60,Exp_4000,Rune_16,Prop_5&3,CardChip_40_2").size(), 5u);
  EXPECT_EQ(player.Amount("Cash"), cash + 30);
  EXPECT_EQ(player.Amount("Coins"), coins + 60);
  EXPECT_EQ(player.Amount("Level"), 33);
  EXPECT_EQ(player.Amount(AmountName(1001)), 9);
  EXPECT_EQ(CountItem(game, "3"), 4);
  // One from the award and three from the bonus; the 22 chips below are 20 and 2 in the same way.
  EXPECT_EQ(CountItem(game, "5"), 4);
  EXPECT_EQ(Chips(game)["40"].integer(), 22);
  EXPECT_TRUE(Find(game.Data("rune.php?do=GetUserRunes")["Runes"], "RuneId", "16"));
  EXPECT_EQ(OwnedCard(game, "51002")["Evolution"].integer(), 1);
  EXPECT_THROW(TakeItem(game, "3", 5), Refusal);
}

TEST_F(SampleReferee, WhatIsTakenLeavesAllDecks) {
  // The tower's deck is filled first, so that it too holds the card and the rune about to be
  // taken.
  game.Perform({"bosstower.php?do=SetUserCardGroup",
                {{"GroupType", "1"}, {"CardIds", "50001_50002"}, {"RuneIds", "60001"}}});
  TakeCard(game, "50002");
  TakeRune(game, "60001");
  EXPECT_THROW(TakeCard(game, "50002"), Refusal);
  EXPECT_EQ(PlayersDeck(game)["Cards"].size(), 7u);
  for (const char* decks : {"card.php?do=GetCardGroup", "seasonArena.php?do=GetUserGroupInfo",
                            "xenofront.php?do=GetCardGroup", "bosstower.php?do=Default"}) {
    const std::string kept = game.Data(decks).dump();
    // The neighbour must still be there, or a deck that was simply emptied would pass.
    EXPECT_NE(kept.find("50001"), std::string::npos) << decks;
    EXPECT_EQ(kept.find("50002"), std::string::npos) << decks;
    EXPECT_EQ(kept.find("60001"), std::string::npos) << decks;
  }
}
