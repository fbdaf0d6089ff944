#pragma once

#include <string>
#include <vector>

#include "platform/scene/Task.h"

// Whether the player agrees, in the AgreeCancelRechargeBox. Who asks the same while it is open ends at the
// `co_await`.
Task<bool> AskWithRecharge(std::string id, std::vector<std::string> values = {});
