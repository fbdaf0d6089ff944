// The engine, the dialogs and the story's talks, driven by hand.

#include "account/login/AppVersionCheckController.h"
#include "core/GameClient.h"
#include "core/Session.h"
#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "features/hub/Offers.h"
#include "features/profile/Offers.h"
#include "features/tutorial/GuideTour.h"
#include "features/tutorial/Offers.h"
#include "features/tutorial/dialogs/Advice.h"
#include "features/tutorial/dialogs/Box.h"
#include "platform/scene/Input.h"
#include "ui/framework/UISystem.h"
#include "ui/kit/boxes/GeneralBoxes.h"
#include "walk/Books.h"

namespace {

using enum GuideEvent;
constexpr const char* kReport = "user.php?do=EditFresh";

// Takes the place of a window that the engine pauses. The count shows whether pauses and resumes
// balance: 1 means held, 0 let go, and a resume too many would leave -1.
struct PausedWindow : Component, IUIWrapper {
  void Pause() override {
    // Throws before counting, so a failed pause leaves the count as it was.
    if (fails) throw std::runtime_error("a broken window");
    ++pauses;
  }
  void Resume() override { --pauses; }
  bool IsPaused() const override { return pauses > 0; }
  int pauses = 0;
  bool fails = false;
};

// Drives the engine with events sent by hand, so that a test can choose their order, repeat them
// or leave them out without playing the real windows.
class GuideEngineTour : public GuideTour {
 protected:
  // Follows the talk up to a dialog, and plays the window that it waits for.
  void Answer(std::string_view dialog, GuideEvent event, IUIWrapper* wrapper = nullptr,
              Line line = Line::current()) {
    FollowTo(dialog, line);
    GuideSystem::OnEvent(event, wrapper);
  }
  // Plays the guide up to the strengthening itself. FinishStrengthCard is left out on purpose, so
  // the engine is still waiting for it when this returns.
  void StrengthenByHand() {
    FollowTo("Strength_Dialog");
    for (GuideEvent event :
         {EnterStrengthRoom, EnterStrengthCard, EnterSelectInterface, OnclickAdd, OnclickStrength})
      GuideSystem::OnEvent(event);
  }
  PausedWindow& window = Object::Create("window").Add<PausedWindow>();
};

// A saved step equal to the limit leaves the guide open, and one more completes it: guide 1 is
// still to be played at 19 and is spared at 20.
TEST_F(GuideEngineTour, WhoHasComeFarEnoughIsSparedAGuide) {
  Begin(1, {});
  const int limits[] = {19, 15, 11, 8, 15, 4, 6, 2, 8, 3};
  for (int past : {0, 1}) {
    // The id goes up before it is used, so the first limit belongs to guide "1" and the tenth to
    // guide "10".
    for (int id = 0; int limit : limits)
      UserData::Info()->FreshStep().set(std::to_string(++id), limit + past);
    // The engine has to be emptied and set up again to read the changed steps.
    GuideSystem::Clear();
    GuideSystem::InitGuideData();
    for (int id = 1; id <= 10; ++id)
      EXPECT_EQ(GuideSystem::IsGuideComplete(std::to_string(id)), past == 1) << id;
  }
}

TEST_F(GuideEngineTour, AGuideNeedsItsLevelAndTheGuideBeforeIt) {
  Begin(20, {"5", "6"});
  GuideSystem::OnEvent(UserLevelUP);
  EXPECT_FALSE(GuideSystem::InAnyGuide());
  UserData::Info()->SetLevel(21);
  // The level is high enough now, but this event belongs to the sixth guide, and the fifth has not
  // been played yet.
  GuideSystem::OnEvent(GetPiece);
  EXPECT_FALSE(GuideSystem::InAnyGuide());
  GuideSystem::OnEvent(UserLevelUP);  // on the hub its first step waits for the next return
  EXPECT_TRUE(GuideSystem::InAnyGuide());
  EXPECT_EQ(Dialog(), "");
  // Leaving the hub and closing the window again is the return that the first step waits for.
  Tap("innerCity");
  Tap("close");
  EXPECT_EQ(Dialog(), "White_Dialog");
}

TEST_F(GuideEngineTour, TheArenaThenMeditationThenFragments) {
  Begin(21, {"5", "6", "9"});
  Answer("ClickArenaButton_Dialog", EnterArena);
  Answer("ClickRankButton_Dialog", EnterRankBattleInterface);
  FollowThrough("9");
  ExpectTop("MainInterface");

  Answer("ClickMuse_Dialog", EnterMuse, &window);
  // The second result must not pause a window that is already held, or one resume would no longer
  // free it: the count stays at 1.
  for (int times = 0; times < 2; ++times) {
    Answer("ClickMuse1_Dialog", GetMuseResult, &window);
    EXPECT_EQ(window.pauses, 1);
  }
  Answer("ClickMuseHandler_Dialog", ClickButtonMuseHandle, &window);
  EXPECT_FALSE(Barred());
  // The refusal must free the window at once, although the guide is not complete. The result is
  // then announced twice more, which makes three reports of "5_16" in the end.
  FailNext(kReport);
  GuideSystem::OnEvent(ClickMuseHandleResult, &window);
  Tap(kRefusal);
  EXPECT_EQ(window.pauses, 0);  // no dialog offers a way out here
  GuideSystem::OnEvent(ClickMuseHandleResult, &window);
  GuideSystem::OnEvent(ClickMuseHandleResult, &window);
  FollowThrough("5");
  EXPECT_EQ(window.pauses, 0);

  GuideSystem::OnEvent(GetPiece);
  Answer("Piece1_Dialog", EnterExchangePieceUI);
  FollowThrough("6");
  EXPECT_EQ(Reports(), "9_9 5_16 5_16 5_16 6_5");
}

TEST_F(GuideEngineTour, TheWallBetweenStepsNeverHoldsThePlayer) {
  Begin(7, {"3"});
  StrengthenByHand();
  // The touch must not get through while the wall is up, so the hub stays on top. As no answer
  // follows, the wall has to go by itself within the next seconds.
  Touch({0, -88});
  ExpectTop("MainInterface");
  StepFor(8);
  EXPECT_FALSE(Barred());

  // A message must bring the wall down, or nobody could touch the box to close it.
  UISystem::EnableControl(false);
  AlphaBox::Tell("http_io");
  StepFor(0.1);
  EXPECT_FALSE(Barred());
  UISystem::EnableControl(false);
  Tap("Touch to close");
  EXPECT_FALSE(UISystem::TopMessageBox());
}

TEST_F(GuideEngineTour, TheLastReportIsRepeatedUntilTheLogout) {
  Begin(7, {"3"});
  StrengthenByHand();
  // One lost answer for each of the three reports of "3_17" expected below. The guide still counts
  // as complete here, and no box tells the player of the failures.
  for (int i = 0; i < 3; ++i) {
    server.Next(sample::Fault::HangUp, kReport);
    ExpectLogged("transfer closed");
  }
  GuideSystem::OnEvent(FinishStrengthCard);
  FollowThrough("3");
  StepFor(4);
  EXPECT_EQ(Reports(), "3_6 3_17 3_17 3_17");
  EXPECT_FALSE(UISystem::TopMessageBox());
  // The end of the session has to stop the repetitions: ten more seconds must not add a fourth
  // report.
  Session::End();
  StepFor(10);
  EXPECT_EQ(Reports(), "3_6 3_17 3_17 3_17");
}

TEST_F(GuideEngineTour, AFailingWindowDoesNotDeafenTheEngine) {
  Begin(1, {"8", "10"});
  // Pause() throws while the engine handles the event. The error is to be logged and the wall kept
  // down, and the next event must still lead to the second dialog.
  window.fails = true;
  ExpectLogged("a broken window");
  GuideSystem::OnEvent(LackOfCost, &window);
  EXPECT_FALSE(Barred());
  // Written in full because plain Tap means the fixture's method in here.
  GuideSystem::OnEvent(GuideEvent::Tap);
  EXPECT_EQ(Dialog(), "Cost2_Dialog");
}

TEST_F(GuideEngineTour, StepsWithoutTheirDialogCountAsTapped) {
  Begin(1, {"8"});
  UISystem::CreateDialogGuideBox("Guide/CardSetting_Dialog1_5", {});  // somebody else's
  GuideSystem::OnEvent(MazeStairsExplore);
  // The dialog in the way keeps the guide's own from being shown, and nobody touches anything: the
  // guide has to finish by itself and leave the other dialog alone.
  StepUntil([] { return GuideSystem::IsGuideComplete("8"); });
  EXPECT_EQ(Dialog(), "CardSetting_Dialog1_5");
  EXPECT_FALSE(Barred());
}

TEST_F(GuideEngineTour, AConsoleShowsTheUsualDialogsWhereItHasNone) {
  Begin(1, {"8"});
  GameClient::Instance().bConsole = true;
  GuideSystem::OnEvent(MazeStairsExplore);
  EXPECT_TRUE(StepUntil([] { return Dialog() == "White_Dialog"; }, 1));
  GameClient::Instance().bConsole = false;  // the sample game serves phones
  FollowThrough("8");
}

TEST_F(GuideEngineTour, SkippingLetsGoOfTheWindow) {
  Begin(1, {"10"});
  GuideSystem::OnEvent(LackOfCost, &window);
  EXPECT_EQ(window.pauses, 1);
  SkipGuide();
  EXPECT_EQ(window.pauses, 0);
  EXPECT_EQ(Dialog(), "");
  EXPECT_EQ(Reports(), "10_4");
  // Coming back to the hub must neither start the skipped guide again nor resume the window a
  // second time, which would bring the count to -1.
  Tap("innerCity");
  Tap("close");
  EXPECT_FALSE(GuideSystem::InAnyGuide());
  EXPECT_EQ(window.pauses, 0);
}

TEST_F(GuideEngineTour, WhoSkipsAGuideGetsItsGiftsAndMeetsTheNextOne) {
  Begin(7, {"3", "4"});
  SkipGuide();
  // After the skip the next guide waits for a return to the hub, so the player goes away and comes
  // back.
  Tap("innerCity");
  Back();
  ExpectTop("MainInterface");
  EXPECT_EQ(Dialog(), "White_Dialog");
  SkipGuide();
  EXPECT_EQ(Reports(), "4_13 3_17");
  // Both gifts are there but no price was paid: 3000 coins, against the 2800 left when the
  // strengthening is really played.
  EXPECT_EQ(UserData::Info()->Coins(), 2000 + 1000);
  EXPECT_EQ(DifferencesOfBooks(server), std::vector<std::string>());
}

TEST_F(GuideEngineTour, OnlyWhatIsPointedAtCanBeTouchedAndSkippingTheFirstGuideSkipsTheSecond) {
  EnterHub();
  FollowTo("Map_Dialog");
  // The map is what the dialog points at, so this tap must have no effect and the hub stays on
  // top.
  Tap("innerCity");
  ExpectTop("MainInterface");
  SkipGuide();
  // One skip reports the last steps of both guides, and that is why the map opens without a dialog
  // below.
  EXPECT_EQ(Reports(), "1_21 2_17");
  Tap("adventure");
  Tap("map1");
  ExpectTop("MapUI");
  EXPECT_EQ(Dialog(), "");
}

TEST_F(GuideEngineTour, ANewerVersionIsOfferedBeforeAGuideGoesOn) {
  // The answer has to be in place before the check asks for it.
  server.SetAnswer("nbapi.php?do=GetVersion", R"({"data": [{"version_recommend": "99.0"}]})");
  AppVersionCheckController::checkVersionUpdate();
  EnterHub();
  StepUntil([] { return UISystem::Dialogue(); });
  StepFor(1);
  // The offer hangs under the UI camera, so its button is looked up there and tapped directly.
  Input::Tap(*UISystem::uiCamera()->Child("UpdateAppPlugin")->Descendant("cancel"));
  StepFor(0.5);
  EXPECT_FALSE(AppVersionCheckController::isOffering());
  FollowTo("Map_Dialog");
}

TEST_F(GuideEngineTour, WhoSkipsStrengtheningIsToldOfTheNoviceTasksOnce) {
  server.SetAnswer("noviceTasks.php?do=GetUserTaskStatus",
                   fmt::format(R"({{"data": {{"UserTaskTime": {}}}}})", Clock::NowMs() / 1000 + 9000));
  Begin(7, {"3"});
  SkipGuide();
  ASSERT_EQ(Dialog(), "CardSetting_Dialog1_2");
  // The text appears bit by bit: its beginning can be read at once, its end a little later.
  EXPECT_TRUE(Says("In a"));
  EXPECT_FALSE(Says("pay well!"));
  StepUntil([] { return Says("pay well!"); }, 4);
  Shoot("guide-novice-talk");
  const tutorial::Box& box = *UISystem::Dialogue()->GetBelow<tutorial::Box>();
  // The hole is not there from the start, and reading its centre before it exists would be an
  // error.
  StepUntil([&] { return box.hole().has_value(); }, 2);
  Touch(box.hole()->centre());
  ExpectTop("NewbieTask");
  EXPECT_EQ(Dialog(), "");
  // A second call must not set the flag again, since the player has already been told.
  GuideSystem::NewBieTaskSkipGuide();
  EXPECT_FALSE(GuideSystem::Guide_1_2);
}

TEST_F(GuideEngineTour, NothingCoversWhatAGuidePointsAt) {
  Begin(6, {"3"});
  SetPlayer(7, {"3"});
  UserData::RequestUserInfo();
  StepFor(0.5);  // it waits for the next return
  Tap("m_pobjMenuButton");
  Touch({-520, -5});  // "Welcome": the menu lies over its lower half
  Tap("To the shop");
  Tap("close");
  FollowTo("Strength_Dialog");
  StepFor(0.5);
  EXPECT_FALSE(Seen("To the shop"));
  EXPECT_FALSE(MainInterface::Instace->MenuOpen());
  FollowTo("StrengthCard_Dialog");

  SkipGuide();
  Back();
  // The answer is held back until Release(), so it arrives when the talk is already on the screen.
  // The window it would open must then stay closed.
  server.Next(sample::Fault::Late, "shop.php?do=GetWelfare");
  Input::Tap(*Seen("Welcome"));  // just before the talk about the novice tasks
  StepFor(1);
  server.Release();
  StepFor(1);
  EXPECT_EQ(Dialog(), "CardSetting_Dialog1_2");
  EXPECT_FALSE(Seen("To the shop"));

  // Without a dialog the same button works as usual, which shows that the talk was what kept the
  // window away.
  UISystem::DestroyGuideDialog();
  Tap("Welcome");
  EXPECT_TRUE(Seen("To the shop"));
  tutorial::GuideToDecks();
  StepFor(0.5);
  EXPECT_FALSE(Seen("To the shop"));
}

TEST_F(GuideEngineTour, AGuideThatBringsThePlayerBackEndsHisWhisper) {
  Begin(6, {"3"});
  PlayerInfo::ShowOther("1004", true);
  Tap("chat");
  // The level rises while the chat is open, so the guide has to clear it away by itself to reach
  // its dialog in the hub.
  SetPlayer(7, {"3"});
  UserData::RequestUserInfo();
  FollowTo("StrengthCard_Dialog");
}

TEST_F(GuideEngineTour, TheAdviceOnDecksLeadsToTheEditor) {
  Begin(3, {});
  Tap("adventure");
  Tap("map1");
  Tap("1");
  // The flag is set while the stage is open, and the advice is expected once its window is closed.
  GuideSystem::Guide_1_5 = true;
  Tap("close");
  Settle();
  EXPECT_TRUE(Says("Try to set more cards"));
  Touch({0, 0});
  EXPECT_TRUE(Says("Alright, let me join the fight!"));
  Shoot("guide-deck-advice");
  Tap("editCards");
  ExpectTop("CardsRunesSet");
  EXPECT_EQ(Dialog(), "");
}

TEST_F(GuideEngineTour, TheStoryIsToldBeforeAStageOpens) {
  server.SetAnswer("mapstage.php?do=GetUserMapStages", R"({"data": [{"defaults": {"MapStageId": "1"}},
      {"MapStageDetailId": "1", "FinishedStage": 1}, {"MapStageDetailId": "2", "FinishedStage": 1}]})");
  Begin(3, {});
  Tap("adventure");
  Tap("map1");
  Tap("4");
  // Gives the name on one side, or nothing when its plate is hidden. Joined with "|", "Ada Wick|"
  // means that the first side speaks alone, and "|Medis" the second.
  const auto speaker = [](std::size_t side) {
    White_Dialog& dialog = *UISystem::Dialogue()->Get<White_Dialog>();
    return dialog.m_namePlates[side]->shown() ? *dialog.m_names[side]->text : "";
  };
  EXPECT_EQ(speaker(0) + "|" + speaker(1), "Ada Wick|");
  Shoot("guide-story");
  SkipGuide();  // it is off the screen
  UISystem::PopupMsg("News in front of the story");
  StepFor(1);
  // Input is used directly because Touch would let 0.3 seconds pass, and these presses have to
  // follow each other closely.
  Input::Press({0, 0});
  Input::Release();
  StepUntil([] { return !UISystem::TopMessageBox(); });
  Input::Press({0, 0});  // once more, which was meant for the news
  Input::Release();
  StepFor(0.3);
  EXPECT_EQ(speaker(0) + "|" + speaker(1), "Ada Wick|");
  for (int presses = 0; presses < 2; ++presses) {  // the second one comes too early for the next line
    Input::Press({0, 0});
    Input::Release();
    StepFor(0.1);
  }
  StepFor(0.3);
  // The earlier tap on the skip button must have done nothing: no step of a guide was reported,
  // and the story went on.
  EXPECT_EQ(Reports(), "");
  ExpectTop("MapUI");
  EXPECT_EQ(speaker(0) + "|" + speaker(1), "|Medis");
  Touch({0, 0});
  ExpectTop("StageUI");
}

