/*
 * Reports game events to the ad-trace service as JSON, and does so only when the game name matches
 * one edition. At the start it first tries to get the phone's OAID, which takes a certificate that
 * the bridge accepts. The launch event waits for the bridge's result, or goes out at once without
 * an OAID if the bridge or certificate fails. Launch events are repeated after failures, while
 * other callers of the send method get a single attempt.
 */
#include "net/ADTraceServiceController.h"

#include "core/GameClient.h"
#include "net/OaidUtil.h"
#include "platform/files/Files.h"
#include "platform/system/Device.h"

namespace {

constexpr std::string_view kCertificateFile = "oaid.cer";
const RestServiceClient client(30);

// The pauses between repeats: 1 s, 60 s, 120 s, 240 s and so on.
class Pause {
 public:
  // Hands out the current pause and prepares the next: 1 becomes max(2, 60) = 60, and from there
  // it doubles without a ceiling.
  Seconds Next() { return Seconds(std::exchange(next_, std::max(2 * next_, 60.0))); }

 private:
  double next_ = 1;
};

// The tasks below go on until they succeed, or the client ends.

Task<> sendLaunchEventUtilSuccess(GameClient&) {
  for (Pause pause;;) {
    auto answer = co_await ADTraceServiceController::sendGameDeviceEvent(
        ADTraceServiceController::GameEVTypeLaunch, "");
    // An empty optional means tracing is off, so repeating is pointless. A failed response is a
    // value too, and leads to another round.
    if (!answer) co_return;
    co_await pause.Next();
    if (*answer) co_return;
  }
}

Task<std::string> getOAIDCertUntilSuccess(GameClient&) {
  for (Pause pause;;) {
    auto answer = co_await client.PostJson(ADTraceServiceController::ServerHost + "/device/oaid-cert", {},
                                           Json::Object({{"bundleId", Device::Package()}}));
    if (answer) {
      std::string certificate = answer.data().text();
      // An empty certificate is not stored, so the next start asks for one again. It still ends
      // the loop, and the caller's InitCert decides what follows.
      if (!certificate.empty()) Files::Write(kCertificateFile, certificate);
      co_return certificate;
    }
    co_await pause.Next();
  }
}

Task<> startTaskLaunchForAndroid(GameClient& owner) {
  OaidUtil& bridge = OaidUtil::Instance();
  if (bridge.Init()) {
    std::string certificate = Files::Read(kCertificateFile).value_or("");
    // A stored certificate spares the request; one that the bridge refuses is replaced by a new
    // one.
    if (certificate.empty() || !bridge.InitCert(certificate)) {
      certificate = co_await getOAIDCertUntilSuccess(owner);
    }
    if (bridge.InitCert(certificate)) {
      // Registered before the OAID is asked for, so that a result arriving at once is not missed.
      bridge.onResult.push_back({&owner, [&owner] { sendLaunchEventUtilSuccess(owner); }});
      bridge.GetOAID();
      co_return;
    }
  }
  sendLaunchEventUtilSuccess(owner);
}

}  // namespace

std::string ADTraceServiceController::ServerHost;

bool ADTraceServiceController::isADTraceOn() {
  return *GameClient::Instance().m_strGameName == "MIRVANE-ANDROID-CHS-TAPTAP";
}

void ADTraceServiceController::Init(std::string host) {
  // Set before the launch task starts, because its requests build their addresses from it.
  ServerHost = RestServiceClient::HostOf(std::move(host));
  if (isADTraceOn()) startTaskLaunchForAndroid(GameClient::Instance());
}

Task<std::optional<RestServiceClient::Response>> ADTraceServiceController::sendGameDeviceEvent(
    std::string_view eventType, std::string eventParam) {
  if (!isADTraceOn()) co_return std::nullopt;
  const OaidUtil& bridge = OaidUtil::Instance();
  co_return co_await client.PostJson(
      ServerHost + "/device/event", {},
      Json::Object({{"eventType", eventType},
                    {"eventParam", eventParam},
                    {"deviceType", "android"},
                    {"deviceModel", Device::Model()},
                    {"osVersion", Device::System()},
                    {"oaid", bridge.ready() ? Json(bridge.oaid) : Json(nullptr)},
                    {"deviceUniqueId", Device::Id()},
                    {"gameName", *GameClient::Instance().m_strGameName},
                    {"imei", nullptr},
                    {"idfa", nullptr},
                    {"idfaMD5", nullptr},
                    {"caid", nullptr},
                    {"androidId", nullptr}}));
}
