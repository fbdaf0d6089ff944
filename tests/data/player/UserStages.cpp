/*
 * Checks how cleared stages decide which stages and maps are open, and how normal and nightmare
 * progress are combined. UserStages works on one list of cleared stages; UserMapStageManager
 * chooses for each map between the normal and the nightmare list by the map's state.
 * UserData::RequestUserStage fetches both lists and the states, and then tells the windows. Most
 * tests therefore prepare server answers, wait for a load and ask afterwards.
 */
#include "data/player/UserStages.h"

#include "data/player/UserData.h"
#include "data/player/UserMapStageManager.h"
#include "data/static/TableTest.h"

namespace {

using sample::Fault;
using Manager = UserMapStageManager;

// What a window hears of the stages.
class StageListener : public Component {
 public:
  void OnStageLoaded(bool success) { heard += success ? "loaded " : "failed "; }
  void OnRequestUserStage(const GameServer::Response& answer) { heard += answer ? "answer " : "problem "; }
  // Calls are appended in the order they arrive, so one comparison checks both which came and in
  // what sequence.
  std::string heard;
  CALLS(StageListener, OnStageLoaded, OnRequestUserStage)
};

// The story of the sample game: each map has the stages n01 to n06, of which n03 is a branch, n05 the boss
// and n06 the maze. Those of the first map are 1 to 6, by which the client knows them.
class Story : public TableTest {
 protected:
  static constexpr std::string_view kNormal = "mapstage.php?do=GetUserMapStages",
                                    kHard = "mapstagehard.php?do=GetUserMapStages",
                                    kStates = "mapstagehard.php?do=GetMapHardState";

