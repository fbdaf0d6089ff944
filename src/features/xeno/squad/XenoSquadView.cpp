/*
 * Lays out one squad as grids of blessings, runes, equipment skills, cards and contracts, then
 * hides what stayed empty. The blessing and skill cells keep their id, from which a click opens
 * the details popup.
 */
#include "features/xeno/squad/XenoSquadView.h"

#include "data/static/Names.h"
#include "features/xeno/service/UserXenoFrontData.h"
#include "ui/kit/lists/FillGrid.h"
#include "ui/kit/rewards/CommonReward.h"

using namespace xeno;

namespace {

constexpr int kNoContract = -1;

void Explain(const std::string& skill) {
  EntryDetailsPopup::Open("skill:" + skill, false, EntryDetailsPopup::kXenoFrontIcon);
}

}  // namespace

void XenoSquadView::Show(const RoleDesk& desk, const Ids& blessings) {
  FillGrid(EntryGrid, m_blessCell, blessings, &XenoFrontBlessItem::Create);
  FillGrid(RunesGrid, m_runeCell, desk.Runes(),
           [](RunesItemDetail& cell, const xeno::Rune& rune) { cell.Create(rune.RuneId()); });
  FillGrid(EquipspellsGrid, m_spellCell, desk.HeroSpells(), &XenoFrontEquipItem::Create);
  FillGrid(CardGrid, m_cardCell, desk.Cards(), [](CommonReward& cell, const xeno::Card& card) {
    // Cards and contracts share one cell and one method; a plain card passes the constant where a
    // contract passes its condition.
    cell.SetCardOrContracts(card.CardId(), card.Attack(), card.Hp(), card.SkillNew(), kNoContract);
  });
  FillGrid(ContractsGrid, m_cardCell, desk.Contracts(), [](CommonReward& cell, const xeno::Card& card) {
    cell.SetCardOrContracts(card.CardId(), card.Attack(), card.Hp(), card.SkillNew(),
                            card.ContractCondition());
  });
  // Runs after all five fills, because the child counts decide which sections show. Each child of
  // the table needs a grid below it.
  for (Object* section : m_table->object().children()) {
    Grid& cells = *section->GetBelow<Grid>();
    section->Show(cells.object().childCount() > 0);
    cells.Reposition();
  }
  m_table->Reposition();
  m_none->Show(!desk && blessings.empty());
}

void XenoFrontBlessItem::Create(const std::string& id) {
  ID = id;
  // An id without data leaves the look as it was, but a click still works from the stored ID.
  if (const BlessmodByLevel mod = UserXenoFrontData::Instance().blessItemInfo(id)) ShowMod(mod);
}

void XenoFrontBlessItem::OnClickSelef() {
  Explain(ID);
}

void XenoFrontEquipItem::Create(const std::string& id) {
  ID = id;
  m_entryName->text = NameOfSkill(id);
}

void XenoFrontEquipItem::OnClickSelef() {
  Explain(ID);
}
