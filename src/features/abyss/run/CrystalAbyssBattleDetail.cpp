/*
 * Fills the preview of a stage: its yield, the disturbances and the enemy's runes, spells, cards
 * and contracts. InIt brings all the data, while ShowYield can be run again alone because it reads
 * the stored stage and the current state of UserAbyssData. The fight itself is left to the
 * callback that InIt stores.
 */
#include "features/abyss/run/CrystalAbyssBattleDetail.h"

#include "features/abyss/entries/CrystalAbyssEntryDetails.h"
#include "features/abyss/entries/RunesItemDetail.h"
#include "features/abyss/hub/CrystalAbyssTianxuanBlessings.h"
#include "features/equipment/Offers.h"
#include "ui/kit/lists/FillGrid.h"
#include "ui/kit/navigation/OpenWindow.h"
#include "ui/kit/rewards/CommonReward.h"

using namespace abyss;

void CrystalAbyssBattleDetail::InIt(const std::string& title, const AbyssLayerInstanceStagesData& stage,
                                    const std::vector<int>& disturbances, Callback<> fight) {
  // The stage must be stored before ShowYield, which reads the base yield from it.
  m_StagesData = stage;
  m_BattleCallback = std::move(fight);
  m_title->text = title;
  ShowYield();
  FillGrid(EntryGrid, EntryPrefab, disturbances, &CrystalAbyssEntryDetails::Show);
  FillGrid(
      RunesGrid, RunesPrefab, stage.enemy_runes(),
      [](RunesItemDetail& cell, const AbyssRunesData& rune) { cell.Create(std::to_string(rune.RuneId())); });
  FillGrid(EquipspellsGrid, EntryPrefab, stage.enemy_equipspells(),
           [](CrystalAbyssEntryDetails& cell, int id) { cell.Create(std::to_string(id), true, true); });
  FillGrid(CardGrid, cardOrContractsPrefab, stage.enemy_cards(),
           [](CommonReward& cell, const AbyssCardsData& card) {
             // Plain cards pass -1 in the place where contracts give their condition.
             cell.SetCardOrContracts(card.CardId(), card.Attack(), card.HP(), card.SkillNew(), -1);
           });
  FillGrid(ContractsGrid, cardOrContractsPrefab, stage.enemy_contracts(),
           [](CommonReward& cell, const AbyssCardsData& card) {
             cell.SetCardOrContracts(card.CardId(), card.Attack(), card.HP(), card.SkillNew(),
                                     card.ContractCondition());
           });
  // This has to follow the filling of the grids, since it counts their children. An empty grid is
  // hidden through its parent, and the table is laid out last, when it is settled which parts are
  // shown.
  for (Grid* grid : m_table->object().AllBelow<Grid>()) {
    grid->object().parent()->Show(grid->object().childCount() > 0);  // with its heading
    grid->Reposition();
  }
  m_table->Reposition();
}

void CrystalAbyssBattleDetail::ShowYield() {
  const bool enhanced = UserAbyssData::isOpenTianxuan();
  m_tianXuanAdditionActive->Show(enhanced);
  m_tianXuanAdditionUnActive->Show(!enhanced);
  const std::int64_t base = m_StagesData.base_abcrystal();
  // The bonus is a whole number with its fraction cut off: a base of 150 at a rate of 25 gives
  // 3750 / 100 = 37, shown as "150 (+37)".
  m_obtainLabel->text = fmt::format("[FFF7DE]{} ([-][63E488]+{}[-][FFF7DE])[-]", base,
                                    base * UserAbyssData::AbyssAdditonRate() / 100);
}

Task<> CrystalAbyssBattleDetail::OnClickEquip() {
  return HeroEquip::Open(this);
}

void CrystalAbyssBattleDetail::JumpTianxuan() {
  OpenWindow<CrystalAbyssTianxuanBlessings>();
}
