/*
 * Forwards the client's sign-in, role reports and leaving to the kit that matches the build's
 * sign-in platform. CurrentKit picks a row of function pointers from a table and the public
 * methods call through that row, so another channel needs a row and no change to them. A login
 * parks its callback in logincb; the kit's answer, or the fixed one of a test build, comes back
 * through OnLogin, which keeps it in PluginInfo and hands it on. UC's kit signs in only after it
 * has reported itself ready, so there initSDK has to come first.
 */
#include "account/PluginConnect.h"

#include "account/channels/FacebookSDK.h"
#include "account/channels/HonorSDKPlugin.h"
#include "account/channels/HuaWeiSDKPlugin.h"
#include "account/channels/OppoSDkPlugin.h"
#include "account/channels/QuickEventHandle.h"
#include "account/channels/UCGameSdk.h"
#include "core/GameClient.h"
#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "data/player/UserSettings.h"
#include "net/ADTraceServiceController.h"
#include "platform/scene/Stage.h"

using AuthPlatform = GameClient::AuthPlatform;

namespace {

void ForgetServer() {
  UserSettings::CachedAccounts::SaveGSID("");
}
void LeaveAccount() {
  GameClient::Instance().Logout();
}
void ForgetServerAndAccount() {
  ForgetServer();
  LeaveAccount();
}
void LeaveGame() {
  ForgetServer();
  Stage::Quit();
}

// Needs the player's data to be loaded, since it dereferences UserData::Info(). The whole role is
// sent each time, which is why one function serves both entering the game and levelling up.
void TellUcOfRole() {
  const GameServerItem& server = PluginConnect::Instance().m_currentServer();
  const UserInfo& player = *UserData::Info();
  UCGameSdk::Instance().submitRoleData(server.gsId(), server.gsName(), player.UID(), player.UserName(),
                                       player.Level(), player.LoginTimes());
}
void TellOppoOfRole() {
  OppoSDkPlugin::Instance().sendUserInfoToOppo();
}

// The default of the hooks, so that callers can run them without asking whether a kit has filled
// them in.
void Nothing() {}

}  // namespace

// What each kit does for the hub.
struct PluginConnect::Kit {
  // A row that leaves this out, as AppleID does, counts as not there: initSDK passes it over and
  // Login returns false.
  bool (*isThere)() = [] { return false; };
  void (*start)() = Nothing;
  // Has no harmless default. Login calls it only after isThere has said yes, so a row that sets
  // isThere must set this too.
  void (*login)(Callback<const std::string&> signedIn) = nullptr;
  void (*createRole)() = Nothing;
  void (*enterGame)() = Nothing;
  void (*levelUp)() = Nothing;
  void (*quit)() = Nothing;
  void (*logout)() = Nothing;
  // True when the kit shows its own question before leaving; QuitByDialog goes through such kits
  // alone.
  bool asksToQuit = false;
};

const PluginConnect::Kit* PluginConnect::CurrentKit() {
  // Shared by two platforms below, and declared before the table because the table copies it.
  static const Kit quick{.isThere = QuickEventHandle::IsThere,
                         .start = [] { QuickEventHandle::Instance().Init(); },
                         .login = [](auto signedIn) { QuickEventHandle::Instance().Login(signedIn); },
                         .createRole = [] { QuickEventHandle::Instance().onCreatRole(); },
                         .enterGame = [] { QuickEventHandle::Instance().onEnterGame(); },
                         .quit = [] { QuickEventHandle::Instance().Exit([] { ForgetServer(); }); },
                         .logout = [] { QuickEventHandle::Instance().Logout(); },
                         .asksToQuit = true};
  static const std::map<AuthPlatform, Kit> kits{
      {AuthPlatform::UCGame,
       {.isThere = UCGameSdk::IsThere,
        .start =
            [] {
              PluginConnect& hub = Instance();
              UCGameSdk::Instance().initSDK(false, hub.ucGameId, true, true, 1,
                                            {&hub, &PluginConnect::OnUcReady});
            },
        .login =
            [](auto) {
              // Before the kit is ready nothing happens here. The callback already waits in
              // logincb, and OnUcReady starts the login later. The argument is ignored because
              // LoginToUc passes OnLogin itself.
              if (Instance().SDKinit) Instance().LoginToUc();
            },
        .enterGame = TellUcOfRole,
        .levelUp = TellUcOfRole,
        .quit = [] { UCGameSdk::Instance().exitSDK([](auto&) { LeaveGame(); }); },
        .logout = [] { UCGameSdk::Instance().logout(); },
        .asksToQuit = true}},
      {AuthPlatform::ANDROID_OPPOSDK,
       {.isThere = OppoSDkPlugin::IsThere,
        .start = [] { OppoSDkPlugin::Instance().Init(); },
        .login = [](auto signedIn) { OppoSDkPlugin::Instance().Login(signedIn); },
        .enterGame = TellOppoOfRole,
        .levelUp = TellOppoOfRole,
        .quit = [] { OppoSDkPlugin::Instance().Logout([](auto&) { LeaveGame(); }); },
        .asksToQuit = true}},
      {AuthPlatform::ANDROID_QUICK, quick},
      {AuthPlatform::ANDROID_QUICK_Mi, quick},
      {AuthPlatform::ANDROID_HUAWEI,
       {.isThere = HuaWeiSDKPlugin::IsThere,
        .start = [] { HuaWeiSDKPlugin::Instance().init(); },
        .login = [](auto signedIn) { HuaWeiSDKPlugin::Instance().Login(signedIn); },
        .enterGame = [] { HuaWeiSDKPlugin::Instance().savePlayerInfo(); },
        .quit = LeaveAccount}},
      {AuthPlatform::Honor,
       {.isThere = HonorSDKPlugin::IsThere,
        .start = [] { HonorSDKPlugin::Instance().Init(); },
        .login = [](auto signedIn) { HonorSDKPlugin::Instance().Login(signedIn); },
        .enterGame = [] { HonorSDKPlugin::Instance().ReportUserGameInfoData(); },
        .quit = [] { HonorSDKPlugin::Instance().SignOut([](auto&) { LeaveAccount(); }); },
        .asksToQuit = true}},
      {AuthPlatform::Facebook,
       {.isThere = FacebookSDK::IsThere,
        .start = [] { FacebookSDK::Instance().Init(); },
        .login = [](auto signedIn) { FacebookSDK::Instance().loginFacebook(signedIn); },
        .quit =
            [] {
              FacebookSDK::Instance().LogOut();
              ForgetServerAndAccount();
            }}},
      {AuthPlatform::AppleID, {.quit = ForgetServerAndAccount}},
  };
  // A platform without a row gives null, which the callers take as having no channel.
  const auto kit = kits.find(*GameClient::Instance().m_eAuthPlatforms);
  return kit == kits.end() ? nullptr : &kit->second;
}

