#pragma once

#include "features/decks/Offers.h"
#include "features/growth/Offers.h"

namespace contracts {

growth::Price AdvancePrice(const Json& data);  // of "contract.php?do=Default"
growth::Price WashPrice(const Json& data);     // of "contract.php?do=WashMaterial"

bool IsContract(const UserCardInfo& card);    // and the card table knows it
bool CanTerminate(const UserCardInfo& card);  // as far as the client can tell: not locked, and in no deck

void Forget(SelectElementData& record);  // its choice, sort and filters

}  // namespace contracts
