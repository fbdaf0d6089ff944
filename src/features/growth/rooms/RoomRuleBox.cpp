/*
 * Closes the box of rules when its close handler is called.
 */
#include "features/growth/rooms/RoomRuleBox.h"

#include "ui/framework/UISystem.h"

void RoomRuleBox::OnClickClose() {
  UISystem::DestroyMessageBox(this);
}
