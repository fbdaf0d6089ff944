/*
 * Works out the battle window's locks, next speed, scroll offset and entry theme from the
 * arguments alone.
 */
#include "battle/window/ControlRules.h"

#include "data/player/UserStages.h"

battle::Locks battle::LocksFor(const UserStages& cleared) {
  auto won = [&](const std::string& stage) { return cleared.GetStage(stage).Star() > 0; };
  // With no star in either stage both are locked; a star in 2 frees automatic play, one in 5 frees
  // both.
  return {.skip = !won("5"), .automatic = !won("5") && !won("2")};
}

BattleRecordPlayer::Speed battle::SpeedAfter(BattleRecordPlayer::Speed speed, bool mayRush) {
  using enum BattleRecordPlayer::Speed;
  switch (speed) {
    case X1:
      return X2;
    case X2:
      return X4;
    case X4:
      return mayRush ? X8 : X1;
    case X8:
      return X32;
    case X32:
      return X1;
  }
  return speed;
}

float battle::RowsOffsetFor(int cell, float cellWidth, float screenWidth) {
  constexpr float kBesideRows = 340, kMostSeen = 6;
  const int seen = static_cast<int>(std::min((screenWidth - kBesideRows) / cellWidth, kMostSeen));
  // With a single cell seen, a page would advance by nothing and the division below would be by
  // zero.
  if (seen <= 1 || cell < seen) return 0;
  // On a screen 940 wide with cells of 100, six are seen. Cell 6 gives page 1 and an offset of
  // -500, which leaves cell 5 at the left.
  const int page = (cell - seen) / (seen - 1) + 1;
  return -cellWidth * static_cast<float>((seen - 1) * page);
}

bool battle::HasEntryTheme(const Json& heroSpells) {
  for (Json spell : heroSpells) {
    if (spell.integer() >= 25000 && spell.integer() <= 30000) return true;
  }
  return false;
}
