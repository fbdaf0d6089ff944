#pragma once

#include "features/xeno/bless/BlessLook.h"

// A squad in five sections, of which the empty ones are left out: "GUI/XenoFront/Parts/Squad".
class XenoSquadView : public Component {
 public:
  void Show(const xeno::RoleDesk& desk, const xeno::Ids& blessings);
  CALLS(XenoSquadView)

  FIELD(Table, m_table);
  FIELD(Object, m_none);
  FIELD(Grid, EntryGrid, RunesGrid, EquipspellsGrid, CardGrid, ContractsGrid);
  FIELD(Template, m_blessCell, m_runeCell, m_spellCell, m_cardCell);
};

// A blessing of a squad. A click tells about it.
class XenoFrontBlessItem : public BlessLook {
 public:
  void Create(const std::string& id);
  void OnClickSelef();
  CALLS(XenoFrontBlessItem, OnClickSelef)

  std::string ID;
};

// A skill of a squad's equipment. A click tells about it.
class XenoFrontEquipItem : public Component {
 public:
  void Create(const std::string& id);
  void OnClickSelef();
  CALLS(XenoFrontEquipItem, OnClickSelef)

  std::string ID;
  FIELD(Label, m_entryName);
};
