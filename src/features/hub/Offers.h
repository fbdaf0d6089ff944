#pragma once

// What other features may use of the hub.
#include "features/hub/MainInterface.h"
#include "features/hub/StarPlayer.h"
