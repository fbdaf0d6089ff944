#pragma once

// What other features may use of the hub, and what it asks of them.
#include "features/hub/MainInterface.h"
#include "features/hub/Seams.h"
#include "features/hub/StarPlayer.h"
