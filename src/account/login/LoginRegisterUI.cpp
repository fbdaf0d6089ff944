/*
 * Runs the title window from its opening to the main interface. Prepare goes through consent, logo
 * and version check, then starts a channel login or uses a saved passport; otherwise a click opens
 * the login box. Both the saved passport and the login box end in OnLoginGameServer, which leads
 * to the nickname window or into the game. The flags prepared and outdated and the counter
 * enteringGame decide what a click may do, and Invite shows or hides the hint that asks for one.
 */
#include "account/login/LoginRegisterUI.h"

#include "account/Edition.h"
#include "account/PassportServer.h"
#include "account/PluginConnect.h"
#include "account/UserAntindulgence.h"
#include "account/UserPassportData.h"
#include "account/login/AppVersionCheckController.h"
#include "account/login/LoginMainMessagebox.h"
#include "account/login/LoginMsg_YYB.h"
#include "account/login/LoginPersonalConcealBox.h"
#include "account/login/SetNickInterface.h"
#include "account/login/UpdateMessagebox.h"
#include "core/AudioSystem.h"
#include "core/GameClient.h"
#include "core/ResourceSystem.h"
#include "data/static/SeasonDataBase.h"
#include "net/ADTraceServiceController.h"
#include "net/HttpUtility.h"
#include "net/Loading.h"
#include "platform/files/Preferences.h"
#include "platform/scene/Stage.h"
#include "platform/system/Device.h"
#include "ui/framework/UISystem.h"
#include "ui/kit/boxes/CommonRole.h"
#include "ui/kit/boxes/GeneralMessageBoxController.h"
#include "ui/kit/boxes/NoticeUI.h"
#include "ui/kit/common/Common.h"

namespace {

constexpr const char* kConsent = "PersonalConceal";
constexpr const char* kCheckFailed = "检查更新失败\n(请尽快将此文字加入多语言表)";

const GameClient& Client() {
  return GameClient::Instance();
}
bool SignsInThroughChannel() {
  return Edition::Speaks("chs") && Edition::HasChannel();
}

// A page of the web, or nothing.
std::string Link(std::size_t number) {
  const std::vector<std::string>& links = Client().m_links;
  // A number beyond the list or an entry that is no web address gives an empty text: OnLoad hides
  // that button and OpenLink does nothing.
  return number < links.size() && HttpUtility::IsWebAddress(links[number]) ? links[number] : "";
}

}  // namespace

// An attempt to enter the game, for as long as one of these lives.
class LoginRegisterUI::Entering {
 public:
  explicit Entering(LoginRegisterUI* window) : window_(window) {
    // A count and not a flag, because attempts overlap: LoginWithPassport holds one while
    // OnLoginGameServer starts UpdateAndEnterMainInterface, so it goes from 1 to 2 and back. The
    // hint returns only when it reaches 0.
    ++window->enteringGame;
    window->Invite(false);
  }
  Entering(const Entering&) = delete;
  Entering& operator=(const Entering&) = delete;
  ~Entering() {
    // The window may be gone before the attempt ends; then the counter must not be touched.
    if (!window_ || window_->destroyed || --window_->enteringGame > 0) return;
    // An exception that leaves a destructor ends the program, so the call is guarded. A window
    // covered by another is not invited here; OnRefresh can do that later.
    if (window_->isTopWindow()) Log::Guard("the end of a login", [this] { window_->Invite(true); });
  }

 private:
  Ref<LoginRegisterUI> window_;
};

void LoginRegisterUI::OnLoad(Navigation& navigation) {
  navigation.startTransferEffect = false;
  label_version->text =
      fmt::format("ver: {} Build: {}", *Client().m_strGameVersion, *Client().m_strBuildTime);
  for (std::size_t i = 0; i < m_links.size(); ++i) m_links[i]->Show(!Link(i).empty());
  ResourceSystem::LoadAsync<Clip>(
      "Sound/bgm_main", [](std::shared_ptr<const Clip> clip) { AudioSystem::PlayBGM(std::move(clip)); });
  ShowBanner();
  Prepare();
}

