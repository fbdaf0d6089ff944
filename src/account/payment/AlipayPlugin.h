#pragma once

#include <optional>

#include "account/NativeBridge.h"

class AlipayPlugin : public NativeBridge<AlipayPlugin> {
 public:
  static constexpr std::string_view kNative = "com.orvel.alipay.AlipayBridge";

  struct PayResult {
    bool Success = false;
    std::string Status, Result, Memo;
  };
  // Pays what the account service has made out. Nothing where Alipay is missing, or answers nonsense.
  OutcomeWait<std::optional<PayResult>> payByAlipay(const std::string& order);
  static std::string getSDKVersion() { return CallNative("getSdkVersion"); }

  void onPayFinished(const std::string& answer);
  CALLS(AlipayPlugin, onPayFinished)

 private:
  Awaited<std::optional<PayResult>> taskComp;
};
