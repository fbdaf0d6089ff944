/*
 * Draws the ranking of one server group at a time, with the player's own row above the list.
 * Loading asks for group 0, and that first answer also fills the drop-down of groups; picking an
 * entry there marks it and calls GetRank again with its id.
 */
#include "features/abyss/ranks/CrystalAbyssAdventureChart.h"

#include "features/abyss/Rules.h"
#include "platform/scene/Input.h"
#include "platform/values/Text.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/lists/FillGrid.h"

void SeverSelectItem::Init(const abyss::RankGroup& group) {
  m_group_id = group.id();
  object().SetName(group.name());
  std::vector<std::string> members;
  for (Json member : group.members()) members.push_back(member.text());
  // A group "A" with the members S1 and S2 reads "A (S1, S2)".
  m_severArea->text = group.name() + " (" + Text::Join(members, ", ") + ")";
}

void SeverSelectItem::OnClickSelf() {
  object().GetAbove<CrystalAbyssAdventureChart>()->OnSeverSelectItem(*this);
}

void CrystalAbyssAdventureChart::OnLoad(Navigation& navigation) {
  navigation.startLoading = true;
  m_endtime->text = PeriodEnd();
  GetRank(0);
}

Task<> CrystalAbyssAdventureChart::GetRank(int group) {
  const abyss::GetRankResp ranks(co_await Need(Service::GetRank(group)));
  // The drop-down is filled only while it is empty. Later answers leave its entries alone, so
  // LastSelect and the light that Mark has set stay valid.
  if (m_SelectGrid->object().childCount() == 0) {
    FillGrid(m_SelectGrid, m_SelectPrefab, ranks.groups(),
             [&](SeverSelectItem& entry, const abyss::RankGroup& it) {
               entry.Init(it);
               if (ranks.my() && it.id() == ranks.my().group_id()) Mark(entry);
             });
  }
  m_MyRank->ShowRankItem(ranks.my(), true);
  m_time->text = Common::FillByKey("CrystalAbyss_BillboardTime", {abyss::RealmTime(ranks.rank_time())});
  FillGrid(m_gridList, m_prefabList, ranks.rank(),
           [](abyss::RankItem& row, const abyss::RankData& rank) { row.ShowRankItem(rank, false); });
  m_gridList->Reposition();
  m_drgpanelItems->ResetPosition();
}

void CrystalAbyssAdventureChart::Mark(SeverSelectItem& entry) {
  // The old light goes out first, so marking the same entry twice leaves it lit.
  if (LastSelect) LastSelect->m_SelectLight->Hide();
  LastSelect = &entry;
  entry.m_SelectLight->Show();
  m_showSelectLabel->text = *entry.m_severArea->text;
}

void CrystalAbyssAdventureChart::OnClickArrow() {
  m_SelectGroup->Show(!m_SelectGroup->shown());
  Input::ShowsOthers(object());
  // While the drop-down is open, closesPanel holds this same toggle, so calling it closes the
  // drop-down and clears closesPanel again.
  closesPanel =
      m_SelectGroup->shown() ? Callback<>(this, &CrystalAbyssAdventureChart::OnClickArrow) : Callback<>();
}

void CrystalAbyssAdventureChart::OnSeverSelectItem(SeverSelectItem& entry) {
  Mark(entry);
  GetRank(entry.m_group_id);
}
