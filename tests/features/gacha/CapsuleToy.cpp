/*
 * Plays the capsule machine from its opening through the testers' panel to a finished round. A
 * final award has to be chosen before the first draw; each draw is then paid, spun and confirmed.
 * The tests follow the stones and count requests, mainly to prove that nothing is paid for twice
 * when the window is left, an answer is refused or a connection breaks.
 */
#include "features/gacha/capsule/CapsuleToy.h"

#include "../gm/TestersPanel.h"
#include "Tour.h"
#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "ui/framework/UISystem.h"

namespace {

constexpr auto kEvent = "gachapon.php?do=Default", kDraw = "gachapon.php?do=RandUserAward";

class GachaCapsuleTour : public HubTour {
 protected:
  static CapsuleMachine& machine() { return *UISystem::FindWindow<CapsuleToy>()->m_machine; }
  // The short wait lets the panel appear before its button is looked for.
  static void Enter() {
    ShowTestersPanel();
    StepFor(0.1);
    ASSERT_TRUE(TapTestersButton("Capsules"));
  }
  static void ChooseFinalAward() {
    Tap("m_lottery");
    EXPECT_FALSE(*Seen("confirmAward")->Get<Button>()->interactable);
    Tap("000/choose");
    Shoot("gacha-final-awards");
    Tap("confirmAward");
  }
  static void Draw() {
    Tap("m_lottery");
    Tap("confirmDraw");
  }
};

TEST_F(GachaCapsuleTour, AWholeRound) {
  Enter();
  Tap("rules");
  Shoot("gacha-capsules-rules");
  Back();
  ChooseFinalAward();
  Draw();
  // The confirm button appears when the spin has ended. Later, with m_checkMark ticked, it is
  // there at once.
  EXPECT_FALSE(Seen("btn_confirm"));
  Shoot("gacha-capsules-spin");
  Tap("btn_confirm");
  // The round began with 42 stones: 42 - 1 + 6 is 47.
  EXPECT_EQ(UserData::Info()->InoriStone(), 47) << "one is paid and six are won";

  Tap("m_checkMark");
  for (int i = 0; i < 7; ++i) {
    Draw();
    EXPECT_TRUE(Seen("btn_confirm"));
    Tap("btn_confirm");
  }
  EXPECT_EQ(*machine().m_currency->text, "5");
  Shoot("gacha-capsules");
  Tap("reset");
  Read("Spend 0 to begin a new round?");
  Back();

  Tap("m_checkMark");
  Draw();
  EXPECT_TRUE(Seen("btn_confirm")) << "the last slot needs no spin";
  Tap("btn_confirm");
  EXPECT_EQ(UserData::Info()->InoriStone(), 3);
  Tap("m_bestAwardSelectBtn");
  Tap("000/choose");
  Tap("confirmAward");
  EXPECT_EQ(Asked("gachapon.php?do=SelectFinalAward"), 1) << "that one has been won";
}

TEST_F(GachaCapsuleTour, ComingBackDuringASpinPaysOnce) {
  Enter();
  ChooseFinalAward();
  Draw();
  Tap("store");
  ExpectTop("ExchangeStore");
  Settle();
  Back();
  // Coming back from the store must not reload the event during a spin; that waits until the award
  // is confirmed.
  EXPECT_EQ(Asked(kEvent), 1);
  Tap("btn_confirm");
  EXPECT_EQ(Asked(kEvent), 2);
  EXPECT_EQ(UserData::Info()->InoriStone(), 47);
}

TEST_F(GachaCapsuleTour, AnAwardThatNobodyKnowsIsPaidForAllTheSame) {
  Enter();
  ChooseFinalAward();
  server.SetAnswer(kDraw, R"({"data": {"AwardId": "99"}})");
  const int profiles = Asked("user.php?do=GetUserinfo");
  Draw();
  // The client cannot tell what award 99 adds, so it fetches the profile instead.
  EXPECT_EQ(Asked("user.php?do=GetUserinfo"), profiles + 1);
}

TEST_F(GachaCapsuleTour, Refusals) {
  FailNext(kEvent);
  Enter();
  Read(kRefusal);
  Back();
  ExpectTop("MainInterface");

  Enter();
  ChooseFinalAward();
  FailNext(kEvent);
  UISystem::BroadcastMessage("OnPurchaseArrived");
  Read(kRefusal);
  Back();
  FailNext(kDraw);
  Draw();
  Read(kRefusal);
  Back();
  // The refused entry, the good one, the refused reload after the purchase, and its repeat.
  EXPECT_EQ(Asked(kEvent), 4) << "what was refused is asked for again";
  Draw();
  Tap("btn_confirm");
  Tap("reset");
  FailNext(kEvent);
  Tap("OK");
  Read(kRefusal);
  Back();
  Settle();
  EXPECT_TRUE(Seen("m_bestAwardSelectBtn")) << "another reset would be paid for";
  // The reset itself went through and took 5 of the 47 stones; just the reload after it was
  // refused.
  EXPECT_EQ(UserData::Info()->InoriStone(), 42);
}

// What was drawn could not be found out at first, so the next press does only that.
TEST_F(GachaCapsuleTour, AMachineDrawsAgainAfterALostAnswer) {
  Enter();
  ChooseFinalAward();
  server.Next(sample::Fault::HangUp, kDraw);
  ExpectLogged("transfer closed");
  FailNext("user.php?do=GetUserinfo");
  Draw();
  Settle();
  Back();
  Draw();
  Settle();
  Back();
  // The server may have booked the draw although its answer was lost, so the second press asks for
  // the profile and does not draw.
  EXPECT_EQ(Asked(kDraw), 1);
  Draw();
  EXPECT_EQ(Asked(kDraw), 2);
}

}  // namespace