  using Cleared = std::vector<std::pair<std::string, int>>;  // stars by stage
  static Json Answer(const Cleared& cleared) {
    Json list = Json::Array();
    for (auto& [stage, stars] : cleared) {
      // The map follows from the stage id: single digits belong to map 1, otherwise the first
      // digit names the map, so "203" goes to map 2 and "901" to map 9.
      list.push(Json::Object({{"MapStageDetailId", stage},
                              {"MapStageId", stage.size() == 1 ? "1" : stage.substr(0, 1)},
                              {"FinishedStage", stars},
                              {"CounterAttackTime", 0}}));
    }
    return list;
  }
  // Both answers have to be in place before the request starts; the wait then covers the whole
  // load.
  void Load(const Cleared& normal, const Cleared& hard = {}) {
    server.SetAnswer(kNormal, Json::Object({{"data", Answer(normal)}}).dump());
    server.SetAnswer(kHard, Json::Object({{"data", Answer(hard)}}).dump());
    EXPECT_TRUE(Wait(UserData::RequestUserStage()));
  }
};

TEST_F(Story, StagesOpenOneAfterAnother) {
  struct Case {
    Cleared cleared;
    std::string stage;
    bool normal, nightmare;
  };
  // A stage already in the list is active even with 0 stars, as "2" shows; otherwise the one
  // before it needs a star. The maze "6" waits for the boss "5", and so does "201" on normal maps.
  // An unknown stage is never active.
  for (auto& [cleared, stage, normal, nightmare] : {
           Case{{}, "1", true, true},
           Case{{}, "2", false, false},
           Case{{{"1", 1}}, "2", true, true},
           Case{{{"2", 0}}, "2", true, true},
           Case{{{"2", 2}}, "3", false, false},  // a branch waits for all stars
           Case{{{"2", 3}}, "3", true, true},
           Case{{{"5", 0}}, "6", false, false},
           Case{{{"5", 1}}, "6", true, true},
           Case{{}, "201", false, true},  // nightmare maps do not wait for each other
           Case{{{"5", 1}}, "201", true, true},
           Case{{}, "999", false, false},
       }) {
    UserStages stages(Answer(cleared));
    EXPECT_EQ(stages.IsStageActive(stage), normal) << stage;
    EXPECT_EQ(stages.IsHardStageActive(stage), nightmare) << stage;
  }
}

TEST_F(Story, MapsOpenOneAfterAnother) {
  struct Case {
    Cleared cleared;
    int stars;
    bool finished, nextActive, nextOpen;
  };
  // Beating the boss finishes a map and makes the next one active, but opening that takes stars as
  // well. Six stars without the boss do nothing, the boss with one star only activates, and 3 + 2
  // + 1 with the boss opens it.
  for (auto& [cleared, stars, finished, nextActive, nextOpen] : {
           Case{{}, 0, false, false, false},
           Case{{{"1", 3}, {"2", 3}}, 6, false, false, false},
           Case{{{"5", 1}}, 1, true, true, false},
           Case{{{"1", 3}, {"2", 2}, {"5", 1}}, 6, true, true, true},
       }) {
    Load(cleared);
    const UserMap &first = *UserData::Stages()->GetMap("1"), &next = *UserData::Stages()->GetMap("2");
    EXPECT_TRUE(first.isActive() && first.isOpen());
    EXPECT_EQ(first.Star(), stars);
    EXPECT_EQ(first.isFinish(), finished);
    EXPECT_EQ(next.isActive(), nextActive);
    EXPECT_EQ(next.isActiveInXbox(), nextActive);
    EXPECT_EQ(next.isOpen(), nextOpen);
  }
  // These still see the last row: three stages have at least one star, and only stage 1 has all
  // three. An unknown map gives a null pointer, which callers must check.
  EXPECT_EQ(UserData::Stages()->GetMap("1")->PassStageOfOneStarNum(), 3);
  EXPECT_EQ(UserData::Stages()->GetMap("1")->PassStageOfThreeStarNum(), 1);
  EXPECT_EQ(UserData::Stages()->GetMap("9"), nullptr);
}

TEST_F(Story, CountsStarsAndCounterAttacks) {
  UserStages stages(Answer({{"1", 3}, {"2", 3}, {"3", 3}, {"203", 2}}));
  EXPECT_EQ(stages.HiddenLevelUnlockCount(), 1);
  EXPECT_EQ(stages.stageID(), "203");

  // A created stage joins the list with one star. The handle shares its record, so the 5 set below
  // is capped at 3 and the map's sum becomes 3 + 2 = 5.
  UserStage stage = stages.CreateStage("201");
  EXPECT_EQ(stages.Count(), 5);
  EXPECT_EQ(stage.Star(), 1);
  stage.SetStar(5);
  EXPECT_EQ(stages.GetStage("201").Star(), 3);
  EXPECT_EQ(stages.GetMap("2")->Star(), 5);

  // The counter time is in seconds, whereas the clock gives milliseconds. A time in the future
  // does not count as an attack yet; once it has passed, the whole map reports one.
  stage.SetCounterTime(Clock::NowMs() / 1000 + 5);
  EXPECT_FALSE(stage.hasCounter());
  StepFor(6);
  EXPECT_TRUE(stages.GetMap("2")->hasCounter());
  stage.ClearCounter();
  EXPECT_FALSE(stages.GetMap("2")->hasCounter());
}

TEST_F(Story, SkipsWhatDoesNotFit) {
  // Stage 199 points to a map that exists but has no such stage, so it is logged and adds no
  // stars. Stage 901 belongs to a map the tables lack, yet its record can still be read.
  ExpectLogged("cleared stage 199, which map 1 lacks");
  UserStages stages(Answer({{"1", 1}, {"199", 3}, {"901", 3}}));
  EXPECT_EQ(stages.GetMap("1")->Star(), 1);
  EXPECT_EQ(stages.GetStage("901").Star(), 3);
  EXPECT_EQ(UserStages(nullptr).Count(), 0);
}

TEST_F(Story, EachLoadCountsItsOwnAnswers) {
  // The message box only serves as a live window to hang the listener on.
  UISystem::PopupMsg("");
  StageListener& window = UISystem::TopMessageBox()->object().Add<StageListener>();
  server.Next(Fault::Late, std::string(kHard));
  auto slow = UserData::RequestUserStage();
  // The first load must have sent its nightmare request before the second begins, or the delay
  // could hit the wrong load. The second then finishes alone, while the first goes on waiting for
  // its own answer.
  EXPECT_TRUE(StepUntil([&] { return server.Requests(kHard).size() == 1; }));
  EXPECT_TRUE(Wait(UserData::RequestUserStage()));
  EXPECT_EQ(window.heard, "loaded answer ");
  EXPECT_TRUE(slow.running());
  server.Release();
  EXPECT_TRUE(Wait(slow));
  EXPECT_EQ(window.heard, "loaded answer loaded answer ");

  // A failure in any one of the three requests fails the whole load, and the windows hear of it
  // once.
  for (std::string_view step : {kNormal, kStates, kHard}) {
    window.heard.clear();
    server.Next(Fault::Failure3, std::string(step));
    EXPECT_FALSE(Wait(UserData::RequestUserStage())) << step;
    EXPECT_EQ(window.heard, "failed problem ");
    EXPECT_TRUE(Manager::Prepared());  // with what was known before
  }
}

TEST_F(Story, NightmareMapsCountInTheirPlace) {
  // Before the first load each question gets a harmless answer: false, a null map, or -10086 as
  // the cost, the last with a log entry.
  EXPECT_FALSE(Manager::Prepared() || Manager::IsStageNightmare("1") || Manager::IsStageActive("1"));
  EXPECT_EQ(Manager::GetMap("1"), nullptr);
  ExpectLogged("Connot Find Status of Map2: 1");
  EXPECT_EQ(Manager::UpgradeMapCost("1"), -10086);
  ExpectLogged("Connot Find Status of Map3: 1");
  EXPECT_FALSE(Manager::MapCanUpgrade("1"));

  // Map 1 is switched to nightmare by its Status, map 2 is not. Stage 1 therefore shows the single
  // nightmare star instead of three, and stage 5, cleared only on normal, is not found. Map 2
  // still opens through the normal boss.
  server.SetAnswer(kStates, R"({"data": [{"MapStageId": "1", "Status": "1", "Coin": "20000", "Pass": "0"},
                                         {"MapStageId": "2", "Status": "0", "Coin": "50000", "Pass": "1"}]})");
  Load({{"1", 3}, {"5", 3}}, {{"1", 1}});
  EXPECT_TRUE(Manager::Prepared());
  EXPECT_TRUE(Manager::IsStageNightmare("1"));
  EXPECT_FALSE(Manager::IsStageNightmare("201"));
  EXPECT_EQ(Manager::GetStage("1").Star(), 1);
  EXPECT_FALSE(Manager::GetStage("5"));
  EXPECT_EQ(Manager::GetMap("1")->Star(), 1);
  EXPECT_FALSE(Manager::IsStageActive("6"));  // the nightmare's own boss is still there
  EXPECT_TRUE(Manager::IsStageActive("201"));
  EXPECT_EQ(Manager::UpgradeMapCost("2"), 50000);
  EXPECT_TRUE(Manager::MapCanUpgrade("2"));

  // The profile's own list of nightmare maps only fills gaps: for map 2 the loaded Status "0"
  // prevails, while map 3 has no state and is taken from the list.
  server.SetAnswer("user.php?do=GetUserinfo", R"({"data": {"Uid": "1001", "mapStageHardIds": ["2", "3"]}})");
  EXPECT_TRUE(Wait(UserData::RequestUserInfo()));
  EXPECT_FALSE(Manager::IsMapNightmare("2"));
  EXPECT_TRUE(Manager::IsMapNightmare("3"));  // which the newer states do not name

  // The two checks part here: the boss of map 1 is beaten on normal but not on nightmare, which is
  // the list that now counts for that map.
  const UserMap& next = *Manager::GetMap("2");
  EXPECT_TRUE(next.isActive());
  EXPECT_FALSE(next.isActiveInXbox());
}

}  // namespace
