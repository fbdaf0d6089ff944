/*
 * Plays whole battles through the battle window on answers the tests write themselves. An answer
 * comes back from a request or is handed straight to the window, its record is played while the
 * tests step time, and turns follow until a result is reached. The tests then compare what Shown()
 * gathered from the screen, what the battle's callback reported, and the guide events kept by the
 * fixture. BeginSlowly() halts a battle between two blows, so that skipping, leaving and pausing
 * can be tried there.
 */
#include "battle/BattleTest.h"
#include "core/Session.h"
#include "data/player/UserSettings.h"
#include "features/tutorial/Offers.h"
#include "ui/framework/Seams.h"

namespace {

constexpr const char *kStart = "dungeon.php?do=Fight", *kTurn = "dungeon.php?do=FightManual";
// A member without its surrounding braces, so that a Win can be put before it. The blows of 1 and
// 10 leave the defender at 999 HP after the first and 989 after the second.
constexpr const char* kTwoBlows = R"("Battle": [{"Round": 1, "isAttack": true, "Opps": [
  {"Opp": 1022, "Value": -1, "Target": "def"}, {"Opp": 1022, "Value": -10, "Target": "def"}]}])";

class BattleFlow : public BattleTest {
 protected:
  BattleFlow() {
    // The listener holds this, so the destructor has to take it out again; a later event would
    // write into a destroyed vector.
    GuideSystem::Listen([this](GuideEvent event) { events.push_back(event); });
  }
  ~BattleFlow() override { GuideSystem::Listen(nullptr); }
  // The first of two blows is on its way.
  void BeginSlowly(int win) {
    Begin(Answer(fmt::format(R"({{"Win": {}, {}}})", win, kTwoBlows)), Type::Dungeon);
    Him().slow = true;
    StepFor(1);
    ASSERT_EQ(Him().HP, 999);
    // Reading empties what was gathered, so tests compare just what comes after this point.
    Shown();
  }
  // 0 presses Cancel, anything else Sure. A failing ASSERT returns from this helper, not from the
  // test that called it.
  void Answering(int button) {
    StepFor(0.3);
    auto* box = UISystem::FindMessageBox<AgreeCancelBox>();
    ASSERT_TRUE(box);
    button ? box->OnSureButton() : box->OnCancelButton();
    StepFor(0.3);
  }
  std::vector<GuideEvent> events;
};

TEST_F(BattleFlow, TheFirstAnswerBuildsBothSides) {
  // The player is 1001, here the defender. Win 2 is therefore his victory, the limit of 3 is the
  // opponent's and the 5 his own.
  Begin(Answer(R"({"Win": 2, "season": 4, "max_share_casts": 9, "ExtData": {"FightScenes": "C"},
    "AttackPlayer": {"Uid": "1002", "max_spec_casts": 3}, "DefendPlayer": {"Uid": "1001", "max_spec_casts": 5}})"));
  EXPECT_EQ(Shown(), "share 0/9, oppo 0/3, self 0/5, ");
  EXPECT_TRUE(Me().GetCard("def_1") && !Me().isAttacker());
  EXPECT_TRUE(window->IsMeWinner());
  EXPECT_EQ(UnseenBattle::ground, "C");
  EXPECT_EQ(window->Season, 4);
  EXPECT_TRUE(UserData::Instance().InBattle);

  window->SetCastCounter(Json::Parse(R"({"atk": 1, "def": 2, "share": 3})"));
  window->SetCastCounter(Json::Parse(R"({"def": 4})"));
  EXPECT_EQ(Shown(), "oppo 1/3, self 2/5, share 3/9, self 4/5, ");
  Close();
  EXPECT_EQ(reported, R"(lost {"FightScenes":"C","opponent":"Ada"})") << "the flag is the attacker's";
}

TEST_F(BattleFlow, TheAutomaticButtonHoldsForTheRestOfTheBattle) {
  Serve(kStart, Answer(R"({"ExtData": {"FightScenes": "D"}})"));
  Serve(kTurn, Answer());
  Open().StartDungeonBattle("1");
  ASSERT_TRUE(AwaitTurn());
  Pick({"atk_1"});
  window->isAutoBattle = true;
  window->AutoBattle();
  ASSERT_TRUE(AwaitTurn());
  EXPECT_EQ(UnseenBattle::ground, "D");
  // isAutoBattle outweighs the button: the second request still carries manual 0, and no cards.
  // The first one had taken the picked atk_1 along.
  window->ManualBattle();
  ASSERT_TRUE(AwaitTurn());
  const auto turns = server.Requests(kTurn);
  ASSERT_EQ(turns.size(), 2u);
  EXPECT_EQ(turns[0].fields["manual"] + turns[0].fields["stage"], "0atk_1,");
  EXPECT_EQ(turns[1].fields["manual"] + turns[1].fields["stage"], "0");
  Close();

  client.InitFinished = true;  // settings are kept from then on
  UserSettings::SetAutoBattle(true);
  EXPECT_FALSE(Open().ManualControl);
  UserSettings::SetAutoBattle(false);
  Close();
}

