#pragma once

#include "platform/widgets/Widgets.h"

// A rune by its picture and name; a click tells all about it. Its look is "GUI/CrystalAbyss/Parts/Rune".
class RunesItemDetail : public Component {
 public:
  void Create(const std::string& id);
  void OnClickSelef();
  CALLS(RunesItemDetail, OnClickSelef)

  std::string m_RuneId;
  FIELD(Label, m_name);
  FIELD(Texture, level_icon);
};
