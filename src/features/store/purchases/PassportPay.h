#pragma once

#include <cstdint>
#include <string>

#include "account/PassportServer.h"
#include "features/store/catalogue/Money.h"

class GooglePayPurchaseInfo;

namespace store {

// Whom goods are delivered to.
struct Buyer {
  static Buyer SignedIn();
  std::string userName, gameRoleId, selGsId;
};

}  // namespace store

// All that the account service is asked about payment. The player is told of a failure, unless it is said
// otherwise; the answer is the caller's to read.
class PassportPay {
 public:
  using Answer = Task<PP::CallbackData>;
  using Id = const std::string&;
  static constexpr std::string_view kNoGoods = "91303";  // counts as a success, and brings no list
  static constexpr std::string_view kAlreadyDelivered = "92103", kConsumable = "98605";

  // What is sold. store::ListIn reads these lists.
  static Answer GetPayChannels(Asker = Asker::Player);                     // "PAY_CHANNEL"
  static Answer GetProductsForChannel(Id pcId, Asker = Asker::Player);     // "PRODUCTS"
  static Answer GetProductsForChannelNew(Id pcId, Asker = Asker::Player);  // "GIFTS"
  static Answer GetBattlePassGift();                                       // the first of "returnObjs"

  // Coupons. All pages from this one on go into store::Coupon::All(); with a price, the best for it first.
  static bool IsAppSupportCoupon(std::string_view payChannelName = {});
  static Task<> RequestDiscountCoupon(int page = 1, store::Money amount = 0);

  // Orders for the player who is signed in. A gift's product id is its gift id.
  static Answer requestAlipayToPassport(Id productId, bool isGift, Id couponId);     // "orderStr"
  static Answer requsetWechatPayToPassport(Id productId, bool isGift, Id couponId);  // "orderStr"
  static Answer requestUCToPassport(Id productId, bool isGift);                      // what its kit wants
  static Answer requestQuickToPassport(Id productId, bool isGift);                   // from here on "payid"
  static Answer requestOPPOToPassport(Id productId, bool isGift);
  static Answer requestHuaWeiToPassport(Id productId, bool isGift);
  static Answer requestHonorToPassport(Id productId, bool isGift);
  static Answer requestSteamToPassport(Id productId, bool isGift);

  // Proofs of payment. A failure is for the caller to tell: the player has paid.
  enum class Attempt { First, Again };
  static Answer sendAppleIapToPassport(Id receipt, Id currency, Id productId, bool isGift,
                                       const store::Buyer& buyer, Attempt attempt);
  static Answer sendGoogleIAPToPassport(Id productId, Id giftId, const GooglePayPurchaseInfo& purchase,
                                        const store::Buyer& buyer, Attempt attempt);
  static Answer consumptionHuaWeiToPassport(Id productId, Id purchaseToken, Asker);
  static Answer consumptionHonorToPassport(Id productId, Id purchaseToken, Asker);
  static Task<> requestSteamPaySuccessToPassport(std::uint32_t appId, std::uint64_t orderId,
                                                 int retryTime = 0);

  // The payment page, in the browser. Its address holds the access token: never log it.
  static std::string GetWebPayType(std::string_view channelName);
  static std::string WebPayAddress(std::string_view channelName, Id productId, bool isGift);
  static void WebPay(std::string_view channelName, Id productId);
  static void WebPayNew(std::string_view channelName, Id giftId);
};
