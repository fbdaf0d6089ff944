#pragma once

#include "ui/framework/UIMessageBox.h"

// The rules of one of the strengthen room's panels. Its layout says which, and the language table has them.
class RoomRuleBox : public UIMessageBox {
 public:
  void OnClickClose();
  CALLS(RoomRuleBox, OnClickClose)
};
