/*
 * Connects the game to a kit that serves many channels: sign-in, exit, role reports and payment.
 * Requests go out through CallNative, and answers return to the on... methods, which run the kept
 * callback or settle payment_. Two JSON objects are shared state: m_Role, refreshed by SetRoleInfo
 * before each report and payment, and m_Order, which SetOrderInfo must fill before Pay sends it.
 */
#include "account/channels/QuickEventHandle.h"

#include "account/PluginConnect.h"
#include "core/DebugLog.h"
#include "core/GameClient.h"
#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "platform/values/Text.h"

namespace {

constexpr int kRealName = 105, kMinors = 106;  // functions of the kit

// The kit insists on them, and nobody reads them.
constexpr std::pair<std::string_view, std::string_view> kFixedRole[] = {
    {"gameRoleBalance", "0"},  {"vipLevel", "1"},       {"roleCreateTime", "roleCreateTime"},
    {"gameRoleGender", "男"},  {"gameRolePower", "38"}, {"partyId", "1100"},
    {"professionId", "11"},    {"profession", "法师"},  {"partyRoleId", "1"},
    {"partyRoleName", "帮主"}, {"friendlist", "无"},
};

}  // namespace

void QuickEventHandle::Init() {
  // The listener is named before the start, so that the answer to "init" already has an object to
  // go to.
  CallNative("setListener", object().name());
  CallNative("init");
}

void QuickEventHandle::onInitSuccess() {
  DebugLog::Log("QuickEventHandle onInitSuccess");
}

void QuickEventHandle::LogFailure(std::string_view what, const std::string& answer) {
  DebugLog::LogWarning(
      fmt::format("QuickEventHandle {} failed: {}", what, bridge::Read(answer)["errmsg"].text()));
}

// Signing in and out.

void QuickEventHandle::Login(Callback<const std::string&> signedIn) {
  loginCallback = std::move(signedIn);
  CallNative("login");
}

void QuickEventHandle::onLoginSuccess(const std::string& answer) {
  const Json player = bridge::Read(answer);
  // An answer that nobody waits for, or one without a uid, is ignored; the checks on the player's
  // name and age are then not asked for either.
  if (!loginCallback || player["uid"].text().empty()) return;
  // The caller gets one JSON text. The channel comes from the kit as text and is turned into a
  // number: "24" becomes 24, and "abc", which is no whole number, becomes 0.
  loginCallback(Json::Object({{"uid", player["uid"].text()},
                              {"userToken", player["token"].text()},
                              {"channel", Text::Whole(CallNative("channelType")).value_or(0)}})
                    .dump());
  PreventionOfAddiction();
}

void QuickEventHandle::PreventionOfAddiction() {
  CallNative("callFunction", kRealName);
  CallNative("callFunction", kMinors);
}

void QuickEventHandle::onSwitchAccountSuccess() {
  // The game only logs out; the player then signs in anew.
  GameClient::Instance().Logout();
}

void QuickEventHandle::Exit(Callback<> agreed) {
  exitCallback = std::move(agreed);
  CallNative("exit");
}

void QuickEventHandle::onExitSuccess() {
  CallNative("exitGame");
  exitCallback();
}

// The role.

void QuickEventHandle::SetRoleInfo() {
  // The fixed values go in first and the real ones after them, so a key that stood in both would
  // end with the real value.
  for (const auto& [name, value] : kFixedRole) m_Role.set(name, value);
  const GameServerItem& server = PluginConnect::Instance().m_currentServer();
  const UserInfo* player = UserData::Info().get();
  // The player may be missing, as before the game's data has come, hence the test before each use.
  if (player) {
    m_Role.set("gameRoleID", player->UID());
    m_Role.set("gameRoleName", player->NickName());
    m_Role.set("gameRoleLevel", fmt::to_string(player->Level()));
    m_Role.set("partyName", "");
  }
  if (player && server) {
    m_Role.set("serverID", server.gsId());
    m_Role.set("serverName", server.gsName());
    return;
  }
  m_Role.set("gameRoleLevel", "1");
  m_Role.set("gameRoleName", "钱多多");
  m_Role.set("partyName", "同济会");
  m_Role.set("serverName", "火星服务器");
}

void QuickEventHandle::Report(std::string_view occasion) {
  SetRoleInfo();
  CallNative(occasion, m_Role.dump());
}

void QuickEventHandle::onEnterGame() {
  Report("enterGame");
  PreventionOfAddiction();
}
void QuickEventHandle::onCreatRole() {
  Report("createRole");
}
void QuickEventHandle::onUpdateRoleInfo() {
  Report("updateRole");
}

// Payment.

void QuickEventHandle::SetOrderInfo(const std::string& goodsId, const std::string& goodsName, double amount,
                                    int count, const std::string& orderId, const std::string& extra) {
  // The whole object is replaced, so nothing of an earlier order stays. The amount is sent as the
  // caller gives it and is not worked out from price and count.
  m_Order = Json::Object({{"goodsID", goodsId},
                          {"goodsName", goodsName},
                          {"goodsDesc", ""},
                          {"quantifier", ""},
                          {"cpOrderID", orderId},
                          {"extrasParams", extra},
                          {"price", 0.1f},  // of one, which the kit wants and does not use
                          {"amount", amount},
                          {"count", count}});
}

OutcomeWait<Payment> QuickEventHandle::Pay() {
  // Refreshed here because level or server may have changed since the last report.
  SetRoleInfo();
  return payment_.Ask([&] { CallNative("pay", m_Order.dump(), m_Role.dump()); });
}
