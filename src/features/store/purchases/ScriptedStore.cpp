#include "features/store/purchases/ScriptedStore.h"

#include "account/payment/GooglePaySDK.h"
#include "platform/system/Device.h"
#include "platform/system/NativeScript.h"

void ScriptedStore::Created() {
  NativeScript::Play(
      std::string(GooglePaySDK::kNative), "pay", [](const std::vector<std::string>& arguments) {
        const Json sold = Json::Object({{"orderId", Device::NewId()}, {"productId", arguments.at(0)}});
        const Json purchase = Json::Object({{"jsonPurchaseInfo", sold.dump()},
                                            {"signature", "scripted"},
                                            {"token", Device::NewId()},
                                            {"userid", arguments.at(1)}});
        Native::Answer("GooglePaySDK", "purchaseback",
                       Json::Object({{"Purchase", Json::Array({purchase})}}).dump());
      });
}

void ScriptedStore::Destroyed() {
  NativeScript::Forget(std::string(GooglePaySDK::kNative), "pay");
}
