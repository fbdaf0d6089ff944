#pragma once

#include <vector>

#include "account/NativeBridge.h"
#include "data/static/Record.h"

// What Google has signed of a purchase.
class GooglePayJsonPurchaseInfo : public Record {
 public:
  using Record::Record;
  std::string orderId() const { return Text("orderId"); }
  std::string packageName() const { return Text("packageName"); }
  std::string productId() const { return Text("productId"); }
  std::string developerPayload() const { return Text("developerPayload"); }
};

// What was paid through Google. It can be bought again once BillingConsume has used it up.
class GooglePayPurchaseInfo : public Record {
 public:
  using Record::Record;
  std::string itemType() const { return Text("itemType"); }
  std::string jsonPurchaseInfo() const { return Text("jsonPurchaseInfo"); }  // as it was signed
  std::string signature() const { return Text("signature"); }
  std::string token() const { return Text("token"); }  // a secret
  std::string userid() const { return Text("userid"); }
  GooglePayJsonPurchaseInfo Signed() const {
    return GooglePayJsonPurchaseInfo(Json::TryParse(jsonPurchaseInfo()));
  }
};

// Purchases through Google's store.
class GooglePaySDK : public NativeBridge<GooglePaySDK> {
 public:
  static constexpr std::string_view kNative = Native::kActivity;
  using Purchases = std::vector<GooglePayPurchaseInfo>;

  void Init();
  // What was paid; nothing for a failure, and when the player has thought better of it.
  OutcomeWait<Purchases> Pay(const std::string& productId, const std::string& extra);
  void BillingConsume(const std::string& token) { CallNative("handlePurchase", token); }
  void queryInventory() { CallNative("queryInventory"); }
  void consume(const std::string& purchase) { CallNative("consume", purchase); }
  void onDestory() { CallNative("unRegisterMessageReceiver", object().name()); }

  // Hear of what was paid while no purchase waits for it: it was begun before the game last ended, or its
  // player has left.
  std::vector<Callback<const GooglePayPurchaseInfo&>> onAwaitingConfirmationHandle;

  void purchaseback(const std::string& answer);
  void purchasebackFail();
  void consumeback();
  CALLS(GooglePaySDK, purchaseback, purchasebackFail, consumeback)

 private:
  Awaited<Purchases> callback;
};
