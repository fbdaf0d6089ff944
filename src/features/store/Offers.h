#pragma once

// What other features may use of the store.
#include "features/store/StoreController.h"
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
