/*
 * Passes store requests to the native side and turns its text answers into typed results. Product
 * lists and purchases each have one pending wait, which the matching event answers. A paid
 * transaction that nobody awaits goes to the registered handlers instead.
 */
#include "account/payment/AppleIAPPlugin.h"

#include "core/DebugLog.h"
#include "platform/values/Text.h"
#include "ui/framework/UISystem.h"

void AppleIAPPlugin::Init() {
  // With automatic confirmation off, a purchase remains pending until FinishPendingTransaction
  // names it.
  CallNative("setAutoConfirmTransactions", false);
  CallNative("sendTransactionUpdates", false);
  CallNative("listen", object().name());
}

void AppleIAPPlugin::Destroyed() {
  if (IsThere()) CallNative("listen", "");
}

// The ids "a" and "b" go out as "a,b", so an id must not contain a comma itself.
OutcomeWait<AppleProducts> AppleIAPPlugin::RequestStoreProducts(const std::vector<std::string>& productIds) {
  return onRequestStoreProductsHandle.Ask(
      [&] { CallNative("requestProducts", fmt::format("{}", fmt::join(productIds, ","))); });
}

void AppleIAPPlugin::productListReceivedEvent(const std::string& products) {
  AppleProducts answer{{}, "success"};
  for (Json product : Json::TryParse(products)) answer.products.emplace_back(std::move(product));
  onRequestStoreProductsHandle.Answer(std::move(answer));
}

OutcomeWait<AppleTransaction> AppleIAPPlugin::BuyProductWithIdentifier(const std::string& productId,
                                                                       int quantity) {
  return onBuyProductHandle.Ask([&] { CallNative("purchase", productId, quantity); });
}

void AppleIAPPlugin::productPurchaseAwaitingConfirmationEvent(const std::string& text) {
  const AppleTransaction transaction(Json::TryParse(text));
  DebugLog::Log("productPurchaseAwaitingConfirmationEvent: " + transaction.productId());
  // A waiting purchase is answered even with an empty transaction, or its wait would not end; the
  // handlers below hear only of a real one.
  if (onBuyProductHandle) return onBuyProductHandle.Answer(transaction);
  if (!transaction) return;
  // Loops over a copy, so a handler may add or remove handlers while it runs.
  for (const auto& handler : std::vector(onAwaitingConfirmationHandle)) handler(transaction);
}

void AppleIAPPlugin::FinishPendingTransaction(const std::string& transactionId) {
  DebugLog::Log("FinishPendingTransaction: " + transactionId);
  CallNative("finishTransaction", transactionId);
}

void AppleIAPPlugin::paymentQueueUpdatedDownloadsEvent(const std::string& downloads) {
  std::string text = "paymentQueueUpdatedDownloadsEvent: ";
  for (Json download : Json::TryParse(downloads)) text += download.text() + "\n";
  debugInfo(text);
}

void AppleIAPPlugin::debugInfo(const std::string& text) const {
  if (debug) UISystem::PopupMsg(text);
}
