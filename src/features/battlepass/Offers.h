#pragma once

// What other features may use of the battle pass.
#include <optional>

#include "platform/scene/Task.h"

namespace battlepass {

Task<std::optional<bool>> News();  // nothing while there is no pass, else whether something waits in it
Task<bool> Prepare();              // its goods and state, for its window; false: the player has been told why

}  // namespace battlepass
