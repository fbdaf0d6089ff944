#include "platform/widgets/Controls.h"  // makes its classes known to layouts
