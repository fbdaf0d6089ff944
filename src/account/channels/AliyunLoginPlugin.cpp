/*
 * Gets a one-touch sign-in token from the native plugin and hands it to whoever awaits
 * CallAliAutoLogin. The native side answers through the handlers, which all end in mLoginHandle.
 */
#include "account/channels/AliyunLoginPlugin.h"

#include "core/DebugLog.h"
#include "core/LanguageSystem.h"
#include "ui/framework/UISystem.h"

namespace {

constexpr std::string_view kNoToken = "-1", kNoPage = "-2";

// Looks for a translated text first. Code "7" with message "x" looks up "aliyun_dynps_errcode_7"
// and, if that is missing or empty, gives "7:x"; without a code or a message the raw text is
// returned.
std::string Explain(const std::string& failure) {
  const Json told = bridge::Read(failure);
  const std::string code = told["code"].text(), message = told["msg"].text();
  if (code.empty() || message.empty()) return failure;
  const std::string* known = LanguageSystem::Instance().IDTable().GetUIString("aliyun_dynps_errcode_" + code);
  return known && !known->empty() ? *known : fmt::format("{}:{}", code, message);
}

}  // namespace

OutcomeWait<std::string> AliyunLoginPlugin::CallAliAutoLogin() {
  return mLoginHandle.Ask([&] {
    if (!IsThere()) return mLoginHandle.Answer(std::string(kNoToken));
    CallNative("AutoLogin", Native::kActivity, *key_Android);
  });
}

void AliyunLoginPlugin::LoginHandleFailed(const std::string& failure) {
  if (!failure.empty()) UISystem::PopupMsg(Explain(failure));
  mLoginHandle.Answer({});
}

// "-2" is turned into "-1", so the caller has a single value to check for a missing token; other
// answers pass unchanged.
void AliyunLoginPlugin::IosLoginHandle(const std::string& answer) {
  if (answer == kNoToken) DebugLog::Log("一键登录初始化失败");
  if (answer == kNoPage) DebugLog::Log("一键登录授权页面拉起失败or Token获取失败");
  mLoginHandle.Answer(answer == kNoPage ? std::string(kNoToken) : answer);
}
