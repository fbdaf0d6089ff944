#pragma once

// What other features may use of the dungeon: the list of what a sweep has brought.
#include "features/dungeon/ShowSweepResult.h"
