/*
 * Plays the mazes through their real windows against a sample server: entering from the valley,
 * walking, fighting, taking stairs, the automatic run, resets and the timed tower. MazeTour holds
 * the routes to each window and the moves on the board; the tests tap by name, wait for the screen
 * to settle, then compare what is shown, what was sent and what the player owns. Answers and
 * faults are set on the server before the tap that triggers the request. Expected sums build on
 * the sample player's 38 energy, 184500 coins and 760 diamonds.
 */
#include "Tour.h"
#include "battle/PlayBattle.h"
#include "battle/flow/BattleGroundBase.h"
#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "data/player/UserSettings.h"
#include "features/mazes/AutoMazeInterface.h"
#include "features/mazes/MazeRewards.h"
#include "features/mazes/MazeShow.h"
#include "features/mazes/MazeUI.h"
#include "features/mazes/MysticMazeUI.h"
#include "sample/battle/Decks.h"
#include "sample/battle/Referee.h"
#include "ui/kit/navigation/OpenWindow.h"

namespace {

constexpr const char *kFloor = "maze.php?do=Info", *kBattle = "maze.php?do=Battle",
                     *kReset = "maze.php?do=Reset", *kMystic = "maze.php?do=ShowMysticMaze",
                     *kBuyTime = "maze.php?do=BuyTime";

class MazeTour : public HubTour {
 protected:
  static UserInfo& Player() { return *UserData::Info(); }
  // Dereferences the window it finds, so this and Board() may be used only while a MazeShow is
  // open.
  static MazeShow& Inside() { return *UISystem::FindWindow<MazeShow>(); }
  static Maze& Board() { return *Inside().m_pobjMaze; }

  // The caller's line is handed on to each helper, so that a failure points at the step of the
  // test and not at this function.
  static void Go(std::string_view button, std::string_view window, Line line = Line::current()) {
    Tap(button, line);
    ExpectTop(window, line);
    Settle(line);
  }
  static void ToTheValley() {
    Tap("events");
    Go("Mystic Maze", "MysticMazeUI");
  }
  static void ToTheGate() {
    ToTheValley();
    Go("maze2", "MazeUI");
  }
  // Pays the 20 diamonds on the way, which later sums of Cash() must include.
  static void ToTheAutomaticRun() {
    ToTheGate();
    Tap("Auto clear");
    Read("for 20 diamonds");
    Go("sure", "AutoMazeInterface");
  }

  // The name puts the row first: cell x 2, y 1 is "brick_12".
  static void Touch(int x, int y) { Tap(fmt::format("brick_{}{}", y, x)); }
  // Waits for the piece to stand still after each touch, but does not check that it arrived. A
  // touch that leads nowhere passes silently, so tests compare Board().current() themselves.
  static void Walk(std::initializer_list<MazeFloor::Position> cells, Line line = Line::current()) {
    for (const auto [x, y] : cells) {
      Touch(x, y);
      StepUntil([] { return !Board().moving(); }, 5, line);
      Settle(line);
    }
  }
  // Bonus boxes lie over the board after a battle, so they are tapped away before waiting for the
  // piece, which may still have a step or a change of floor to make.
  static void Win(int x, int y, Line line = Line::current()) {
    Touch(x, y);
    EXPECT_TRUE(PlayBattle({}, line));
    TakeBonuses();
    StepUntil([] { return !Board().moving(); }, 5, line);
    Settle(line);
  }
  static void TakeBonuses() {
    // Boxes come one after another, hence the pause after each tap. The limit of ten ends the loop
    // if a box refuses to close.
    for (int i = 0; i < 10 && UISystem::TopLayer()->object().name() == "BonusShowBox"; ++i) {
      Tap("m_touch");
      StepFor(1);
    }
  }
  // What the client has booked by itself is what the server knows.
  static void ExpectBooksAgree() {
    // Read twice, before and after the player's data is requested again. If the client had booked
    // a reward or a cost differently from the server, the second reading would differ.
    const auto books = [] {
      return std::tuple(Player().Coins(), Player().Exp(), Player().Energy(), Player().Cash());
    };
    const auto booked = books();
    UserData::RequestUserInfo();
    StepFor(0.2);
    EXPECT_EQ(booked, books());
  }

