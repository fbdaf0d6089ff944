#pragma once

// What other features may use of card growth.
#include "features/growth/result/StrengthenResult.h"
#include "features/growth/rooms/CardGrowth.h"
#include "features/growth/rooms/CardRuneMsg.h"
#include "features/growth/rooms/MaterialSlots.h"
#include "features/growth/rooms/RoomRules.h"
#include "features/growth/rooms/StrengthenMainInterface.h"
#include "features/growth/selection/SelectCardWindow.h"
#include "features/growth/window/CardGrowthWindow.h"
