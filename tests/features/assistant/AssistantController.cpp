/*
 * Checks the hub's assistant in two layers. The script functions are tested alone on small tables:
 * which scene follows at a given mood or level, and which piece of news comes first. The tours
 * then let her live in the hub, feeding her scenes from the test server and watching her scene,
 * mood, motion and tips while frames are stepped. Her mood links the two layers, since scenes
 * change it, later jumps depend on it and larger rises are reported to the server.
 */
#include "features/assistant/AssistantController.h"

#include "Tour.h"
#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "features/hub/MainInterface.h"
#include "platform/files/Preferences.h"
#include "ui/framework/UISystem.h"

namespace {

constexpr const char *kScenes = "kanban.php?do=Interaction", *kMood = "kanban.php?do=KanBanConf";

// Both ends of a range count, and the first match in the table's own order wins. Mood 40 fits "z"
// (40 to 60) and "a" (-10 to 50) and gives "z"; 39 fits "a" alone. The entry "7" is no range and
// is passed over.
TEST(AssistantScript, JumpsByMoodInTheServersOrder) {
  const Json table = Json::Parse(R"({"z": "40_60", "broken": "7", "a": "-10_50", "b": "61_61"})");
  const std::pair<int, const char*> cases[] = {{40, "z"},  {60, "z"}, {39, "a"},
                                               {-10, "a"}, {61, "b"}, {62, ""}};
  for (const auto& [mood, scene] : cases) EXPECT_EQ(assistant::Jump(table, mood), scene) << mood;
}

// At level 7 all three ranges fit. The last one leads to "sad" for moods 0 to 9 only, so at mood
// 50 the one before it counts and gives "mid". At level 21 nothing is left to fall back on.
TEST(AssistantScript, TheLastRangeOfLevelsThatLeadsSomewhereCounts) {
  const Json scene =
      Json::Parse(R"({"jump": {"1-10": {"low": "0_99"}, "5-20": {"mid": "0_99"}, "7-30": {"sad": "0_9"}}})");
  const std::pair<int, const char*> cases[] = {{4, "low"}, {7, "mid"}, {21, ""}};
  for (const auto& [level, next] : cases) {
    EXPECT_EQ(assistant::EventJump("LevelEvent", scene, level, 50), next) << level;
    EXPECT_EQ(assistant::EventJump("BattleFailedEvent", scene, level, 50), next) << level;
  }
}

TEST(AssistantScript, NewsComeInTheirOrderAndEachHasItsScene) {
  const std::pair<const char*, const char*> order[] = {{"SalaryCountLimit", "SalaryCountEvent"},
                                                       {"FriendApplyNum", "FriendApplyNumEvent"},
                                                       {"Rank", "RankEvent"},
                                                       {"TowerdupStatus", "TowerdupStatusEvent"},
                                                       {"SecretLandStatus", "SecretLandStatusEvent"},
                                                       {"PveStatus", "PveStatusEvent"},
                                                       {"BossStatus", "BossStatusEvent"},
                                                       {"Energy", "EnergyEvent"},
                                                       {"Level", "LevelEvent"}};
  Json profile = Json::Object({{"EnergyMax", 1}}), events = Json::Object();
  for (const auto& [key, event] : order) profile.set(key, 2), events.set(key, key);
  const Json scenes = assistant::ScenesOf(Json::Object({{"TriggerEvent", events}}));
  // With every piece of news pending, a lost battle still comes before them all.
  EXPECT_EQ(assistant::News(UserInfo(profile), true, {1, 1}), "BattleFailedEvent");
  for (const auto& [key, event] : order) {
    EXPECT_EQ(assistant::News(UserInfo(profile), false, {1, 1}), event);
    EXPECT_EQ(scenes[event].text(), key);
    const std::string_view name = key;
    // Silences the news just seen so that the next in order can surface. Rank and Level are quiet
    // at the remembered 1, Energy at 1 because that does not exceed EnergyMax, the others at 0.
    profile.set(key, name == "Rank" || name == "Level" || name == "Energy" ? 1 : 0);
  }
  EXPECT_EQ(assistant::News(UserInfo(profile), false, {1, 1}), "");
  EXPECT_EQ(assistant::News(UserInfo(profile), false, {0, -1}), "");
}

class AssistantTour : public Tour {
 protected:
  // The preference is stored before the hub is entered, so that it is there when the assistant is
  // set up. The reference belongs to the hub's model and must not outlive it.
  AssistantController& Meet() {
    Preferences::SetText("1001_KanBanID", "10");
    EnterHub();
    return *MainInterface::Instace->m_pobjCharModel->Get<AssistantController>();
  }
  static void Await(AssistantController& she, std::string_view scene, Line line = Line::current()) {
    StepUntil([&] { return she.scene() == scene; }, 10, line);
  }
};

TEST_F(AssistantTour, GreetsTellsNewsAndAnswers) {
  // The scenes are held back until she stands in the hub, so she has to cope with being there
  // before her script.
  server.Next(sample::Fault::Late, kScenes);
  AssistantController& she = Meet();
  server.Release();
  StepUntil([&] { return she._model->mouth->scale().y > 0.3f; }, 2);
  EXPECT_EQ(she._model->motion(), 2);
  Read("The post is here!");
  StepUntil([&] { return she.m_pobjTips->shown(); }, 3);
  Shoot("assistant-news");
  EXPECT_EQ(she._model->mouth->scale().y, 0);
  Await(she, "SalaryCountEvent");

  Tap("m_pobjTips");
  Read("Your salary is waiting!");
  Await(she, "standby");
  MainInterface::Instace->OnClickInteraction();  // the news are told: now she asks
  Read("What will it be?");
  Shoot("assistant-answers");
  EXPECT_EQ(she.m_pobjContent->position().y, 70);
  Await(she, "standby");
  Tap("I like your cap.");
  EXPECT_FALSE(she.m_pobjDiaologPanel->shown());
  EXPECT_EQ(Sent(kMood)["Mood"], "82");
  Film("assistant-dance", 2);

  Await(she, "standby");
  Tap("m_pobjCharModel/body");
  EXPECT_EQ(she.scene(), "poke");
  EXPECT_EQ(she.Mood(), 78);
  // A scene may end by its own time while the motion still plays; she must return to standby then
  // and not wait for the motion.
  StepFor(1.2);  // its own time is over, its motion is not
  EXPECT_EQ(she.scene(), "standby");
}

TEST_F(AssistantTour, ReportsOnlyLargerRisesAndKeepsOnePairOfChecks) {
  // The first tap finds mood 70, which fits "70_70" and adds 10. At 80 the next fits "71_100" and
  // adds 1. A rise of 10 is not reported, but 81, which is 11 above the start, is.
  constexpr const char* kAnswer = R"({"data": {"TimeInterval": "1", "Scenes": {
    "standby": {"Action": "1", "tap": {"head": {"ten": "70_70", "one": "71_100"}}},
    "ten": {"Point": "10", "endtime": "100", "EndJump": {"standby": "0_100"}},
    "one": {"Point": "1", "endtime": "100", "EndJump": {"standby": "0_100"}}}}})";
  server.SetAnswer(kScenes, kAnswer);
  server.SetAnswer(kMood, kAnswer);
  AssistantController& she = Meet();
  Await(she, "standby");
  Tap("m_pobjCharModel/head");
  EXPECT_EQ(she.Mood(), 80);
  EXPECT_EQ(Asked(kMood), 0);
  Tap("m_pobjCharModel/head");
  EXPECT_EQ(Sent(kMood)["Mood"], "81");
  for (int i = 0; i < 3; ++i) Tap("m_pobjCharModel/head");

  // Hides the tips before each frame and counts how often they come back. With an interval of 1
  // that is about ten times in 600 frames; checks started twice would give more.
  const auto checksInTenSeconds = [&] {
    int checks = 0;
    for (int frame = 0; frame < 600; ++frame) {
      she.m_pobjTips->Hide();
      Step();
      checks += she.m_pobjTips->shown();
    }
    return checks;
  };
  StepFor(2);
  EXPECT_NEAR(checksInTenSeconds(), 10, 1);
  Tap("innerCity");
  EXPECT_EQ(checksInTenSeconds(), 0);
}

TEST_F(AssistantTour, AnIdleSceneCountsOnceForEachMotion) {
  server.SetAnswer(
      kScenes, R"({"data": {"TimeInterval": "60", "Scenes": {"standby": {"Action": "1", "Point": "-1"}}}})");
  AssistantController& she = Meet();
  Await(she, "standby");
  // Standby takes one point for each motion that ends, from 70 down to 66 in ten seconds. Counting
  // by frame would take hundreds.
  StepFor(10);
  EXPECT_EQ(she.Mood(), 66);
}

TEST_F(AssistantTour, WithoutScenesSheStandsStill) {
  FailNext(kScenes);
  AssistantController& she = Meet();
  Tap("m_pobjCharModel/head");
  she.OnClickInteraction();
  StepFor(5);
  EXPECT_EQ(she.scene(), "");
  EXPECT_FALSE(she.m_pobjTips->shown());
}

}  // namespace
