// The goods that the game server lists, and how each can be paid.

#include "features/store/catalogue/GameServerGoods.h"

#include <algorithm>

#include "core/DebugLog.h"
#include "core/Session.h"
#include "features/store/StoreController.h"
#include "net/GameServer.h"
#include "platform/scene/Stage.h"
#include "platform/values/Text.h"

namespace {

// Entries that are no objects are skipped. giftId stays empty here, so GoodsFor matches these
// goods by name or product id.
std::vector<GSGoodData> ReadList(const Json& list) {
  std::vector<GSGoodData> all;
  for (Json entry : list) {
    if (!entry.isObject()) continue;
    GSGoodData goods{entry["id"].text(),  entry["name"].text(),    entry["icon"].text(),
                     entry["des"].text(), entry["suggest"].flag(), {}};
    for (Json way : entry["iaps"])
      goods.IAPs.push_back({way["channel"].text(), way["pcid"].text(), way["pid"].text()});
    all.push_back(std::move(goods));
  }
  return all;
}

// They were listed for this player, and would stand in when the next one's answer fails.
const AtSignOut kForget([] {
  if (auto* store = Stage::Find<StoreController>()) store->GSGoodsRes.reset();
});

}  // namespace

GSGoodsResponse GSGoodsResponse::Read(const Json& data) {
  return {ReadList(data["vip"]), ReadList(data["giftpack"]), ReadList(data["inoristone"])};
}

// Needs m_dicPayChannel and tabShopDic filled beforehand, as packs without a way to pay are
// dropped. When the answer fails, the list from an earlier request is kept and filtered again by
// the present time; false comes back if there is none.
Task<bool> StoreController::RequestGSGoods(Asker asker) {
  const auto answer = co_await GameServer::Request("ppgoods.php?do=GetAllGoods", {}, asker);
  if (answer.SignedOut()) co_return false;
  if (answer.Data().isObject()) {
    GSGoodsRes = GSGoodsResponse::Read(answer.Data());
  } else {
    DebugLog::LogError("The game server has listed no goods: " + answer.ErrorMessage());
  }
  if (!GSGoodsRes) co_return false;

  std::vector<GSGoodData> onSale;
  for (const GSGoodData& pack : GSGoodsRes->goods_giftpack) {
    const auto way = GetGSGoodPayChannel(pack);
    if (!way) continue;
    const auto end = Text::Whole(way->goods.data["endDate"].text("0"));
    // Leaves before the filtered list is put in place, so one unreadable date fails the request
    // and the packs stay as they were read.
    if (!end) co_return false;
    // An end of 0, which also stands in for a missing one, means that the pack does not run out.
    if (*end == 0 || *end > Clock::NowMs()) onSale.push_back(pack);
  }
  GSGoodsRes->goods_giftpack = std::move(onSale);
  co_return true;
}

std::vector<GSGoodPayChannel> StoreController::OfferedChannels(const GSGoodData& entry) const {
  const std::vector<std::string> allowed = GetPaymentByChannel();
  std::vector<GSGoodPayChannel> offered;
  for (const GSGoodPayChannel& way : entry.IAPs) {
    // Compares the decoded name from the account service, found by PCID, and not the ChannelName
    // that the game server wrote. The order of IAPs is kept.
    if (std::ranges::find(allowed, m_dicPayChannel.NameOf(way.PCID)) != allowed.end()) offered.push_back(way);
  }
  return offered;
}

// Gifts may share a product id, which is all that the game server tells. Then the id or the name decides.
std::optional<GoodsData> StoreController::GoodsFor(const GSGoodData& entry,
                                                   const GSGoodPayChannel& way) const {
  // A matching giftId returns at once, even after a namesake has been seen. Otherwise the first
  // namesake wins, and with neither, the lookup by product id decides.
  std::optional<GoodsData> namesake;
  for (const GoodsData& goods : tabShopDic.All()) {
    if (goods.payID != way.PCID || goods.productId != way.IapID) continue;
    if (!entry.giftId.empty() && goods.giftId == entry.giftId) return goods;
    if (!namesake && goods.productName == entry.GoodName) namesake = goods;
  }
  return namesake ? namesake : FindGoodsData(way.PCID, way.IapID);
}

std::optional<StoreController::WayToPay> StoreController::GetGSGoodPayChannel(const GSGoodData& entry) const {
  std::optional<WayToPay> cheapest;
  for (const GSGoodPayChannel& way : OfferedChannels(entry)) {
    const auto goods = GoodsFor(entry, way);
    // Strictly less, so of two ways at 499 the one listed first stays, while one at 450 replaces
    // it.
    if (goods && (!cheapest || goods->Price() < cheapest->goods.Price())) cheapest = WayToPay{way, *goods};
  }
  if (!cheapest) DebugLog::LogError("没有找到" + entry.ID + "对应的PP商品");
  return cheapest;
}
