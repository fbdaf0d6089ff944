/*
 * Signs in with Apple and remembers the user's id for as long as the plugin lives. Login answers
 * at once from that id or for an old system; otherwise it parks the callback until
 * OnLoginCallBack.
 */
#include "account/channels/AppleLoginPlugin.h"

#include "core/DebugLog.h"
#include "platform/values/Text.h"

namespace {

constexpr int kOldestSystem = 13;

}  // namespace

void AppleLoginPlugin::Login(Callback<int, const std::string&> answered) {
  if (!answered) return;
  if (!UserID.empty()) return answered(0, UserID);
  if (!JudgeIosVersion()) return answered(2, {});
  LoginHandle = std::move(answered);
  CallNative("login", object().name(), "OnLoginCallBack");
}

// Whether the system, such as "iOS 13.4", is new enough.
bool AppleLoginPlugin::JudgeIosVersion() const {
  // "iOS 13.4" is cut to "iOS 13" and then to "13". If only digits are left, npos + 1 wraps to 0
  // and nothing is removed; without a number the version counts as 0, too old.
  std::string_view major = std::string_view(system).substr(0, system.find('.'));
  major.remove_prefix(major.find_last_not_of("0123456789") + 1);
  return Text::Whole(major).value_or(0) >= kOldestSystem;
}

void AppleLoginPlugin::OnLoginCallBack(const std::string& answer) {
  const Json told = bridge::Read(answer);
  // Emptied before it is called, so that a callback which starts another Login does not lose its
  // new handler.
  const auto handle = std::exchange(LoginHandle, nullptr);
  UserID = told["userid"].text();
  std::string error = told["error"].text();
  if (error.empty() && !UserID.empty()) return handle(0, UserID);
  // A failed answer must leave no id behind, or the next Login would report success from it.
  UserID.clear();
  DebugLog::Log("获取Apple ID失败： " + error);
  handle(1, error);
}