TEST_F(BattleFlow, NoTurnStaysOpenOverTheRecordOfAnEarlyAutomaticPress) {
  BeginSlowly(0);
  Serve(kTurn, Answer(fmt::format(R"({{"Win": 1, {}}})", kTwoBlows)));
  server.Next(sample::Fault::Late, kTurn);
  // Pressed while the first record still plays. The answer is held back until the turn has opened,
  // and that turn has to be closed again when the answer is taken.
  window->AutoBattle();
  Him().slow = false;
  Him().hit();
  ASSERT_TRUE(AwaitTurn());
  ASSERT_TRUE(StepUntil([&] { return !server.Requests(kTurn).empty(); }));
  Him().slow = true;
  server.Release();
  ASSERT_TRUE(StepUntil([&] { return window->IsBattleFinished(); }));
  EXPECT_FALSE(window->InManualControlling);
}

TEST_F(BattleFlow, AFailedFirstAnswerIsReportedAsNoBattle) {
  server.SetAnswer(kStart, R"({"status": 0, "message": "The gate is shut."})");
  Open().StartDungeonBattle("1", Report());
  EXPECT_EQ(CloseBox(), "The gate is shut.");
  StepFor(1);
  EXPECT_EQ(reported, "lost nothing");
  EXPECT_TRUE(UISystem::InWindow("Below") && !window);

  Open().StartDevilTrialsBattle(Success({}), Report());
  EXPECT_EQ(reported, "lost nothing");
  EXPECT_FALSE(UISystem::inLoading());
}

TEST_F(BattleFlow, ALostTurnCanBeSentAgain) {
  Begin(Answer(), Type::Dungeon);
  ASSERT_TRUE(AwaitTurn());
  Pick({"atk_1"});
  // Puts the window in the state after sending, so that the failure has something to undo: the
  // turn opens again with atk_1 still picked.
  window->InManualControlling = false;
  window->OnBattleResult(GameServer::Response::Failed("no network"));
  EXPECT_TRUE(window->InManualControlling);
  EXPECT_EQ(Me().ManualBattleCards(), "atk_1,");
  EXPECT_EQ(reported, "");
}

TEST_F(BattleFlow, ATurnThatHasCountedUnseenIsFollowedByTheResult) {
  constexpr const char* kRounds = R"({{"Win": {}, "Battle": [{{"Round": {}, "isAttack": true, "Opps": [
    {{"Opp": 1022, "Value": -1, "Target": "def"}}]}}]}})";
  Begin(Answer(fmt::format(kRounds, 0, 1)), Type::Dungeon);
  ASSERT_TRUE(AwaitTurn());
  window->OnBattleResult(GameServer::Response::Failed("no network"));
  Serve(kTurn, Answer(fmt::format(kRounds, 1, 5)));
  Shown();
  // After the lost turn the answer jumps from round 1 to round 3. It is not played; the window
  // sends an automatic turn by itself and ends on the Win 1 of that answer, with HP still at 999
  // from round 1 alone.
  window->OnBattleResult(Success(Answer(fmt::format(kRounds, 0, 3))));
  ASSERT_TRUE(AwaitResult());
  EXPECT_EQ(server.Requests(kTurn).at(0).fields["manual"], "0");
  EXPECT_EQ(Him().HP, 999) << "what follows from what was not seen is not played";
  Close();
  EXPECT_EQ(reported, R"(won {"opponent":"Ben"})");
}

TEST_F(BattleFlow, OtherTroubleEndsTheBattle) {
  const GameServer::Response refusal(Json::Object({{"status", 0}}));
  for (const auto& answer : {refusal, Success(Answer(R"({"BattleId": "8", "Win": 1})"))}) {
    Begin(Answer());
    // The refusal converts to false and logs nothing. The other answer is good in itself but names
    // battle 8, which is not the one being fought.
    if (answer) ExpectLogged("BattleId mismatched!");
    window->OnBattleResult(answer);
    EXPECT_EQ(reported, "lost nothing");
    EXPECT_FALSE(UserData::Instance().InBattle);
    Close();
  }

  // There is no way back from the first battle. Its guide has no dialogs here.
  for (const char* missing : {"White_Dialog", "MainInterface", "White_Dialog", "Map_Dialog"})
    ExpectLogged(missing);
  GuideSystem::InitGuideData();
  GuideSystem::OnEvent(GuideEvent::EnterMainUI);
  ASSERT_TRUE(GuideSystem::IsBattleGuide());
  Begin(Answer());
  // No callback follows here. A box comes up instead, and closing it ends the session and asks for
  // the login window.
  window->OnBattleResult(refusal);
  StepFor(0.3);
  EXPECT_EQ(reported, "");
  // Ref turns false once the session is gone, which a plain pointer could not show.
  const Ref<Session> session = &Session::Current();
  ExpectLogged("There is no window at GUI/LoginRegister");
  CloseBox();
  EXPECT_FALSE(session);
}

