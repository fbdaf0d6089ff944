/*
 * Shows who holds the peak seats of a chapter and how the players rank. Init decides which of the
 * two tabs can be seen and chooses one; LoadPeak fills the seats, LoadRanks the list and the
 * player's own row. Both ask about the choice that DreamWarDLC holds, and reset the tabs if the
 * request fails.
 */
#include "features/seasons/chapters/GloryPeakDLC.h"

#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "features/seasons/chapters/DreamWarDLC.h"
#include "net/Ask.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/common/ImgLoader.h"

// Shows an entry of a ranking. What it lacks is taken from the player's own profile.
static void ShowRanked(RankRow& row, const Json& entry) {
  row.Show(entry, {.score = "Score"});
  const std::string rank = entry["Rank"].text();
  const UserInfo& player = *UserData::Info();
  if (rank.empty() || rank == "0") row.m_labelRank->text = Common::FillByKey("DLC_NoRnak");
  row.m_sprLeftBG->Show(entry["Rank"].integer() >= 1);
  row.m_labelName->text = entry["NickName"].text(player.NickName());
  row.m_labelLevel->text = entry["Level"].text(std::to_string(player.Level()));
  row.m_objLevel = true;
  // A score that is sent but empty reads as 0; a missing one keeps what row.Show made of it.
  if (entry["Score"] && entry["Score"].text().empty()) row.m_labelRate->text = "0";
}

void DLCGloryRankItem::Show(const Json& holder) {
  const bool taken = static_cast<bool>(holder);
  m_ItemBg->SetAlpha(taken ? 1 : 0.4f);
  m_name->text = taken ? holder["NickName"].text() : Common::FillByKey("DLC_PeakSeat");
  // Ranks 1 to 3 stand out in pale yellow; lower ranks and free seats are a translucent white.
  m_name->color =
      taken && holder["Rank"].integer() < 4 ? Color{1, 243 / 255.f, 179 / 255.f, 1} : Color{1, 1, 1, 0.7f};
  m_title->text = holder["Glory"].text();
  m_creattime->text = holder["Time"].text();
  ImgLoader::Show(m_head_icon,
                  taken ? Common::GetCardHeadPath(holder["Avatar"].text(), holder["Sex"].text()) : "");
}

void GloryPeakDLC::Init(Tabs tabs) {
  Object &peak = m_tabs->tabs()[0]->object(), &ranks = m_tabs->tabs()[1]->object();
  peak.Show(tabs != Tabs::TimeLimited);
  ranks.Show(tabs != Tabs::Peak);
  // With TimeLimited the peak tab is hidden, so the other moves into its place and tab 1 is
  // chosen.
  if (!peak.shown()) ranks.SetPosition(peak.position());
  m_tabs->Choose(peak.shown() ? 0 : 1);
}

Task<> GloryPeakDLC::LoadPeak() {
  const auto answer =
      co_await Ask(this, "seasonmapstagedlc.php?do=GetAllPointRank", {{"MapId", DreamWarDLC::m_DLC_Map_Id}});
  if (!answer) co_return m_tabs->Reset();  // who sits there is unknown, and may be asked again
  const Json holders = answer.Data();
  // Goes by the seats, not the holders, as Show also has to draw the free ones.
  for (std::size_t i = 0; i < m_items.size(); ++i) m_items[i]->Show(holders[i]);
}

Task<> GloryPeakDLC::LoadRanks() {
  const auto answer = co_await Ask(this, DreamWarDLC::Operation(DreamWarDLC::IsSeason() ? "Rank" : "GetRank"),
                                   DreamWarDLC::WithMap());
  if (!answer) co_return m_tabs->Reset();
  const Json ranks = answer["Ranks"];
  // The filler keeps its own copy of the ranks, so it does not depend on this task still running
  // when the list calls it.
  m_list->Init(static_cast<int>(ranks.size()),
               [ranks](RankRow& row, int index) { ShowRanked(row, ranks[index]); });
  m_list->ResetPosition();
  ShowRanked(*m_MyRank, answer["UserRank"]);
  m_MyRank->ShowSelected(true);
  m_MyRank->object().Show();
}
