#pragma once

#include "platform/widgets/Widgets.h"

// A skill that is on offer: "GUI/Common/ArenakingSkillElement", 640 by 96 units. A touch calls OnSelect above
// it with its index; whoever owns the row moves the mark.
class ArenakingSkillElement : public Component {
 public:
  void Init(const std::string& skillId, int index);  // an unknown skill changes nothing
  void showBtn(bool enabled);                        // else it is grey and deaf
  void SetSelect(int index) { m_objSelect->Show(index == m_nIndex); }
  const std::string& ID() const { return m_strID; }
  void OnClickSelect();
  CALLS(ArenakingSkillElement, OnClickSelect)

  FIELD(Label, m_strName, m_strDis);
  FIELD(Texture, m_icon);
  FIELD(Object, m_objSelect);

 private:
  std::string m_strID;
  int m_nIndex = -2;
  bool isShow = false;
};
