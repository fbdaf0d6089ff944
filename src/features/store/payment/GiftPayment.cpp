#include "features/store/payment/GiftPayment.h"

#include "core/DebugLog.h"
#include "features/store/StoreController.h"
#include "features/store/payment/PaymentUtil.h"
#include "features/store/purchases/Flows.h"
#include "net/Loading.h"

std::vector<std::string> store::ChannelsOf(const GoodsData& gift) {
  std::vector<std::string> channels;
  for (const Json& channel : gift.data["pcs"]) channels.push_back(channel["payChannel"].text());
  return channels;
}

Task<> store::OfferChannels(const Component& seller, GoodsData gift, PaymentPopup::Finished finished) {
  {  // when one fails, what is known may do
    Loading loading(&seller);
    co_await StoreController::Instance().GetBillingDataFromPassport();
    co_await StoreController::Instance().RequestGSGoods();
  }
  if (auto entry = PaymentUtil::GetGSGiftPackGoodsData(gift)) {
    entry->giftId = gift.giftId;  // the entry may be that of another gift with this product id
    entry->GoodName = gift.productName;
    co_await PaymentPopup::Open(*entry, std::move(finished));
  } else {
    DebugLog::LogError("没有对应的GSGoodData!!!");
    TellFailed();
  }
}
