/*
 * Hands an order to the native Alipay bridge and gives its answer to whoever awaits payByAlipay;
 * the bridge calls onPayFinished by name.
 */
#include "account/payment/AlipayPlugin.h"

#include "core/DebugLog.h"

OutcomeWait<std::optional<AlipayPlugin::PayResult>> AlipayPlugin::payByAlipay(const std::string& order) {
  return taskComp.Ask([&] {
    // Answered at once, since no callback would come to end the wait.
    if (!IsThere()) return taskComp.Answer({});
    CallNative("pay", order, object().name(), "onPayFinished");
  });
}

void AlipayPlugin::onPayFinished(const std::string& answer) {
  const Json result = bridge::Read(answer);
  DebugLog::Log("AlipayPlugin onPayFinished " + result["status"].text());
  if (result.empty()) return taskComp.Answer({});
  taskComp.Answer(PayResult{result["success"].flag(), result["status"].text(), result["result"].text(),
                            result["memo"].text()});
}
