#pragma once

#include "platform/scene/Component.h"

// Marks the root of the interface in the scene. The one with the tag "Debug" is the developers' console's.
class UIRoot : public Component {
 public:
  SETTING(float, height, 640);  // units from the bottom of the screen to its top
  CALLS(UIRoot)
};

// Marks the object that windows and boxes are put under.
class UICamera : public Component {
 public:
  CALLS(UICamera)
};
