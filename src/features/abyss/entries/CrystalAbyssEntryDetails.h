#pragma once

#include "platform/widgets/Widgets.h"

// An entry, which is a skill that changes fights, by its name and picture. A click tells what it does. Its
// look is "GUI/CrystalAbyss/Parts/Entry", 158 by 60.
class CrystalAbyssEntryDetails : public Component {
 public:
  void Create(const std::string& id, bool isShow, bool isEnemyEquipSpells);  // not shown: not discovered yet
  void Show(int id) { Create(std::to_string(id), true, false); }
  const std::string& ID() const { return id_; }
  void OnClickSelef();
  void OnLinkClicked(const std::string& link);
  CALLS(CrystalAbyssEntryDetails, OnClickSelef, OnLinkClicked)

  FIELD(Label, m_entryName);
  OPTIONAL_FIELD(Texture, level_icon);
  OPTIONAL_FIELD(Object, bg1, bg2);  // the second is for the season's themes

 private:
  std::string id_;
  std::optional<Color> plainName_;
  bool m_isShow = true, m_is_enemy_equipspells = false;
};
