#pragma once

// What other features may use of the hub's look: the chosen theme, and the pictures that were downloaded.
#include "features/citylook/NewMenuData.h"
