#pragma once

#include <string>
#include <vector>

#include "platform/scene/Task.h"

// Hands these to BonusShow, behind those that wait there. It ends when the last box has been closed.
Task<> ShowBonuses(std::vector<std::string> bonuses = {});
