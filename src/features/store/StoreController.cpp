/*
 * Keeps the goods and the pay channels, and finds goods by channel name and product id. Init fills
 * both from the cache in the preferences, so that there can be something to show before the
 * account service answers, and then listens to the stores. A lookup goes from the channel's name
 * to its pcId, and from there into the catalogue.
 */
#include "features/store/StoreController.h"

#include <algorithm>

#include "account/Edition.h"
#include "account/Seams.h"
#include "core/DebugLog.h"
#include "features/store/Offers.h"
#include "features/store/purchases/ScriptedStore.h"
#include "platform/files/Preferences.h"
#include "platform/scene/Object.h"

namespace {

// GetShopData and SaveShopData share these keys, so goods and channels are read from where they
// were written.
constexpr std::string_view kGoodsCache = "ShopData_All", kChannelCache = "channel_all";

// Editions, and the channels that each may offer, in their order.
constexpr std::pair<std::string_view, std::string_view> kAllowed[] = {
    {"MIRVANE-ANDROID-CHS-UC", "久游"},
    {"MIRVANE-STEAM-EN", "STEAM"},
    {"MIRVANE-STEAM-CHS", "STEAM"},
    {"MIRVANE-ANDROID-CHS-QUICK", "QUICK"},
    {"MIRVANE-IOS-EN", "APPLE_IAP"},
    {"MIRVANE-IOS2ND-EN", "APPLE_IAP"},
    {"MIRVANE-IPHONE-CHS", "APPLE_IAP"},
    {"MIRVANE-IPHONE-CHS-INTL", "APPLE_IAP"},
    {"MIRVANE-ANDROID-EN", "GOOGLE_IAP"},
    {"MIRVANE-ANDROID3RD-EN", "GOOGLE_IAP"},
    {"MIRVANE-ANDROID-CHS-GOOGLE", "GOOGLE_IAP"},
    {"MIRVANE-ANDROID-CHS", "ALIPAY_WEB"},
    {"MIRVANE-ANDROID-CHS", "微信"},
    {"MIRVANE-ANDROID-CHS-TAPTAP", "ALIPAY_WEB"},
    {"MIRVANE-ANDROID-CHS-TAPTAP", "微信"},
    {"MIRVANE-ANDROID-CHS-OPPO", "OPPO"},
    {"MIRVANE-ANDROID-CHS-HUAWEI", "HUAWEI"},
    {"MIRVANE-ANDROID-CHS-HONOR", "荣耀"},
    {ScriptedStore::kEdition, "GOOGLE_IAP"},
};

}  // namespace

StoreController& StoreController::Instance() {
  static Ref<StoreController> instance;
  // The first call makes the component on an object of its own, and later calls find it through
  // the static reference. Init is not run here, so the cache is not loaded until InitStore is
  // called.
  if (!instance) instance = &Object::Create("StoreController").Add<StoreController>();
  return *instance;
}

void StoreController::Init() {
  // The flag is set before the work begins, so a second call returns here and does not listen to
  // the stores twice.
  if (std::exchange(inited_, true)) return;
  GetShopData();
#ifndef WITHOUT_TESTERS_TOOLS
  // The scripted store must be there before ListenToStores runs, and only its own edition gets it.
  if (Edition::Is(ScriptedStore::kEdition)) object().Add<ScriptedStore>();
#endif
  ListenToStores();
}

void StoreController::GetShopData() {
  const Json goods = Json::TryParse(Preferences::Text(kGoodsCache));
  DebugLog::Log("缓存里的商品数据:" + (goods ? goods.dump() : ""));
  // The catalogue is replaced as a whole, while the channels below are set one by one, so channels
  // that are known already stay.
  tabShopDic = store::Catalogue::FromJson(goods);

  const Json channels = Json::TryParse(Preferences::Text(kChannelCache));
  DebugLog::Log("缓存里的渠道信息数据:" + (channels ? channels.dump() : ""));
  for (auto [pcId, name] : channels.members()) {
    m_dicPayChannel.Set({std::string(pcId), name.text()});
    DebugLog::Log(pcId);
  }
  DebugLog::Log(fmt::format("缓存里面的 m_dicPayChannel 的数量{}", m_dicPayChannel.All().size()));
}

void StoreController::SaveShopData() const {
  Json channels = Json::Object();
  // The channels are written as one object from pcId to name, the form that GetShopData walks
  // through. Save comes last, once both texts are set.
  for (const auto& [pcId, name] : m_dicPayChannel.All()) channels.set(pcId, name);
  Preferences::SetText(kGoodsCache, tabShopDic.ToJson().dump());
  Preferences::SetText(kChannelCache, channels.dump());
  Preferences::Save();
}

std::vector<std::string> StoreController::GetPaymentByChannel() {
  std::vector<std::string> channels;
  for (const auto& [edition, channel] : kAllowed) {
    // An edition may stand in several rows and gets a channel from each, in the table's order:
    // MIRVANE-ANDROID-CHS gets ALIPAY_WEB and then 微信. An edition without a row gets an empty
    // list.
    if (Edition::Is(edition)) channels.emplace_back(channel);
  }
  return channels;
}

std::optional<GoodsData> StoreController::GetGoodsData(std::string_view payChannel,
                                                       std::string_view productId) const {
  for (const auto& [pcId, name] : m_dicPayChannel.All()) {
    // The stored name is parsed before it is compared, so payChannel has to be the parsed name.
    // Several pcIds may share a name, and the first that has the product wins.
    if (store::ParseCustomUnicode(name) != payChannel) continue;
    if (!tabShopDic.Has(pcId)) return {};
    if (auto goods = tabShopDic.Find(pcId, productId)) return goods;
  }
  DebugLog::Log(fmt::format("___________________找不到数据信息{}____________{}", productId, payChannel));
  return {};
}

std::string StoreController::GetGiftId(std::string_view payChannel, std::string_view productId) const {
  for (const auto& [pcId, name] : m_dicPayChannel.All()) {
    if (name != payChannel) continue;
    // The search ends at the first goods with this product id. If they carry no gift id, the
    // result is empty, just as when nothing is found.
    if (const auto goods = tabShopDic.Find(pcId, productId)) return goods->giftId;
  }
  return {};
}

void store::CheckPendingOrders() {
  // Both checks are started whatever the edition; no choice between them is made here.
  StoreController::CheckHuaweiPendingOrder();
  StoreController::CheckPendingOrderInHonorPlatform();
}

void seams::InitStore() {
  // Calling this again does no harm, as Init does its work only once.
  StoreController::Instance().Init();
}
