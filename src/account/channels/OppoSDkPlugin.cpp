/*
 * Signs the player in through a channel's kit, reports the role and starts payments. Login keeps a
 * callback that onLoginCallback calls once it has split token and ssoid out of the kit's answer.
 * payFromOppo waits on payment_, which the header's PaySuccess, PayFailure and PayCancel answer.
 */
#include "account/channels/OppoSDkPlugin.h"

#include "account/PluginConnect.h"
#include "core/DebugLog.h"
#include "core/GameClient.h"
#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "ui/framework/UISystem.h"
#include "ui/kit/boxes/GeneralBoxes.h"

namespace {

constexpr int kMinorMayNotPlay = 100018;

}  // namespace

void OppoSDkPlugin::Init() {
  // inited turns true only when the kit answers "success", so a failed start can be tried again.
  if (inited) return DebugLog::Log("OppoSDkPlugin 重复调用初始化方法");
  Native::Call(Native::kActivity, "Init");
}

void OppoSDkPlugin::onInitCallback(const std::string& result) {
  if (result == "success") inited = true;
  DebugLog::Log(fmt::format("OppoSDkPlugin Init {}", result));
}

void OppoSDkPlugin::Login(Told signedIn) {
  // Emptied first, so that a failed sign-in leaves nothing of the previous player here.
  token.clear();
  ssoid.clear();
  mSucLoginCallBack = std::move(signedIn);
  CallNative("sdkDoLoign");
}

Task<> OppoSDkPlugin::onLoginCallback(std::string answer) {
  const Json response = bridge::Read(answer);
  const std::string message = response["msg"].text();
  if (!response["success"].flag()) {
    // Other failures end quietly: no box, and the sign-in callback is not called.
    if (response["code"].integer() != kMinorMayNotPlay) co_return;
    co_await AlphaBox::Tell("AntiDulgenrence_OPPO_1");
    GameClient::Instance().Logout();
    UISystem::OnLoadOK();
    co_return;
  }
  const std::size_t bar = message.find('|');
  if (bar == message.npos) co_return DebugLog::LogWarning("OppoSDkPlugin: the login tells no player");
  token = message.substr(0, bar);
  // For "abc|42|x" the first bar is at 3 and the next at 6, so 6 - 3 - 1 = 2 characters give "42".
  // Without a second bar the count becomes huge and substr simply takes the rest.
  ssoid = message.substr(bar + 1, message.find('|', bar + 1) - bar - 1);
  mSucLoginCallBack(ssoid);
}

void OppoSDkPlugin::sendUserInfoToOppo() {
  const UserInfo& player = *UserData::Info();
  const GameServerItem& server = PluginConnect::Instance().m_currentServer();
  CallNative("sendRoleInfo", player.UID(), player.UserName(), player.Level(), server.gsId(), server.gsName(),
             "1");
}

void OppoSDkPlugin::sendRoleInfoSuccess() {
  DebugLog::Log("OppoSDkPlugin sendRoleInfoSuccess");
}

OutcomeWait<Payment> OppoSDkPlugin::payFromOppo(const std::string& amount, const std::string& name,
                                                const std::string& description, const std::string& payId) {
  return payment_.Ask([&] {
    // The two parts are joined as they are, so the base address must bring its own closing slash.
    CallNative("doPay", amount, name, description, payId,
               *GameClient::Instance().m_strPassPortLoginURL + "oppoNotify.do");
  });
}

void OppoSDkPlugin::Logout(Told left) {
  mSucLogOutCallBack = std::move(left);
  CallNative("logout");
}
