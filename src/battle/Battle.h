#pragma once

#include <functional>

#include "battle/flow/BattleGroundBase.h"

// What a feature needs in order to fight:
//
//   auto [won, result] = co_await battle::Fight(&BattleGroundBase::StartStageBattle, stageId);
//   if (!result) co_return;  // the player has left, or the server has refused
//   const bool levelUp = battle::BookStage(result, level.Energy());
//   BonusShow::Show(...);
namespace battle {

struct End {
  bool won = false;  // by the attacker, who is the player
  Json result;       // what the server has told with the last answer; absent when the battle had no end
};

// Opens the battle window. Null while one is open.
BattleGroundBase* Open();

using Start = std::function<void(BattleGroundBase& window, BattleGroundBase::BattleCallback report)>;
Task<End> FightBy(Start start);

// Opens the window, starts a battle by one of its start operations, and ends when the window closes. Whoever
// does not care need not wait. The waiting task is cancelled when nothing is reported: after a second press,
// a logout, or a refusal of the crystal abyss or the xeno front.
template <class... Parameters, class... Arguments>
Task<End> Fight(void (BattleGroundBase::*start)(Parameters...), const Arguments&... arguments) {
  return FightBy([&](BattleGroundBase& window, BattleGroundBase::BattleCallback report) {
    (window.*start)(arguments..., std::move(report));
  });
}

// An old fight again, by the address of its record.
void Watch(const std::string& url);

// These take a result into the player's profile, and the energy that the battle has cost. A new level brings
// more than the result tells, so the profile is asked for then.

// Of a stage: its experience, and what "Bonus", "FirstBonusWin" and "addBonus" hold. All but the coins is
// queued for BonusShow::Show. True when the player has reached a new level: the campaign asks for the profile
// when the tutorial may go on.
bool BookStage(const Json& result, int energy);
// Of all other battles: the experience of "User", and the coins, cards, runes and chips of "Award". What else
// that holds is told by pop-ups.
void BookAward(const Json& result, int energy = 0);

}  // namespace battle
