/*
 * Checks the novice tasks from their rules up to the windows they lead to. The first tests call
 * the rules with small pieces of Json and need no game. The others run on the hub against the
 * sample server: they claim rewards, move through the stages and follow tasks and features to
 * their windows. Answers and levels have to be set before the window that shows them is opened or
 * returned to.
 */
#include "features/tutorial/tasks/NewbieTask.h"

#include "Tour.h"
#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "features/tutorial/Offers.h"
#include "features/tutorial/tasks/Destinations.h"
#include "features/tutorial/tasks/NoviceRules.h"
#include "features/tutorial/tasks/OpenUpWasteland.h"
#include "ui/framework/UISystem.h"

namespace {

// Status "1" comes first (d) and "2" last (a). Between them the tasks with "0" go by their share:
// e with 2/3, c with 1/2, then b, whose 0 of 0 must not upset the order.
TEST(NoviceRules, WhatCanBeClaimedComesFirst) {
  std::string order;
  for (const Json& task : novice::SortedTasks(Json::Parse(R"([
      {"TaskId": "a", "TaskStatus": "2", "CurrentNum": "1", "TaskNum": "1"},
      {"TaskId": "b", "TaskStatus": "0", "CurrentNum": "0", "TaskNum": "0"},
      {"TaskId": "c", "TaskStatus": "0", "CurrentNum": "1", "TaskNum": "2"},
      {"TaskId": "d", "TaskStatus": "1", "CurrentNum": "1", "TaskNum": "1"},
      {"TaskId": "e", "TaskStatus": "0", "CurrentNum": "2", "TaskNum": "3"}])")))
    order += task["TaskId"].text();
  EXPECT_EQ(order, "decba");
}

// The first value is held against MaxMap 5 and the later ones against RegisterDays 3. So {5, 3, 2}
// is open, while {5, 3, 4} fails on its third value, as 4 is more than 3 days.
TEST(NoviceRules, EveryConditionCounts) {
  const std::pair<std::vector<int>, bool> cases[] = {{{5}, true},     {{6}, false},      {{5, 3}, true},
                                                     {{5, 4}, false}, {{5, 3, 2}, true}, {{5, 3, 4}, false}};
  for (const auto& [values, unlocked] : cases) {
    Json state = Json::Parse(R"({"MaxMap": "5", "RegisterDays": "3", "stageConditions": []})");
    for (int value : values) state["stageConditions"].push(Json::Object({{"Value", value}}));
    EXPECT_EQ(novice::IsUnlocked(state), unlocked) << state.dump();
  }
}

TEST(NoviceRules, Progress) {
  // 0.625 equals (3 - 0.5) / 4. More than the total stops at 1, and a total of 0 gives 0 instead
  // of a division by zero.
  EXPECT_FLOAT_EQ(novice::PhaseProgress(3, 4, 0.5f), 0.625f);
  EXPECT_FLOAT_EQ(novice::PhaseProgress(9, 4, 0), 1);
  EXPECT_FLOAT_EQ(novice::PhaseProgress(1, 0, 1), 0);
}

using NoviceTour = HubTour;
constexpr const char* kClaim = "noviceTasks.php?do=UserTaskReceive";

TEST_F(NoviceTour, TasksAreClaimedStageAfterStage) {
  // Kept from before the first claim, so the sums below cover the three tasks and the stage
  // together, and a refused claim that paid something would show.
  const std::int64_t coins = UserData::Info()->Coins(), cash = UserData::Info()->Cash();
  Tap("m_objOpenUpWasteland");
  Read("Stage 1");
  Shoot("novice");
  FailNext(kClaim);
  Tap("m_gridTasks/000/claim");
  Tap(kRefusal);
  for (int task = 0; task < 3; ++task) {
    EXPECT_FALSE(Seen("claimStage"));
    // The first row is tapped each time: a claimed task moves to the end of the list, and the next
    // one that can be claimed takes its place.
    Tap("m_gridTasks/000/claim");
    ExpectTop("SeasonReceiveAward");
    Back();
  }
  Tap("claimStage");
  EXPECT_EQ(Sent(kClaim)["Type"], "1");
  Back();
  EXPECT_EQ(UserData::Info()->Coins(), coins + 2300);
  EXPECT_EQ(UserData::Info()->Cash(), cash + 60);
  Read("Win stage 1-4");
  Shoot("novice-conditions");

  FailNext("noviceTasks.php?do=UserNewTask");
  // The refused start must leave the button in place, so that the same tap works the second time.
  Tap("start");
  Tap(kRefusal);
  Tap("start");
  Read("Explorer");
  EXPECT_FALSE(Seen("start"));
  Shoot("novice-second");
}

TEST_F(NoviceTour, TheWayOnAndTheEnd) {
  // Stage 2 is claimed in both answers, so the last stage decides: with "3" there is more to come,
  // with "2" the player has finished. Of the conditions, map 9 meets 5, but 1 day is short of 2,
  // which keeps the start button away.
  const auto open = [&](const char* last) {
    server.SetAnswer("noviceTasks.php?do=UserTaskByStage",
                     fmt::format(R"({{"data": {{"stageId": "2", "allStageAwards": "{}", "MaxMap": "9",
        "RegisterDays": "1", "stageConditions": [{{"Value": "5"}}, {{"Value": "2"}}],
        "Received": {{"stageReceived": ["1", "2"]}}}}}})",
                                 last));
  };
  open("3");
  Tap("m_objOpenUpWasteland");
  Read("Ongoing");
  Read("It is over.");
  EXPECT_FALSE(Seen("start"));
  Tap("toMap");
  ExpectTop("OutCityUI");
  // The answer is changed while another window is open, so the way back has to ask the server
  // again to show the end.
  open("2");
  Back();
  Read("You are a novice no more!");
  EXPECT_FALSE(Seen("toMap"));

  Back();
  // Without the tasks there is nothing to show, so after the refusal the hub must be on top.
  FailNext("noviceTasks.php?do=UserTaskByStage");
  Tap("m_objOpenUpWasteland");
  Tap(kRefusal);
  ExpectTop("MainInterface");
}

