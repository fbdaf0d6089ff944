/*
 * Answers from the lists that the StoreController holds whether an entry is a gift pack, and which
 * pack has a given product id in one of its channels. Without those lists no pack is found, and
 * only the two fixed ids count as packs.
 */
#include "features/store/payment/PaymentUtil.h"

#include <algorithm>

#include "features/store/StoreController.h"

bool PaymentUtil::IsGiftPack(const GSGoodData& entry) {
  if (entry.ID == "vip1" || entry.ID == "vip2") return true;
  const auto& lists = StoreController::Instance().GSGoodsRes;
  return lists && std::ranges::count(lists->goods_giftpack, entry.ID, &GSGoodData::ID) > 0;
}

std::optional<GSGoodData> PaymentUtil::GetGSGiftPackGoodsData(const GoodsData& goods) {
  const auto& lists = StoreController::Instance().GSGoodsRes;
  if (!lists) return {};
  for (const GSGoodData& pack : lists->goods_giftpack) {
    if (std::ranges::count(pack.IAPs, goods.productId, &GSGoodPayChannel::IapID) > 0) return pack;
  }
  return {};
}
