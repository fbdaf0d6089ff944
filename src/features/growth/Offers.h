#pragma once

// What other features may use of card growth.
#include "features/growth/result/StrengthenResult.h"
