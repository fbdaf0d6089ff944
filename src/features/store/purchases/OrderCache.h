#pragma once

#include "features/store/StoreController.h"
#include "features/store/purchases/PassportPay.h"

// Who has bought what from Apple or Google, kept on the device until the account service has confirmed it.
// The stores bring their proofs again after a restart, but know nothing of accounts, servers or gifts.
namespace store {

using Order = StoreController::PendingIAPOrder;

// An order's own copy of its goods, with or without the buyer written into it, and both read from that.
Json CopyForOrder(const GoodsData& goods, const std::optional<Buyer>& buyer);
GoodsData GoodsOf(const Order& order);
Buyer BuyerOf(const Order& order);  // what it does not say is that of the player who is signed in

void SaveCacheOrder(const Order& order);
std::optional<Order> FindCacheOrder(const std::string& orderId);  // nothing for a broken one, too
void RemoveCacheOrder(const std::string& orderId);

// While the store has the screen, the client may be ended or its player leave. For that time goods and buyer
// are kept in a begun order, whose id is the client's own.
std::vector<Order> BegunOrders();         // the oldest first
bool SaveBegunOrder(const Order& begun);  // false when it cannot be kept
void RemoveBegunOrder(const Order& begun);
bool MayHavePaid(const Order& begun, const Order& paid);  // Google names the payer; Apple does not
void AssignOrder(Order& paid, const Order& begun);        // from now on it is in the cache
void ClaimBegunOrder(Order& paid);  // the latest whose buyer may have paid, if there is one

}  // namespace store