TEST_F(BattleFlow, ADefenderWithoutCardsLosesAtOnce) {
  Begin(Answer(R"({"Win": 1, "defCardEmpty": 1, "ExtData": {"Award": {"Coins": "30", "Exp": null}}})"));
  StepFor(1);
  window->Skip();
  EXPECT_EQ(Shown(), "no war 30 0, ");
  EXPECT_FALSE(Me().GetCard("atk_1"));
  Close();
  EXPECT_EQ(reported, R"(won {"Award":{"Coins":"30","Exp":null},"opponent":"Ben"})");
}

TEST_F(BattleFlow, TheBackKeyAsksBeforeABattleIsGivenUp) {
  BeginSlowly(0);
  window->Skip();  // not yet
  window->OnEscape();
  // While the box is open, a finished blow does not lead on to the next, so HP stays at 999.
  // Cancel lets the second one fall: 999 - 10 = 989.
  Him().hit();
  StepFor(1);
  EXPECT_EQ(Him().HP, 999);
  Answering(0);
  EXPECT_EQ(Him().HP, 989);

  window->OnEscape();
  Answering(1);
  StepFor(1);
  EXPECT_EQ(reported, "lost nothing");
  EXPECT_EQ(Shown(), "");
  EXPECT_FALSE(window);
}

TEST_F(BattleFlow, TheResultIsShownOnceWheneverItIsSkippedTo) {
  for (bool duringLastAction : {false, true}) {
    BeginSlowly(1);
    // Ending the first blow here lets the second fall before the skip, hence 989 instead of 999.
    // The cast copies the callback, so the call does not rest on hit staying unchanged.
    if (duringLastAction) Callback(Him().hit)();
    window->OnEscape();
    window->Skip();
    Callback(Him().hit)();
    StepFor(1);
    EXPECT_EQ(Shown(), "result, ");
    EXPECT_EQ(Him().HP, duringLastAction ? 989 : 999);
    window->OnClose();
    Close();
    EXPECT_EQ(reported, R"(won {"opponent":"Ben"})");
    EXPECT_TRUE(UISystem::InWindow("Below"));
  }
}

TEST_F(BattleFlow, EachPauseWantsItsResume) {
  BeginSlowly(0);
  IUIWrapper& wrapper = window->Wrapper();
  // If this were counted, the two pauses below would need one resume, and the battle would already
  // run at the check after wrapper.Resume().
  seams::ResumeBattle(*window);  // one too many is not saved up
  wrapper.Pause();
  wrapper.Pause();
  wrapper.Resume();
  EXPECT_TRUE(wrapper.IsPaused());
  seams::ResumeBattle(*window);
  EXPECT_FALSE(wrapper.IsPaused());

  for (const char* path : {"GUI/Above", "GUI/Higher"}) {
    UISystem::CreateWindow(path);
    StepFor(1);
  }
  // The number of windows still on top. Each holds its own pause, so closing the upper one is not
  // enough.
  for (int above : {2, 1}) {
    EXPECT_TRUE(wrapper.IsPaused()) << above;
    UISystem::Backward(UISystem::TopWindow());
    StepFor(1);
  }
  EXPECT_FALSE(wrapper.IsPaused());
}

TEST_F(BattleFlow, TheQuitBoxLiftsOnlyItsOwnPause) {
  BeginSlowly(0);
  for (const bool guided : {false, true}) {
    // A pause held by someone else has to outlast the box, which takes back one pause and not all.
    if (guided) window->Wrapper().Pause();
    UISystem::CreateQuitMessageBox();
    StepFor(1);
    EXPECT_TRUE(window->Wrapper().IsPaused());
    UISystem::TopMessageBox()->Cancel();
    StepFor(1);
    EXPECT_EQ(window->Wrapper().IsPaused(), guided);
  }
}