  // The next battles end like this.
  void SetBattle(int rivalLevel, const Json& result) {
    sample::Game game(sample::Settings().answers);
    sample::Referee referee(game, sample::PlayersDeck(game), sample::Rival(game, "Imp", rivalLevel), 1);
    referee.PlayOut();
    Json data = referee.Answer("1");
    data.erase("ExtData");
    if (result) data.set("ExtData", result);
    server.SetAnswer(kBattle, Json::Object({{"data", data}}).dump());
  }
};

TEST_F(MazeTour, WalkFightAndTakeTheStairs) {
  ToTheValley();
  Shoot("maze-valley");
  Tap("tower");
  Read("The tower opens when");
  Back();
  Tap("maze3");
  Read("cleared already");
  Back();
  Go("maze2", "MazeUI");
  Read("You are on floor 1");
  Shoot("maze-gate");
  Go("Enter", "MazeShow");
  EXPECT_EQ(Board().m_pobjItems->childCount(), 1u);  // a brazier; the first floor has no way down

  Walk({{5, 0}, {0, 0}});
  // Neither touch has moved the piece: it still stands on its starting cell.
  EXPECT_EQ(Board().current().index(), 1);
  Walk({{2, 0}, {3, 0}, {3, 1}});
  Win(2, 1);
  // Cells are numbered row by row with eight to a row, so x 2, y 1 is 1 * 8 + 2 = 10.
  EXPECT_EQ(Sent(kBattle)["ItemIndex"], "10");
  EXPECT_EQ(*Inside().m_pobjLabelTreasure->text, "1/2");
  Walk({{4, 1}});
  Shoot("maze-floor");
  Win(5, 1);
  EXPECT_EQ(*Inside().m_pobjLabelMob->text, "1/1");
  Walk({{6, 1}, {7, 1}});
  Shoot("maze-guard");
  Win(7, 2);
  Read("2/4");
  // Beating the guard at {7, 2} has carried the piece to the second floor, where it arrives at {6,
  // 3}.
  EXPECT_EQ(Board().current(), (MazeFloor::Position{6, 3}));
  ExpectBooksAgree();

  // The piece already stands here; touching its own cell takes the stairs back down, and it comes
  // out at {7, 2}.
  Walk({{6, 3}});
  Read("1/4");
  EXPECT_EQ(Board().current(), (MazeFloor::Position{7, 2}));
  // The larger part of the stick decides the direction, and a positive y leads to a smaller row:
  // from {7, 2} to {6, 2}, no move, then {6, 1}.
  for (const Vec2 stick : {Vec2{-1, 0.5f}, Vec2{-1, 0}, Vec2{0.2f, 1}}) {  // the second meets a wall
    Board().OnLAxisMove(stick);
    StepFor(0.5);
  }
  EXPECT_EQ(Board().current(), (MazeFloor::Position{6, 1}));
  Walk({{7, 2}});
  Read("2/4");
  Walk({{5, 3}});
  Shoot("maze-second-floor");
  // One for each Win above: going up again by {7, 2} needs no second fight.
  EXPECT_EQ(Asked(kBattle), 3);
  Go("close", "MazeUI");
  Read("You are on floor 2");
}

TEST_F(MazeTour, WhatWasWonUnseenIsGoneFromTheFloor) {
  ToTheGate();
  Go("Enter", "MazeShow");
  Walk({{2, 0}, {3, 0}, {3, 1}});
  UserSettings::SetAutoBattle(true);
  ExpectLogged("maze.php");
  // The server handles the battle but its answer is lost. The client must look again instead of
  // assuming that nothing happened, so the treasure is counted and the books agree.
  server.Next(sample::Fault::HangUp, kBattle);
  Touch(2, 1);
  Read("cannot be reached");
  Back();
  Read("1/2");
  ExpectBooksAgree();
}

TEST_F(MazeTour, AMapLeadsToItsMaze) {
  Go("adventure", "MapSelectorUI");
  Go("map1", "MapUI");
  Go("6", "MazeUI");
  Read("The Drowned Cellars");
  EXPECT_EQ(Sent("maze.php?do=Show")["MapStageId"], "1");
  Go("close", "MapUI");
}

TEST_F(MazeTour, WhatIsNotWonStopsThePiece) {
  ToTheGate();
  Go("Enter", "MazeShow");
  Walk({{2, 0}, {3, 0}, {3, 1}});
  // The piece must be back beside the enemy, which still bars the way, with exactly this energy
  // and these coins.
  const auto expectStopped = [&](int energy, std::int64_t coins) {
    ExpectTop("MazeShow");
    EXPECT_FALSE(Board().moving());
    EXPECT_EQ(Board().current(), (MazeFloor::Position{3, 1}));
    EXPECT_TRUE(Board().floor().MustFight({2, 1}));
    EXPECT_EQ(std::pair(Player().Energy(), Player().Coins()), std::pair(energy, coins));
  };
  FailNext(kBattle);
  Touch(2, 1);
  Read(kRefusal);
  Back();
  Settle();
  expectStopped(38, 184500);

  SetBattle(5, Json());  // a win without a result
  Touch(2, 1);
  EXPECT_TRUE(PlayBattle());
  expectStopped(38, 184500);

  SetBattle(90, Json::Parse(R"({"User": {"Exp": 48205, "Level": 32}, "Award": {"Coins": 7, "CardId": 12}})"));
  Touch(2, 1);
  EXPECT_FALSE(PlayBattle());
  // A defeat still costs 2 energy, 38 to 36, and its award of 7 coins is booked, although the
  // enemy stays.
  expectStopped(36, 184507);
}

TEST_F(MazeTour, AnEmptiedFloorLiesOpenAndAFailedOneCloses) {
  ToTheGate();
  FailNext(kFloor);
  Tap("Enter");
  Read(kRefusal);
  Back();
  ExpectTop("MazeUI");

  // A finished map with one wall, at index 5 of the rows, which the board must show as "wall_05".
  server.SetAnswer(kFloor, R"({"data": {"TotalLayer": "1", "BoxNum": 1, "RemainBoxNum": 0, "RandomNow5": 2,
    "Map": {"IsFinish": true, "WallRows": [0, 0, 0, 0, 0, 1], "Items": [1, 4, 1, 5]}}})");
  Go("Enter", "MazeShow");
  EXPECT_EQ(Board().m_pobjItems->childCount(), 2u);  // the braziers, and no stairs
  EXPECT_TRUE(Seen("wall_05/m_pobjSprite"));
  EXPECT_FALSE(Seen("Luck"));
  // The whole floor is uncovered, so a single touch carries the piece across it; a fresh floor is
  // walked cell by cell.
  Walk({{7, 2}});
  EXPECT_EQ(Board().current(), (MazeFloor::Position{7, 2}));
}

