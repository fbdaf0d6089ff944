#pragma once

#include "account/channels/MakerBridge.h"

class HuaWeiSDKPlugin : public MakerBridge<HuaWeiSDKPlugin> {
 public:
  void init();
  void Login(Told signedIn);  // with the player's id there; nothing happens before the kit is ready
  void SignOut(Told left);
  void savePlayerInfo();

  // The store. Each product has an id of the game's and one of the store's.
  OutcomeWait<bool> PullProductList(const std::string& productId,
                                    const std::string& storeId);  // can it be had?
  OutcomeWait<MakerPurchase> Purchase(const std::string& productId, const std::string& storeId,
                                      const std::string& payId);
  OutcomeWait<std::string> Consume(const std::string& orderId, const std::string& purchaseToken);
  // What was paid and never consumed: all that was heard of since the game began, each as
  // "purchase token_product id_pay id".
  OutcomeWait<std::vector<std::string>> SupplementOrder();

  void initSuccess(const std::string& result) { initValue = result; }
  Task<> initError(std::string code);
  void LoginSuccess(const std::string& playerId) { mSucLoginCallBack(playerId); }
  void LoginFailed();
  void Querypaysuccess() { PullHandle.Answer(true); }
  void Querypayfiled() { PullHandle.Answer(false); }
  void OnPurchaseResult(const std::string& text);
  void OnConsumeResult(const std::string& text) { ConsumeHandle.Answer(text); }
  void OnPurchaseDataListHandle(const std::string& text);
  void exitGame(const std::string& text) { mSucLogOutCallBack(text); }
  CALLS(HuaWeiSDKPlugin, initSuccess, initError, LoginSuccess, LoginFailed, Querypaysuccess, Querypayfiled,
        OnPurchaseResult, OnConsumeResult, OnPurchaseDataListHandle, exitGame)

 private:
  Awaited<std::string> ConsumeHandle;
  std::string initValue;
  std::vector<std::string> itemData;
};
