#pragma once

#include "account/NativeBridge.h"

class WechatPayPlugin : public NativeBridge<WechatPayPlugin> {
 public:
  static constexpr std::string_view kNative = "com.orvel.wechatpay.WeChatPay";

  void Created() override;
  OutcomeWait<int> Pay(const Json& order);  // as the account service has made it out; 0 when it was paid
  void PayHandle(const std::string& result);
  CALLS(WechatPayPlugin, PayHandle)

  SETTING(std::string, AppID, {});

 private:
  Awaited<int> SDKHandle;
};
