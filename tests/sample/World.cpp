/*
 * Tests the game's world without a network: a Game is built from the folder of answers, operations
 * are performed or helpers called on it, and the answers or the stored data are examined. Json
 * taken from Data is a live view, so a value fetched before a deed shows its effect afterwards,
 * and numbers to compare with must be copied out first. The held time belongs to no Game, so tests
 * that set it give it back with HoldNow(0). The paths are relative and need the folder that holds
 * sample and src as working directory.
 */
#include <gtest/gtest.h>

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <regex>
#include <set>

#include "sample/Game.h"
#include "sample/Now.h"
#include "sample/Operations.h"
#include "sample/world/Belongings.h"
#include "sample/world/Deeds.h"
#include "sample/world/Keeping.h"
#include "sample/world/Newcomer.h"

using sample::Game;

namespace {

// Ids of a list's records, each of which must occur once.
std::set<std::string> Ids(const Json& list, const char* name) {
  std::set<std::string> ids;
  for (const Json each : list)
    EXPECT_TRUE(ids.insert(each[name].text()).second) << name << " " << each[name].text();
  // An empty list is a failure as well, since loops over it would check nothing.
  EXPECT_FALSE(ids.empty()) << name;
  return ids;
}

// Every id in "12_15_3" is one of the known ones.
void ExpectKnown(const std::set<std::string>& known, std::string ids, const std::string& where) {
  // Cuts the ids off from the front: "12_15_3" loses three characters and leaves "15_3". At the
  // last id end is npos, and npos + 1 would wrap to 0, erase nothing and loop for ever; so npos
  // itself is passed and erases the rest. An empty text names nothing and passes.
  for (std::size_t end = 0; !ids.empty(); ids.erase(0, end == ids.npos ? end : end + 1)) {
    end = ids.find('_');
    EXPECT_TRUE(known.contains(ids.substr(0, end))) << where << " names " << ids.substr(0, end);
  }
}

// What the pattern's group catches in the sources of a folder, comments aside.
std::set<std::string> NamedIn(const char* folder, const std::regex& pattern) {
  std::set<std::string> named;
  for (const auto& file : std::filesystem::recursive_directory_iterator(folder)) {
    if (!file.is_regular_file()) continue;
    std::ifstream source(file.path());
    for (std::string line; std::getline(source, line);) {
      const std::size_t quote = line.find('"');
      // A line is skipped when it has no quotation mark or when "//" stands before the first one.
      // Without "//" find gives npos, which is not smaller than quote, so the line is searched.
      // Matching goes line by line, so a name split over two lines is not found.
      if (quote == line.npos || line.find("//") < quote) continue;
      for (std::sregex_iterator each(line.begin(), line.end(), pattern), end; each != end; ++each)
        named.insert((*each)[1]);
    }
  }
  return named;
}

}  // namespace

TEST(SampleWorld, EveryAnswerCanBeRead) {
  const std::string folder = "sample/answers";
  Game game(folder);
  for (const auto& file : std::filesystem::recursive_directory_iterator(folder)) {
    if (!file.is_regular_file()) continue;
    // The path below the folder, less its last extension, is the name under which the game is
    // asked for the answer.
    const std::string operation = std::filesystem::relative(file.path(), folder).replace_extension();
    EXPECT_NO_THROW(EXPECT_TRUE(game.Answer(operation).isObject()) << operation) << operation;
  }
}

