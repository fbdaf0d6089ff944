#pragma once

#include "battle/record/BattleRecordPlayer.h"

class UserStages;

// What decides about the controls of the battle window.
namespace battle {

// Beginners have to watch, and at first to make their turns themselves.
struct Locks {
  bool skip = false, automatic = false;
  friend bool operator==(const Locks&, const Locks&) = default;
};
Locks LocksFor(const UserStages& cleared);

BattleRecordPlayer::Speed SpeedAfter(BattleRecordPlayer::Speed speed, bool mayRush);

// Where the battle rows stand when that cell is to be seen. They move by pages that overlap by a cell.
float RowsOffsetFor(int cell, float cellWidth, float screenWidth);

bool HasEntryTheme(const Json& heroSpells);

}  // namespace battle
