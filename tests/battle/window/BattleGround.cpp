/*
 * Plays battles through the battle window against a sample server and checks what is shown, what
 * is sent and what stays behind afterwards. A test gets into a battle in one of two ways:
 * FightFromProfile taps the fight button of a profile, or Stand puts a ready answer on the server
 * and starts a palace battle with it. From there the tests tap, let time pass with the Step
 * functions, and compare labels, the last request and flags of the window.
 */
#include "Tour.h"
#include "battle/Battle.h"
#include "battle/PlayBattle.h"
#include "battle/stage/Fighter.h"
#include "battle/window/BattleDescription.h"
#include "battle/window/BattleGroundWindow.h"
#include "battle/window/BattleGround_Contract.h"
#include "battle/window/BattleGround_Equip.h"
#include "battle/window/BattleResultBox.h"
#include "battle/window/TombShow.h"
#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "features/hub/Offers.h"
#include "features/profile/Offers.h"
#include "platform/scene/Input.h"

namespace {

class BattleWindowTour : public HubTour {
 protected:
  // speedRecord is static and outlives the window, so a speed tapped in one test would be the
  // first speed of the next one. The rows expected below, such as 2, 4, 1, hold only when counted
  // from X1.
  ~BattleWindowTour() override { BattleRecordPlayer::speedRecord = BattleRecordPlayer::Speed::X1; }

  // Instace is followed without a check, so call this only while a battle window stands.
  static BattleGroundWindow& window() { return *BattleGroundWindow::Instace; }
  static void FightFromProfile() {
    PlayerInfo::ShowOther("1004", true);
    Settle();
    Tap("m_objBtnFight");
    ExpectTop("BattleGround");
    Settle();
  }
  static void AwaitTurn() {
    StepUntil([] { return window().InManualControlling; });
  }
  // Searches below the given part, so that a name which both sides may have, such as the
  // graveyard, is taken from the right one. The name must exist there, since the result is
  // followed unchecked.
  static void Touch(Object& part, std::string_view name) {
    Input::Tap(*part.Descendant(name));
    StepFor(0.4);
  }

  // A battle that stands at the player's turn, with these members in its answer.
  void Stand(const char* members) {
    Json data = Json::Parse(R"({"BattleId": "1", "Win": 0, "Battle": [],
        "AttackPlayer": {"Uid": "1001", "NickName": "Ada", "Level": 9, "HP": 900, "Cards": [], "Runes": []},
        "DefendPlayer": {"Uid": "7", "NickName": "Rat", "Level": 3, "HP": 500, "Cards": [], "Runes": []}})");
    const Json more = Json::Parse(members);
    // A member is replaced whole, not merged: a test that gives its own DefendPlayer has to give
    // its Uid, Level, HP and the rest again. The answer must be on the server before Fight asks
    // for it.
    for (auto [name, value] : more.members()) data.set(name, value);
    server.SetAnswer("palace.php?do=Fight", Json::Object({{"data", data}}).dump());
    battle::Fight(&BattleGroundBase::StartPalaceBattle, "103");
    Settle();
  }
};