Task<> LoginRegisterUI::ShowBanner() {
  if (bannerUrl.empty()) {
    constexpr std::string_view kVersion = "nbapi.php?do=GetVersion";
    std::string address = *Client().m_strVersionCheckURL;
    // The version address ends in the request for the version, so that part is cut off and the
    // banner's request is put in its place. An address without it is used whole.
    if (const std::size_t at = address.find(kVersion); at != address.npos) address.erase(at, kVersion.size());
    const auto answer = co_await GameServer::Request(address + "nbapi.php?do=GetLoginBannerUrl");
    bannerUrl = answer["bannerUrl"].text();
  }
  co_await Common::LoadImagTexture2Async(bannerUrl, m_mainBG);
}

void LoginRegisterUI::OnRefresh(Navigation&) {
  if (enteringGame == 0) Invite(true);
}

// From the open window to the first way of signing in.
Task<> LoginRegisterUI::Prepare() {
  co_await Seconds(0.7);
  // A player who refuses ends the program here, before the version check.
  if (!co_await HasConsent()) co_return Stage::Quit();
  co_await ShowLogo();

  auto result = AppVersionCheckController::Failed;
  {
    // The block removes the loading sign before any of the results below is shown.
    Loading loading(this);
    result = co_await AppVersionCheckController::checkVersionUpdate();
  }
  outdated = result == AppVersionCheckController::MustUpdate;
  // The hint appears although prepared stays false: a click is then answered by OnClick with the
  // required update.
  if (outdated) co_return Invite(true);
  if (result == AppVersionCheckController::Failed) {
    // Closing the message builds the window anew, which runs OnLoad and so the whole preparation
    // again.
    GeneralMessageBoxController::Pop(kCheckFailed, std::vector<std::string>(),
                                     [](int) { UISystem::CreateRootWindow(kPath, {0, 0, 0, 0}); });
    co_return;
  }

  // Set before the hint appears, since OnClick ignores clicks until then.
  prepared = true;
  Invite(true);  // a channel's kit may be slow, and does not tell when it is cancelled
  if (SignsInThroughChannel())
    LoginThroughChannel();
  else if (UserPassportData::hasLoginGameKey())
    LoginWithPassport();
}

Task<bool> LoginRegisterUI::HasConsent() {
  if (Edition::Speaks("en") || Preferences::Has(kConsent)) co_return true;
  auto box = co_await UISystem::OpenBox<LoginPersonalConcealBox>();
  // Only agreement is stored, so a player who refused is asked again at the next start.
  if (co_await box->Result() == 0) co_return false;
  Preferences::SetWhole(kConsent, 1);
  Preferences::Save();
  co_return true;
}

Task<> LoginRegisterUI::ShowLogo() {
  if (Edition::Is("MIRVANE-IOS2ND-EN") || Edition::Is("MIRVANE-ANDROID2ND-EN")) {
    logo[1]->object().Get<Texture>()->path = "Localization/en/textures/Logo/logo_4";
  }
  // Logo 0 is the Chinese one, 1 serves all other languages. Tips exist for Chinese and English,
  // so a third language gets logo 1 without a tip.
  const std::size_t own = Edition::Speaks("chs") ? 0 : 1;
  if (own == 0 || Edition::Speaks("en")) tips[own]->Show();
  TweenAlpha& tween_logo = *logo[own];
  tween_logo.object().Show();
  tween_logo.Reset();
  label_version->Show();
  co_await tween_logo.Play();
}

// Ways of signing in.

void LoginRegisterUI::OnClick() {
  UserAntindulgence::isAbnormalIDCard = false;
  // Stands before the test of prepared, which is still false for an outdated client and would
  // swallow the click.
  if (outdated) return AppVersionCheckController::OfferRequired();
  if (!isTopLayer() || !prepared || enteringGame > 0) return;
  if (SignsInThroughChannel()) {
    // What the channel told earlier is used again, so the player need not sign in there twice.
    if (const std::string known = PluginConnect::Instance().PluginInfo; !known.empty())
      return PluginLoginCallBack(known);
    return LoginThroughChannel();
  }
  if (auto* box = UISystem::CreateWindow<LoginMainMessagebox>(LoginMainMessagebox::kPath)) box->init();
}

