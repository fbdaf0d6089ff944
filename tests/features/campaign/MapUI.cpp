/*
 * Plays the campaign's maps and stages through their windows against the sample game, and checks
 * what is shown, what was sent and what it cost. A test usually enters a map, taps a stage, fights
 * with PlayBattle and then looks at the window on top, the stars and the counted requests.
 * Prepared answers and refusals have to be set before the tap that sends the request. Ordinary and
 * nightmare stages use different operations, so the counts also tell which of them was played.
 */
#include "CampaignTour.h"
#include "battle/PlayBattle.h"
#include "data/player/UserMapStageManager.h"
#include "features/campaign/stage/StageUI.h"
#include "features/tutorial/Offers.h"
#include "platform/files/Preferences.h"

namespace {

constexpr std::string_view kFight = "mapstage.php?do=EditUserMapStages";

int Stars(const std::string& stage) {
  return UserMapStageManager::GetStage(stage).Star();
}

// One road through map 2, where each step needs the star won in the one before. Stage 202 has a
// star already, 204 and the boss 205 have none.
TEST_F(CampaignTour, LeadsThroughThreeStagesToTheBossAndBack) {
  EnterWorld();
  Shoot("campaign-out-city");
  EXPECT_TRUE(Point("map3").ifLocked());
  Tap("map2");
  // The first victory raises 202 from one star to two and the second gives 204 its first, so the
  // sum goes from 3 to 5 of 15.
  Read("3 / 15");
  EXPECT_EQ(*Board().m_labReward->text, "200");
  EXPECT_FALSE(Seen("203") || Seen("205") || Seen("206") || Seen("explore"));

  // With one star the stage's window makes way for the battle.
  Tap("202");
  Shoot("campaign-stage");
  Tap("battle");
  EXPECT_FALSE(UISystem::HasWindow("StageUI"));
  ASSERT_TRUE(PlayBattle("campaign-result"));
  ExpectTop("MapUI");
  EXPECT_EQ(Sent(kFight)["MapStageDetailId"], "202");
  EXPECT_EQ(Stars("202"), 2);
  ExpectBooked();

  // With none it stays, and shows the new star.
  Tap("204");
  EXPECT_FALSE(Seen("explore") || Seen("m_doneMarks"));
  Tap("battle");
  ASSERT_TRUE(PlayBattle());
  ExpectTop("StageUI");
  EXPECT_TRUE(Seen("m_doneMarks") && Seen("explore"));
  ExpectBooked();
  Tap("close");
  Read("5 / 15");
  EXPECT_TRUE(Seen("shineAttention"));
  Shoot("campaign-map");

  // The boss closes both windows, and opens the next map.
  Tap("205");
  Tap("battle");
  ASSERT_TRUE(PlayBattle());
  ExpectTop("OutCityUI");
  EXPECT_EQ(Sent("mapstage.php?do=AwardClear")["MapStageId"], "2");
  Tap("map3");
  // The tap comes while the map is being unlocked and must do nothing. The same tap works after
  // the film.
  EXPECT_FALSE(UISystem::HasWindow("MapUI")) << "not while it is being unlocked";
  Film("campaign-unlock", 3, 8);
  Read("3. Windward Hills");
  Tap("map3");
  Read("Kite Goat Pass");
  Tap("back");
  Tap("back");
  ExpectTop("MainInterface");
  EXPECT_EQ(Asked(kFight), 3);
}

// Tapping a stage under counter-attack starts the battle without the stage's window. The map's
// daily reward reads 0 until the attack is beaten, then 500.
TEST_F(CampaignTour, ACounterAttackIsFoughtAtOnceAndCostsNoEnergy) {
  EnterMap("map1");
  Shoot("campaign-counter");
  EXPECT_EQ(*Board().m_labReward->text, "0");
  EXPECT_TRUE(Seen("3/m_pobjIconCounter"));
  const int energy = Player().Energy();
  Tap("3");
  ASSERT_TRUE(PlayBattle());
  ExpectTop("MapUI");
  EXPECT_EQ(Player().Energy(), energy);
  EXPECT_EQ(*Board().m_labReward->text, "500");
  EXPECT_FALSE(Seen("clearCounter") || Seen("m_iconCounter") || Seen("3/m_pobjIconCounter"));
  Back();
  ExpectTop("OutCityUI");
  EXPECT_FALSE(Seen("map1/MonsterIn"));
}

TEST_F(CampaignTour, AMonthCardClearsAllCounterAttacks) {
  GiveMonthCard();
  EnterMap("map2");
  FailNext("mapstage.php?do=ClearMonster");
  Tap("clearCounter");
  Read(kRefusal);
  Back();
  // The clearing button and the side paths share one place, so exactly one of the two may be seen
  // before and after the clearing.
  EXPECT_FALSE(Seen("m_sidePaths")) << "the button takes its place";
  Tap("clearCounter");
  Read("180");
  TakeBonuses();
  EXPECT_FALSE(Seen("clearCounter"));
  EXPECT_TRUE(Seen("m_sidePaths"));
  EXPECT_EQ(Board().SelectMapID(), "2");
  // Map 2 is on screen, but the counter-attacks of map 1 must be gone as well.
  EXPECT_FALSE(UserMapStageManager::GetMap("1")->hasCounter());
}

// The client knows these conditions itself and must explain them without a request. The two counts
// are added, so a sum of 0 means that neither operation was sent.
TEST_F(CampaignTour, WhatIsNotEarnedIsRefusedWithoutAsking) {
  EnterMap("map2");
  Tap("clearCounter");
  Read("month card");
  Back();
  Tap("upgrade");
  Read("every star");
  Back();
  Tap("201");
  Tap("quickExplore");
  Read("month card");
  EXPECT_EQ(Asked("mapstage.php?do=ClearMonster") + Asked("mapstagehard.php?do=SetMapHardState"), 0);
}

TEST_F(CampaignTour, ANightmareIsPaidForAndStartsAnew) {
  // Takes the sample game's own nightmare maps and changes just the energy to 7, a figure that
  // shows whether the window reads the nightmare's data. The loop variables refer into maps, so
  // setting them changes the answer that is handed back.
  const Json maps = server.Tell({"mapstagehard.php?do=GetMapStageALL", {{"stageNum", "10"}}})["data"];
  for (Json stage : maps[0]["MapStageDetails"])
    for (Json level : stage["Levels"]) level.set("EnergyExpend", 7);
  server.SetAnswer("mapstagehard.php?do=GetMapStageALL", Json::Object({{"data", maps}}).dump());
  EnterMap("map1");
  const auto coins = Player().Coins();
  Tap("upgrade");
  Read("20000");
  Tap("cancel");
  // The price is asked about first, and cancelling must not reach the server.
  EXPECT_EQ(Asked("mapstagehard.php?do=SetMapHardState"), 0);
  Tap("upgrade");
  Tap("sure");
  Read("has begun");
  Back();
  Read("0 / 15");
  EXPECT_EQ(Player().Coins(), coins - 20000);
  // Stage 6 keeps its button in the nightmare, while stage 2 has to be opened anew because its
  // star no longer counts.
  EXPECT_TRUE(Board().m_pobjMapInstance->getButtonStage("6")) << "the maze stays";
  EXPECT_FALSE(Board().m_pobjMapInstance->getButtonStage("2") || Seen("upgrade"));

  Tap("Map_1/1");
  Tap("battle");
  ASSERT_TRUE(PlayBattle());
  EXPECT_EQ(Asked("mapstagehard.php?do=EditUserMapStages"), 1);
  EXPECT_EQ(Stars("1"), 1);
  EXPECT_EQ(*UISystem::FindWindow<StageUI>()->m_labEnergy->text, "7");
  Tap("close");
  Shoot("campaign-nightmare");
  Tap("back");
  EXPECT_TRUE(Seen("map1/nightMareIcon"));
}

// The purchase itself succeeds, but the two requests that would report it fail: one loses its
// connection, the other is refused. The map must still begin at 0 and not offer the upgrade a
// second time.
TEST_F(CampaignTour, ABoughtNightmareIsNotOfferedAgainWhenNothingTellsOfIt) {
  EnterMap("map1");
  server.Next(sample::Fault::HangUp, "mapstagehard.php?do=GetMapHardState");
  ExpectLogged("transfer closed");
  FailNext("mapstage.php?do=GetUserMapStages");
  Tap("upgrade");
  Tap("sure");
  Settle();
  while (UISystem::TopMessageBox()) Back();
  Read("0 / 15");
  EXPECT_FALSE(Seen("upgrade"));
}

TEST_F(CampaignTour, TheFirstDefeatByTheFirstBossLeadsToTheDecks) {
  // Strengthens each level of the fifth stage of map 1, so that the battles below are lost
  // whatever star is played for.
  Change("mapstage.php?do=GetMapStageALL", [](Json maps) {
    for (Json level : maps[0]["MapStageDetails"][4]["Levels"]) {
      level.set("HeroLevel", 99);
      level.set("CardList", "35_36_35_36_34_33_35_36_34_33");
    }
  });
  EnterMap("map1");
  Tap("Map_1/5");
  // The advice is due after the first defeat only. The second round expects the flag to be false,
  // since the stored mark remembers that it was given.
  for (const bool advised : {true, false}) {
    Tap("battle");
    ASSERT_FALSE(PlayBattle());
    EXPECT_EQ(GuideSystem::Guide_1_5, advised);
  }
  EXPECT_EQ(Preferences::Text("Ada Wick1_5"), "1");
  ExpectBooked();

  // The talk about decks does not outlive their window.
  GuideSystem::Guide_1_5 = true;
  for (const bool refused : {true, false}) {
    if (refused) FailNext("card.php?do=GetCardGroup");
    Tap("close");
    StepFor(2);
    EXPECT_EQ(UISystem::Dialogue() == nullptr, refused);
    if (!refused) continue;
    Back();
    Tap("Map_1/5");
  }
}

TEST_F(CampaignTour, WhoHasBeatenTheFirstBossNeedsNoAdvice) {
  EnterMap("map1");
  Tap("Map_1/5");
  // A flag left over from before must be cleared by the victory.
  GuideSystem::Guide_1_5 = true;
  Tap("battle");
  ASSERT_TRUE(PlayBattle());
  EXPECT_FALSE(GuideSystem::Guide_1_5);
}

// The offer of the first purchase is due after its stage, whose second battle closes the stage's window.
TEST_F(CampaignTour, AnOfferWaitsForTheBattleThatWasPressedFor) {
  constexpr const char* kStages = "mapstage.php?do=GetMapStageALL";
  // Gives stage 204 the id 10, the stage after which the offer comes, and so puts it within reach
  // on map 2.
  server.SetAnswer(kStages,
                   Text::Replace(sample::Game("sample/answers").Answer(kStages).dump(), "\"204\"", "\"10\""));
  EnterMap("map2");
  Tap("Map_2/10");
  // The first victory leaves the stage's window open, which is why the button can be pressed again
  // without choosing the stage.
  for (int battle = 0; battle < 2; ++battle) {
    Tap("battle");
    ASSERT_TRUE(PlayBattle());
  }
  ExpectTop("FirstAccrualRecharge");
  EXPECT_FALSE(UISystem::TopMessageBox()) << "what the battle has brought comes first";
  Settle();
  Back();
  StepFor(2);
  ExpectTop("MapUI");
  EXPECT_EQ(Asked(kFight), 2);
}

// The request is counted once and the refusal told, but no energy is taken and no battle opens.
TEST_F(CampaignTour, ARefusedBattleChangesNothing) {
  EnterMap("map2");
  const int energy = Player().Energy();
  Tap("202");
  FailNext(std::string(kFight));
  Tap("battle");
  Read(kRefusal);
  Back();
  Settle();
  ExpectTop("MapUI");
  EXPECT_EQ(Player().Energy(), energy);
  EXPECT_EQ(Asked(kFight), 1);
}

TEST_F(CampaignTour, OpenedByItselfItShowsTheLastMapThatIsOpen) {
  EnterHub();
  // A saved map that is open is shown again. Map 3 is locked and 77 does not exist, so both lead
  // to map 1.
  for (const auto& [saved, shown] : {std::pair{"2", "2"}, {"3", "1"}, {"77", "1"}}) {
    Preferences::SetText("SelectMapID", saved);
    UISystem::CreateWindow(MapUI::kPath);
    Settle();
    EXPECT_EQ(Board().SelectMapID(), shown) << saved;
    Back();
    Settle();
  }
  // Without progress there is nothing to show, so the window closes by itself.
  FailNext("mapstage.php?do=GetUserMapStages");
  UISystem::CreateWindow(MapUI::kPath);
  Settle();
  EXPECT_FALSE(UISystem::HasWindow(MapUI::kPath));
}

TEST_F(CampaignTour, AStageShowsItsRewardsAndOtherPlayersStrategies) {
  EnterMap("map2");
  Tap("201");
  // The stage has two stars. The easy reward is no longer offered, and the hard one asks for level
  // 3.
  EXPECT_FALSE(Seen("rewardEasy"));
  Tap("rewardHard");
  Settle();
  EXPECT_EQ(Sent("mapstage.php?do=GetMapAwardInfos")["Level"], "3");
  Back();
  FailNext("mapstage.php?do=GetStrategy");
  Tap("strategies");
  Read(kRefusal);
  Back();
  ExpectTop("StageUI");

  Tap("strategies");
  Settle();
  Shoot("campaign-strategies");
  EXPECT_EQ(Sent("mapstage.php?do=GetStrategy")["Star"], "2");
  // Opens another player's battle. Watching it must not change the player's own stars, which are
  // still 2 at the end.
  Tap("LV.");
  PlayBattle();
  ExpectTop("StageRecord");
  EXPECT_EQ(Stars("201"), 2);
}

}  // namespace
