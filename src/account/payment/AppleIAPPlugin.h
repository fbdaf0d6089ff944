#pragma once

#include <vector>

#include "account/NativeBridge.h"
#include "data/static/Record.h"

// What was paid through Apple. It stays open there until FinishPendingTransaction.
class AppleTransaction : public Record {
 public:
  using Record::Record;
  std::string productId() const { return Text("productId"); }
  std::string transactionId() const { return Text("transactionId"); }
  std::string receipt() const { return Text("receipt"); }  // in base64; a secret
  int quantity() const { return Whole("quantity"); }
  std::string state() const { return Text("state"); }
};

struct AppleProduct : Record {
  using Record::Record;
  std::string productId() const { return Text("productId"); }
  std::string title() const { return Text("title"); }
  std::string description() const { return Text("description"); }
  std::string price() const { return Text("price"); }
  std::string currencySymbol() const { return Text("currencySymbol"); }
  std::string currencyCode() const { return Text("currencyCode"); }
  std::string formattedPrice() const { return Text("formattedPrice"); }
  std::string countryCode() const { return Text("countryCode"); }
};

struct AppleProducts {
  std::vector<AppleProduct> products;
  std::string result;  // "success", or what went wrong
};

// Purchases through Apple's store.
class AppleIAPPlugin : public NativeBridge<AppleIAPPlugin> {
 public:
  static constexpr std::string_view kNative = "StorePurchases";

  void Init();
  OutcomeWait<AppleProducts> RequestStoreProducts(const std::vector<std::string>& productIds);
  // What was paid; false for a failure, and when the player has thought better of it.
  OutcomeWait<AppleTransaction> BuyProductWithIdentifier(const std::string& productId, int quantity);
  void FinishPendingTransaction(const std::string& transactionId);
  void RestoreProducts() { CallNative("restoreProducts"); }
  bool isIosDevice() const { return debug || CallNative("canMakePayments") == "true"; }
  void Destroyed() override;

  // Hear of what was paid while no purchase waits for it: it was begun before the game last ended, or its
  // player has left.
  std::vector<Callback<const AppleTransaction&>> onAwaitingConfirmationHandle;

  void productPurchaseAwaitingConfirmationEvent(const std::string& transaction);
  void productPurchaseFailed() { onBuyProductHandle.Answer({}); }
  void productPurchaseCanelled() { onBuyProductHandle.Answer({}); }
  void productListReceivedEvent(const std::string& products);
  void productListRequestFailedEvent(const std::string& error) {
    onRequestStoreProductsHandle.Answer({{}, error});
  }
  void restoreTransactionsFailedEvent(const std::string& error) {
    debugInfo("restoreTransactionsFailedEvent: " + error);
  }
  void restoreTransactionsFinishedEvent() { debugInfo("restoreTransactionsFinished"); }
  void paymentQueueUpdatedDownloadsEvent(const std::string& downloads);
  CALLS(AppleIAPPlugin, productPurchaseAwaitingConfirmationEvent, productPurchaseFailed,
        productPurchaseCanelled, productListReceivedEvent, productListRequestFailedEvent,
        restoreTransactionsFailedEvent, restoreTransactionsFinishedEvent, paymentQueueUpdatedDownloadsEvent)

  SETTING(bool, debug, false);  // tells of restored purchases and downloads

 private:
  void debugInfo(const std::string& text) const;
  Awaited<AppleProducts> onRequestStoreProductsHandle;
  Awaited<AppleTransaction> onBuyProductHandle;
};
