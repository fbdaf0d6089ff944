#pragma once

#include <optional>
#include <vector>

#include "account/NativeBridge.h"
#include "data/static/Record.h"

// What the store of a phone's maker tells of a purchase.
class PurchaseResult : public Record {
 public:
  using Record::Record;
  std::string purchaseToken() const { return Text("purchaseToken"); }  // a secret
  std::string orderId() const { return Text("orderId"); }
  std::string productName() const { return Text("productName"); }
  std::string developerPayload() const { return Text("developerPayload"); }
};

// Without a record the text says why.
struct MakerPurchase {
  std::optional<PurchaseResult> record;
  std::string text;
};

// The kits of phone makers, Huawei and Honor, are alike: they belong to the application's own screen, sign
// the player in, and have a store where a purchase lasts until it is consumed.
template <class T>
class MakerBridge : public NativeBridge<T> {
 public:
  static constexpr std::string_view kNative = Native::kActivity;
  using Told = Callback<const std::string&>;

 protected:
  Told mSucLoginCallBack, mSucLogOutCallBack;
  Awaited<bool> PullHandle;
  Awaited<MakerPurchase> onPurchasedCallback;
  Awaited<std::vector<std::string>> PurchaseDataList;

  void Purchased(const std::string& text, std::string_view unknown) {
    PurchaseResult record(Json::TryParse(text));
    if (record.purchaseToken().empty()) return onPurchasedCallback.Answer({{}, std::string(unknown)});
    onPurchasedCallback.Answer({std::move(record), text});
  }
};
