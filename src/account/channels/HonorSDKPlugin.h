#pragma once

#include "account/channels/MakerBridge.h"

class HonorSDKPlugin : public MakerBridge<HonorSDKPlugin> {
 public:
  void Init();                // signs the player in, too
  void Login(Told signedIn);  // with the player's id there
  void SignOut(Told left);
  void ReportUserGameInfoData();

  // The store, by its own ids of products.
  OutcomeWait<bool> GetProductInfo(const std::string& productId, int productType);  // can it be had?
  OutcomeWait<MakerPurchase> Purchase(const std::string& productId, const std::string& developerPayload);
  OutcomeWait<MakerPurchase> PurchaseByPrice(const std::string& productId, const std::string& orderNumber,
                                             const std::string& currency, int price,
                                             const std::string& productName,
                                             const std::string& developerPayload);
  // The store's report; nothing after a failure, when it will offer the purchase again.
  OutcomeWait<std::optional<std::string>> Consume(const std::string& purchaseToken);
  // What was paid and never consumed, each as "purchase token_product id".
  OutcomeWait<std::vector<std::string>> CheckObtainOwnedPurchases();

  void InitOnSuccess(const std::string& answer);
  void InitOnFailed(const std::string& answer);  // "code|message"
  void GetProductInfoSuccess() { PullHandle.Answer(true); }
  void GetProductInfoFailed() { PullHandle.Answer(false); }
  void OnPurchaseOnSuccess(const std::string& text) { Purchased(text, kUnknown); }
  void OnPurchaseCancel() { onPurchasedCallback.Answer({{}, "ORDER_STATE_CANCEL"}); }
  void OnPurchaseFailed() { onPurchasedCallback.Answer({{}, "ORDER_STATE_FAILED"}); }
  void OnPurchaseProductOwned() { onPurchasedCallback.Answer({{}, "ORDER_PRODUCT_OWNED"}); }
  void OnPurchaseUnknownError() { onPurchasedCallback.Answer({{}, std::string(kUnknown)}); }
  void OnConsumeSuccess(const std::string& text) { ConsumeHandle.Answer(text); }
  void OnConsumeFailed() { ConsumeHandle.Answer({}); }
  void DealPurchasesResult(const std::string& text);
  void ExitGame(const std::string& text) { mSucLogOutCallBack(text); }
  CALLS(HonorSDKPlugin, InitOnSuccess, InitOnFailed, GetProductInfoSuccess, GetProductInfoFailed,
        OnPurchaseOnSuccess, OnPurchaseCancel, OnPurchaseFailed, OnPurchaseProductOwned,
        OnPurchaseUnknownError, OnConsumeSuccess, OnConsumeFailed, DealPurchasesResult, ExitGame)

  SETTING(std::string, appId, {});
  SETTING(std::string, cpId, {});
  SETTING(std::string, iapPublicKey, {});

  Json userPlatformInfo;  // what the kit has told of the player; a secret

 private:
  static constexpr std::string_view kUnknown = "Unknown Error";
  void StartAgain();

  int restarts_ = 0;     // since the last success
  bool failed_ = false;  // the last start has
  bool gaveUp_ = false;
  Awaited<std::optional<std::string>> ConsumeHandle;
};
