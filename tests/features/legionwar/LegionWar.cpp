/*
 * Takes the war of the legions from the map to the end of a battle: who may sign up, how
 * territories are found, and how the battle room waits, plays its lanes and closes. The rules
 * about notices are called directly, while the rest goes through the windows. Tests that need a
 * certain battle prepare the server's answer and open the room with OpenWindow, without passing
 * the map. The background music serves as the sign that a battle is running.
 */
#include "Tour.h"
#include "battle/PlayBattle.h"
#include "core/AudioSystem.h"
#include "core/ResourceSystem.h"
#include "features/legionwar/BattleRoomInterface.h"
#include "features/legionwar/LegionsBattle.h"
#include "ui/kit/Seams.h"
#include "ui/kit/navigation/OpenWindow.h"

namespace {

class LegionWarTour : public HubTour {
 protected:
  static void Enter() {
    if (!UISystem::HasWindow("GUI/Arena/Arena")) Tap("arena");
    Tap("legionBattles");
    Settle();
  }
  static bool Plays(std::string_view music) {
    // Comparing the clips themselves works only if loading the same name twice gives the same
    // clip.
    return AudioSystem::Instance().object().GetBelow<SoundSource>()->clip ==
           ResourceSystem::Load<Clip>(music);
  }
};

TEST_F(LegionWarTour, TellsWhyNobodyCanSignUp) {
  const Json free = Json::Object({{"Status", "1"}});
  // The rows follow the order of the reasons: no legion, signed up here since legion 9 is in the
  // list, signed up elsewhere, and too low a rank. Duty 2 is enough and gets no notice.
  for (auto [player, notice] : {std::pair{R"({"LegionId": "0"})", "corpsMapInfo5"},
                                {R"({"LegionId": "9", "IsBaoming": true})", "corpsMapInfo8"},
                                {R"({"LegionId": "7", "IsBaoming": true})", "corpsMapInfo6"},
                                {R"({"LegionId": "7", "Duty": "3"})", "corpsMapInfo7"},
                                {R"({"LegionId": "7", "Duty": "2"})", ""}}) {
    const Json data =
        Json::Object({{"uinfo", Json::Parse(player)}, {"info", Json::Parse(R"([{"LegionId": "9"}])")}});
    EXPECT_EQ(LegionsBattle::NoticeOf(free, data).id, notice) << player;
  }
  // Of 23 entries the first 5 are skipped when the end is wanted, which leaves the last 18.
  EXPECT_EQ(LegionBench::FirstShown(23, true), 5);
  EXPECT_EQ(LegionBench::FirstShown(23, false), 0);
}

TEST_F(LegionWarTour, SignsUpAndReadsTheRecords) {
  GameServer::Request("legion.php?do=ApplyDuty", {}, Asker::Actor);
  Step(2);
  Enter();
  Shoot("legionwar-map");
  Tap("territory5");
  Read("not open");
  Back();
  Tap("territory1");
  Shoot("legionwar-signup");
  Tap("bid");
  // Signing without a bid must only bring the message, and the same panel then takes the 500.
  Tap("sign");
  Read("Please enter a bid.");
  Back();
  Type("m_Input", "500");
  Shoot("legionwar-bid");
  Tap("sign");
  Read("has signed up");
  Back();
  Tap("territory1");
  Read("already signed up");
  Back();
  Tap("magnify");
  Shoot("legionwar-near");
  Tap("fit");

  Tap("records");
  Tap("territory2/record");
  Read("Ben Saltlace");
  Settle();
  Shoot("legionwar-records");
  Tap("search");
  Type("m_input", "Vex");
  Tap("find");
  EXPECT_FALSE(Seen("Ben Saltlace"));
  EXPECT_TRUE(Seen("Vex"));
  Tap("000/replay");
  PlayBattle();
  Tap("search");
  Shoot("legionwar-search");
  Type("m_input", "Nobody");
  Tap("find");
  Read("Nothing here yet.");
  Tap("search");
  Tap("mine");
  Read("Ada Wick");
  Back();
  Tap("close");
  EXPECT_TRUE(Seen("records"));
}

TEST_F(LegionWarTour, TheMapGoesOnForMoreTerritories) {
  std::vector<std::string> territories;
  // Ids 1 to 8 are listed, and only 7 has Status 5. Territory 12 is on the map but not in the
  // answer, and it must read as not open. The doubled braces are how fmt writes a single one.
  for (int id = 1; id <= 8; ++id)
    territories.push_back(fmt::format(R"({{"Id": "{}", "Status": "{}"}})", id, id == 7 ? 5 : 4));
  server.SetAnswer("legionattack.php?do=info",
                   fmt::format(R"({{"data": {{"info": [{}]}}}})", fmt::join(territories, ",")));
  Enter();
  Drag({400, 0}, {-900, 0});
  StepFor(1);
  Shoot("legionwar-further");
  Tap("territory7");
  Read("is over");
  Back();
  Tap("territory12");
  Read("not open");
}

TEST_F(LegionWarTour, JoinsABattleAndSeesItsEnd) {
  Enter();
  Tap("territory2");
  Shoot("legionwar-join");
  Tap("join");
  Read("Ada Wick");
  UISystem::BroadcastMessage(
      "OnLegionBattlePersonChange",
      std::string(R"({"Type": "1", "slide": "atk", "UserId": "5", "NickName": "Latecomer"})"));
  Read("Latecomer");
  Shoot("legionwar-waiting");
  // The first request for the fight is refused. The room must ask a second time by itself, without
  // a tap.
  FailNext("legionattack.php?do=Fight");
  StepUntil([&] { return Asked("legionattack.php?do=Fight") == 2; });
  Settle();
  Film("legionwar-fight", 4, 8);
  Read("is victorious");
  Shoot("legionwar-result");
  Tap("is victorious");
  Tap("close");
  ExpectTop("LegionsBattle");
}

TEST_F(LegionWarTour, TheFightWaitsForWhoLooksAtSomethingElse) {
  OpenWindow(&BattleRoomInterface::Init, "2", true);
  Read("It begins in");
  seams::ShowPlayer("1009", true);
  ExpectTop("PlayerInfo");
  // A minute is spent on another player's page. The fight may neither load nor start its music
  // there, and begins once Back uncovers the room.
  StepFor(60);
  EXPECT_FALSE(UISystem::inLoading());
  EXPECT_FALSE(Plays("Sound/bgm_legionbattle"));
  Back();
  StepUntil([] { return Plays("Sound/bgm_legionbattle"); });
}

TEST_F(LegionWarTour, EndsOnlyWhenTheLongestLaneHas) {
  std::string idle;
  // Lane 1 gets 5000 idle steps before its only fight, while lane 4 is empty and lane 2 has a
  // single step. The result must wait for the last entry of lane 1, however early the others
  // finish.
  for (int i = 0; i < 5000; ++i) idle += R"({"Opp": "4"},)";
  server.SetAnswer(
      "legionattack.php?do=Fight",
      R"({"data": {"Win": "1", "Battle4": [], "Battle2": [{"Opp": "2"}],
    "AttackLegion": {"FightUserList": [{"Uid": "7", "NickName": "Last"}]},
    "Battle1": [)" +
          idle + R"({"Opp": "1", "atk": ["7"], "def": ["8"]}, {"Opp": "6", "atk": ["7"], "def": ["0"]}]}})");
  OpenWindow(&BattleRoomInterface::Init, "404", false);
  Read("Last[-] withdraws");
  EXPECT_FALSE(Seen("is victorious"));
  Read("is victorious");
  EXPECT_TRUE(Plays("Sound/bgm_legionbattle"));
  // Leaving is refused by the server, yet the main music has to return. The request is sent once
  // and not repeated.
  FailNext("legionattack.php?do=exit");
  Back();
  StepUntil([] { return Plays("Sound/bgm_main"); });
  EXPECT_EQ(Asked("legionattack.php?do=exit"), 1) << "nobody is kept from going";
}

TEST_F(LegionWarTour, AFighterWhoChangesLanesStandsOnOne) {
  // Fighter 7 defends in lane 1 and, after one step, in lane 3. His figure must vanish from the
  // first and stand in the third; the lanes in the checks count from 0.
  server.SetAnswer("legionattack.php?do=Fight", R"({"data": {"Win": "2",
      "DefendLegion": {"FightUserList": [{"Uid": "7", "NickName": "Rover"}]},
      "Battle1": [{"Opp": "1", "atk": ["0"], "def": ["7"]}],
      "Battle3": [{"Opp": "4"}, {"Opp": "5", "atk": ["9"], "def": ["7"]}]}})");
  const auto& room = *OpenWindow(&BattleRoomInterface::Init, "1", false);
  Read("is victorious");
  const auto stands = [&](std::size_t lane, int side) {
    return room.m_objAttacks[lane]->side(side).m_figure->object().shown();
  };
  EXPECT_FALSE(stands(0, 1));
  EXPECT_TRUE(stands(2, 1));
  EXPECT_FALSE(stands(2, 0)) << "he has never entered";
}

