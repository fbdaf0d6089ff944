#pragma once

// What other features may use of card growth.
//
// A card grows in `CardGrowthWindow::Open(card)`, or is first chosen in SelectCardWindow. The older
// strengthen room, CardGrowth, is six tabs of GrowthPanels; a GrowthPanelWindow holds one alone. Whatever
// works on a card for materials and money is an heir of GrowthPanel with a growth::Price, and ends in a
// StrengthenResult. Cards and runes that are about to be used up stand in MateriaCardTwo rows.

#include "features/growth/result/StrengthenResult.h"
#include "features/growth/rooms/CardGrowth.h"
#include "features/growth/rooms/CardRuneMsg.h"
#include "features/growth/rooms/MaterialSlots.h"
#include "features/growth/rooms/RoomRules.h"
#include "features/growth/rooms/StrengthenMainInterface.h"
#include "features/growth/selection/SelectCardWindow.h"
#include "features/growth/window/CardGrowthWindow.h"
