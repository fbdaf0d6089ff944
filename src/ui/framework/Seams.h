#pragma once

#include "platform/drawing/Geometry.h"
#include "platform/scene/Callback.h"

class UIWindow;

// What the window system asks of rooms above it. Each room defines its own.
namespace seams {

bool InAnyGuide();          // a tutorial guide is at work
bool HubIsAtop();           // the main hub is the active top window
bool QuitThroughChannel();  // the channel's own exit dialog runs; false when this build has none

// For the quit box. Other windows than a battle's are left alone.
void PauseBattle(UIWindow& window);
void ResumeBattle(UIWindow& window);

}  // namespace seams
