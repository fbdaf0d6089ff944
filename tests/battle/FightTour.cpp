/*
 * Goes through friendly fights as a player would, from another player's profile and back to it:
 * one that the server refuses, one left half way and one played to its end. Taps drive it, while
 * the state of the battle window tells when the next tap makes sense.
 */
#include "Tour.h"
#include "battle/flow/BattleGroundBase.h"
#include "battle/record/BattleRecordPlayer.h"
#include "battle/stage/FightCard.h"
#include "data/player/UserData.h"
#include "features/profile/Offers.h"
#include "platform/scene/Input.h"

namespace {

class FightTour : public HubTour {
 protected:
  // The tour taps the speed button, and the speed is static.
  ~FightTour() override { BattleRecordPlayer::speedRecord = BattleRecordPlayer::Speed::X1; }
  static BattleGroundBase& Challenge() {
    Tap("A friendly fight");
    ExpectTop("BattleGround");
    return *UISystem::FindWindow<BattleGroundBase>();
  }
};

TEST_F(FightTour, FromAnotherPlayersProfile) {
  PlayerInfo::ShowOther("1004", true);
  Read("Osk the Loud");
  FailNext("arena.php?do=FreeFight");
  Tap("A friendly fight");
  Read(kRefusal);
  Back();
  ExpectTop("PlayerInfo");

  // A change of heart.
  const BattleGroundBase& first = Challenge();
  StepUntil([&] { return first.InManualControlling; });
  Back();
  Read("Leave it all the same?");
  Shoot("fight-leave");
  Tap("sure");
  ExpectTop("PlayerInfo");

  // One card is played by hand, the rest by the server.
  const BattleGroundBase& fight = Challenge();
  EXPECT_EQ(Sent("arena.php?do=FreeFight")["Competitor"], "1004");
  EXPECT_EQ(fight.Opponent->Nick(), "Osk the Loud");
  Tap("m_pobjSpeedButton");
  // Cards may still be waiting out their turns, so turns are ended until one can be played. The
  // search below relies on this, as it uses what it finds without a check.
  for (;;) {
    StepUntil([&] { return fight.InManualControlling; });
    if (fight.Myself->hasActiveWaitingCard()) break;
    Tap("End turn");
  }
  StepFor(0.5);
  const auto ready = *std::ranges::find_if(fight.Myself->WaitingCards(),
                                           [](const auto& card) { return card && card->IsActive(); });
  Input::Tap(ready->FightCard->object());
  StepFor(1);
  Shoot("fight-pick");
  Tap("m_pobjManualButton");
  // Picks are sent as UUIDs with a comma after each, the last one too.
  EXPECT_EQ(Sent("arena.php?do=FreeFightManual")["stage"], ready->UUID() + ",");
  StepUntil([&] { return ready->status() != FighterBase::Area::Waiting; });
  Tap("m_pobjAutoButton");
  StepUntil([&] { return fight.IsBattleFinished(); });
  StepFor(12);
  Shoot("fight-on");
  Back();
  // The outcome is not fixed, so the title is chosen by the window, which is still there until the
  // result is confirmed.
  Read(fight.IsMeWinner() ? "Victory" : "Defeat");
  StepFor(1);
  Shoot("fight-result");
  Tap("sure");
  ExpectTop("PlayerInfo");
  EXPECT_FALSE(UserData::Instance().InBattle);
}

}  // namespace
