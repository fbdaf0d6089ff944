#include "ui/framework/UIRoot.h"  // makes its classes known to layouts