// Gathers operation names from the client's sources by pattern, so an operation newly used there
// is tested without being listed here. A name passes when Operations finds it or when a stored
// answer can be given.
TEST(SampleWorld, AnswersEveryOperationThatTheClientNames) {
  struct Kind {
    const char *folder, *name;           // where the client writes it, and how
    std::vector<std::string> addresses;  // what is put before it; each of them can be asked
  };
  // A script name must end at a quotation mark or "&" that is not followed by " +": with "+" the
  // client appends the rest itself, and what is caught would be half a name. The piece pattern is
  // for those halves; they get their beginning from the addresses below.
  const char *const script = R"re("/?(\w+\.php\?(?:do=\w+)?)["&](?! \+))re",
                    *const api = R"re("(/api/[\w/]+)")re",
                    *const piece = R"re(Operation\((?:\w+, )?"(\w+)")re";
  // Each name found in a folder is put after each of its addresses: Fight under deviltrials would
  // be asked as bosstower.php?do=Fight and as NewBoss.php?do=Fight.
  const Kind kinds[] = {
      {"src", script, {""}},
      {"src/account",
       R"re((?:Ask|AskForObject|Ask\w+Card|ByToken|Report|Phone\w*)\("(\w+)",)re",
       {"httpService.do?do="}},
      {"src/features/store/purchases", R"re("(\w+Json|get[A-Z]\w+)")re", {"httpService.do?do="}},
      {"src/net", R"re("(/device/[\w-]+)")re", {""}},
      {"src/features/abyss", api, {"/abyss"}},
      {"src/features/battlepass", api, {"/bpass"}},
      {"src/features/xeno", api, {"/xeno"}},
      {"src/features/activitycentre/tower", api, {"/lottery"}},
      {"src/features/activitycentre/quests", api, {"/qcenter"}},
      {"src/features/campaign", piece, {"mapstage.php?do=", "mapstagehard.php?do="}},
      {"src/features/deviltrials", piece, {"bosstower.php?do=", "NewBoss.php?do="}},
      {"src/features/seasons", piece, {"seasonmapstage.php?do=", "seasonmapstagedlc.php?do="}},
      {"src/features/growth/rooms", piece, {"superwash.php?do=", "SeniorWash.php?do="}},
      {"src/battle/flow", R"re("\{\}\.php\?do=(\w+)")re", {"mapstage.php?do=", "mapstagehard.php?do="}},
      {"src/ui/kit/items",
       R"re("\{\}\.php\?do=(\w+)")re",
       {"mapstage.php?do=", "mapstagehard.php?do=", "seasonmapstage.php?do=", "seasonmapstagedlc.php?do="}},
  };
  Game game("sample/answers");
  for (const auto& [folder, name, addresses] : kinds) {
    const std::set<std::string> named = NamedIn(folder, std::regex(name));
    // A pattern that no longer fits the sources would find nothing and let the loop below pass
    // unnoticed.
    EXPECT_FALSE(named.empty()) << folder;
    for (const std::string& each : named)
      for (const std::string& address : addresses)
        if (!sample::Operations::Find(address + each)) EXPECT_NO_THROW(game.Answer(address + each));
  }
}

TEST(SampleWorld, KeepsItsPlayerFromOneServerToTheNext) {
  // The process id keeps test runs that go on at the same time from sharing a file.
  const std::string file = testing::TempDir() + fmt::format("cardbattle-player-{}.json", getpid());
  Game first("sample/answers"), second("sample/answers");
  // With no file there is nothing to restore: the result is false, not an exception.
  EXPECT_FALSE(RestorePlayer(first, file));
  MakeNewcomer(first);
  first.player().Gain("Coins", 77);
  const std::string won = GiveCard(first, "12")["UserCardId"].text();
  // Marks one daily and one weekly quest as rewarded, to see which mark outlives the restoring.
  for (const char* tasks : {"daily", "weekly"})
    first.Data("/bpass/api/bpass/get")["quests"][tasks][0].set("rewared", true);
  KeepPlayer(first, file);

  ASSERT_TRUE(RestorePlayer(second, file));
  EXPECT_EQ(second.player().profile()["NextExp"].integer(), 48);
  // Restoring brings the next day here: the daily mark is gone, the weekly one stays, and
  // RegisterDays below stands at 2.
  EXPECT_FALSE(second.Data("/bpass/api/bpass/get")["quests"]["daily"][0]["rewared"].flag());
  EXPECT_TRUE(second.Data("/bpass/api/bpass/get")["quests"]["weekly"][0]["rewared"].flag()) << "not in a day";
  EXPECT_EQ(second.player().Amount("Coins"), first.player().Amount("Coins"));
  EXPECT_EQ(OwnedCard(second, won)["CardId"].text(), "12");
  // The numbering of cards must go on where it was; were it to start again, a new card could get
  // the id of the one won before.
  EXPECT_NE(GiveCard(second, "12")["UserCardId"].text(), won);
  EXPECT_NO_THROW(TableCard(second, "62")) << "a card of the newcomer's tables";
  EXPECT_EQ(second.Data("noviceTasks.php?do=UserTaskByStage")["RegisterDays"].integer(), 2);

  // A file cut off after 100 bytes must throw, unlike an absent one, so that damage is not taken
  // for a new player.
  std::filesystem::resize_file(file, 100);
  EXPECT_THROW(RestorePlayer(second, file), std::runtime_error);
  std::filesystem::remove(file);
}

// The first game takes gifts and pays for things, the second is restored from its file and must
// show the same purchases but give no gift again, and the third is restored from a file that holds
// two entries.
TEST(SampleWorld, WhatWasPaidForStaysAndNoGiftReturns) {
  const std::string file = testing::TempDir() + fmt::format("cardbattle-payer-{}.json", getpid());
  // Each of these must change what the player owns when the first game performs it, and must
  // change nothing when the second repeats it.
  const sample::Request gifts[] = {
      {"ticket.php?do=ReadTicket", {{"TicketPostId", "73"}}},
      {"user.php?do=AwardSalary", {}},
      {"shop.php?do=RecieveAward", {{"type", "1"}, {"id", "1001"}}},
      {"lastingLogin.php?do=GetActReward", {{"Days", "3"}}},
      {"rechargeGiftByStone.php?do=AwardByGift", {{"AccountId", "1"}, {"Days", "2"}}},
      {"activityCode.php?do=GetActiveCodeReward", {{"Gscode", "LANTERN"}, {"Server", ""}, {"gameName", ""}}},
      {"exchangeStores.php?do=GetStores", {}},
      {"exchangeStores.php?do=ExchangeStoreByProp", {{"StoreId", "1"}}},
      {"achievement.php?do=GetAllReward", {}},
      {"seasonmapstagedlc.php?do=ReceiveRankAward", {{"MapId", "2001"}}},
      {"/abyss/api/settlement", {}},
      {"/xeno/api/settlement", {}},
  };
  const sample::Request payments[] = {
      {"Inori.php?do=BuyPackage", {{"TenTimesBatch", "1"}, {"Type", "1"}}},
      {"httpService.do?do=inAppGiftJson",
       {{"gameRoleId", "1001"},
        {"giftId", "790"},
        {"token", "for a pass"},
        {"gameName", ""},
        {"locale", ""},
        {"clientType", ""},
        {"selGsId", ""},
        {"userName", ""},
        {"currency", ""},
        {"productId", ""}}},
      {"palace.php?do=SaveSelectedUserHoly", {{"HolyId", "901_903"}}},
      {"palace.php?do=Risk", {}},
      {"melee.php?do=Apply", {{"type", "1"}}},
      {"arenaking.php?do=EnterSelect", {}},
      {"seasonArena.php?do=BuyRankTime", {}},
      {"pve.php?do=BuyTicket", {}},
      {"pve.php?do=SetUserCardOption", {{"CardIds", "50001_50002"}, {"preCard", "0"}}},
      {"evilWave.php?do=EnterSelect", {}},
      {"maze.php?do=BuyClear", {{"MapStageId", "1"}}},
  };
  // What the payments have left behind, read in both games and compared as text.
  const sample::Request views[] = {
      {"Inori.php?do=GetReceivePurchaseRecord", {}},
      {"palace.php?do=GetHoly", {{"type", "2"}}},
      {"melee.php?do=GetCardGroup", {{"Uid", "1001"}, {"type", "1"}}},
      {"arenaking.php?do=EnterSelect", {}},
      {"pve.php?do=GetUserCardGroup", {}},
      {"evilWave.php?do=GetUserCardInfo", {}},
      {"maze.php?do=Show", {{"MapStageId", "1"}}},
  };
  // A refusal becomes an empty Json, which counts as false: it fails the first round, where
  // success is expected, and is tolerated when gifts are asked for again.
  const auto ask = [](Game& game, const sample::Request& request) {
    try {
      return game.Perform(request);
    } catch (const sample::Refusal&) {
      return Json();
    }
  };
  // One text for all that the player owns, so that two moments can be compared at once. The
  // profile is cloned, because erasing the three counters from the live one would change the game;
  // they are left out so that a change in them does not pass for a gift.
  const auto owned = [](Game& game) {
    Json all = game.player().profile().clone();
    for (const char* counted : {"NewEmail", "SalaryCount", "storeRedFlag"}) all.erase(counted);
    for (const char* list :
         {"card.php?do=GetUserCards", "rune.php?do=GetUserRunes", "prop.php?do=GetUserProps"})
      all.set(list, game.Data(list));
    return all.dump();
  };

  Game first("sample/answers"), second("sample/answers"), third("sample/answers");
  for (const auto& gift : gifts) {
    const std::string before = owned(first);
    EXPECT_TRUE(ask(first, gift)) << gift.operation;
    EXPECT_NE(owned(first), before) << gift.operation;
  }
  first.player().Gain("InoriStone", 100);
  for (const auto& payment : payments) EXPECT_TRUE(ask(first, payment)) << payment.operation;
  ask(first, {"/bpass/api/bpass/get", {}});
  // Set before keeping, so that the day which restoring brings pays the calendar's last card, the
  // second of the two salary entries expected below.
  first.player().profile().set("LoginContinueTimesXX", 27);
  KeepPlayer(first, file);

  ASSERT_TRUE(RestorePlayer(second, file));
  for (const auto& view : views)
    EXPECT_EQ(ask(second, view).dump(), ask(first, view).dump()) << view.operation;
  EXPECT_EQ(ask(second, {"/bpass/api/bpass/get", {}})["data"]["roleinfo"]["vip"].integer(), 1);
  EXPECT_EQ(ask(second, {"seasonArena.php?do=GetHomePage", {}})["data"]["UserRank"]["RankTimes"].integer(),
            6);
  EXPECT_TRUE(ask(second, {"Inori.php?do=ReceivePurchaseAward", {{"Decompose", ""}, {"unDecompose", ""}}}));
  const Json cards = second.Data("card.php?do=GetUserCards")["Cards"];
  // Counted after the purchase is received and before the salary is paid, so that the one card
  // more can come from the salary alone.
  const std::size_t had = cards.size();
  const Json today = ask(second, {"user.php?do=GetUserSalary", {}})["SalaryInfos"];
  EXPECT_EQ(today.size(), 2u) << "what the maps pay each day, and the calendar's last card";
  EXPECT_TRUE(ask(second, {"user.php?do=AwardSalary", {}}));
  EXPECT_EQ(cards.size(), had + 1);
  // Today's salary has been taken by now; otherwise AwardSalary, which is among the gifts, would
  // rightly pay and fail the loop.
  const std::string before = owned(second);
  for (const auto& gift : gifts) {
    ask(second, gift);
    EXPECT_EQ(owned(second), before) << gift.operation << " gives it again";
  }
  // What an earlier version has written lacks most of it.
  std::ofstream(file) << Json::Object({{"ledger", first.Answer("ledger")},
                                       {"user.php?do=GetUserinfo", first.Answer("user.php?do=GetUserinfo")}})
                             .dump();
  // The stream was a temporary and is closed by now, so the file is complete when it is read.
  ASSERT_TRUE(RestorePlayer(third, file));
  EXPECT_EQ(third.player().Amount("Coins"), first.player().Amount("Coins"));
  EXPECT_TRUE(ask(third, {"palace.php?do=Risk", {}}));
  std::filesystem::remove(file);
}

TEST(SampleWorld, AStageBringsWhatItsWindowPromises) {
  Game game("sample/answers");
  const Json promised = game.Perform(
      {"mapstage.php?do=GetMapAwardInfos", {{"MapStageDetailId", "202"}, {"Level", "2"}}})["data"];
  // The expected sum is worked out before the fight: the coins at hand and every promised award of
  // type 1.
  std::int64_t coins = game.player().Amount("Coins");
  for (const Json award : promised["Award"])
    if (award["AwardType"].integer() == 1) coins += award["AwardValue"].integer();
  const Json fight =
      game.Perform({"mapstage.php?do=EditUserMapStages", {{"MapStageDetailId", "202"}, {"isManual", "0"}}});
  // Without the new star the promised award would not be due, and comparing coins would mean
  // nothing.
  ASSERT_EQ(fight["data"]["ExtData"]["StarUp"].integer(), 1);
  EXPECT_EQ(game.player().Amount("Coins"), coins);
}

TEST(SampleWorld, AWashNeverReturnsTheSkillThatTheCardHas) {
  Game game("sample/answers");
  game.player().Gain("Cash", 1000);
  sample::GiveChips(game, "7", 100);
  const Json card = sample::OwnedCard(game, "50004");
  // The skills that the card has from its table. The next line checks the table against them, so
  // that a changed card does not leave the test comparing with the wrong ids.
  std::set<std::string> known{"116", "115"};
  ExpectKnown(known, sample::TableCard(game, card["CardId"].text())["Skill"].text(), "the card");
  for (int i = 0; i < 8; ++i) {
    // Copied as text, since card is a live view and shows the new skill once the wash is done.
    const std::string before = card["SkillNew"].text();
    game.Perform({"strengandwash.php?do=CardWash", {{"UserCardId", "50004"}}});
    EXPECT_NE(card["SkillNew"].text(), before);
    EXPECT_FALSE(known.contains(card["SkillNew"].text())) << "from the beginning";
    // The skills on offer must leave out the two from the table and also the one just washed in.
    for (const Json skill :
         game.Perform({"evolution.php?do=GetSKills", {{"UserCardId", "50004"}}})["data"]["SkillNews"])
      EXPECT_FALSE(known.contains(skill.text()) || skill.text() == card["SkillNew"].text()) << "on offer";
    game.Perform({"evolution.php?do=RefreshSkills", {{"UserCardId", "50004"}}});
  }
}

TEST(SampleWorld, AWorldBossOfAHigherLevelBringsMoreHonour) {
  // Each run has a fresh Game, so the four upgrades are the one difference between the two
  // honours.
  const auto honour = [](bool upgraded) {
    Game game("sample/answers");
    for (int i = 0; i < (upgraded ? 4 : 0); ++i) game.Perform({"boss.php?do=Upgrade", {}});
    game.Perform({"boss.php?do=Fight", {}});
    return game.Data("boss.php?do=GetBoss")["MyHonor"].integer();
  };
  EXPECT_GT(honour(true), honour(false));
}

TEST(SampleWorld, WhatIsBoughtForAFightCounts) {
  for (const std::string trials : {"bosstower.php?do=", "NewBoss.php?do="}) {
    // Fights once in a new game and returns what the boss has left; a lower rest with the purchase
    // shows that it counted. The group is saved first, so both fights are fought with the same
    // single card.
    const auto left = [&](bool bought) {
      Game game("sample/answers");
      game.Perform(
          {trials + "SetUserCardGroup", {{"GroupType", "1"}, {"CardIds", "50001"}, {"RuneIds", ""}}});
      if (bought) game.Perform({trials + "ExchangeGian", {{"GianId", "4"}}});
      game.Perform({trials + "Fight", {}});
      return game.Data(trials + "Default")["CurrentBoss"]["BossCurrentHp"].integer();
    };
    EXPECT_LT(left(true), left(false)) << trials;
  }
  const auto hero = [](bool bought) {
    Game game("sample/answers");
    // Set in both runs, so it cannot be the cause of the difference in HP.
    game.Data("dungeon.php?do=GetUserDungeon")["UserDungeon"].set("Anger", "80");
    if (bought) game.Perform({"dungeon.php?do=BuyBuffer", {{"BuffId", "3"}}});
    return game
        .Perform({"dungeon.php?do=Fight", {{"Layer", "1"}, {"isManual", "0"}}})["data"]["AttackPlayer"]["HP"]
        .integer();
  };
  EXPECT_EQ(hero(true), hero(false) + 400);
}

// Each is begun by an operation, and seen in the answer of another.
TEST(SampleWorld, WaitsComeToTheirEnd) {
  // left names the field of the answer that counts down, and seconds is the whole length of the
  // wait.
  struct Wait {
    sample::Request begin, look;
    const char* left;
    std::int64_t seconds;
  };
  const Wait waits[] = {
      {{"legion.php?do=Buy", {{"CardId", "12"}}}, {"legion.php?do=Shop", {}}, "BuyTime", 3600},
      {{"dungeon.php?do=RefreshBuffer", {}}, {"dungeon.php?do=Buffer", {}}, "BufferCd", 600},
      {{"bosstower.php?do=GetGain", {{"Type", "1"}}}, {"bosstower.php?do=GetGain", {}}, "RefreshTime", 300},
      {{"NewBoss.php?do=GetGain", {{"Type", "1"}}}, {"NewBoss.php?do=GetGain", {}}, "RefreshTime", 300},
  };
  for (const Wait& wait : waits) {
    Game game("sample/answers");
    // The clock must stand still before the wait is begun, or its end would be reckoned from the
    // real time.
    sample::HoldNow(5000);
    game.Data("legion.php?do=GetLegions")["MyInfo"].set("Honor", 9000);
    game.Perform(wait.begin);
    // Looked at once on the way and once at the end: a wait of 3600 must show 3500 after 100
    // seconds and 0 after 3600.
    for (const std::int64_t passed : {std::int64_t{100}, wait.seconds}) {
      sample::HoldNow(5000 + passed);
      EXPECT_EQ(game.Perform(wait.look)["data"][wait.left].integer(), wait.seconds - passed)
          << wait.begin.operation;
    }
  }
  sample::HoldNow(0);
}

TEST(SampleWorld, TheAbyssGivesEnergyBack) {
  Game game("sample/answers");
  const auto at = [&](std::time_t now) {
    sample::HoldNow(now);
    const Json season = game.Perform({"/abyss/api/getAbyss", {}})["data"]["abyss"];
    return std::pair(season["energy"].integer(), season["next_update_seconds"].integer());
  };
  // A point takes 600 seconds, counted from the first look. At 5700 one has come, at 5600, and the
  // next is due at 6200, so 500 remain. By 99000 far more than 20 would have come, but energy
  // stops at 60 and the countdown at 0.
  EXPECT_EQ(at(5000), std::pair(40L, 600L));
  EXPECT_EQ(at(5500), std::pair(40L, 100L));
  EXPECT_EQ(at(5700), std::pair(41L, 500L));
  EXPECT_EQ(at(99000), std::pair(60L, 0L));
  sample::HoldNow(0);
}

TEST(SampleWorld, TheArenaKingGivesBattlesBack) {
  Game game("sample/answers");
  const auto at = [&](std::time_t now) {
    sample::HoldNow(now);
    const Json mine = game.Perform({"arenaking.php?do=EnterArenaHall", {}})["data"]["UserFightInfo"];
    return std::pair(mine["FightCount"].integer(), mine["RecoverCD"].integer());
  };
  // One battle comes back after 1800 seconds: the fifth is there at 6800, which is 5000 + 1800.
  // Five is the limit, so much later there are still five.
  EXPECT_EQ(at(5000), std::pair(4L, 1800L));
  EXPECT_EQ(at(5100), std::pair(4L, 1700L));
  EXPECT_EQ(at(6800).first, 5);
  EXPECT_EQ(at(99000).first, 5);
  sample::HoldNow(0);
}

// One window counts whole days, the other one the day that has begun, too.
TEST(SampleWorld, ASeasonHasTheSameDaysLeftInBothWindows) {
  Game game("sample/answers");
  // Three moments on three different days, counted in 86400 seconds from zero.
  for (const std::time_t now : {5000, 90000, 200000}) {
    sample::HoldNow(now);
    // The answer holds times still to be filled in, so it is completed as text under the held
    // clock and parsed afterwards.
    const Json left = Json::Parse(sample::FillIn(
                   game, game.Perform({"seasonmapstagedlc.php?do=GetMapDefault", {}}).dump(), {}, {})),
               season = game.Perform({"seasonmapstage.php?do=GetUserMapStages", {}});
    // OverTime is a moment and LeftTime a length, both in seconds. With a LeftTime of 200000, two
    // whole days and a part, the other window must have three whole days to go until OverTime.
    EXPECT_EQ((season["OverTime"].integer() - now) / 86400,
              left["data"]["Old"]["LeftTime"].integer() / 86400 + 1);
  }
  sample::HoldNow(0);
}

TEST(SampleWorld, TimesRunOutAndBeginAnew) {
  Game game("sample/answers");
  const auto leftAt = [&](std::time_t now) {
    sample::HoldNow(now);
    return sample::FillIn(game, "${left 100}", {}, {});
  };
  // The length starts again when it has run out: at 5130 the first 100 seconds are over and 30 of
  // the next are gone, which leaves 70 as at 5030.
  EXPECT_EQ(leftAt(5000), "100");
  EXPECT_EQ(leftAt(5030), "70");
  EXPECT_EQ(leftAt(5130), "70");
  sample::HoldNow(0);
}

TEST(SampleWorld, EnergyComesBackWithTimeUpToItsLimit) {
  Game game("sample/answers");
  // RegainEnergy is told the time, so no clock has to be held here.
  const auto energyAt = [&](std::int64_t seconds) {
    RegainEnergy(game, seconds);
    return game.player().Amount("Energy");
  };
  EXPECT_EQ(energyAt(1000), 38);
  // Too early for a point, but the 20 seconds must still count: the point at 1040 would be late if
  // this call started the count anew.
  EXPECT_EQ(energyAt(1020), 38);
  EXPECT_EQ(energyAt(1040), 39) << "asking often loses no time";
  EXPECT_EQ(energyAt(9000), 60);
  game.player().Pay("Energy", 10);
  // Time spent at the limit of 60 earns nothing, so after paying 10 the energy is 50 and is not
  // filled up at once.
  EXPECT_EQ(energyAt(9010), 50) << "nothing was saved up";
  game.player().Gain("Energy", 30);
  // The limit stops regaining but takes nothing away: 50 + 30 stays 80.
  EXPECT_EQ(energyAt(9900), 80) << "what was bought stays";
}

// He fights with the deck that the guide makes, fills its free slots as he can, and strengthens no card.
TEST(SampleWorld, ANewcomerReachesTheSecondMapWithWhatHeWins) {
  Game game("sample/answers");
  MakeNewcomer(game);
  std::string deck = game.Data("card.php?do=GetCardGroup")["Groups"][0]["UserCardIds"].text();
  // deck changes after the game has accepted the cards, so it stays equal to the saved deck when a
  // card is refused.
  const auto save = [&](const std::string& ids) {
    try {
      game.Perform(
          {"card.php?do=SetCardGroup", {{"GroupId", "301"}, {"Type", "0"}, {"Cards", ids}, {"Runes", ""}}});
      deck = ids;
    } catch (const sample::Refusal&) {  // they cost more than he can lead
    }
  };
  const auto fillSlots = [&] {
    const std::int64_t level = game.player().Amount("Level");
    for (const Json card : game.Data("card.php?do=GetUserCards")["Cards"]) {
      const std::string id = card["UserCardId"].text();
      // There is one "_" fewer than cards: 2 mean three cards, and levels 3, 5 and 10 allow one
      // more each. Counted anew for every card, since save may have filled a slot.
      if (std::ranges::count(deck, '_') == 2 + (level >= 3) + (level >= 5) + (level >= 10)) return;
      if (deck.find(id) == deck.npos) save(deck + "_" + id);
    }
  };
  // A live view that grows by an entry when a stage is won for the first time; the loop below
  // tells a victory by its size.
  const Json won = game.Data("mapstage.php?do=GetUserMapStages");
  for (const std::string stage : {"1", "2", "4", "5", "201", "202", "204"}) {
    fillSlots();
    const std::size_t before = won.size();
    Json fight;
    // Stages with a one-digit id must be won at the first try, the others within three.
    for (int tries = 0; tries < (stage.size() == 1 ? 1 : 3) && won.size() == before; ++tries)
      fight = game.Perform(
          {"mapstage.php?do=EditUserMapStages", {{"MapStageDetailId", stage}, {"isManual", "0"}}})["data"];
    ASSERT_GT(won.size(), before) << "stage " << stage << " at level " << game.player().Amount("Level");
    if (stage != "1") continue;
    EXPECT_EQ(fight["DefendPlayer"]["Avatar"].text(), "2") << "the cat's face, though she fights with others";
    const Json gift = game.Perform({"user.php?do=EditFresh", {{"FreshStep", "2_10"}}})["data"]["Cards"];
    // Drops everything up to the first "_" and appends the gift: "1_2_3" becomes "2_3_" and the
    // new id, so the number of cards stays the same.
    save(deck.substr(deck.find('_') + 1) + "_" + gift.text());  // in the place of his first card
  }
  EXPECT_GE(game.player().Amount("Level"), 7) << "the guide that teaches him to strengthen";
  const Json profile = game.Perform({"peruser.php?do=GetUserInfo", {{"tuid", "1001"}}})["data"];
  // One star for each of the seven stages in the list.
  EXPECT_EQ(profile["mapStar"].integer(), 7);
}

TEST(SampleWorld, TheLadderHasABetterOneForEverybody) {
  Game game("sample/answers");
  MakeNewcomer(game);
  // Climbs as if the first competitor offered were beaten each time. The rank must fall strictly
  // at every step, which also makes sure that the loop ends at 1.
  for (std::int64_t rank = game.player().Amount("Rank"); rank > 1;) {
    game.player().profile().set("Rank", rank);
    const Json offered = game.Perform({"arena.php?do=GetRankCompetitors", {}})["data"]["Competitors"];
    ASSERT_LT(offered[0]["Rank"].integer(), rank);
    rank = offered[0]["Rank"].integer();
  }
}

// Follows the ids from one table to another, and from the player's belongings to the tables, so
// that an answer edited by hand cannot point to something that does not exist. Sets are gathered
// before the texts that name their ids are checked.
TEST(SampleWorld, TablesAndPlayerFitTogether) {
  Game game("sample/answers");
  const Json cards = game.Data("card.php?do=GetAllCard")["Cards"];
  const Json maps = game.Data("mapstage.php?do=GetMapStageALL");
  const std::set<std::string> skillIds = Ids(game.Data("card.php?do=GetAllSkill")["Skills"], "SkillId");
  const std::set<std::string> cardIds = Ids(cards, "CardId");
  const std::set<std::string> mapIds = Ids(maps, "MapStageId");

  for (const Json card : cards)
    for (const char* slot : {"Skill", "LockSkill1", "LockSkill2"})
      ExpectKnown(skillIds, card[slot].text(), card["CardName"].text());
  const Json runes = game.Data("rune.php?do=GetAllRune")["Runes"];
  for (const Json rune : runes)
    for (int level = 1; level <= 5; ++level)
      ExpectKnown(skillIds, rune["LockSkill" + std::to_string(level)].text(), rune["RuneName"].text());

  // Starts with "0" so that a way of 0 is accepted, though no stage need have that id. The stages
  // of all maps are gathered before any way is checked, because a way may lead into a later map.
  std::set<std::string> stageIds{"0"};
  for (const Json map : maps) stageIds.merge(Ids(map["MapStageDetails"], "MapStageDetailId"));
  for (const Json map : maps)
    for (const Json stage : map["MapStageDetails"]) {
      for (const char* way : {"Prev", "Next", "NextBranch"})
        ExpectKnown(stageIds, stage[way].text(), stage["Name"].text());
      for (const Json level : stage["Levels"])
        ExpectKnown(cardIds, level["CardList"].text(), stage["Name"].text());
    }
  for (const Json stage : game.Data("mapstage.php?do=GetUserMapStages"))
    ExpectKnown(stageIds, stage["MapStageDetailId"].text(), "the player's progress");

  // Decks name the player's own copies by UserCardId, and the copies name the table's cards by
  // CardId; each link is checked against its own set.
  const Json owned = game.Data("card.php?do=GetUserCards")["Cards"];
  const std::set<std::string> ownedIds = Ids(owned, "UserCardId");
  for (const Json card : owned) ExpectKnown(cardIds, card["CardId"].text(), card["UserCardId"].text());
  const Json ownedRunes = game.Data("rune.php?do=GetUserRunes")["Runes"];
  for (const Json rune : ownedRunes)
    ExpectKnown(Ids(runes, "RuneId"), rune["RuneId"].text(), "an owned rune");
  const Json decks = game.Data("card.php?do=GetCardGroup")["Groups"];
  for (const Json deck : decks) {
    ExpectKnown(ownedIds, deck["UserCardIds"].text(), deck["Name"].text());
    ExpectKnown(Ids(ownedRunes, "UserRuneId"), deck["UserRuneIds"].text(), deck["Name"].text());
  }
  ExpectKnown(Ids(decks, "GroupId"), game.player().profile()["DefaultGroupId"].text(), "the profile");
}

TEST(SampleWorld, ChangesStay) {
  Game game("sample/answers");
  const std::int64_t coins = game.player().Amount("Coins");
  game.player().Pay("Coins", 1000);
  // After paying 1000 the player has 1000 too few for this. The refusal must take nothing, as the
  // profile below shows with coins - 1000.
  EXPECT_THROW(game.player().Pay("Coins", coins), sample::Refusal);
  game.Perform({"user.php?do=EditNickName", {{"NickName", "Nix"}, {"Sex", "0"}}});
  const Json profile = game.Perform({"user.php?do=GetUserinfo", {{"hallOpen", "true"}}})["data"];
  EXPECT_EQ(profile["Coins"].integer(), coins - 1000);
  EXPECT_EQ(profile["NickName"].text(), "Nix");

  const Json deck = game.Perform({"card.php?do=GetCardGroup", {}})["data"]["Groups"][0];
  EXPECT_EQ(deck["UserCardInfo"].size(), 8u);
  EXPECT_EQ(deck["UserCardInfo"][0]["UserCardId"].text(), "50001");

  // The replaced answer stands in for the operation itself: performing it no longer renames the
  // player, so he is still Nix and not Nox.
  game.Replace("user.php?do=EditNickName", Json::Object({{"status", 0}}));
  game.Perform({"user.php?do=EditNickName", {{"NickName", "Nox"}, {"Sex", "0"}}});
  EXPECT_EQ(game.player().profile()["NickName"].text(), "Nix");
}

TEST(SampleWorld, DeedsAdvanceTheirOwnTasks) {
  Game game("sample/answers");
  // The three tasks are held as live views before any deed, and show their progress without being
  // fetched again.
  const Json maze = game.Data("activitydaily.php?do=Init")["UserActivity"][2];
  const Json wins = game.Data("/bpass/api/bpass/get")["quests"]["daily"][1];
  const Json quests = game.Data("/qcenter/api/season/list")[0]["quests"];
  sample::Did(game, "MazeFloor");
  EXPECT_EQ(maze["IsFinish"].text(), "1");
  EXPECT_EQ(wins["progress"].integer(), 1);
  sample::Did(game, "MazeFloor");
  EXPECT_EQ(maze["IsFinish"].text(), "0");

  // The daily task ends at 3 and ignores the surplus, while the season's quest counts on: 1 + 1 +
  // 4 makes 6.
  sample::Did(game, "MapWin", 4);
  EXPECT_EQ(wins["progress"].integer(), 3);
  EXPECT_TRUE(wins["finished"].flag());
  EXPECT_EQ(quests[1]["progress"].integer(), 6);
}

TEST(SampleWorld, WhoHaveAskedEachOtherAreFriendsOnce) {
  // The second player's game is obtained from the first one, so both see each other's requests;
  // being a reference, it must not be used after first is gone.
  Game first("sample/answers"), &second = first.Guest("1012");
  first.Perform({"friend.php?do=Apply", {{"FUid", "1012"}}});
  second.Perform({"friend.php?do=Apply", {{"FUid", "1001"}}});
  first.Perform({"friend.php?do=DisposeFriendApply", {{"ApplyUid", "1012"}, {"type", "agree"}}});
  second.Perform({"friend.php?do=DisposeFriendApply", {{"ApplyUid", "1001"}, {"type", "agree"}}});
  // Ids also fails on a repeated Uid, which is how a friendship entered twice, once for each
  // agreement, would show.
  const auto friends = [](Game& game) {
    return Ids(game.Data("friend.php?do=GetFriends")["Friends"], "Uid");
  };
  EXPECT_TRUE(friends(first).contains("1012"));
  EXPECT_TRUE(friends(second).contains("1001"));
}