void PluginConnect::initSDK() {
  ADTraceServiceController::Init(*GameClient::Instance().m_strADTraceURL);
  if (const Kit* kit = CurrentKit(); kit && kit->isThere())
    Log::Guard("starting the channel's kit", kit->start);
}

// Signing in.

bool PluginConnect::Login(Callback<const std::string&> answered) {
  // Cleared first, so that a login that fails or is never answered does not leave the previous
  // player's answer behind.
  PluginInfo.clear();
  const std::string test = TestLogin();
  const Kit* kit = CurrentKit();
  // A test answer goes ahead even where the kit is missing; without one, the kit has to be on the
  // device.
  if (test.empty() && (!kit || !kit->isThere())) return false;
  // Must be set before the kit is called: UC's kit may become ready later and looks here for a
  // waiting login. A second Login replaces the callback of the first.
  logincb = std::move(answered);
  // Both ways end in OnLogin, so a test answer is kept and delivered just as a real one is.
  if (test.empty())
    kit->login({this, &PluginConnect::OnLogin});
  else
    After(0, [this, test] { OnLogin(test); });
  return true;
}

std::string PluginConnect::TestLogin() const {
  if (!isNativeTest) return {};
  switch (*GameClient::Instance().m_eAuthPlatforms) {
    case AuthPlatform::ANDROID_OPPOSDK:
      return nativeTestOppoSsoid;
    case AuthPlatform::UCGame:
      return nativeTestUcSid;
    case AuthPlatform::ANDROID_QUICK:
    case AuthPlatform::ANDROID_QUICK_Mi:
      return nativeTestQuickLogin;
    default:
      return {};
  }
}

void PluginConnect::OnUcReady() {
  SDKinit = true;
  // Without a waiting login the kit is only marked as ready, and the next Login goes straight to
  // it.
  if (logincb) LoginToUc();
}
void PluginConnect::LoginToUc() {
  UCGameSdk::Instance().login({this, &PluginConnect::OnLogin});
}

void PluginConnect::OnLogin(const std::string& answer) {
  // The callback stays in logincb after an empty answer, so a later one can still complete the
  // same login.
  if (answer.empty()) return;  // it tells no player
  PluginInfo = answer;
  // The field is emptied before the callback runs. If the callback starts another Login, the new
  // callback is then not wiped out.
  std::exchange(logincb, nullptr)(answer);
}

// In the game. What the kit is told there keeps nobody from playing.

void PluginConnect::EnterGame() {
  if (std::exchange(hasLogin, true)) return;
  // The flag is used up here, so a new hero is reported through createRole in place of enterGame,
  // not in addition to it.
  const bool created = std::exchange(isCreateRole, false);
  if (const Kit* kit = CurrentKit())
    Log::Guard("telling the channel of the player", created ? kit->createRole : kit->enterGame);
}

void PluginConnect::LevelUp() {
  if (const Kit* kit = CurrentKit()) Log::Guard("telling the channel of the player's level", kit->levelUp);
}

// Leaving.

bool PluginConnect::QuitGame() {
  const Kit* kit = CurrentKit();
  return kit && Log::Guard("leaving through the channel", kit->quit);
}
bool PluginConnect::QuitByDialog() {
  const Kit* kit = CurrentKit();
  // The order matters: a kit that does not ask must not be told to quit, because the client is
  // still to put the question itself.
  return kit && kit->asksToQuit && QuitGame();
}
void PluginConnect::LoginOut() {
  // The kit signs out before the client does, and its result is not looked at: the player leaves
  // his account either way.
  if (const Kit* kit = CurrentKit()) Log::Guard("signing out of the channel", kit->logout);
  LeaveAccount();
}

void PluginConnect::SetCurrentServer(GameServerItem server) {
  currentServer_ = std::move(server);
  // Reads the id from the member, since the parameter has been moved from by now.
  UserSettings::CachedAccounts::SaveGSID(currentServer_.gsId());
}
