#pragma once

// What other features may use of the rewards.
#include "features/welfare/AnnouncementInterface.h"
#include "features/welfare/ControlEnergy.h"
#include "features/welfare/FirstPayController.h"
#include "features/welfare/popWindow_Buy.h"
