#pragma once

// What other features may use of the equipment. The player's equipment is asked for before the window opens.
#include "features/equipment/HeroEquip.h"
