/*
 * Passes sign-in, purchases and role data between the game and a phone maker's native kit. A
 * request keeps its callback or opens an awaited answer, then calls the kit by name; the kit's
 * replies come in through the methods listed in CALLS and settle what was kept. Login does nothing
 * useful until initSuccess has brought the value "1".
 */
#include "account/channels/HuaWeiSDKPlugin.h"

#include "account/PluginConnect.h"
#include "core/DebugLog.h"
#include "core/GameClient.h"
#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "ui/kit/boxes/GeneralBoxes.h"

void HuaWeiSDKPlugin::init() {
  CallNative("Init");
}

Task<> HuaWeiSDKPlugin::initError(std::string code) {
  // Only these two codes reach the player: "7401" shows the text EvilWave_Error_7401 and then logs
  // the game out, "7402" only shows its text.
  if (code != "7401" && code != "7402") co_return;
  co_await AlphaBox::Tell("EvilWave_Error_" + code);
  if (code == "7401") GameClient::Instance().Logout();
}

void HuaWeiSDKPlugin::Login(Told signedIn) {
  // The callback is dropped here, not kept for later, so the caller has to ask again once the kit
  // is ready.
  if (initValue != "1") return DebugLog::Log("HuaWei sdk init Failed");
  mSucLoginCallBack = std::move(signedIn);
  CallNative("SignIn");
}

void HuaWeiSDKPlugin::LoginFailed() {
  DebugLog::Log("HuaWeiSDKPlugin LoginFailed");
}

void HuaWeiSDKPlugin::SignOut(Told left) {
  mSucLogOutCallBack = std::move(left);
  CallNative("SignOut");
}

void HuaWeiSDKPlugin::savePlayerInfo() {
  const UserInfo& player = *UserData::Info();
  const GameServerItem& server = PluginConnect::Instance().m_currentServer();
  CallNative("savePlayerInfo", player.UID(), player.UserName(), server.gsId(), server.gsDesc());
}

OutcomeWait<bool> HuaWeiSDKPlugin::PullProductList(const std::string& productId, const std::string& storeId) {
  return PullHandle.Ask([&] { CallNative("querypay", productId, storeId); });
}

OutcomeWait<MakerPurchase> HuaWeiSDKPlugin::Purchase(const std::string& productId, const std::string& storeId,
                                                     const std::string& payId) {
  return onPurchasedCallback.Ask([&] { CallNative("pay", productId, storeId, payId); });
}

void HuaWeiSDKPlugin::OnPurchaseResult(const std::string& text) {
  // These texts are reasons and not JSON, so they answer at once, without a record. Other text
  // goes to Purchased, which wants a record with a purchaseToken in it.
  if (text == "ORDER_STATE_CANCEL" || text == "ORDER_STATE_FAILED" || text == "ORDER_PRODUCT_OWNED")
    return onPurchasedCallback.Answer({{}, text});
  Purchased(text, "Unkown Error");
}

OutcomeWait<std::string> HuaWeiSDKPlugin::Consume(const std::string& orderId,
                                                  const std::string& purchaseToken) {
  return ConsumeHandle.Ask([&] { CallNative("consume", orderId, purchaseToken); });
}

OutcomeWait<std::vector<std::string>> HuaWeiSDKPlugin::SupplementOrder() {
  return PurchaseDataList.Ask([&] { CallNative("SupplementOrder"); });
}

void HuaWeiSDKPlugin::OnPurchaseDataListHandle(const std::string& text) {
  if (text.empty()) return PurchaseDataList.Answer({});
  itemData.push_back(text);
  PurchaseDataList.Answer(itemData);
}
