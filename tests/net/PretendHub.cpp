/*
 * Puts a hidden object with a MainInterface into the scene.
 */
#include "net/PretendHub.h"

#include "features/hub/MainInterface.h"

void PretendHub() {
  Object& hub = Object::Create("MainInterface");
  hub.Hide();
  hub.Add<MainInterface>();
}
