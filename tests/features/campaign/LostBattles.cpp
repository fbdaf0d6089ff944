// Battles of which an answer is refused, gets lost or comes late. The sample game keeps the truth.

#include <climits>

#include "CampaignTour.h"
#include "battle/PlayBattle.h"
#include "battle/flow/BattleGroundBase.h"
#include "core/GameClient.h"
#include "core/Session.h"
#include "data/player/UserMapStageManager.h"
#include "features/hub/Refuser.h"
#include "ui/framework/UIMessageBox.h"

namespace {

using sample::Fault;
// kStart goes out when the battle button is pressed, so a fault for it has to be set before that
// press. kTurn follows from ManualBattle or AutoBattle, once the battle waits for the player.
constexpr const char *kStart = "mapstage.php?do=EditUserMapStages", *kTurn = "mapstage.php?do=Battle";
constexpr const char* kClaim = "mapstage.php?do=AwardClear";

class LostBattles : public CampaignTour {
 protected:
  // Energy for many battles in one test: the first one fights nine times on the same stage.
  LostBattles() { ChangeProfile("Energy", 200); }

  // Null while no battle is on screen. Code that may outlive the battle has to ask again each time
  // and not keep the pointer.
  static BattleGroundBase* Window() { return UISystem::FindWindow<BattleGroundBase>(); }
  // Half a second passes after each press so that the box can go and the next one come up. The
  // limit of 20 ends the loop if a box keeps returning.
  static void CloseBoxes() {
    for (int box = 0; box < 20 && UISystem::TopMessageBox(); ++box) {
      Back();
      StepFor(0.5);
    }
  }
  // A dropped connection is logged by the client, so that entry is announced before the fault is
  // set. Refused and late answers need no such notice here.
  void Meet(Fault fault, const char* operation) {
    if (fault == Fault::HangUp) ExpectLogged("mapstage.php");
    server.Next(fault, operation);
  }
  // Goes on until the battle's window has closed, however that ends.
  void PlayOn() {
    // Each round lets a held answer go, waits for the loading to end, skips a finished battle and
    // presses for the automatic one if it is still undecided. Five rounds are the limit, so a
    // battle that never ends fails in the checks that follow instead of hanging here.
    for (int press = 0; press < 5 && Window(); ++press) {
      StepFor(1);
      // Lets an answer held back by Fault::Late through. Without it the loading below would not
      // end.
      server.Release();
      StepUntil([] { return !UISystem::inLoading(); });
      if (Window() && Window()->IsBattleFinished()) Window()->Skip();
      CloseBoxes();
      if (Window() && !Window()->IsBattleFinished()) Window()->AutoBattle();
    }
    CloseBoxes();
    Settle();
    TakeBonuses();
    Settle();
  }
  // The boss of map 2.
  void MeetBoss() {
    // Stage 205 can be chosen once 204 has a star, so such a record is added to the progress. It
    // must be in place before EnterMap asks for it.
    Change("mapstage.php?do=GetUserMapStages", [](Json stages) {
      stages.push(Json::Parse(
          R"({"MapStageDetailId": "204", "MapStageId": "2", "FinishedStage": 1, "CounterAttackTime": 0})"));
    });
    EnterMap("map2");
    Tap("205");
    Tap("battle");
    StepUntil([] { return Window() && Window()->InManualControlling; });
  }
  // From this star on nobody beats him.
  void StrengthenBoss(int star) {
    // The star is an index into Levels: 0 makes the boss unbeatable from the start, 1 leaves his
    // first level as it was. The loop ends at the first missing level.
    Change("mapstage.php?do=GetMapStageALL", [star](Json maps) {
      for (int next = star; Json level = maps[1]["MapStageDetails"][4]["Levels"][next]; ++next) {
        level.set("HeroLevel", 99);
        level.set("CardList", "35_36_35_36_34_33_35_36_34_33");
      }
    });
  }
  // He falls, and nobody hears of it.
  void BeatBossUnseen() {
    // The server has already decided the battle when the connection drops, so its books hold the
    // victory while the client knows nothing of it.
    MeetBoss();
    Meet(Fault::HangUp, kTurn);
    Window()->AutoBattle();
  }
  // Asks the sample game directly, past the client, and compares its figures and the stage's stars
  // with what the client holds.
  void ExpectTruth(const std::string& stage, std::string_view what) {
    SCOPED_TRACE(what);
    StepFor(1);
    const Json profile = server.Tell({"user.php?do=GetUserinfo", {{"hallOpen", "true"}}})["data"];
    for (const char* figure : {"Energy", "Coins", "Exp"})
      EXPECT_EQ(Player().OriginalData()[figure].text(), profile[figure].text()) << figure;
    // Stays 0 if the server has no record of the stage, and the client must then show no star
    // either.
    std::int64_t stars = 0;
    for (const Json record : server.Tell({"mapstage.php?do=GetUserMapStages", {}})["data"])
      if (record["MapStageDetailId"].text() == stage) stars = record["FinishedStage"].integer();
    EXPECT_EQ(UserMapStageManager::GetStage(stage).Star(), stars);
  }
};

// Three faults at three moments make nine battles on one stage. The books are compared after each,
// so an error is not carried unnoticed into the next round.
TEST_F(LostBattles, LeaveTheClientWithTheServersBooks) {
  EnterMap("map2");
  for (const Fault fault : {Fault::Refusal, Fault::HangUp, Fault::Late}) {
    for (const std::string_view answer : {"last", "middle", "first"}) {
      // A previous round may have left the stage's window open, and then the stage need not be
      // tapped again.
      if (!Seen("battle")) Tap("204");
      if (answer == "first") Meet(fault, kStart);
      Tap("battle");
      if (answer != "first") {
        StepUntil([] { return Window() && Window()->InManualControlling; });
        Meet(fault, kTurn);
        // ManualBattle asks for a single step, so the battle goes on after the fault. AutoBattle
        // asks for the rest, so the lost answer is the one with the end.
        answer == "middle" ? Window()->ManualBattle() : Window()->AutoBattle();
      }
      PlayOn();
      ExpectTruth("204", fmt::format("fault {}, the {} answer", static_cast<int>(fault), answer));
    }
  }
}

TEST_F(LostBattles, AnEndWhoseAnswerWasLostIsShownAtTheNextPress) {
  EnterMap("map2");
  Tap("202");
  Tap("battle");
  StepUntil([] { return Window() && Window()->InManualControlling; });
  Meet(Fault::HangUp, kTurn);
  Window()->AutoBattle();
  Read("cannot be reached");
  Back();
  // The battle is already over on the server, so the second press has to bring the result that was
  // lost and not fight again.
  Window()->AutoBattle();
  StepUntil([] { return Window()->IsBattleFinished() && !UISystem::inLoading(); });
  StepFor(1);
  Tap("Skip");
  Read("Victory");
  PlayOn();
  ExpectTruth("202", "the end");
}

// The first round leaves an untouched battle, the second one whose answer was lost. The client's
// energy must match the server's both times.
TEST_F(LostBattles, ALeftOneHasCostItsEnergy) {
  EnterMap("map2");
  for (const bool lost : {false, true}) {
    Tap("202");
    Tap("battle");
    StepUntil([] { return Window() && Window()->InManualControlling; });
    if (lost) {
      Meet(Fault::HangUp, kTurn);
      Window()->ManualBattle();
      Read("cannot be reached");
      Back();
    }
    Back();
    Tap("sure");
    Settle();
    EXPECT_FALSE(UISystem::TopMessageBox()) << "a lost answer is told once";
    ExpectTruth("202", lost ? "left after a lost answer" : "left");
  }
}

TEST_F(LostBattles, ABossWhoFellUnseenIsPaidForAllTheSame) {
  // Faults for one operation are used up in turn: the first claim loses its answer, the second is
  // refused.
  Meet(Fault::HangUp, kClaim);
  Meet(Fault::Refusal, kClaim);
  BeatBossUnseen();
  PlayOn();
  StepUntil([&] { return Asked(kClaim) == 2; });
  ExpectTruth("205", "the boss");
  EXPECT_EQ(UserMapStageManager::GetStage("205").Star(), 1);
  // After two failures the claim must rest and not be repeated while the player stays signed in.
  StepFor(30);
  EXPECT_EQ(Asked(kClaim), 2);
  // The first sign-in sends the third claim, which is answered. The second must send none, so the
  // count remains 3.
  for (int signIn = 0; signIn < 2; ++signIn) {
    UISystem::BacktoRoot();
    Session::End();
    EnterMap("map2");
    EXPECT_EQ(Asked(kClaim), 3);
  }
}

TEST_F(LostBattles, ABossWhoFellUnseenIsPaidForAlsoAfterADefeatAndTheSignOut) {
  // The first level stays beatable, so the boss falls once unseen and then wins the next battle.
  StrengthenBoss(1);
  BeatBossUnseen();
  Refuser refuser;
  refuser.operation = "mapstage.php?do=GetUserMapStages";
  // Progress is refused for as long as the refuser is set, so the client cannot learn of the star
  // before the sign-out.
  refuser.left = INT_MAX;
  server.SetMeddler(&refuser);
  Read("cannot be reached");
  Back();
  Back();
  Tap("sure");
  Settle();
  CloseBoxes();
  if (!Seen("battle")) Tap("205");
  Tap("battle");
  EXPECT_FALSE(PlayBattle());
  UISystem::BacktoRoot();
  Session::End();
  // Requests still under way are to meet the refuser too, so it is taken away only after their
  // answers.
  WaitForAnswers();
  server.SetMeddler(nullptr);
  EXPECT_EQ(Asked(kClaim), 0);
  EnterMap("map2");
  EXPECT_EQ(Asked(kClaim), 1);
}

// The server's data version changes in mid-battle. No box may cover the result, and the new
// version is taken up after the battle's window has gone.
TEST_F(LostBattles, NewDataIsLoadedWhenTheBattleIsOver) {
  EnterMap("map2");
  Tap("204");
  Tap("battle");
  StepUntil([] { return Window() && Window()->InManualControlling; });
  server.SetDataVersion(9);
  Window()->AutoBattle();
  StepUntil([] { return Window()->IsBattleFinished(); });
  StepFor(3);
  EXPECT_FALSE(UISystem::TopMessageBox());
  PlayOn();
  StepUntil([] { return GameClient::Instance().CachedHttpVersion() == 9; });
  Settle();
  ExpectTruth("204", "new data");
}

TEST_F(LostBattles, WhoIsSignedOutAtTheResultIsBackAtTheTitle) {
  StrengthenBoss(0);
  MeetBoss();
  Window()->AutoBattle();
  StepUntil([] { return Window()->IsBattleFinished(); });
  Window()->Skip();
  Read("Defeat");
  GameClient::Instance().Logout();
  ExpectTop("LoginRegister");
}

// The result has reached the client but was not skipped to its window. After the restart the claim
// has to follow from the loaded progress.
TEST_F(LostBattles, ABossIsPaidForThoughTheProgramEndsBeforeHisFallWasShown) {
  MeetBoss();
  Window()->AutoBattle();
  StepUntil([] { return Window()->IsBattleFinished(); });
  Restart();
  EnterMap("map2");
  EXPECT_EQ(Asked(kClaim), 1);
}

// The star comes with the server's progress and not from a battle of this client, so it is shown
// but no claim is sent.
TEST_F(LostBattles, ABossWhoHasWonHereIsPaidForWhereHeFalls) {
  StrengthenBoss(0);
  MeetBoss();
  ASSERT_FALSE(PlayBattle());
  UISystem::BacktoRoot();
  Session::End();
  Change("mapstage.php?do=GetUserMapStages", [](Json stages) {
    stages.push(Json::Parse(
        R"({"MapStageDetailId": "205", "MapStageId": "2", "FinishedStage": 1, "CounterAttackTime": 0})"));
  });
  EnterMap("map2");
  EXPECT_EQ(UserMapStageManager::GetStage("205").Star(), 1);
  EXPECT_EQ(Asked(kClaim), 0);
}

}  // namespace
