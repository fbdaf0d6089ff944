#include "features/arena/rank/RankBattleTarget.h"

#include "features/arena/Rules.h"
#include "platform/values/Numbers.h"

void RankBattleTarget::Init(const Json& entry) {
  Show(entry);
  const std::int64_t won = entry["Win"].integer(), lost = entry["Lose"].integer();
  m_labelCnt->text = SaturatedSum(won, lost);
  m_objChip = entry["Chip"].flag();
  if (entry.has("Scores")) {
    rate->stringID = *m_strSource == "UserInfo1" ? "RankBattleStarExpeditionTargetRate2"
                                                 : "RankBattleStarExpeditionTargetRate1";
  } else {
    rate->stringID = "arena.rate";
    m_labelRate->text = arena::WinRate(won, lost);
  }
}
