/*
 * Loads a window's layout to find out whether it exists before the window is created, and tells
 * the player when it does not.
 */
#include "ui/kit/navigation/OpenIfBuilt.h"

#include "core/ResourceSystem.h"
#include "ui/framework/UISystem.h"

void TellNotBuilt() {
  UISystem::PopupMsgByKey("ui_not_built");
}

bool IsBuilt(std::string_view path) {
  if (ResourceSystem::Load<Layout>(path)) return true;
  TellNotBuilt();
  return false;
}

UIWindow* OpenIfBuilt(std::string_view path) {
  return IsBuilt(path) ? UISystem::CreateWindow(path) : nullptr;
}
