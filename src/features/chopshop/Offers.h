#pragma once

// What other features may use of the chop shop: the row of a point target, which the journey has too.
#include "features/chopshop/ItemPrefab.h"
