#pragma once

#include "battle/model/FighterBase.h"
#include "platform/widgets/Widgets.h"

// All dead cards of a side, the newest first. It holds none while it is hidden.
class TombShow : public Component {
 public:
  void SetCards(const FighterBase::Row& dead);
  void Clear();
  bool show() const { return object().shown(); }
  void Show(bool shown);

  void OnClickClose() { Show(false); }
  CALLS(TombShow, OnClickClose)

  FIELD(ScrollPanel, m_pobjShowPanel);
  FIELD(Grid, m_pobjGrid);
  FIELD(Object, m_nobody);  // says so while the list is empty
};
