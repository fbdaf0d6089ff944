/*
 * Runs the frame of the login window: its two pages, its way back and the buttons that lead
 * elsewhere. A start through init resets the window and opens the sign-in page, except for a
 * Chinese channel's player, who skips it; initPlugin first stores what the channel said.
 * showSelectSever then swaps the sign-in parts for the server page. The edition, the platform and
 * the isAutoLogin flag decide which parts are seen.
 */
#include "account/login/LoginMainMessagebox.h"

#include "account/Edition.h"
#include "account/UserAntindulgence.h"
#include "account/UserPassportData.h"
#include "account/channels/QuickEventHandle.h"
#include "account/login/AccountManageMessagebox.h"
#include "account/login/AppVersionCheckController.h"
#include "account/login/DeleteUserAccount.h"
#include "data/player/UserSettings.h"
#include "net/Loading.h"
#include "platform/scene/Stage.h"
#include "platform/system/Device.h"
#include "platform/system/Time.h"
#include "ui/framework/UISystem.h"
#include "ui/kit/boxes/UpdateAnnouncementMgr.h"
#include "ui/kit/common/Common.h"

using AuthPlatform = GameClient::AuthPlatform;

namespace {

// How the account service knows a channel's player.
std::string Identity(const std::string& answer) {
  // The prefix keeps equal ids from different channels apart: answer 77 becomes OPPO_77 on one and
  // honor_77 on another.
  switch (*GameClient::Instance().m_eAuthPlatforms) {
    case AuthPlatform::ANDROID_OPPOSDK:
      return "OPPO_" + answer;
    case AuthPlatform::ANDROID_HUAWEI:
      return "huawei_" + answer;
    case AuthPlatform::Honor:
      return "honor_" + answer;
    case AuthPlatform::ANDROID_QUICK:
    case AuthPlatform::ANDROID_QUICK_Mi: {
      const Json player = Json::TryParse(answer);
      std::string identity = "dashi_" + player["channel"].text() + "@" + player["uid"].text();
      // Quotes left around the fields are dropped: channel 12 and uid 34 give dashi_12@34 with or
      // without them.
      std::erase(identity, '"');
      return identity;
    }
    default:
      return answer;
  }
}

bool IsPhone() {
  return Device::CurrentKind() == Device::Kind::Android || Device::CurrentKind() == Device::Kind::Ios;
}

// The account name is held by value, since the window it was read from is already leaving while
// the new box opens.
Task<> OpenAccountBox(bool registers, std::string account) {
  auto box = co_await UISystem::OpenBox<AccountManageMessagebox>();
  box->Init(registers, account);
}
Task<> OpenDeletionBox() {
  auto box = co_await UISystem::OpenBox<DeleteUserAccount>(std::string(DeleteUserAccount::kPath),
                                                           UILayer::Layer_MessageBox_Medium);
  box->Init();
}

}  // namespace

void LoginMainMessagebox::OnLoad(Navigation& navigation) {
  navigation.transparent = true;  // the login window's scenery, logo and notices stay in sight and at work
  navigation.startTransferEffect = false;
}

void LoginMainMessagebox::init() {
  const bool english = Edition::Speaks("en");
  // Facebook needs both the English edition and the consent of the version service, so the version
  // check should have finished before this runs.
  const bool facebook = english && AppVersionCheckController::enableFacebookLogin;
  object().Show();
  for (Object* part : {&commonLoginPanel->object(), &*m_pobjSelectSeverPanel, &*m_pobjAgreementSure,
                       &*m_pobjForgotPassword, &*m_pobjAppleLogin, &*Authentication, &*AbnormalIDCard}) {
    part->Hide();
  }
  m_objPhone->text = UserSettings::cachedAccounts.phone();
  // The button stays off until a code has been sent for the number.
  commonLoginPanel->SetPhoneLoginButton(false);
  for (Object* part : {&*m_pobjFacebookLogin, &*m_pobjFacebookPanel, &*m_pobjFacebookBG})
    part->Show(facebook);
  // Guests are asked for a phone number only on a real phone, in an edition that asks for
  // identity, and not overseas.
  isShowAutoLogin = IsPhone() && Edition::AsksForIdentity() && !GameClient::Instance().isChsOverseas();
  isAutoLogin = false;
  UserPassportData::SetAbnormalIDCard(false);  // of whoever was here before; each login tells it anew

  // Cleared before the list is requested, so that no server chosen in an earlier round is taken
  // for the current one.
  PP::PassportAccount::m_DefaultServer = {};
  GetServerList();
  // The channel has signed its player in already: the servers come up by themselves.
  if (Edition::HasChannel() && Edition::Speaks("chs")) return initAgreeMent();
  commonLoginPanel->object().Show();
  commonLoginPanel->Init();
  initAgreeMent();
  // Overseas hardly anybody has a Chinese phone.
  if (GameClient::Instance().isChsOverseas() || (english && !facebook)) commonLoginPanel->ShowPwdLoginPanel();
}

void LoginMainMessagebox::initPlugin(std::string answer, Callback<> failed) {
  InfoPlugin = std::move(answer);
  cb = std::move(failed);
  // Set before init, so the identity is in place when init starts its requests. InfoPlugin keeps
  // the channel's answer unprefixed.
  PP::PassportServer::UDID_FOR_PP = Identity(InfoPlugin);
  init();
}

