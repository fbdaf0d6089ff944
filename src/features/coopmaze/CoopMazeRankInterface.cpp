/*
 * Fetches a maze's ranking of the day and fills one row for each party with its members' names,
 * time and rank.
 */
#include "features/coopmaze/CoopMazeRankInterface.h"

#include "platform/values/Numbers.h"
#include "ui/framework/AskToOpen.h"
#include "ui/kit/time/Duration.h"

void CoopMazeRankItem::Init(const Json& record) {
  for (std::size_t i = 0; i < m_labelNames.size(); ++i)
    m_labelNames[i]->text = record["Member"][i]["NickName"].text();
  m_labelTime->text = SecondToStrTime(Narrow(record["UseTime"].integer()));
  m_labelRank->text = record["Rank"].text();
}

Task<> CoopMazeRankInterface::GetDayRank(int hallId) {
  const Json ranks = (co_await AskToOpen(this, "towerdup.php?do=DayRank", {{"did", hallId}}))["Ranks"];
  // The row filler holds its own copy of the ranks, since it may run after this coroutine has
  // ended.
  m_Cycle->Init(static_cast<int>(ranks.size()),
                [ranks](CoopMazeRankItem& row, int index) { row.Init(ranks[index]); });
}