TEST_F(BattleWindowTour, FromAProfileToTheResultAndBack) {
  FightFromProfile();
  AwaitTurn();
  Shoot("battle-turn");

  // The back key holds the battle for as long as its question stands.
  Tap("End turn");
  EXPECT_EQ(Sent("arena.php?do=FreeFightManual")["stage"], "");
  Back();
  Shoot("battle-pause");
  // Whatever was under way when the question came may still run out; only then is the round noted,
  // and it must be the same ten seconds later.
  StepFor(2);
  const int round = window().RecordPlayer->currRound;
  StepFor(10);
  EXPECT_EQ(window().RecordPlayer->currRound, round);
  EXPECT_FALSE(window().InManualControlling);
  Tap("cancel");

  for (int speed : {2, 4, 1}) {
    Tap("m_pobjSpeedButton");
    EXPECT_EQ(Time::Scale(), speed);
    EXPECT_TRUE(Seen(fmt::format("speedx{}", speed)));
  }

  AwaitTurn();
  // A waiting card need not be active yet, so turns are ended with nothing picked until one is.
  while (!window().Myself->hasActiveWaitingCard()) {
    Tap("End turn");
    AwaitTurn();
  }
  const auto& waiting = window().Myself->WaitingCards();
  // The loop above has ended because there is an active card, so the search finds one and its
  // result can be followed. Places in the row may be null, hence the check in the condition.
  const Ref ready = *std::ranges::find_if(waiting, [](auto& card) { return card && card->IsActive(); });
  Input::Tap(ready->FightCard->object());
  StepFor(1);
  Shoot("battle-pick");
  Tap("bg_kaishigongji");
  // The picked cards go out as UUIDs with a comma after each; the turn ended with nothing picked
  // sent an empty text.
  EXPECT_EQ(Sent("arena.php?do=FreeFightManual")["stage"], ready->UUID() + ",");

  AwaitTurn();
  EXPECT_FALSE(Seen("m_pobjSkipButton"));
  Tap("m_pobjAutoButton");
  Input::Tap(*Seen("m_pobjSkipButton"));  // which has come there: an impatient second press does not reach it
  StepFor(0.5);
  EXPECT_FALSE(UISystem::TopMessageBox());
  EXPECT_EQ(Sent("arena.php?do=FreeFightManual")["manual"], "0");
  Tap("m_pobjSpeedButton");
  StepUntil([] { return window().Opponent->DeadCards().size() > 1; }, 400);
  Touch(window().Opponent->object(), "graveyard");
  Read("Graveyard");
  Shoot("battle-graveyard");
  Back();  // closes the list, not the battle
  ExpectTop("BattleGround");
  Shoot("battle-running");

  // Sets the flag to the opposite of what this battle must leave: after a victory it goes from
  // true to false. A result box that did not touch it would be noticed.
  MainInterface::Instace->isFightFail = window().IsMeWinner();  // as of an earlier battle
  Tap("m_pobjSkipButton");
  ExpectTop(BattleResultBox::kPath);
  Read(window().IsMeWinner() ? "Victory" : "Defeat");
  EXPECT_EQ(MainInterface::Instace->isFightFail, !window().IsMeWinner());
  Shoot("battle-result");
  Tap("sure");
  ExpectTop("PlayerInfo");
  EXPECT_EQ(Time::Scale(), 1);

  // The next one begins at the chosen speed.
  Settle();
  Tap("m_objBtnFight");
  EXPECT_EQ(Time::Scale(), 2);
  PlayBattle();
  ExpectTop("PlayerInfo");
}

TEST_F(BattleWindowTour, ASubscriberWatchesToTheEndAtTheHighestSpeed) {
  // The member is set through a temporary Json, which has an effect only because a copy refers to
  // the same data. The date lies far ahead, so the card counts as running, and the button then
  // offers 8 and 32 instead of going back to 1 after 4.
  Json(UserData::Info()->OriginalData()).set("OnCard", "2999-01-01");
  FightFromProfile();
  Tap("m_pobjAutoButton");
  for (int speed : {2, 4, 8, 32}) {
    Touch(window().object(), "m_pobjSpeedButton");
    EXPECT_EQ(Time::Scale(), speed);
  }
  ExpectTop(BattleResultBox::kPath);
  EXPECT_TRUE(window().RecordPlayer->Finished);
  Back();
  ExpectTop("PlayerInfo");
}

TEST_F(BattleWindowTour, ABeginnerIsToldWhatOpensTheLockedButtons) {
  server.SetAnswer("mapstage.php?do=GetUserMapStages", R"({"data": []})");
  UserData::RequestUserStage();
  StepFor(0.2);
  FightFromProfile();
  Tap("m_pobjAutoButton");
  Read("stage 1-2");
  Back();
  EXPECT_EQ(Asked("arena.php?do=FreeFightManual"), 0);
  // Calls the window directly, past the lock on the button, because the skip button comes up only
  // once the battle runs by itself.
  window().AutoBattle();
  Tap("m_pobjSkipButton");
  Read("stage 1-5");
  Shoot("battle-locked");
  EXPECT_FALSE(UISystem::FindMessageBox<BattleResultBox>());
}