void LoginRegisterUI::LoginThroughChannel() {
  if (!PluginConnect::Instance().Login({this, &LoginRegisterUI::PluginLoginCallBack}))
    AlphaBox::Tell("ui_login_no_channel");
}

void LoginRegisterUI::PluginLoginCallBack(const std::string& answer) {
  LoginMsg_YYB::DestroyMsg();
  // The hint stays away while the box works; PluginLoginError brings it back if the channel's
  // answer is no good.
  Invite(false);
  if (auto* box = UISystem::CreateWindow<LoginMainMessagebox>(LoginMainMessagebox::kPath))
    box->initPlugin(answer, {this, &LoginRegisterUI::PluginLoginError});
}

void LoginRegisterUI::PluginLoginError() {
  Invite(true);
}

Task<> LoginRegisterUI::LoginWithPassport() {
  // Lives until the coroutine ends, so clicks are ignored during the welcome and the login.
  Entering entering(this);
  co_await Reply([](Callback<> shown) {
    NoticeUI::Create("ui_login_welcome", {UserPassportData::UserDisplayName()}, 1, std::move(shown));
  });
  OnLoginGameServer(co_await GameServer::Login());
}

// Into the game.

void LoginRegisterUI::OnLoginGameServer(const GameServer::Response& answer) {
  UISystem::OnLoadOK();
  if (!answer) return Invite(true);
  const Json data = answer.Data();
  if (Json season = data["season"]) SeasonDataBase::Instance().Reset(season);
  ADTraceServiceController::sendGameDeviceEvent(ADTraceServiceController::GameEVTypeLogin, "");
  // Zero leads straight into the game; any other value opens the nickname window first, with the
  // player's id noted for it.
  if (data["isSetNick"].integer() == 0) {
    UpdateAndEnterMainInterface();
    return;
  }
  GameClient::Instance().UserInfo_UID = data["Uid"].text();
  UISystem::CreateWindow(SetNickInterface::kPath);
}

Task<> LoginRegisterUI::UpdateAndEnterMainInterface() {
  // Each early return below ends this attempt, which brings the hint back without further code.
  Entering entering(this);
  if (!Client().m_strVivoPackage->empty() && Device::Package() == *Client().m_strVivoPackage) {
    UISystem::EachMessageBox([](UIMessageBox& open) {
      if (dynamic_cast<UpdateMessagebox*>(&open)) open.Cancel();
    });
  }
  if (!co_await UpdateMessagebox::LoadPlayer()) {
    GeneralMessageBoxController::PopOnce("http_io");
    co_return;
  }
  // Asked before the logo and the version are hidden, so a refused player still has a complete
  // window.
  if (!co_await MayPlay()) co_return;

  for (auto& shown : logo) shown->object().Hide();
  label_version->Hide();
  effect_entergame->Play();
  m_scenery->Play();
  PluginConnect::Instance().EnterGame();
  co_await effect_entergame->Trigger();
  // The cover goes up at the effect's trigger, while the effect still plays, so it is in place
  // before the main interface replaces this window.
  sprite_whitecover->Show();
  co_await effect_entergame->Finish();
  UISystem::CreateRootWindow("GUI/MainInterface/MainInterface", {1, 1, 1, 1});
}

// The official Chinese edition knows how long a minor may play.
Task<bool> LoginRegisterUI::MayPlay() {
  if (!Edition::AsksForIdentity()) co_return true;
  // Waits for the service's answer, because the two values tested next are settled by it.
  co_await Reply([](Callback<> known) { UserAntindulgence::checkedBindIDStart(std::move(known)); });
  if (!UserAntindulgence::NoTimeLeft() && !UserAntindulgence::isAbnormalIDCard) co_return true;
  GeneralMessageBoxController::Pop("AntiDulgenrence_7");
  // The game server has already let the player in by now, so the refusal has to log him out.
  GameClient::Instance().Logout();
  co_return false;
}

// The rest of the window.

void LoginRegisterUI::Invite(bool shown) {
  label_hint->Show(shown);
  login_bg->Show(shown);
}

Task<> LoginRegisterUI::ClickAgeAppropriate() {
  return CommonRole::Show(8);
}

void LoginRegisterUI::OpenLink(std::size_t number) const {
  if (const std::string address = Link(number); !address.empty()) Device::OpenAddress(address);
}
