#pragma once

#include "core/Session.h"
#include "features/store/StoreController.h"
#include "features/store/purchases/PassportPay.h"

// How each pay channel goes through "order, kit, confirm, consume". A flow ends when its player signs out;
// what was paid by then is found again by the queue of orders, or by the checks of the makers' stores.
namespace store {

using PayResult = StoreController::PayResult;

struct Purchase {
  GoodsData goods;
  std::string id;  // by which the account service is asked for them
  bool isGift = false;
  std::string couponId = {};
};

// The store is paid first, and the account service verifies its proof.
Task<PayResult> BuyProductForIOS(Session& player, Purchase purchase);
Task<PayResult> BuyProductForGoogle(Session& player, Purchase purchase);

// The account service makes an order, and confirms what the maker's store was paid for it.
Task<PayResult> BuyProductForHuawei(Session& player, Purchase purchase);
Task<PayResult> BuyProductForHonor(Session& player, Purchase purchase);

// The account service makes an order, and hears of its payment from the channel's operator.
Task<PayResult> BuyProductForAlipay(Session& player, Purchase purchase);
Task<PayResult> BuyProductForWechat(Session& player, Purchase purchase);
Task<PayResult> BuyProductForSteam(Session& player, Purchase purchase);
Task<PayResult> BuyProductForUC(Session& player, Purchase purchase);
Task<PayResult> BuyProductForQuick(Session& player, Purchase purchase);
Task<PayResult> BuyProductForOppo(Session& player, Purchase purchase);

// What they share.
Task<PP::CallbackData> BehindLoadingBox(Session& player, PassportPay::Answer request);
std::string PayIdIn(const PP::CallbackData& order);  // empty when no order was made
void TellBought();
void TellFailed();
void TellCancelled();
Task<> RequestProfileSoon(Session& player);  // when the goods have had the time to arrive

}  // namespace store
