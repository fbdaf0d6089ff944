#pragma once

#include "battle/flow/BattleGroundBase.h"

class BattleResultBox;

// What the result box is told of a battle that is over.
struct BattleOutcome {
  BattleGroundBase::BattleType type = BattleGroundBase::BattleType::Stage;
  bool attackerWon = false, playerWon = false;
  std::string stageId;
  Json result;
};

// Shows what each kind of battle brings, and the server's tip for the defeated unless the player has seen it.
void FillResultBox(BattleResultBox& box, const BattleOutcome& outcome);
