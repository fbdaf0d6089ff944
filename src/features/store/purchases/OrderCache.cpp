#include "features/store/purchases/OrderCache.h"

#include <fmt/format.h>

#include "account/payment/GooglePaySDK.h"
#include "core/DebugLog.h"
#include "features/store/Offers.h"
#include "platform/files/Preferences.h"

namespace store {
namespace {

std::string KeyOf(std::string_view orderId) {
  return fmt::format("{}{}", kOrderKeyPrefix, orderId);
}

std::string BegunKeyOf(const Order& order) {
  return KeyOf(fmt::format("begun_{}_{}", static_cast<int>(order.platform), order.productId));
}

void Keep(const std::string& key, const Json& value) {
  value.empty() ? Preferences::Delete(key) : Preferences::SetText(key, value.dump());
  Preferences::Save();
}

// The goods and buyers of the purchases of this product that were begun, the oldest first.
Json BegunLike(const Order& order) {
  const Json list = Json::TryParse(Preferences::Text(BegunKeyOf(order)));
  return list.isArray() ? list : Json::Array();
}

}  // namespace

Json CopyForOrder(const GoodsData& goods, const std::optional<Buyer>& buyer) {
  Json copy = goods.data.clone();
  copy.set("isGift", goods.isGift);
  if (goods.isFromMasterServer) copy.set("isFromMasterServer", true);
  // Old caches of the catalogue name whoever has bought the goods last.
  for (const std::string_view key : {"userName", "gameRoleId", "selGsId"}) copy.erase(key);
  if (buyer) {
    copy.set("userName", buyer->userName);
    copy.set("gameRoleId", buyer->gameRoleId);
    copy.set("selGsId", buyer->selGsId);
  }
  return copy;
}

GoodsData GoodsOf(const Order& order) {
  const Json& record = order.ppRawData;
  return GoodsData(record, record["isFromMasterServer"].flag(), record["isGift"].flag());
}

Buyer BuyerOf(const Order& order) {
  const Json& record = order.ppRawData;
  const Buyer now = Buyer::SignedIn();
  return {record["userName"].text(now.userName), record["gameRoleId"].text(now.gameRoleId),
          record["selGsId"].text(now.selGsId)};
}

void SaveCacheOrder(const Order& order) {
  Keep(KeyOf(order.orderId), Json::Object({{"platform", static_cast<int>(order.platform)},
                                           {"orderId", order.orderId},
                                           {"productId", order.productId},
                                           {"ppRawData", order.ppRawData}}));
}

std::optional<Order> FindCacheOrder(const std::string& orderId) {
  if (orderId.empty()) return {};  // it would be that of any other order without an id
  const Json record = Json::TryParse(Preferences::Text(KeyOf(orderId)));
  if (!record["ppRawData"].has("userName")) return {};
  return Order{
      .platform = record["platform"].integer() == 1 ? Order::Platform::Google : Order::Platform::Apple,
      .orderId = record["orderId"].text(),
      .productId = record["productId"].text(),
      .ppRawData = record["ppRawData"]};
}

void RemoveCacheOrder(const std::string& orderId) {
  DebugLog::Log("RemoveCacheOrder " + orderId);
  Keep(KeyOf(orderId), {});
}

void SaveBegunOrder(const Order& order) {
  Json begun = BegunLike(order);
  begun.push(order.ppRawData);
  Keep(BegunKeyOf(order), begun);
}

void RemoveBegunOrder(const Order& order) {
  Json begun = BegunLike(order);
  for (auto i = static_cast<std::int64_t>(begun.size()); i-- > 0;) {
    if (begun[i].dump() != order.ppRawData.dump()) continue;
    begun.erase(i);
    return Keep(BegunKeyOf(order), begun);
  }
}

void AssignOrder(Order& paid, const Json& ppRawData) {
  paid.ppRawData = ppRawData;
  SaveCacheOrder(paid);
  RemoveBegunOrder(paid);
}

bool MayHavePaid(const Json& ppRawData, const Order& paid) {
  if (paid.platform != Order::Platform::Google) return true;
  const std::string payer = GooglePayPurchaseInfo(paid.platformRawData).userid();
  return payer.empty() || payer == ppRawData["gameRoleId"].text();
}

void ClaimBegunOrder(Order& paid) {
  Json latest;
  for (Json begun : BegunLike(paid)) {
    if (begun.has("userName") && MayHavePaid(begun, paid)) latest = begun;
  }
  if (latest) AssignOrder(paid, latest);
}

}  // namespace store
