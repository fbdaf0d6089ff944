#pragma once

#include "ui/kit/cards/ContractElement.h"

namespace contracts {

constexpr double kListDelay = 0.5;  // seconds from the player's cards to a window that shows them

// Opens as many slots as the player's level allows, and puts in what fits. In a window that only shows a
// deck, the first locked one names its level. A server that opens more slots than the layout has gets them.
void FillSlots(FieldList<ContractElement>& slots, const std::vector<std::string>& ids, bool onlyShown);

}  // namespace contracts
