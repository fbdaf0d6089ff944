#pragma once

#include "features/contracts/TargetPanel.h"

namespace contracts {

PriceQuote AdvancePrice(const Json& data);  // of "contract.php?do=Default"
PriceQuote WashPrice(const Json& data);     // of "contract.php?do=WashMaterial"

bool IsContract(const UserCardInfo& card);    // that the card table knows
bool CanTerminate(const UserCardInfo& card);  // as far as the client can tell: not locked, and in no deck

}  // namespace contracts
