#pragma once

#include <string>

#include "core/Singleton.h"
#include "platform/scene/Task.h"

class GoodsData;

// The store's back end: what can be bought for real money, through which channel, and the orders that are
// paid and not yet confirmed.
class StoreController : public Singleton<StoreController> {
 public:
  struct PayResult {
    bool success = false;
    bool isAlipay = false, isWechatPay = false;  // whatever the outcome
    std::string rawData;                         // why these two made no order, or WeChat Pay's code
    bool isAliOrWX() const { return isAlipay || isWechatPay; }
  };

  void Init();  // once the player has agreed to what it sends

  // The catalogue.
  void GetPassportPayChannels();            // refreshes it and its cache in the background
  Task<bool> GetBillingDataFromPassport();  // builds it anew; false: the player has been told why not
  Task<bool> RequestGSGoods();              // the goods that the game server lists

  // Purchases.
  Task<PayResult> PayByPassportForGift(std::string channel, GoodsData gift);

  // Orders that wait for their confirmation.
  void UpdatePendingOrderQueue();
  void CheckHuaweiPendingOrder();
  void CheckPendingOrderInHonorPlatform();
};
