#pragma once

// What other features may use of the inner city.
#include "features/innercity/InnerCity.h"
