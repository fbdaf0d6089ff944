/*
 * Connects the stage preview with the windows around it. The caller opens it and calls InIt, the
 * buttons lead to the rules, the deck, the equipment and the destined cards, and OnClickBattle
 * goes back and hands on the stored callback.
 */
#pragma once

#include "features/abyss/AbyssWindow.h"

// Before a fight: what it yields, who waits there, and the ways to the deck and the equipment.
class CrystalAbyssBattleDetail : public AbyssWindow {
 public:
  static constexpr std::string_view kPath = "GUI/CrystalAbyss/CrystalAbyssBattleDetail";
  void OnLoad(Navigation& navigation) override { OpenOver(navigation); }
  void OnAtop(const Navigation&) override { ShowYield(); }  // the deck may have changed
  void InIt(const std::string& title, const abyss::AbyssLayerInstanceStagesData& stage,
            const std::vector<int>& disturbances, Callback<> fight);

  void OnClickRule() { ShowRules(Rules::BattleDetail); }
  Task<> OnClickEquip();
  void OnClickCardGroup() { UISystem::CreateWindow("GUI/CardGroup/CardGroup"); }
  void OnClickBattle() { UISystem::Backward(this, m_BattleCallback); }
  void JumpTianxuan();
  CALLS(CrystalAbyssBattleDetail, OnClickRule, OnClickEquip, OnClickCardGroup, OnClickBattle, JumpTianxuan)

  FIELD(Label, m_title, m_obtainLabel);
  FIELD(Object, m_tianXuanAdditionActive, m_tianXuanAdditionUnActive);
  FIELD(Template, cardOrContractsPrefab, EntryPrefab, RunesPrefab);
  FIELD(Grid, CardGrid, ContractsGrid, EntryGrid, RunesGrid, EquipspellsGrid);
  FIELD(Table, m_table);

 private:
  void ShowYield();
  // Kept as a member because ShowYield runs again from OnAtop, long after InIt has returned.
  abyss::AbyssLayerInstanceStagesData m_StagesData;
  Callback<> m_BattleCallback;
};