TEST_F(BattleFlow, NothingOutlivesTheWindowWhateverClosesIt) {
  BattleRecordPlayer::speedRecord = BattleRecordPlayer::Speed::X4;
  BeginSlowly(1);
  EXPECT_EQ(Time::Scale(), 4);
  Him().slow = false;
  // Leaving this way reports nothing, although the record says Win 1, and the time scale has to
  // fall back from 4 to 1.
  UISystem::Backward(window);
  Him().hit();  // it is still there while the screen fades
  EXPECT_EQ(Him().HP, 999);
  EXPECT_FALSE(UserData::Instance().InBattle);
  StepFor(1);
  EXPECT_EQ(Time::Scale(), 1);
  EXPECT_EQ(Shown() + reported, "");

  Serve(kStart, Answer());
  Open().StartDungeonBattle("1", Report());
  // The window goes before its answer arrives. That answer must neither keep the loading screen up
  // nor mark the player as in battle.
  UISystem::Backward(window);
  StepFor(1);
  EXPECT_FALSE(UserData::Instance().InBattle || UISystem::inLoading()) << "a late answer has been taken";

  Begin(Answer());
  UISystem::CreateWindow("GUI/Above");
  Close();
  EXPECT_EQ(reported, "lost nothing");
  EXPECT_TRUE(UISystem::InWindow("Above"));
}

TEST_F(BattleFlow, AStageIsExplainedOnceToEachPlayer) {
  server.SetAnswer("mapstagehard.php?do=GetMapHardState",
                   R"({"data": [{"MapStageId": "2", "Status": "1"}]})");
  ASSERT_TRUE(Wait(UserData::updateMapHardState()));
  UserData& user = UserData::Instance();
  user.BattleGUideDate = Json::Parse(R"([{"stage": "3", "id": "x_1", "title": "Frost", "type": "2"},
    {"stage": "4", "id": "x_2", "title": "Dread"}, {"stage": "5", "id": "2", "title": "Dread"}])");
  auto fight = [&](const char* stage, const char* members = R"({"ExtData": {"FightScenes": "A"}})") {
    Open().CurrentStageID = stage;
    window->PlayBattleRecord(Success(Answer(members)));
    StepFor(2);
    Close();
    return Shown();
  };
  // Each fight builds on the ones before. Without FightScenes nothing is explained; a battle won
  // at once shows the tip but does not use up the guide, so the third fight shows it and the
  // fourth no longer does.
  EXPECT_EQ(fight("3", "{}"), "");
  EXPECT_EQ(fight("3", R"({"Win": 1, "ExtData": {"FightScenes": "A"}})"), "tip, result, ") << "it was short";
  EXPECT_EQ(fight("3"), "tip, guide Frost, ");
  EXPECT_EQ(fight("3"), "tip, ");
  EXPECT_EQ(fight("4") + fight("5") + fight("6"), "");
  ASSERT_TRUE(user.ReadStageIDArray());
  // Player 1001 followed by stage 3, so the mark of another player differs.
  EXPECT_EQ(user.BattleGuideList, std::vector<std::string>{"10013"});
}

TEST_F(BattleFlow, TheTutorialHearsWhatHappens) {
  Serve(kTurn, Answer());
  // Nine actions bring five events. The two moves of attacker cards give one between them, the two
  // actions 1030 likewise, and the defender's move in round 2 gives none.
  Begin(Answer(R"({"Battle": [{"Round": 1, "isAttack": true, "Opps": [
    {"Opp": 1015, "UUID": "atk_1", "Value": 2, "Extra": {"from": 1}},
    {"Opp": 1015, "UUID": "atk_2", "Value": 2, "Extra": {"from": 1, "change_side": true}},
    {"Opp": 1030, "UUID": "atk_1"}, {"Opp": 1030, "UUID": "def_1"},
    {"Opp": 1022, "Value": -1, "Target": ["def"]}, {"Opp": 1022, "Value": -1, "Target": ["atk", "def"]},
    {"Opp": 1040, "Value": -1, "Target": "atk_1"}, {"Opp": 1040, "Value": -1, "Target": "def_1"}]},
    {"Round": 2, "Opps": [{"Opp": 1015, "UUID": "def_1", "Value": 2, "Extra": {"from": 1}}]}]})"),
        Type::Dungeon);
  ASSERT_TRUE(AwaitTurn());
  window->ManualBattle();
  ASSERT_TRUE(AwaitTurn());
  window->AutoBattle();
  using enum GuideEvent;
  // A button's event comes with the press, ahead of the answer. The comparison therefore stands
  // before the last AwaitTurn(), which lets the next answer in.
  EXPECT_EQ(events,
            (std::vector{EnterBattleUI, GetBattleResultOK, AttackerCardEnterWait, AttackerCardPrepareFight,
                         DenfenderHPLost, AttackerCardHPLost, DenfenderHPLost, ClickButtonManualBattle,
                         GetBattleResultOK, ClickButtonAutoBattle}));
  ASSERT_TRUE(AwaitTurn());
}

}  // namespace
