/*
 * Draws a page on the first Init and does nothing on later ones.
 */
#include "features/activitycentre/ActivityModule.h"

void ActivityModule::Init() {
  if (IsInited) return;
  RefreshWindow();
  IsInited = true;
}
