/*
 * Fills the dungeon's lists of ranks and awards through one shared Fill: a window names its
 * operation and the member that holds the array, and the entries go to the rows' Init. Record rows
 * keep the Url of a fight, to play it on a click.
 */
#include "features/dungeon/DungeonLists.h"

#include "battle/Battle.h"
#include "data/static/Names.h"
#include "ui/framework/AskToOpen.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/common/ImgLoader.h"
#include "ui/kit/navigation/OpenWindow.h"

// The arguments are taken by value, since the coroutine may still need them after its caller has
// returned. An empty member means that the answer itself is the list.
Task<> DungeonList::Fill(std::string operation, Form form, std::string member) {
  const auto answer = co_await AskToOpen(this, operation, form);
  const Json list = member.empty() ? answer.Data() : answer[member];
  m_Cycle->Init(static_cast<int>(list.size()),
                [list](Object& row, int index) { row.Call("Init", list[index]); });
}

void TodayRankTarget::Init(const Json& entry) {
  Show(entry, {.score = "Layer"});
  // The label is optional in the layout.
  if (m_labelTime) m_labelTime->text = entry["FinishedTime"].text();
}

void DungeonTodayRank::OnLoad(Navigation& navigation) {
  DungeonList::OnLoad(navigation);
  Fill("dungeon.php?do=GetRankUsers", {{"Amount", 50}, {"StartRank", 1}}, "Ranks");
}

void DungeonTodayRank::OnClickRank() {
  // The text is set if the window could be opened.
  if (auto* awards = OpenWindow<dungeon::RankAward>()) awards->m_labelCurFoor->text = cleared_;
}

void DungeonTodayRank::OnClickHistory() {
  OpenWindow<dungeon::HistoryRank>();
}

namespace dungeon {

void HistoryRank::OnLoad(Navigation& navigation) {
  DungeonList::OnLoad(navigation);
  Fill("dungeon.php?do=GetOldRank", {}, "Ranks");
}

void RankAward::OnLoad(Navigation& navigation) {
  DungeonList::OnLoad(navigation);
  Fill("dungeon.php?do=Award", {}, "Awards");
}

void RankAwardTarget::Init(const Json& entry) {
  m_labelRank->text = entry["Rank"].text();
  m_labelRes->text = fmt::format("{} X {}", entry["Amount"].text(), NameOfCard(entry["ChipId"].text()));
  ImgLoader::Show(m_texHead, Common::GetCardHeadPath(entry["ChipId"].text()));
}

void RecordItem::Init(const Json& entry) {
  m_pobjName->text = entry["NickName"].text();
  m_pobjLevel->text = "LV." + entry["Level"].text();
  m_strUrl = entry["Url"].text();
}

void RecordItem::OnClickPlay() {
  battle::Watch(m_strUrl);
}

}  // namespace dungeon
