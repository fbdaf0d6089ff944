#include "core/framework/MetaData.h"  // makes its classes known to layouts
