#pragma once

// What other features may use of the store.
#include "features/store/StoreController.h"

namespace store {

void CheckPendingOrders();  // purchases that this edition's own shop has not confirmed
void ShowVipShop();         // the treasure shop at its first page

}  // namespace store