TEST_F(BattleWindowTour, ThePanelsOfASide) {
  Stand(
      R"({"max_share_casts": 9, "DefendPlayer": {"Uid": "7", "NickName": "[ff0000]Rat", "Level": 3, "Avatar": "2",
      "HP": 1500, "addHP": 140, "max_spec_casts": 4, "hero_spells": [25001], "season_buffs": [1, 2, 3, 4], "Runes": [],
      "Cards": [{"UUID": "def_1", "UserCardId": "1", "CardId": "10001", "Level": "3"},
                {"UUID": "def_2", "UserCardId": "2", "CardId": "2"},
                {"UUID": "def_3", "UserCardId": "3", "CardId": "10003"},
                {"UUID": "def_4", "UserCardId": "4", "CardId": "20001", "Level": 3, "AddHp": 100, "SuppleSkill": "115"},
                {"UUID": "def_5", "UserCardId": "5", "CardId": "20003", "Level": 1, "AddHp": 40}]}})");
  Object& side = window().Opponent->object();
  EXPECT_TRUE(Seen("m_ButtonEntryTheme"));
  Shoot("battle-limits");

  Touch(side, "contracts");
  auto& contracts = *window().object().GetBelow<BattleGround_Contract>();
  std::string slots;
  for (auto& slot : contracts.cards) slots += slot->cardId + ",";
  // The cards numbered 10001 and 10003 become contracts 1 and 3. Card 2 is an ordinary one and the
  // 20000s are equipment, so four of the six slots stay empty.
  EXPECT_EQ(slots, "1,3,,,,,");
  Shoot("battle-contracts");
  Input::Tap(contracts.cards[1]->object());
  Read("Pact of Loud Drums");
  ExpectTop("CardRuneDetailsWindowPrefab");
  StepFor(0.3);
  EXPECT_FALSE(Seen("strengthenBtn")) << "not in a battle";
  Back();
  Touch(contracts.object(), "close");
  EXPECT_FALSE(contracts.object().shown());

  Touch(side, "equipment");
  // HP 1500 already holds the bonus: 1500 - 140 = 1360 is shown, with the 140 beside it. The 140
  // is also what the two pieces add, 100 and 40.
  Read("HP: 1360[00ff00] +140");
  Shoot("battle-equipment");
  auto& worn = *side.GetBelow<BattleGround_Equip>();
  EXPECT_EQ(*worn.equips[0]->m_labelName->text, "[ffcb4d]Brass Storm Lantern");
  EXPECT_EQ(*worn.equips[1]->m_labelHpValue->text, "[5BFC5F]+40");
  EXPECT_EQ(*worn.equips[2]->m_labelName->text, "");
  Input::Tap(worn.equips[0]->skills[2]->object());  // locked
  StepFor(0.3);
  EXPECT_FALSE(UISystem::TopMessageBox());
  Input::Tap(worn.equips[0]->skills[1]->object());  // the coat has it, too
  Settle();
  // 115 is the SuppleSkill of def_4, the first piece worn.
  EXPECT_EQ(Sent("equip.php?do=Resonate")["SkillId"], "115");
  auto& resonance = *UISystem::FindMessageBox<SkillResonance>();
  EXPECT_TRUE(resonance.skill2->Current->shownInTree());
  EXPECT_FALSE(resonance.skill1->Current->shown());
  Shoot("battle-resonance");
}

