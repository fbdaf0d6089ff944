/*
 * Passes the fields of an order to the native WeChat code and answers the waiting Pay with the
 * code that comes back as text.
 */
#include "account/payment/WechatPayPlugin.h"

#include "platform/values/Text.h"

void WechatPayPlugin::Created() {
  CallNative("InitWechatSDK", Native::kActivity, *AppID);
}

OutcomeWait<int> WechatPayPlugin::Pay(const Json& order) {
  return SDKHandle.Ask([&] {
    CallNative("Pay", order["appid"].text(), order["partnerid"].text(), order["prepayid"].text(),
               order["package"].text(), order["noncestr"].text(), order["timestamp"].text(),
               order["sign"].text());
  });
}

void WechatPayPlugin::PayHandle(const std::string& result) {
  // Only a whole number answers the request: "0" becomes 0, which means paid.
  if (const auto code = Text::Whole(result)) SDKHandle.Answer(static_cast<int>(*code));
}
