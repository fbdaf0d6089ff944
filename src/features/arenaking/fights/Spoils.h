#pragma once

#include "battle/Battle.h"

namespace arenaking {

// Books a battle against another player. Tells whether it has won cards or chips, which wait in BonusShow.
bool BookSpoils(const battle::End& end);

}  // namespace arenaking
