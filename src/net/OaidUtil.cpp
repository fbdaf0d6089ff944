/*
 * Fetches the identifier through the native side, in calls that answer with a text. GetOAID only
 * starts the reading: it passes this object's name and the method to call, and the result arrives
 * later in onGetOAID, which stores it and tells the listeners.
 */
#include "net/OaidUtil.h"

#include "core/DebugLog.h"
#include "platform/scene/Stage.h"
#include "platform/system/Log.h"
#include "platform/system/Native.h"
#include "platform/values/Text.h"

namespace {
constexpr std::string_view kName = "OaidUtil";

// A phone without that kit refuses every call.
std::string CallNative(std::string_view method, std::vector<std::string> arguments = {}) {
  // Stays empty when the call fails, which Init and InitCert take for a refusal and GetOAID for
  // -1.
  std::string result;
  Log::Guard("the native side's OAID",
             [&] { result = Native::Call("com.orvel.oaidutil.OaidUtil", method, std::move(arguments)); });
  return result;
}
}  // namespace

OaidUtil& OaidUtil::Instance() {
  static Ref<OaidUtil> instance;
  if (!instance) instance = &Object::Create(std::string(kName)).Add<OaidUtil>();
  return *instance;
}

bool OaidUtil::Init() {
  initSucc = CallNative("Init") == "true";
  if (!initSucc) DebugLog::LogError("OaidUtil 初始化失败");
  return initSucc;
}

bool OaidUtil::InitCert(const std::string& certificate) {
  certSucc = CallNative("InitCert", {certificate}) == "true";
  if (!certSucc) DebugLog::LogError("OaidUtil 初始化证书失败");
  return certSucc;
}

int OaidUtil::GetOAID() {
  int code = static_cast<int>(
      Text::Whole(CallNative("getDeviceIds", {std::string(kName), "onGetOAID"})).value_or(-1));
  DebugLog::Log(fmt::format("OaidUtil 获取 ID 返回码 {}", code));
  return code;
}

void OaidUtil::onGetOAID(const std::string& text) {
  oaid = text;
  // Goes through a copy, so that a listener may change onResult while the loop runs.
  for (const Callback<>& listener : std::vector(onResult)) listener();
}