TEST_F(MazeTour, ClearAutomaticallyThenClimbTheTower) {
  ToTheAutomaticRun();
  Tap("m_pobjSkipGuard");
  Tap("Start");
  StepUntil([] { return UISystem::TopMessageBox() != nullptr; });
  TakeBonuses();
  Read("You have passed the maze!");
  Back();
  Shoot("maze-automatic");
  EXPECT_EQ(Asked(kBattle), 12);
  // One look for each of the maze's four floors.
  EXPECT_EQ(Asked(kFloor), 4);
  EXPECT_FALSE(Seen("m_pobjPause") || Seen("m_pobjContinue") || Seen("m_pobjStartAttack"));
  ExpectBooksAgree();

  Go("close", "MazeUI");
  Read("Passed");
  Shoot("maze-passed");
  EXPECT_FALSE(Seen("Auto clear"));
  Tap("close");
  StepUntil([] { return Seen("EF_ShenMiZhiTa01") != nullptr; });
  StepFor(0.3);
  Shoot("maze-tower-opens");
  Tap("moreTime");
  Read("30 min longer for 30 diamonds");
  Tap("sure");
  Read("59:");
  Shoot("maze-tower");
  // 760 less 20 for the automatic run and 30 for the longer opening.
  EXPECT_EQ(Player().Cash(), 710);

  Go("tower", "MazeShow");
  Walk({{2, 0}, {3, 0}, {3, 1}, {4, 1}, {4, 0}, {5, 0}, {6, 0}, {7, 0}, {7, 1}});
  Win(7, 2);
  EXPECT_EQ(Sent(kBattle)["MapStageId"], "100");
  EXPECT_EQ(Sent("maze.php?do=MysticMazeInfo")["Layer"], "2");
  Walk({{5, 3}, {4, 3}, {4, 2}, {3, 2}, {3, 3}, {2, 3}, {1, 3}, {0, 3}, {0, 2}});
  Win(0, 1);
  Read("top of the Mystic Tower");
  // There is no higher floor to move to, so the piece stays on the cell of its last fight.
  EXPECT_EQ(Board().current(), (MazeFloor::Position{0, 1}));
  Back();
  ExpectTop("MysticMazeUI");
  ExpectBooksAgree();
}

