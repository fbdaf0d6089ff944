#include "features/store/purchases/OrderCache.h"

#include <fmt/format.h>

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

void Save(const std::string& key, const Order& order) {
  Preferences::SetText(key, Json::Object({{"platform", static_cast<int>(order.platform)},
                                          {"orderId", order.orderId},
                                          {"productId", order.productId},
                                          {"ppRawData", order.ppRawData}})
                                .dump());
  Preferences::Save();
}

std::optional<Order> Load(const std::string& key) {
  const Json record = Json::TryParse(Preferences::Text(key));
  if (!record["ppRawData"].has("userName")) return {};
  return Order{
      .platform = record["platform"].integer() == 1 ? Order::Platform::Google : Order::Platform::Apple,
      .orderId = record["orderId"].text(),
      .productId = record["productId"].text(),
      .ppRawData = record["ppRawData"]};
}

void Remove(const std::string& key) {
  Preferences::Delete(key);
  Preferences::Save();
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
  Save(KeyOf(order.orderId), order);
}

std::optional<Order> FindCacheOrder(const std::string& orderId) {
  if (orderId.empty()) return {};  // it would be that of any other order without an id
  return Load(KeyOf(orderId));
}

void RemoveCacheOrder(const std::string& orderId) {
  DebugLog::Log("RemoveCacheOrder " + orderId);
  Remove(KeyOf(orderId));
}

void SaveBegunOrder(const Order& order) {
  Save(BegunKeyOf(order), order);
}

void RemoveBegunOrder(const Order& order) {
  Remove(BegunKeyOf(order));
}

void ClaimBegunOrder(Order& paid) {
  const auto begun = Load(BegunKeyOf(paid));
  if (!begun) return;
  paid.ppRawData = begun->ppRawData;
  SaveCacheOrder(paid);
  RemoveBegunOrder(paid);
}

}  // namespace store
