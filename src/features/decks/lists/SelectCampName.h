#pragma once

#include "data/player/GraceFromGodInfo.h"
#include "platform/widgets/Widgets.h"

namespace decks {

// Whoever shows the camps asks for them when they have not come yet. False: they have not, and the player has
// been told why.
Task<bool> NeedCamps(const Component* asker);

}  // namespace decks

// A camp in a filter, "GUI/CardGroup/Parts/CampButton". It begins selected; one that is not active cannot be
// changed. A click tells all windows "SelectCampNameClick": its camp's id, and "1" for selected or else "2".
class SelectCampName : public Component {
 public:
  void SelectCampNameInit(const GraceFromGodInfo& camp, bool active);
  void OnSelectCamp() { Choose(true); }
  void UnSelectCamp() { Choose(false); }
  void OnBtnClick();
  CALLS(SelectCampName, OnBtnClick)

  GraceFromGodInfo appdata;
  bool Select = true, isActive = false;

  FIELD(Label, m_texName);
  FIELD(Object, m_sprbg, m_sprdisable, m_sprselect);
  FIELD(Texture, m_campimg);

 private:
  void Choose(bool select);
};