TEST_F(GuideEngineTour, AGuideLetsTheStoryEnd) {
  Begin(20, {"5", "6"});
  DialogueShowController::Add(Dialogue{.content = "Once upon a time"});
  DialogueShowController::Show();
  UserData::Info()->SetLevel(21);
  // The fifth guide is due now, but it has to wait until the line has been touched away.
  GuideSystem::OnEvent(UserLevelUP);
  StepFor(1);
  EXPECT_TRUE(Says("Once upon a time"));
  EXPECT_FALSE(GuideSystem::InAnyGuide());
  Touch({0, 0});
  EXPECT_TRUE(GuideSystem::InAnyGuide());
}

TEST_F(GuideEngineTour, TheStoryYieldsToAGuideAndEndsWithTheSignIn) {
  Begin(1, {"1"});
  int shown = 0;
  const Callback<int> count{Forever, [&](int result) { shown += result; }};
  DialogueShowController::Add(Dialogue{.content = "Too late"});
  DialogueShowController::Show(count);
  // With a guide running the story is not shown, and the callback comes at once, so whoever waits
  // for the end of the story can go on.
  EXPECT_EQ(shown, 1);
  EXPECT_FALSE(Says("Too late"));

  DialogueShowController::Add(Dialogue{.content = "Of the player before"});
  GameClient::Instance().Logout();
  EXPECT_FALSE(GuideSystem::InAnyGuide());
  // The logout must have thrown the line away: the callback comes again without any dialog.
  DialogueShowController::Show(count);
  EXPECT_EQ(shown, 2);
  EXPECT_EQ(Dialog(), "");
}

}  // namespace
