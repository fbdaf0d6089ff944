#pragma once

#include <optional>
#include <set>

#include "data/player/GraceFromGodInfo.h"
#include "platform/widgets/Widgets.h"

namespace decks {

// Whoever shows the camps asks for them when they have not come yet. False: they have not, and the player has
// been told why.
Task<bool> NeedCamps(const Component* asker);

// The camps that are selected in a panel, as a CardFilter takes them: by their places, and none while the
// list has not come.
std::optional<std::set<int>> SelectedCamps(const Object& panel);
bool SelectCamps(const Object& panel, const std::optional<std::set<int>>& camps);  // whether these are all

}  // namespace decks

// A camp in a filter, "GUI/CardGroup/Parts/CampButton". It begins selected; one that is not active cannot be
// changed. A click tells all windows "SelectCampNameClick": its camp's id, and "1" for selected or else "2".
class SelectCampName : public Component {
 public:
  void SelectCampNameInit(const GraceFromGodInfo& camp, bool active);
  void Choose(bool select);
  void OnBtnClick();
  CALLS(SelectCampName, OnBtnClick)

  GraceFromGodInfo appdata;
  bool Select = true, isActive = false;

  FIELD(Label, m_texName);
  FIELD(Object, m_sprbg, m_sprdisable, m_sprselect);
  FIELD(Texture, m_campimg);
};
