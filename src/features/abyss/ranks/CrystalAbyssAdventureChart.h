/*
 * Ties the drop-down entries to their chart. An entry looks up the chart among the objects above
 * it and hands itself over, and the chart reads the entry's group id and label, so entries must
 * sit below the chart.
 */
#pragma once

#include "features/abyss/AbyssWindow.h"
#include "features/abyss/ranks/RankRows.h"

// A group of servers in the chart's drop-down.
class SeverSelectItem : public Component {
 public:
  void Init(const abyss::RankGroup& group);
  void OnClickSelf();
  CALLS(SeverSelectItem, OnClickSelf)

  int m_group_id = 0;
  FIELD(Label, m_severArea);
  FIELD(Object, m_SelectLight);
};

// Who has come deepest, in each group of servers.
class CrystalAbyssAdventureChart : public AbyssWindow {
 public:
  static constexpr std::string_view kPath = "GUI/CrystalAbyss/CrystalAbyssAdventureChart";
  void OnLoad(Navigation& navigation) override;
  void OnSeverSelectItem(SeverSelectItem& entry);
  void OnClickArrow();
  CALLS(CrystalAbyssAdventureChart, OnClickArrow)

  FIELD(Label, m_time, m_endtime, m_showSelectLabel);
  FIELD(Template, m_prefabList, m_SelectPrefab);
  FIELD(Grid, m_gridList, m_SelectGrid);
  FIELD(ScrollPanel, m_drgpanelItems);
  FIELD(abyss::RankItem, m_MyRank);
  FIELD(Object, m_SelectGroup);

 private:
  Task<> GetRank(int group);
  // The one place that changes LastSelect, which keeps the light and the shown label in step.
  void Mark(SeverSelectItem& entry);
  Ref<SeverSelectItem> LastSelect;
};
