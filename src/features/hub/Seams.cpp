// What lower rooms ask of the hub.

#include "net/Seams.h"

#include "battle/window/Seams.h"
#include "data/player/OpenEvents.h"
#include "features/hub/MainInterface.h"
#include "ui/framework/Seams.h"

bool seams::HubIsRoot() {
  return MainInterface::Instace && !MainInterface::Instace->destroyed;  // the hub is always the root window
}
bool seams::HubIsAtop() {
  return HubIsRoot() && MainInterface::Instace->isAtop;
}
void seams::OnThief() {
  if (HubIsRoot()) MainInterface::Instace->object().Get<UserInfoNotice>()->ShowThieves(true);
}

void seams::SetFightFail(bool lost) {
  if (HubIsRoot()) MainInterface::Instace->isFightFail = lost;
}
bool seams::IsOldDevil() {
  return !HubIsRoot() || OpenEvents::Instance().isOldDevil;
}
