#pragma once

#include <deque>
#include <optional>
#include <set>
#include <string>
#include <vector>

#include "features/store/catalogue/Catalogue.h"
#include "features/store/catalogue/GameServerGoods.h"
#include "platform/scene/Component.h"
#include "platform/scene/Task.h"

// The store's back end: what can be bought for real money, through which channel, and the orders that are
// paid and not yet confirmed. It lasts for the whole run, whoever signs in.
//
//   StoreController& store = StoreController::Instance();
//   if (!co_await store.GetBillingDataFromPassport() || !co_await store.RequestGSGoods()) co_return;
//   co_await store.GSGoodPay(store.GSGoodsRes->goods_vip[0]);
class StoreController : public Component {
 public:
  using GoodsList = std::vector<GoodsData>;

  struct PayResult {
    bool success = false;                        // it was paid
    bool isAlipay = false, isWechatPay = false;  // whatever the outcome
    std::string rawData = {};                    // why these two made no order, or WeChat Pay's code
    bool isAliOrWX() const { return isAlipay || isWechatPay; }
  };

  struct WayToPay {
    GSGoodPayChannel channel;
    GoodsData goods;
  };

  // What Apple or Google was paid for, and the account service has not confirmed.
  struct PendingIAPOrder {
    enum class Platform { Apple, Google, Huawei };
    Platform platform = Platform::Apple;
    std::string orderId, productId;  // the store's
    Json platformRawData = {};       // the store's proof; a secret, and never stored
    Json ppRawData = {};             // a copy of the goods, with who has bought them; absent until known
    bool processing = false;         // its verification is on its way
    int refusals = 0;                // of the queue's verifications
  };

  static StoreController& Instance();
  void Init();  // once the player has agreed to what it sends

  // The catalogue. Who opens something by it says so, and the player is told of a failure.

  store::Catalogue tabShopDic;
  store::PayChannels m_dicPayChannel;
  std::optional<GoodsData> GrowthFunGift;  // its record's "pcs" lists the channels that sell it
  bool isRequestProducts = false;          // the App Store knows what is sold

  // Adds to the catalogue and writes its cache. Nobody needs to wait; who does gets what has arrived.
  Task<GoodsList> GetPassportPayChannels(Asker = {});
  Task<bool> GetBillingDataFromPassport(
      Asker = {});            // builds it anew, and keeps what does not come; true when all has
  Task<bool> GetShopLists();  // builds it anew from all channels at once; false without any channel
  static Task<GoodsList> ListGoods(std::string pcId, bool gifts);  // stores nothing
  void GetShopData();                                              // from the cache
  void SaveShopData() const;

  static std::vector<std::string> GetPaymentByChannel();  // the channels that this edition may offer
  std::optional<GoodsData> GetGoodsData(std::string_view payChannel, std::string_view productId) const;
  std::optional<GoodsData> FindGoodsData(std::string_view pcid, std::string_view pid) const {
    return tabShopDic.Find(pcid, pid);
  }
  std::string GetGiftId(std::string_view payChannel, std::string_view productId) const;  // empty for none
  static std::vector<GoodsData::Content> SetGoodsDataProductIcons(const GoodsData& gift) {
    return gift.Contents();
  }

  // The game server's goods; they need the catalogue.

  std::optional<GSGoodsResponse> GSGoodsRes;
  Task<bool> RequestGSGoods(Asker = {});  // leaves out the gift packs that cannot be had
  std::vector<GSGoodPayChannel> OfferedChannels(const GSGoodData& entry) const;
  std::optional<GoodsData> GoodsFor(const GSGoodData& entry, const GSGoodPayChannel& way) const;
  std::optional<WayToPay> GetGSGoodPayChannel(const GSGoodData& entry) const;  // the cheapest

  // Purchases. Each comes to an end, whatever breaks, and tells the player how it went.

  Task<PayResult> PayByPassportForProduct(std::string channel, GoodsData goods, std::string couponId = {});
  Task<PayResult> PayByPassportForGift(std::string channel, GoodsData gift);
  Task<bool> GSGoodPay(GSGoodData entry);  // at once through its only channel, else by the PaymentPopup

  // Orders that wait for their confirmation.

  std::deque<PendingIAPOrder> pendingOrderQueue;
  Task<std::optional<PendingIAPOrder>> appleDialog;  // one at a time, whoever signs in meanwhile
  std::set<std::string> deliveredTokens;             // Huawei goes on listing them for the rest of the run
  Task<bool> VerifyNewOrder(PendingIAPOrder order);  // false without an answer; what fails is queued
  void OnPlatformIAPNewOrders(PendingIAPOrder order);
  void UpdatePendingOrderQueue();
  static void CheckHuaweiPendingOrder();
  static void CheckPendingOrderInHonorPlatform();

  CALLS(StoreController)

 private:
  Task<GoodsList> GetPassportProducts(std::string pcId, bool gifts, Asker asker);
  Task<> StoreList(std::string pcId, bool gifts);
  void onProductsForChannelReady(GoodsList list, bool gifts);
  void NoteGrowthFund(const GoodsData& gift);
  void requestProductForStore();
  void ListenToStores();
  Task<> ForgetUnpaid();
  Task<> RetryHead();

  bool inited_ = false;
  bool isGrowthFundOld_ = false;                          // the first list that has it replaces it
  bool channelOldReady = false, channelNewReady = false;  // a list of products, and one of gifts, has come
};
