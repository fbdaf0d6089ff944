#pragma once

// What other features may use of the store.
//
// StoreController has the goods of each pay channel and buys them; PassportPay asks the account service.
// Prices are whole hundredths (store::Money), and a coupon travels by its id.
//
//   co_await StoreController::Instance().PayByPassportForGift(channel, gift);  // ends, and tells the player
//   PaymentPopup::Open(entry, finished);  // he chooses channel and coupon
//
// A channel is a row in purchases/Flows.cpp. What Apple or Google was paid keeps its own copy of goods and
// buyer, on the device, until the service confirms it. Meanwhile nobody is sold again what he can have but
// once; open windows hear OnPurchaseArrived. Gifts may share a product id: GoodsFor tells them apart. In the
// sample game ScriptedStore plays Google's store, and the goods arrive.
//
// `TreasureShopWindow::Show(module)` is the shop that buttons lead to; UIStoreNew opens from the testers'
// panel. Card packs are bought by a CardPackBuyer in the window's layout.

#include "features/store/StoreController.h"
#include "features/store/goods/GoodsTexts.h"
#include "features/store/packs/CardShop.h"
#include "features/store/packs/StoreCard.h"
#include "features/store/payment/GiftPayment.h"
#include "features/store/payment/PaymentPopup.h"
#include "features/store/payment/PaymentUtil.h"
#include "features/store/purchases/PassportPay.h"
#include "features/store/treasure/CommonPriceShow.h"
#include "features/store/treasure/TreasureShopWindow.h"

namespace store {

// How the preferences begin that hold unconfirmed orders. They are paid for: no cache takes them along.
inline constexpr std::string_view kOrderKeyPrefix = "iap_order_";

void CheckPendingOrders();  // purchases that this edition's own shop has not confirmed

}  // namespace store
