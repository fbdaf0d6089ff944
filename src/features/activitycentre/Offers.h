#pragma once

// What other features may use of the activity centre.
#include "platform/scene/Task.h"

namespace activitycentre {

void Show();
Task<bool> HasOpenModule();

}  // namespace activitycentre