TEST_F(MazeTour, WhoLeavesAnAutomaticRunIsToldOfItsEnd) {
  ToTheAutomaticRun();
  SetBattle(1, Json::Parse(R"({"Clear": {"IsClear": 1, "Coins": 5}})"));
  server.Next(sample::Fault::Late, kBattle);
  Tap("Start");
  // The battle must be on its way before the window closes; its answer is held back until
  // Release() and so arrives when the run's window is gone.
  StepUntil([&] { return Asked(kBattle) == 1; });
  Go("close", "MazeUI");
  server.Release();
  StepUntil([] { return UISystem::TopMessageBox() != nullptr; });
  TakeBonuses();
  Read("You have passed the maze!");
}

TEST_F(MazeTour, AnAutomaticRunRepeatsWhatHasFailed) {
  ToTheAutomaticRun();
  FailNext(kFloor);
  Tap("Start");
  Read(kRefusal);
  Back();
  // The repeated look succeeds, and now the battle fails: Continue has to take up the step that
  // failed, still on floor 1.
  server.Next(sample::Fault::Failure4, kBattle);
  Tap("Continue");
  EXPECT_EQ(Asked(kFloor), 2);
  EXPECT_EQ(Sent(kFloor)["Layer"], "1");
  // Closes whatever lies above the run, at most three times. The comma keeps both calls inside the
  // loop.
  for (int i = 0; i < 3 && UISystem::TopLayer()->object().name() != "AutoMazeInterface"; ++i)
    Back(), Settle();
  Read("Out of energy");
  Shoot("maze-no-energy");

  server.SetAnswer(kBattle, R"({"data": {"Win": 2}})");
  Tap("Continue");
  EXPECT_TRUE(Seen("0001/m_pobjTexLoose"));
  EXPECT_EQ(Player().Energy(), 36);

  server.SetAnswer(kBattle, R"({"data": {"Win": 1, "ExtData": {"Award": {"Coins": 5, "CardId": 0}}}})");
  server.Next(sample::Fault::Late, kBattle);
  Tap("Continue");
  Read("00:02");
  // Pausing does not drop the battle under way: its win is still entered in row 0001, but no row
  // 0002 begins. A CardId of 0 shows no award.
  Tap("Pause");
  server.Release();
  StepFor(1);
  EXPECT_TRUE(Seen("0001/m_pobjTexWin"));
  EXPECT_FALSE(Seen("0001/m_pobjAwardPrefix") || Seen("0002"));
  // Refused, lost and won battles all went for the same cell, since only a win moves the run on.
  for (const sample::Request& battle : server.Requests(kBattle)) EXPECT_EQ(battle.fields["ItemIndex"], "10");

  server.Next(sample::Fault::Late, kBattle);  // booked, though its window has gone
  Tap("Continue");
  Tap("close");
  StepFor(1);
  server.Release();
  Settle();
  EXPECT_EQ(Asked(kBattle), 4);
  // The lost, the won and the unseen battle cost 2 each, 38 to 32; the refused one was free. The
  // two wins brought 5 coins each.
  EXPECT_EQ(Player().Energy(), 32);
  EXPECT_EQ(Player().Coins(), 184510);
}

TEST_F(MazeTour, ResetsAndTheAutomaticRunHaveTheirPrices) {
  OpenWindow(&MazeUI::Init, "306");
  Settle();
  Read("Your next reset is free");
  Tap("Enter");
  ExpectTop("MazeUI");
  Tap("reset");
  Read("Caves of Echo is as it was");
  Back();
  Read("You are on floor 1");
  EXPECT_EQ(Player().Cash(), 760);

  Tap("reset");
  Read("for 50 diamonds");
  Back();
  EXPECT_EQ(Asked(kReset), 1);
  // The first round is refused and must leave the 760 untouched; the second takes the price of 50.
  for (const int cash : {760, 710}) {
    if (cash == 760) FailNext(kReset);
    Tap("reset");
    Tap("sure");
    Back();
    EXPECT_EQ(Player().Cash(), cash);
  }

  // One diamond short of the price of 20.
  Player().SetCash(19);
  Tap("Auto clear");
  Read("cannot afford");
  Back();
  server.SetAnswer("maze.php?do=Show", R"({"data": {"Layer": 1, "ClearStatus": 0, "ClearCash": 0}})");
  Go("Enter", "MazeShow");
  Go("close", "MazeUI");
  // With a price of 0 the run opens without a question and without a purchase, even for a player
  // who could not pay.
  Go("Auto clear", "AutoMazeInterface");
  EXPECT_EQ(Asked("maze.php?do=BuyClear"), 0);
}

