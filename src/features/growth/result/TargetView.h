#pragma once

#include "data/player/UserCardInfo.h"
#include "data/player/UserRuneInfo.h"
#include "platform/widgets/Widgets.h"

class CardObject;
class RuneObject;

// The place of the card or rune that is worked on, with a button for its details:
// "GUI/StrengthenRoom/Parts/TargetView". Whoever wants to hear of touches puts a touch area into it.
class TargetView : public Component {
 public:
  void Show(const UserCardInfo& card, std::string_view awakening = {});  // none empties the place
  void Show(const UserRuneInfo& rune);
  void Clear();
  void OnClickDetails();
  CALLS(TargetView, OnClickDetails)

  FIELD(Object, m_parent, m_empty, m_details);

 private:
  void Filled(Object& view, std::string name);

  Ref<CardObject> card_;
  Ref<RuneObject> rune_;
};
