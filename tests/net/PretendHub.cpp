#include "features/hub/MainInterface.h"
#include "net/Features.h"

void PretendHub() {
  Object& hub = Object::Create("MainInterface");
  hub.Hide();
  hub.Add<MainInterface>();
}
