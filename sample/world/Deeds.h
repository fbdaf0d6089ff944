#pragma once

#include <cstdint>
#include <string_view>

#include "sample/Game.h"

namespace sample {

// Advances the daily tasks, the pass's tasks and the seasons' quests whose "deed" has this name.
void Did(Game& game, std::string_view deed, std::int64_t times = 1);

}  // namespace sample
