// The guides, played.

#include "features/tutorial/BuiltInGuides.h"

#include "battle/PlayBattle.h"
#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "features/decks/Offers.h"
#include "features/tutorial/GuideTour.h"
#include "features/tutorial/Offers.h"
#include "features/tutorial/dialogs/StepDialog.h"
#include "platform/values/Text.h"
#include "ui/kit/common/Common.h"
#include "walk/Books.h"

namespace {

constexpr const char* kReport = "user.php?do=EditFresh";

// Each FollowThrough or FollowUntil has to end before the next expectation, since the reports and
// the sent deck are read from the requests that the sample server has had so far.
TEST_F(GuideTour, ANewPlayerIsLedThroughTheFirstBattleAndTheFirstDeck) {
  film = "guide-first";
  EnterHub();
  EXPECT_TRUE(GuideSystem::IsBattleGuide());
  FollowThrough("1");
  EXPECT_EQ(Reports(), "1_21");
  EXPECT_TRUE(PlayBattle());

  // The predicate runs on each poll, so the player's cards are asked for again and again while the
  // second guide is played.
  FollowUntil([] {
    UserData::RequestUserCards();  // the hand keeps pointing at the right card
    return GuideSystem::IsGuideComplete("2");
  });
  EXPECT_EQ(Reports(), "1_21 2_10 2_17");
  EXPECT_EQ(Reports("user.php?do=EditLostPoint"), "4 4 5 6 8 9 10 11 12");
  // Cards holds ids of owned cards joined by "_", and OwnedCard turns each one into its CardId. A
  // multiset leaves the order open but would still show a card that was put in twice.
  std::multiset<std::string> deck;
  for (const std::string& id : Text::Split(Sent("card.php?do=SetCardGroup")["Cards"], "_"))
    deck.insert(decks::OwnedCard(id).CardId());
  EXPECT_EQ(deck, (std::multiset<std::string>{"1", "2", "3"}));

  EXPECT_TRUE(PlayBattle());
  FollowTo("White_Dialog");  // the story goes on
  EXPECT_TRUE(Says("Keep your Customs House!"));
  Touch({0, 0});
  EXPECT_EQ(Dialog(), "");
  EXPECT_FALSE(GuideSystem::InAnyGuide());

  // The guides' progress has to survive a new sign-in: if it were lost, a guide would begin again
  // here.
  StartAgain();
  EXPECT_FALSE(GuideSystem::InAnyGuide());
}

TEST_F(GuideTour, TheFirstBattleGoesOnAfterEachFailure) {
  EnterHub();
  FollowTo("Map_Dialog");
  // The failures are queued before the guide gets to these requests, and each one is used up by
  // the next request for its operation.
  FailNext("mapstage.php?do=GetUserMapStages");
  FailNext("mapstage.php?do=EditUserMapStages");
  server.Next(sample::Fault::Status500, "mapstage.php?do=Battle");
  ExpectLogged("mapstage.php");
  FailNext(kReport);
  // Waiting for the box to go matters, because the manual button is tapped right afterwards and a
  // box on top would take the touch.
  FollowUntil([&] { return Asked("mapstage.php?do=Battle") == 1 && !UISystem::TopMessageBox(); });
  Tap("m_pobjManualButton");
  FollowThrough("1");
  // A refused report is listed as well, so the second "1_21" is the repetition that FollowThrough
  // waited for.
  EXPECT_EQ(Reports(), "1_21 1_21");
}

TEST_F(GuideTour, TheFirstDeckGoesOnAfterEachFailureAndAfterARestart) {
  EnterHub();
  // Reports the end of the first guide by hand instead of playing it. Together with the finished
  // stage below, this lets the new run after StartAgain begin with the second guide.
  GameServer::Request(kReport, {{"FreshStep", "1_21"}}, Asker::Actor);
  StepFor(0.1);
  server.SetAnswer("mapstage.php?do=GetUserMapStages",
                   R"({"data": [{"MapStageDetailId": "1", "MapStageId": "1", "FinishedStage": 1}]})");
  StartAgain();
  FailNext(kReport);
  FollowTo("Dialog_ClickButtonCardGroup");
  EXPECT_EQ(Reports(), "1_21 2_10 2_10");

  StartAgain();  // it begins anew, and the card is not given twice
  bool announced = false;
  // FollowUntil asks the predicate before it closes a box with Back(), so a box that is up for a
  // moment is still noted in announced.
  FollowUntil([&] {
    announced |= UISystem::TopMessageBox() != nullptr;
    return Dialog() == "Dialog_ClickButtonCardGroup";
  });
  EXPECT_FALSE(announced);
  FailNext("card.php?do=GetCardGroup");
  FollowTo("CardSetting_Dialog");
  // Each of these is refused once on the way to the end of the guide. The repeated report shows up
  // below as the second "2_17".
  for (const char* operation : {"card.php?do=GetUserCards", "card.php?do=SetCardGroup", kReport})
    FailNext(operation);
  FollowThrough("2");
  EXPECT_EQ(Reports(), "1_21 2_10 2_10 2_17 2_17");
  EXPECT_EQ(decks::OwnedCard(Text::Split(Sent("card.php?do=SetCardGroup")["Cards"], "_").front()).CardId(),
            "3");
}

TEST_F(GuideTour, ARuneThatWasPlacedBeforeARestartStays) {
  server.SetAnswer("rune.php?do=GetUserRunes",
                   R"({"data": {"Runes": [{"UserRuneId": "60003", "RuneId": "11", "Level": 0, "Exp": 0}]}})");
  Begin(6, {"4"});
  FollowTo("Dialog_ClickButtonSave");
  FailNext(kReport);
  // Stops with the deck sent and a box still open, because the predicate is asked before
  // FollowUntil would close the box. The restart thus comes after the save but before the guide
  // counts as finished.
  FollowUntil([&] { return Asked("card.php?do=SetCardGroup") == 1 && UISystem::TopMessageBox(); });
  StartAgain();
  FollowThrough("4");
  EXPECT_NE(Sent("card.php?do=SetCardGroup")["Runes"], "");
}

TEST_F(GuideTour, RunesComeBeforeStrengthening) {
  film = "guide-grow";
  Begin(7, {"3", "4"});
  FollowThrough("4");
  EXPECT_NE(Sent("card.php?do=SetCardGroup")["Runes"], "");
  FollowThrough("3");
  EXPECT_EQ(Sent("strengandwash.php?do=StrengCard")["AddLevel"], "1");
  // Both guides are open at level 7, and the fourth is played before the third, so the order of
  // the numbers is not the order of play.
  EXPECT_EQ(Reports(), "4_5 4_13 3_6 3_17");
  EXPECT_EQ(UserData::Info()->Coins(), 2000 + 1000 - 200) << "the gift shows, and the price";
}

TEST_F(GuideTour, ARefusedStrengtheningLeadsBackToItsStep) {
  Begin(7, {"3"});
  FailNext("strengandwash.php?do=StrengCard");
  FollowUntil([&] { return Asked("strengandwash.php?do=StrengCard") == 1; });
  Tap(kRefusal);
  ExpectTop("UICardGrowthWindow");
  // After the refusal the guide must not wait for a success that will not come: it shows the
  // dialog for selecting the second card again.
  EXPECT_EQ(Dialog(), "Strength_SelectCard2_Dialog");

  // The refused request counts too, so 2 means that the strengthening has been asked for a second
  // time.
  FollowUntil([&] { return Asked("strengandwash.php?do=StrengCard") == 2; });
  UISystem::BacktoRoot();  // before the mark of success has gone
  FollowThrough("3");
}

// The prices do not come at first, and nobody hears that the card has been strengthened.
TEST_F(GuideTour, StrengtheningGoesOnAfterLostAnswers) {
  constexpr const char *kPrices = "strengandwash.php?do=GetStrengAndWashConf",
                       *kStrengthen = "strengandwash.php?do=StrengCard";
  Begin(7, {"3"});
  // The prices are listed three times to lose three answers in a row. Each hang-up writes its own
  // line to the log, which has to be announced with its own ExpectLogged.
  for (const char* operation : {kPrices, kPrices, kPrices, kStrengthen}) {
    server.Next(sample::Fault::HangUp, operation);
    ExpectLogged("transfer closed");
  }
  FollowThrough("3");
  // The card may have been strengthened although the answer was lost, so the request must not be
  // sent again; the guide has to finish without it.
  EXPECT_EQ(Asked(kStrengthen), 1);
}

TEST_F(GuideTour, ANewLevelBringsThePlayerBackToTheHub) {
  Begin(5, {"4"});
  Tap("innerCity");
  EXPECT_FALSE(GuideSystem::InAnyGuide());
  // SetPlayer changes what the server tells and nothing in the running game, so the new level
  // arrives with RequestUserInfo.
  SetPlayer(6, {"4"});
  UserData::RequestUserInfo();
  FollowTo("White_Dialog");
  ExpectTop("MainInterface");
}

TEST_F(GuideTour, MeditationIsActedAndTheFirstRealFragmentIsExplained) {
  film = "guide-muse";
  Begin(21, {"5", "6"});
  FollowThrough("5");
  ExpectTop("RuneTowerWindowPrefab");
  // The sitting in the guide is acted by the client: neither request may reach the server.
  EXPECT_EQ(Asked("meditation.php?do=Npc") + Asked("meditation.php?do=Deal"), 0);
  EXPECT_EQ(UserData::Info()->Coins(), 2000 + 6000 + 1200);
  EXPECT_EQ(DifferencesOfBooks(server), std::vector<std::string>()) << "he was given a rune, too";

  // Taps until a find starts the next guide, three times at most. Without such a find
  // FollowThrough would give up below.
  for (int sittings = 0; sittings < 3 && !GuideSystem::InAnyGuide(); ++sittings) Tap("meditate");
  FollowThrough("6");
  EXPECT_FALSE(Seen("meditate"));  // the fragments' page is open
  EXPECT_EQ(Reports(), "5_16 6_5");
  Back();
  ExpectTop("InnerCity");
}

TEST_F(GuideTour, SkippingMeditationTakesTheActedFindsAway) {
  Begin(21, {"5"});
  FollowUntil([] { return Seen("Shattered rune") != nullptr; });
  SkipGuide();
  Settle();
  EXPECT_FALSE(Seen("Shattered rune"));
  // With the acted finds gone there is nothing to collect, so no Deal is sent, while the next tap
  // on meditate does reach the server.
  Tap("collect");
  EXPECT_EQ(Asked("meditation.php?do=Deal"), 0);
  Tap("meditate");
  EXPECT_EQ(Asked("meditation.php?do=Npc"), 1);
}

TEST_F(GuideTour, MeditationGoesOnAfterEachFailure) {
  Begin(21, {"5"});
  for (int opening = 0; opening < 2; ++opening) FailNext("meditation.php?do=ExchangeList");
  FailNext("meditation.php?do=Info");
  FailNext(kReport);
  FollowUntil([&] { return Asked(kReport) == 1 && !UISystem::TopMessageBox(); });
  // After the refused report the window must be usable again. The guide is not complete yet
  // either, which FollowThrough asserts first, and the report is sent a second time.
  EXPECT_FALSE(Barred());
  Tap("meditate");
  Tap("collect");
  FollowThrough("5");
  EXPECT_EQ(Reports(), "5_16 5_16");
}

TEST_F(GuideTour, TheArenaAndItsRankBattles) {
  film = "guide-arena";
  Begin(11, {"9"});
  FollowThrough("9");
  EXPECT_EQ(Reports(), "9_9");
  Back();
  ExpectTop("Arena");
}

TEST_F(GuideTour, TheMazeAndItsStairs) {
  film = "guide-maze";
  Json stages = Json::Array();
  // Ids above 200 belong to map 2 and the others to map 1: 204 gets MapStageId 2, and 4 gets 1.
  // Stage 206, which is tapped below, is not among the finished ones.
  for (int id : {1, 2, 4, 5, 201, 202, 204, 205})
    stages.push(
        Json::Object({{"MapStageDetailId", id}, {"MapStageId", id > 200 ? 2 : 1}, {"FinishedStage", 3}}));
  server.SetAnswer("mapstage.php?do=GetUserMapStages", Json::Object({{"data", stages}}).dump());
  Begin(10, {"7", "8"});
  Tap("adventure");
  Tap("map2");
  Tap("206");
  ExpectTop("MapUI");
  FollowThrough("7");
  ExpectTop("MazeShow");
  // The bricks have to be tapped in this order, with time to walk between them. No guide may run
  // before any of these steps; the eighth is awaited after the last.
  for (const char* brick : {"02", "03", "13", "14", "04", "05", "06", "07", "17"}) {  // around the monster
    EXPECT_FALSE(GuideSystem::InAnyGuide());
    Tap(fmt::format("brick_{}", brick));
    StepFor(2);
  }
  FollowThrough("8");
  EXPECT_EQ(Reports(), "7_7 8_3");
}

TEST_F(GuideTour, ADeckThatCostsTooMuchIsExplained) {
  film = "guide-cost";
  Begin(3, {"10"});
  // Relies on a Json copy sharing its data with the original: the value is set through a temporary
  // and has to reach the player's own data.
  Json(UserData::Info()->OriginalData()).set("LeaderShip", 5);
  Tap("decks");
  Tap("editCards");
  Tap("save");
  FollowThrough("10");
  EXPECT_EQ(Asked("card.php?do=SetCardGroup"), 0);
  EXPECT_EQ(Reports(), "10_4");
  EXPECT_FALSE(UISystem::TopWindow()->object().GetBelow<CardLoop>()->IsPaused());
}

TEST_F(GuideTour, EveryStepHasItsDialogAndItsText) {
  // With an empty set all built-in guides are marked as done, so no running guide gets in the way
  // of the dialogs created by hand.
  Begin(1, {});
  for (const tutorial::GuidePlan& plan : tutorial::BuiltInGuides()) {
    for (const tutorial::Step& step : tutorial::BuildSteps(plan)) {
      if (step.opDialog.empty()) continue;
      SCOPED_TRACE(fmt::format("step {} of guide {}", step.n32Step, plan.id));
      UISystem::CreateDialogGuideBox(step.opDialog, {});
      ASSERT_TRUE(UISystem::Dialogue());
      bool tapped = false;
      StepDialog& dialog = *UISystem::Dialogue()->Get<StepDialog>();
      dialog.Init(step);
      // The callback holds a reference to tapped, which lives for one round of the loop, so the
      // dialog is destroyed before the round ends.
      dialog.SetCallback({Forever, [&](int) { tapped = true; }});
      if (!step.strId.empty()) EXPECT_TRUE(Says(Common::FillByKey(step.strId)));
      EXPECT_FALSE(Says("N/A"));
      StepFor(0.3);
      Touch({0, 200});
      EXPECT_EQ(tapped, step.finishCondition == GuideEvent::Tap);  // a touch stands in for no window's event
      UISystem::DestroyGuideDialog();
    }
  }
}

}  // namespace
