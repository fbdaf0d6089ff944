/*
 * Fills a ranking row with the number of fights and the win rate. An entry with "Scores" gets
 * another caption, and its rate label is not written here.
 */
#include "features/arena/rank/RankBattleTarget.h"

#include "features/arena/Rules.h"
#include "platform/values/Numbers.h"

void RankBattleTarget::Init(const Json& entry) {
  Show(entry);
  const std::int64_t won = entry["Win"].integer(), lost = entry["Lose"].integer();
  m_labelCnt->text = SaturatedSum(won, lost);
  m_objChip = entry["Chip"].flag();
  rate->stringID = entry.has("Scores") ? "RankBattleStarExpeditionTargetRate1" : "arena.rate";
  if (!entry.has("Scores")) m_labelRate->text = arena::WinRate(won, lost);
}
