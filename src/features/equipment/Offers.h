#pragma once

// What other features may use of the equipment: HeroEquip::Open(this).
#include "features/equipment/HeroEquip.h"