TEST_F(BattleWindowTour, AStagesGuideHoldsTheBattle) {
  // The guide is for stage 103, the one that Stand fights in. It has to be in place before the
  // battle begins.
  UserData::Instance().BattleGUideDate = Json::Array({Json::Object(
      {{"stage", "103"},
       {"id", "1"},
       {"type", "2"},
       {"title", "Scratch"},
       {"image", server.address() + "city/Halloween.jpg"},
       {"description", R"(It strikes twice, as the <a href="card:2"><u>Dockside Cat</u></a> does.)"}})});
  Stand(R"({"ExtData": {"FightScenes": "C"}})");
  EXPECT_TRUE(window().m_Lava->shown() && !window().m_Forest->shown());
  Read("strikes twice");
  StepFor(0.3);
  EXPECT_TRUE(window().Wrapper().IsPaused());
  EXPECT_TRUE(UISystem::FindMessageBox<BattleDescription>()->mTexbigImg->picture());
  Shoot("battle-guide");
  Tap("Dockside Cat");
  ExpectTop("CardRuneDetailsCardBoxPrefab");
  Back();
  Tap("picture");
  Shoot("battle-guide-large");
  Back();
  // Closing the card and the large picture leads back to the guide, which still holds the battle;
  // only closing the guide itself lets it go on.
  EXPECT_TRUE(window().Wrapper().IsPaused());
  Tap("close");
  EXPECT_FALSE(window().Wrapper().IsPaused());
  Tap("m_pobjBattleTip");
  EXPECT_TRUE(window().Wrapper().IsPaused());
  Back();
  EXPECT_FALSE(window().Wrapper().IsPaused());
}

TEST_F(BattleWindowTour, TheTipsButtonClosesTheBattleAndNothingElse) {
  PlayerInfo::ShowOther("1004", true);
  Settle();
  Stand(
      R"({"Win": 2, "ExtData": {"PomptId": "tour", "Jump": "5", "Banner": "3", "Msg": "Fill your deck."}})");
  Read("Defeat");
  Shoot("battle-defeat");
  Tap("sure");
  Read("Fill your deck.");
  Shoot("battle-tip");
  // The expected line has to be announced before the tap that logs it. The 5 is the Jump of the
  // answer.
  ExpectLogged("UIid5");
  Tap("try");
  EXPECT_FALSE(UISystem::HasWindow("BattleGround"));
  EXPECT_TRUE(UISystem::HasWindow("PlayerInfo"));
}

TEST_F(BattleWindowTour, AnOpponentWithoutCardsIsBeatenAtOnce) {
  // Starts from true, so that the victory has to clear it.
  MainInterface::Instace->isFightFail = true;
  Stand(R"({"Win": 1, "defCardEmpty": "1", "ExtData": {"Award": {"Coins": 77}}})");
  Read("77");
  EXPECT_FALSE(window().Myself->object().shown()) << "its frame would be empty";
  EXPECT_FALSE(MainInterface::Instace->isFightFail);
  // Counted before the battle is closed, so that the one request made on leaving it can be told
  // from earlier ones.
  const int profiles = Asked("user.php?do=GetUserinfo");
  EXPECT_TRUE(PlayBattle("battle-unopposed"));
  StepFor(0.5);
  EXPECT_EQ(Asked("user.php?do=GetUserinfo"), profiles + 1) << "for what was announced";
}

TEST_F(BattleWindowTour, EveryMoveOfTheRowsIsReportedOnce) {
  Stand("{}");
  std::string reported;
  for (int cell : {7, 12}) {
    // The cell is captured by value, because the second callback runs after the loop, when the
    // loop variable is gone. A move that is replaced still reports, at the moment the next one
    // starts, so a caller waiting for it is not left hanging.
    window().MoveBattleAreaToFocusOn(cell, {Forever, [&, cell] { reported += fmt::format("{} ", cell); }});
    StepFor(0.05);
  }
  EXPECT_EQ(reported, "7 ");  // the second has taken its place
  StepFor(2);
  EXPECT_EQ(reported, "7 12 ");
  // Ten cells are two pages of five: a page shows six cells and shares one with its neighbour, so
  // cell 7 lies on the second page and cell 12 on the third.
  EXPECT_EQ(window().cardsSpring->object().position().x,
            -10 * window().object().GetBelow<Fighter>()->BattleCellWidth());
}

}  // namespace
