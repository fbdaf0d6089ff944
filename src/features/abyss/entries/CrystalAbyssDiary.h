#pragma once

#include "features/abyss/AbyssWindow.h"
#include "features/abyss/entries/CrystalAbyssEntryDetails.h"
#include "ui/kit/lists/ListCycle.h"

// All disturbances and blessings of the season, and which of them the player has met.
class CrystalAbyssDiary : public AbyssWindow {
 public:
  static constexpr std::string_view kPath = "GUI/CrystalAbyss/CrystalAbyssDiary";
  void OnLoad(Navigation& navigation) override;
  void OnCilckCrystalDisturbance() { Select(0); }
  void OnCilckBlessingBonus() { Select(1); }
  CALLS(CrystalAbyssDiary, OnCilckCrystalDisturbance, OnCilckBlessingBonus)

  FIELDS(Object, m_selected);  // of the two tabs
  FIELDS(Object, m_contents);
  FIELD(ListCycle, m_CycleDisturbance, m_CycleBlessing);
  FIELD(Label, m_Discovered_Text);

 private:
  Task<> GetExperience();
  void Select(int tab);
  std::vector<abyss::ExperienceModifiersAndBuff> entries_[2];
};

// Six entries of either tab.
class AbyssDiaryRow : public Component {
 public:
  void Create(const std::vector<abyss::ExperienceModifiersAndBuff>& row);
  CALLS(AbyssDiaryRow)

  FIELDS(CrystalAbyssEntryDetails, items);
};
