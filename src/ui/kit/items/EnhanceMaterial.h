#pragma once

#include "platform/values/Json.h"
#include "platform/widgets/Widgets.h"

class CardObject;

// One material of an operation: an item or the fragments of a card, and how many are held and needed.
//
//   <object field="m_slot" use="GUI/Common/EnhanceMaterial"/>
//   m_slot->Init(propId, "3", "5", true);
class EnhanceMaterial : public Component {
 public:
  // The id "0" hides the slot. The action is offered with an item's details, and kept until there is another.
  void Init(const std::string& id, const std::string& held, const std::string& needed, bool isProp = true,
            Callback<const Json&> action = {});
  void SetChickActive(bool checked);
  void OnClickChick() { SetChickActive(!m_confirm->shown()); }
  Task<> OnClickItem();
  CALLS(EnhanceMaterial, OnClickItem, OnClickChick)

  std::string m_propId, m_needcount;
  FIELD(Texture, m_texItem);
  FIELD(Label, m_labNum, m_labNeedNum);
  FIELD(Object, bg, m_confirm, m_confirmBg, m_chipParent);

 private:
  bool m_isProp = true;
  Ref<CardObject> m_chipObj;
  Callback<const Json&> m_action;
};
