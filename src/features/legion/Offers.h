#pragma once

// What other features may use of the legions: the player's own, and its emblem.
#include "features/legion/LegionParts.h"
#include "features/legion/LegionRules.h"
