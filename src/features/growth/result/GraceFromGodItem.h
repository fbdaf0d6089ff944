#pragma once

#include "platform/widgets/Widgets.h"

// The tab of a camp whose grace a card can get: "GUI/StrengthenRoom/Parts/CampTab", 110 by 130 units.
class GraceFromGodItem : public Component {
 public:
  // The first tab of a list reports itself at once. A camp that the player's list lacks has no name.
  void Init(std::string camp, Callback<GraceFromGodItem*> action, std::string index, bool first);
  void OnBtnCampClick() { m_Action(this); }
  void OnSelectTab(bool select);
  CALLS(GraceFromGodItem, OnBtnCampClick)

  std::string Type, id, Campname;  // its index in the list, and its camp

  FIELD(Texture, m_uitexCampTex);
  FIELD(Object, m_uitexUnlock, m_uitexSelecteTex);
  FIELD(Label, CampNameTxt);

 private:
  Callback<GraceFromGodItem*> m_Action;
};
