/*
 * Stores purchase orders as JSON text in Preferences: one entry per cached order, keyed by its id,
 * and a single list for all begun orders. Changing that list means reading it, editing the vector
 * and writing it back whole. When a store reports a payment, ClaimBegunOrder looks for a matching
 * begun order, and AssignOrder moves its goods and buyer into the paid one.
 */
#include "features/store/purchases/OrderCache.h"

#include <fmt/format.h>

#include <algorithm>
#include <ranges>

#include "account/payment/GooglePaySDK.h"
#include "core/DebugLog.h"
#include "features/store/Offers.h"
#include "platform/files/Preferences.h"

namespace store {
namespace {

constexpr std::string_view kBegun = "begun";

std::string KeyOf(std::string_view orderId) {
  return fmt::format("{}{}", kOrderKeyPrefix, orderId);
}

// An empty value deletes the key, so Keep(key, {}) and an emptied list leave no entry behind. The
// result is that of Save.
bool Keep(const std::string& key, const Json& value) {
  value.empty() ? Preferences::Delete(key) : Preferences::SetText(key, value.dump());
  return Preferences::Save();
}

Json RecordOf(const Order& order) {
  return Json::Object({{"platform", static_cast<int>(order.platform)},
                       {"orderId", order.orderId},
                       {"productId", order.productId},
                       {"ppRawData", order.ppRawData}});
}

// A record without userName is dropped, as no buyer was written into it. Platform 1 is read as
// Google and any other number as Apple, so the enum's numbers must stay as RecordOf stored them.
std::optional<Order> OrderIn(const Json& record) {
  if (!record["ppRawData"].has("userName")) return {};
  return Order{
      .platform = record["platform"].integer() == 1 ? Order::Platform::Google : Order::Platform::Apple,
      .orderId = record["orderId"].text(),
      .productId = record["productId"].text(),
      .ppRawData = record["ppRawData"]};
}

bool KeepBegun(const std::vector<Order>& orders) {
  Json list = Json::Array();
  for (const Order& order : orders) list.push(RecordOf(order));
  return Keep(KeyOf(kBegun), list);
}

}  // namespace

Json CopyForOrder(const GoodsData& goods, const std::optional<Buyer>& buyer) {
  // Cloned first, so that the edits below do not reach the catalogue's goods.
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
  Keep(KeyOf(order.orderId), RecordOf(order));
}

std::optional<Order> FindCacheOrder(const std::string& orderId) {
  if (orderId.empty()) return {};  // it would be that of any other order without an id
  return OrderIn(Json::TryParse(Preferences::Text(KeyOf(orderId))));
}

void RemoveCacheOrder(const std::string& orderId) {
  DebugLog::Log("RemoveCacheOrder " + orderId);
  Keep(KeyOf(orderId), {});
}

std::vector<Order> BegunOrders() {
  std::vector<Order> orders;
  for (const Json& record : Json::TryParse(Preferences::Text(KeyOf(kBegun)))) {
    if (auto order = OrderIn(record)) orders.push_back(std::move(*order));
  }
  return orders;
}

bool SaveBegunOrder(const Order& begun) {
  std::vector<Order> orders = BegunOrders();
  orders.push_back(begun);
  // Keep sets the text before it saves, so after a failed save the order has to be taken out
  // again.
  if (KeepBegun(orders)) return true;
  RemoveBegunOrder(begun);
  return false;
}

void RemoveBegunOrder(const Order& begun) {
  std::vector<Order> orders = BegunOrders();
  if (std::erase_if(orders, [&](const Order& order) { return order.orderId == begun.orderId; }))
    KeepBegun(orders);
}

// An empty payer id rules nobody out; otherwise it must equal the gameRoleId in the begun order.
bool MayHavePaid(const Order& begun, const Order& paid) {
  if (begun.platform != paid.platform || begun.productId != paid.productId) return false;
  if (paid.platform != Order::Platform::Google) return true;
  const std::string payer = GooglePayPurchaseInfo(paid.platformRawData).userid();
  return payer.empty() || payer == begun.ppRawData["gameRoleId"].text();
}

void AssignOrder(Order& paid, const Order& begun) {
  paid.ppRawData = begun.ppRawData;
  // Cached before the begun order goes: if the client ends in between, the order is there twice
  // rather than lost.
  SaveCacheOrder(paid);
  RemoveBegunOrder(begun);
}

void ClaimBegunOrder(Order& paid) {
  // With begun orders A and then B that both match, B is taken and A stays. Without a match, paid
  // is left as it was.
  for (const Order& begun : BegunOrders() | std::views::reverse) {
    if (MayHavePaid(begun, paid)) return AssignOrder(paid, begun);
  }
}

}  // namespace store
