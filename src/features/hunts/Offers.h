#pragma once

// What other features may use of the hunts: their entrances, and the windows of those met while exploring.
//
//   OpenWindow(&ThieveWar::SetThief, Thief(data["ThievesInfo"]), coolDown);
//   OpenWindow(&JourneyShow::InitMet, data["JourneyInfo"]);

#include "features/hunts/explorers/RuinExplorers.h"
#include "features/hunts/journey/JourneyInterface.h"
#include "features/hunts/journey/JourneyShow.h"
#include "features/hunts/thieves/ThieveList.h"
#include "features/hunts/thieves/ThieveWar.h"
