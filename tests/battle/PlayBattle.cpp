/*
 * Plays a running battle to its end for the tour of another feature. It waits until the window has
 * loaded, hands the fight to automatic play, skips what is left of the show, clears away boxes in
 * front of the result and confirms it.
 */
#include "battle/PlayBattle.h"

#include "Tour.h"
#include "battle/flow/BattleGroundBase.h"
#include "battle/window/BattleResultBox.h"

namespace {

struct Player : Tour {
  static bool Play(std::string_view picture, Line line) {
    StepUntil([] { return UISystem::FindWindow<BattleGroundBase>() && !UISystem::inLoading(); }, 30, line);
    // A Ref turns false when its window is destroyed, which is how the waits below notice that the
    // battle has gone.
    const Ref<BattleGroundBase> window = UISystem::FindWindow<BattleGroundBase>();
    // Not by the buttons, which a beginner finds locked.
    if (!window->IsBattleFinished()) window->AutoBattle();
    StepUntil([&] { return !window || window->IsBattleFinished(); }, 30, line);
    if (!window) GiveUp("the battle has ended without a result", line);
    window->Skip();
    const bool won = window->IsMeWinner();

    StepFor(2);  // a stage's guide may yet come, and a mode may show its awards in front
    // Twenty presses at most. If there is no result box and no other box is left, both sides are
    // null, the loop ends and ExpectTop fails.
    for (int box = 0; box < 20 && UISystem::TopMessageBox() != UISystem::FindMessageBox<BattleResultBox>();
         ++box)
      Back();
    ExpectTop(BattleResultBox::kPath, line);
    if (!picture.empty()) Shoot(picture);
    // Read before the tap, which may close the box.
    const bool hasTip = UISystem::FindMessageBox<BattleResultBox>()->hasFailTips;
    Tap("sure", line);
    if (hasTip) Tap("nextTime", line);
    StepUntil([&] { return !window; }, 30, line);
    Settle(line);
    return won;
  }
};

}  // namespace

bool PlayBattle(std::string_view picture, std::source_location line) {
  return Player::Play(picture, line);
}