TEST_F(NoviceTour, ATaskLeadsToWhereItIsDone) {
  const std::pair<const char*, const char*> windows[] = {{"CardGroupEditing", "CardGroup"},
                                                         {"6", "Menu_Achievement"},
                                                         {"19", "AlbumInterface"},
                                                         {"Maze_6", "MazeUI"},
                                                         {"OutCity", "OutCityUI"},
                                                         {"Dungeon", "DungeonMain"},
                                                         {"SellCard", "CardExchangeAll"},
                                                         {"Meditation", "RuneTowerWindowPrefab"},
                                                         {"StrengCard", "UISelectCardWindow"},
                                                         {"AddFriend", "FriendListInterface"},
                                                         {"JoinLegion", "LegionTab"},
                                                         {"Arena", "RankBattle"},
                                                         {"DailyTasks", "Dailytasks"},
                                                         {"Tower", "CoopMazePortalInterface"},
                                                         {"InoriDraw", "Pray"}};
  // High enough that none of these addresses is refused for the level.
  UserData::Info()->SetLevel(30);
  for (auto [address, window] : windows) {
    novice::GoToTask(address);
    Settle();
    ExpectTop(window);
    Back();
    Settle();
  }
  UserData::Info()->SetLevel(6);
  const std::pair<const char*, const char*> refusals[] = {{"Dungeon", "too low"},
                                                          {"9", "level 21"},
                                                          {"ClearCard", "level 7"},
                                                          {"Maze_306", "You have not reached"}};
  for (auto [address, refusal] : refusals) {
    novice::GoToTask(address);
    // Finding the text is the check itself, and the tap closes the message before the next address
    // is tried.
    Tap(refusal);
  }
  // Addresses that lead nowhere must be ignored without a window or a message, so the root window
  // is still the top layer at the end.
  for (const char* address : {"", "0", "21", "Maze_x"}) novice::GoToTask(address);
  EXPECT_EQ(UISystem::TopLayer(), UISystem::RootWindow());
}

TEST_F(NoviceTour, OpenFeaturesAreListedFirst) {
  // Joins the ids in the order of the rows. As each has one digit, the string can be read
  // directly: at level 6 the ids 0, 4, 7, 8, 9 come first, then 1, 2, 3, 5, 6.
  const auto listed = [](int level) {
    UserData::Info()->SetLevel(level);
    tutorial::ShowFeatureList();
    Settle();
    std::string ids;
    for (GuideItem* entry : UISystem::TopWindow()->object().AllBelow<GuideItem>())
      ids += std::to_string(entry->Id);
    return ids;
  };
  EXPECT_EQ(listed(6), "0478912356");
  Shoot("features");
  Tap("close");
  EXPECT_EQ(listed(15), "0345678912");
  // The number is the row, counted from 0, and not the id: at level 15 row 4 holds id 6, and row 7
  // holds id 9.
  Tap("4/enter");  // the temple
  Tap("level 21");
  Tap("7/enter");
  ExpectTop("Menu_Achievement");
}

TEST_F(NoviceTour, FeaturesLeadToTheirWindows) {
  UserData::Info()->SetLevel(6);
  tutorial::ShowFeatureList();
  // At level 6 row 3 holds id 8, as the order "0478912356" shows.
  Tap("3/enter");  // the fourth that is open
  ExpectTop("ActiveInterface");
  EXPECT_TRUE(Seen("CenterContent"));
  Shoot("features-exchange");
  Back();
  ExpectTop("OpenUpWasteland");

  UserData::Info()->SetLevel(30);
  const std::pair<int, const char*> windows[] = {{0, "OutCityUI"},
                                                 {1, "DungeonMain"},
                                                 {3, "RankBattle"},
                                                 {5, "CardGrowth"},
                                                 {6, "RuneTowerWindowPrefab"}};
  for (auto [id, window] : windows) {
    // Takes the id itself, unlike the taps on rows, so the order of the list plays no part here.
    // The list stays open below, and Back has to lead to it each time.
    novice::EnterFeature(id);
    Settle();
    ExpectTop(window);
    Back();
    ExpectTop("OpenUpWasteland");
  }
}

}  // namespace
