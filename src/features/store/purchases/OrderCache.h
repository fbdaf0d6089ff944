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

// While the store has the screen there is no order id yet, and the client may be ended or its player leave.
// For that time the buyer is kept under the product.
void SaveBegunOrder(const Order& order);
void RemoveBegunOrder(const Order& order);
void ClaimBegunOrder(Order& paid);  // its goods and buyer become those of `paid`, which is cached

}  // namespace store
