#pragma once

// What other features may use of the xeno front. Its window expects the season and the blessings to have been
// asked for.
#include "features/xeno/XenoFrontWindow.h"
#include "features/xeno/service/XenoFrontController.h"
