/*
 * Shows the season's disturbances and blessings on two tabs with a count of those met.
 * GetExperience fills both lists and entries_ from one answer, and Select then switches tabs
 * without asking the service again.
 */
#include "features/abyss/entries/CrystalAbyssDiary.h"

#include "features/abyss/Rules.h"
#include "ui/kit/common/Common.h"

using Entry = abyss::ExperienceModifiersAndBuff;

static void Fill(ListCycle& list, const std::vector<Entry>& entries) {
  const auto rows = abyss::InRowsOf(6, entries);
  // The list calls back for its rows later, so the lambda keeps its own copy of them.
  list.Init(static_cast<int>(rows.size()),
            [rows](AbyssDiaryRow& row, int index) { row.Create(rows[index]); });
}

void CrystalAbyssDiary::OnLoad(Navigation& navigation) {
  navigation.startLoading = true;
  GetExperience();
}

Task<> CrystalAbyssDiary::GetExperience() {
  const abyss::ExperienceResp experience(co_await Need(Service::GetExperience()));
  Fill(*m_CycleDisturbance, entries_[0] = experience.modifiers());
  Fill(*m_CycleBlessing, entries_[1] = experience.ins_buffs());
  // Select counts what entries_ holds, so both tabs are stored first.
  Select(0);
}

void CrystalAbyssDiary::Select(int tab) {
  abyss::ShowOnly(m_selected, tab);
  abyss::ShowOnly(m_contents, tab);
  const auto met = std::ranges::count_if(entries_[tab], &Entry::exist);
  m_Discovered_Text->text =
      Common::FillByKey("CrystalAbyss_Discovered", {fmt::format("{}/{}", met, entries_[tab].size())});
}

void AbyssDiaryRow::Create(const std::vector<Entry>& row) {
  // A last row with 2 entries hides its remaining items.
  for (std::size_t i = 0; i < items.size(); ++i) {
    items[i]->object().Show(i < row.size());
    if (i < row.size()) items[i]->Create(std::to_string(row[i].id()), row[i].exist(), false);
  }
}