TEST_F(MazeTour, TheTowerClosesWhenItsTimeIsOver) {
  // A restTime of 0 means that no more time can be bought. Doubled braces are literal ones for the
  // formatter.
  const auto set = [&](int seconds) {
    server.SetAnswer(kMystic, fmt::format(R"({{"data": {{"expire": {}, "restTime": 0, "layer": 1,
      "subMazeInfo": {{"2": 1, "3": 1, "4": 1, "5": 1, "6": 1, "7": 1, "8": 1}}}}}})",
                                          seconds));
  };
  Player().FreshStep().set("7", 6);
  Player().FreshStep().set("8", 3);
  set(10);
  ToTheValley();
  EXPECT_EQ(Asked("user.php?do=EditFresh"), 1);
  EXPECT_EQ(Sent("user.php?do=EditFresh")["FreshStep"], "7_7");
  EXPECT_EQ(Player().GetFreshStep("7"), 7);
  Tap("moreTime");
  Read("cannot buy any more time");
  Back();
  EXPECT_EQ(Asked(kBuyTime), 0);

  MysticMazeUI& valley = *UISystem::FindWindow<MysticMazeUI>();
  // The clock starts at ten seconds; this waits for its last one, and the step after it crosses
  // the end while the window is open.
  Read("00:01");
  StepFor(1.1);
  EXPECT_FALSE(Seen("moreTime"));
  for (const mazeItem* door : valley.object().AllBelow<mazeItem>()) EXPECT_FALSE(door->lit());

  set(0);  // open without a clock
  Go("maze2", "MazeUI");
  Go("close", "MysticMazeUI");
  // Long enough for a running clock to tick several times: with an expire of 0 the doors must stay
  // lit.
  StepFor(3);
  EXPECT_TRUE(valley.m_MyMaze->lit());
  EXPECT_FALSE(Seen("moreTime"));
  EXPECT_EQ(valley.m_bk->color->r, 1);
}

TEST_F(MazeTour, RewardsComeInTheirOrder) {
  Json result = Json::Parse(R"({
    "Award": {"CardId": 1, "Chip": 2, "SecondDropCard": [{"CardId": 999}],
              "SecondDropProp": {"a": {"PropId": 3, "Num": 4}}},
    "CardChip": [{"ChipId": 999, "Num": 1}, {"ChipId": 1, "Num": 5}],
    "Clear": {"IsClear": 1, "Coins": 60, "TrialStone": 7, "CardId": 8, "SecondDropCard": [{"CardId": 9}]}})");
  using List = std::vector<std::string>;
  // Chips of the unknown card 999 are dropped, while a dropped card 999 is kept. The text below
  // names neither, leaving only their headings.
  EXPECT_EQ(maze::BattleBonuses(result), (List{"Card_1", "Chip_2", "CardChip_1_5", "Card_999", "Prop_3&4"}));
  EXPECT_EQ(maze::ClearBonuses(result), (List{"MazeCoinsExp_60_0", "TrialStone_7", "MazeCard_8", "Card_9"}));
  EXPECT_EQ(maze::AwardText(result),
            "Card:Lantern Apprentice Magic chips 2 Card chips: Card chips:Lantern Apprentice x5 Card:   "
            "Item:Brass Key ");

  // Only the number 1 counts as cleared, not the string.
  result["Clear"].set("IsClear", "1");
  EXPECT_EQ(maze::ClearBonuses(result), List{});
  result = Json::Parse(
      R"({"Award": {"CardId": 0}, "Clear": {"IsClear": 1, "Coins": 0, "TrialStone": 0, "CardId": 0}})");
  // Zero ids and amounts are no rewards and must not open empty boxes.
  EXPECT_EQ(maze::BattleBonuses(result), List{});
  EXPECT_EQ(maze::ClearBonuses(result), List{});
}

}  // namespace
