/*
 * Answers the native calls "pay" and "handlePurchase" in place of a real store and keeps the
 * unfinished purchases as one JSON array in the preferences. A payment is added to that array and
 * then reported through "purchaseback"; "handlePurchase" takes it out again by its token. Whatever
 * is still in the array when the component is created is reported once more a little later.
 */
#include "features/store/purchases/ScriptedStore.h"

#include "account/payment/GooglePaySDK.h"
#include "features/store/Offers.h"
#include "platform/files/Preferences.h"
#include "platform/system/Device.h"
#include "platform/system/NativeScript.h"

namespace {

const std::string kUnfinished = std::string(store::kOrderKeyPrefix) + "unfinished";

Json Unfinished() {
  // Saved text that does not parse counts as an empty array, so callers can push and loop without
  // a check.
  const Json purchases = Json::TryParse(Preferences::Text(kUnfinished));
  return purchases ? purchases : Json::Array();
}

void Remember(const Json& purchases) {
  Preferences::SetText(kUnfinished, purchases.dump());
  Preferences::Save();
}

void Bring(const Json& purchases) {
  Native::Answer("GooglePaySDK", "purchaseback", Json::Object({{"Purchase", purchases}}).dump());
}

}  // namespace

void ScriptedStore::Created() {
  const std::string owner(GooglePaySDK::kNative);
  NativeScript::Play(owner, "pay", [](const std::vector<std::string>& arguments) {
    const Json sold = Json::Object({{"orderId", Device::NewId()}, {"productId", arguments.at(0)}});
    const Json purchase = Json::Object({{"jsonPurchaseInfo", sold.dump()},
                                        {"signature", "scripted"},
                                        {"token", Device::NewId()},
                                        {"userid", arguments.at(1)}});
    Json purchases = Unfinished();
    purchases.push(purchase);
    // Saved before it is brought, so that a "handlePurchase" that follows at once finds the
    // purchase in the array.
    Remember(purchases);
    Bring(Json::Array({purchase}));
  });
  NativeScript::Play(owner, "handlePurchase", [](const std::vector<std::string>& arguments) {
    Json left = Json::Array();
    for (const Json& purchase : Unfinished()) {
      if (purchase["token"].text() != arguments.at(0)) left.push(purchase);
    }
    Remember(left);
  });
  if (!Unfinished().empty()) After(1, [] { Bring(Unfinished()); });
}

void ScriptedStore::Destroyed() {
  for (const char* method : {"pay", "handlePurchase"})
    NativeScript::Forget(std::string(GooglePaySDK::kNative), method);
}