TEST_F(LegionWarTour, FindsTerritoriesByTheirIdsAndGivesUpOnAFightThatNeverComes) {
  // The ids come as 77, 3 and 1, so finding a territory by its place in the list would pick the
  // wrong one. The 3725 seconds are 1 hour, 2 minutes and 5 seconds, and the last digit is left
  // out below as the clock runs.
  server.SetAnswer("legionattack.php?do=info", R"({"data": {"uinfo": {"LegionId": "0"}, "info": [
      {"Id": "77", "Status": "4"}, {"Id": "3", "Status": "3", "Time": "3725"}, {"Id": "1", "Status": "5"}]}})");
  Enter();
  Tap("territory1");
  Read("is over");
  Back();
  Tap("territory3");
  EXPECT_FALSE(Seen("join"));
  Tap("watch");
  Read("It begins in 01:02:0");
  Back();

  // After 30 refusals the room has to stop asking. The 25 seconds of stepping would show a
  // thirty-first request, and no loading screen may be left behind.
  for (int i = 0; i < 30; ++i) FailNext("legionattack.php?do=Fight");
  OpenWindow(&BattleRoomInterface::Init, "1", true);
  StepUntil([&] { return Asked("legionattack.php?do=Fight") == 30; }, 400);
  StepFor(25);
  EXPECT_EQ(Asked("legionattack.php?do=Fight"), 30);
  EXPECT_FALSE(UISystem::inLoading());
}

}  // namespace
