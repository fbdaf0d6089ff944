#pragma once

#include <string>
#include <vector>

#include "platform/scene/Task.h"

// A question in the AgreeCancelRechargeBox: 0 for no, 1 for yes, 2 for its recharge button. Who asks the same
// while it is open ends at the `co_await`.
Task<int> AskWithRecharge(std::string id, std::vector<std::string> values = {});