// Turns the window into the server page. It can be called again, since each part is shown or
// hidden afresh from the current state.
void LoginMainMessagebox::showSelectSever() {
  const GameClient& client = GameClient::Instance();
  const bool chinese = Edition::Speaks("chs"), official = Edition::AsksForIdentity();
  commonLoginPanel->object().Hide();
  m_pobjFacebookPanel->Hide();
  m_pobjFacebookBG->Hide();
  m_pobjFacebookLogin->Hide();
  m_pobjSelectSeverPanel->Show();
  GetUsedLoginGameServers();

  m_pobjCheckList->Show(chinese);
  m_pobjCheckList->SetPosition({11, -30, 0});
  // The tick shows only if this identity has accepted before and the player did not come in by the
  // automatic login.
  m_pobjAgreementSure->Show(!isAutoLogin && UserSettings::Agreement(checkId));

  // Hidden for Chinese channels, whose players are signed in by the channel itself.
  m_pobjSwitchAccount->Show(!chinese || official);
  // Players from Facebook and Apple have no passport yet by which the service would know them.
  const bool known = !UserPassportData::UserName().empty();
  // Huawei players get the button even without a known name. Elsewhere a name is needed, and a
  // Chinese channel does not show it at all.
  m_pobjDeleteUser->Show(((!chinese || official) && known) ||
                         client.hasPlatform(AuthPlatform::ANDROID_HUAWEI));
  m_pobjExit->Show(client.hasPlatform(AuthPlatform::ANDROID_QUICK));
  m_gridAccount->RefreshPosition();
  if (!official) return;
  // CheckBindID is handed over as a callback and also called directly, so what is already known
  // shows without waiting for it.
  UserAntindulgence::checkedBindIDStart({this, &LoginMainMessagebox::CheckBindID});
  CheckBindID();
  AbnormalIDCard->Show(UserPassportData::isAbnormalIDCard());
}

PP::PassportAccount::Answer LoginMainMessagebox::BehindLoading(Answer answer) {
  // The object lives in this coroutine's frame, so the loading display lasts until the answer has
  // arrived.
  Loading loading(this);
  co_return co_await answer;
}

// What lies in front of the box goes first.
void LoginMainMessagebox::OnEscape() {
  for (Object* panel :
       {&m_pobjAgreementView->object(), &m_pobjAgreementView_new->object(), &*m_pobjForgotPassword,
        &*BindPhonePanel, &*m_objBindIDPanel, &*m_objAbnormalBindIDPanel}) {
    // One press closes one panel, the first shown in the order of this list; the window itself is
    // left only when none is open.
    if (panel->shown()) return panel->Hide();
  }
  PopupList& names = *commonLoginPanel->m_pagePassword->m_popupNames;
  // An open list of names gets the press as a click of its own; otherwise the window is left.
  names.object().Child("list") ? names.OnClick() : LeaveBox();
}

void LoginMainMessagebox::LeaveBox() {
  UISystem::Backward(this);
  // Called once the window has been sent back, so that a channel's starter learns that nobody
  // signed in.
  cb();
}

void LoginMainMessagebox::BeginCountDown() {
  // All buttons start together, so changing to another page that asks for a phone does not get
  // round the wait.
  for (GetCodeButton* button : m_getCodes) button->BeginCountDown();
}

// Buttons.

void LoginMainMessagebox::Switch_Account() {
  UISystem::Backward(this);
  // A window made this way still has to be started with init, which puts it on its first page.
  if (auto* box = UISystem::CreateWindow<LoginMainMessagebox>(kPath)) box->init();
}

void LoginMainMessagebox::OnClickExitGame() {
  // Saving and quitting wait inside the callback; the button itself ends nothing until Exit calls
  // it.
  QuickEventHandle::Instance().Exit([] {
    UserSettings::CachedAccounts::SaveGSID("");
    Stage::Quit();
  });
}

void LoginMainMessagebox::OnClickDeleteUser() {
  OpenDeletionBox();
}

void LoginMainMessagebox::OnClickUpdateTips() {
  UpdateAnnouncementMgr::RequerUpdateTips(false);
}

void LoginMainMessagebox::OnAccountManage() {
  UISystem::Backward(this);
  // The name typed on the password page goes along, so the player need not type it again. The flag
  // is what tells this button from the one for registering.
  OpenAccountBox(false, commonLoginPanel->AccountName());
}
void LoginMainMessagebox::OnClickRegister() {
  UISystem::Backward(this);
  OpenAccountBox(true, commonLoginPanel->AccountName());
}

void LoginMainMessagebox::OfferNewPassword() {
  // The offer is held back while the terms are open, so it does not come up over them.
  if (!m_pobjAgreementView->object().shown()) m_pobjForgotPassword->Show();
}
void LoginMainMessagebox::OnForgotCancal() {
  m_pobjForgotPassword->Hide();
}

// CommonLoginPanel calls this after it has switched the page. The tick belongs to an identity, so
// it is set up again with each change.
void LoginMainMessagebox::OnPhoneLogin() {
  m_pobjFacebookPanel->Hide();
  initAgreeMent();
}
void LoginMainMessagebox::OnPwdLogin() {
  m_pobjFacebookPanel->Hide();
  // Unlike the phone page, the password page also takes away the Facebook background.
  m_pobjFacebookBG->Hide();
  initAgreeMent();
}
