// The ways to sign in but for the one by name, which has its own page.

#include "account/Edition.h"
#include "account/PassportCodes.h"
#include "account/PluginConnect.h"
#include "account/UserPassportData.h"
#include "account/channels/AliyunLoginPlugin.h"
#include "account/channels/AppleLoginPlugin.h"
#include "account/login/LoginMainMessagebox.h"
#include "data/player/UserSettings.h"
#include "net/Loading.h"
#include "platform/files/ProtectedStore.h"
#include "platform/system/Device.h"
#include "platform/values/Text.h"
#include "ui/kit/boxes/GeneralBoxes.h"

using PP::CallbackData;
using PP::Code;
using PP::PassportAccount;
using PP::PassportServer;
using AuthPlatform = GameClient::AuthPlatform;

namespace {

constexpr double kNewAccountPause = 3;  // seconds until the service has made one

// He gets his passport when he enters. One that is still here is somebody else's, whose account the server
// page would show and delete.
void BeginWithoutPassport(int localType) {
  UserPassportData::deletePassPort();
  UserPassportData::writeLocalType(localType);
}

}  // namespace

// Terms come before the server. Where the edition asks for terms first, an identity that has not
// accepted them stops here. Elsewhere it is just noted in checkId, and CheckSavedAgree judges it
// when the player enters the game.
bool LoginMainMessagebox::MaySignIn(const std::string& identity) {
  if (Edition::AsksForTermsFirst()) {
    if (!CheeckAgreement(identity)) return false;
  } else {
    checkId = identity;
  }
  return HasServer();
}

// Guests.

Task<> LoginMainMessagebox::OnClickTouristLogin() {
  GameClient& client = GameClient::Instance();
  // With the one-key login on offer, the same button starts that instead of a guest login.
  if (isShowAutoLogin) {
    co_await AliAutoLogin();
    co_return;
  }
  // Forgets an earlier choice of Facebook or Apple. A Facebook answer that arrives late is then
  // dropped by FacebookPluginCallBack.
  client.m_eAuthPlatforms = AuthPlatform::None;
  const std::string device = client.UDID();
  if (device.empty() || device.starts_with("wp7test")) {
    AlphaBox::Tell("cantloginWP");
    co_return;
  }
  if (!MaySignIn(device) || !client.isPassport()) co_return;
  // This has to come before the request: if the id could not be kept on the device, the guest
  // would not be recognised next time. An id that is already saved is not written again.
  if (!ProtectedStore::IsSaved("UDID") && !ProtectedStore::Save()) {  // a guest is known by nothing else
    AlphaBox::Tell("login.cannotSave");
    co_return;
  }

  const CallbackData answer = co_await BehindLoading(PassportAccount::LoginByUdid());
  // The two special codes are looked at before the answer itself, since each needs its own
  // reaction. Any other failure leaves the page as it is.
  if (answer.ReturnCode() == Code::kOtherRegion)
    PassportServer::ShowPassportError("PPLoginError_MainLand");
  else if (answer.ReturnCode() == Code::kNeedsPhone)
    BindPhoneFirst(Guest, {});
  else if (answer)
    showSelectSever();
}

// Phones.

Task<> LoginMainMessagebox::AliAutoLogin() {
  // A server is needed first because SaveLoginData adds the chosen one to the passport.
  if (!HasServer()) co_return;
  Loading loading(this);
  const std::string token = co_await AliyunLoginPlugin::Instance().CallAliAutoLogin();
  if (token.empty()) co_return;
  // Three results are possible: an empty token ends the attempt without a word, "-1" shows the tip
  // for the device's system, and anything else is sent to the service.
  if (token == "-1") {
    PassportServer::ShowPassportError(Device::CurrentKind() == Device::Kind::Ios ? "AliAutoLoginTip_Ios"
                                                                                 : "AliAutoLoginTip_Android");
    co_return;
  }
  co_await LoginByPhone(PassportAccount::AutoNumberLogin(token), {}, true);
}

Task<> LoginMainMessagebox::OnSendMessage() {
  if (!checkPhone()) co_return;
  const std::string phone = m_objPhone->text;
  // Kept before the request, so the number is remembered even when no message could be sent.
  UserSettings::CachedAccounts::SavePhone(phone);
  UserSettings::cachedAccounts.Reload();
  if (!co_await BehindLoading(PassportAccount::GetPhoneMessage(phone))) co_return;
  commonLoginPanel->SetPhoneLoginButton(true);
  PassportServer::ShowPassportError("GetPhoneSuccess");
  BeginCountDown();
}

Task<> LoginMainMessagebox::OnMessageLogin() {
  const std::string phone = m_objPhone->text, code(Text::Trim(*m_objMessage->text));
  // MaySignIn stands last because it may open the terms or the server list, which should not
  // happen while the number or the code is still unusable.
  if (!checkPhone() || !AccountForm::HasCode(code) || !MaySignIn(phone)) co_return;
  co_await LoginByPhone(PassportAccount::PhoneMessageLogin(phone, code), phone, false);
}

// The common end of the message login and the one-key login. The caller supplies the request;
// phone is empty for the one-key login, because the player typed no number.
Task<> LoginMainMessagebox::LoginByPhone(Answer login, std::string phone, bool autoLogin) {
  Loading loading(this);
  CallbackData answer = co_await login;
  if (!answer) co_return;
  // The player is sent to the identity card box and his passport is saved, but the server page is
  // not opened.
  if (answer.ReturnCode() == Code::kOddCard) {
    BindIDCardFirst(answer);
    SaveLoginData(answer, phone, autoLogin);
    co_return;
  }
  // Example: a one-key login has no phone, so the number is read from returnMsg, and after three
  // seconds the service is asked for the new account. If returnMsg is empty too, nothing is asked,
  // the old answer still has no objects, and the next test reports the error.
  if (!answer.returnObjs()) {  // the number is new to the service
    if (autoLogin) phone = answer.data["returnMsg"].text();
    co_await Seconds(kNewAccountPause);
    if (!phone.empty()) answer = co_await PassportAccount::CheckPhoneActivited(phone, autoLogin);
    if (!answer) co_return;
  }
  if (!answer.returnObjs()) {
    AlphaBox::Tell("passport_svrerror");
    co_return;
  }
  // CheckSavedAgree reads this to decide whether the tick on the page or the stored agreement
  // counts.
  isAutoLogin = autoLogin;
  SaveLoginData(answer, phone, autoLogin);
  if (autoLogin) WarnOfOddIDCard(answer);
  showSelectSever();
}

void LoginMainMessagebox::SaveLoginData(const CallbackData& answer, const std::string& phone,
                                        bool autoLogin) {
  Json passport = answer.returnObjs();
  // An answer without objects holds no passport, so nothing is written.
  if (!passport) return;
  passport.set("pp_login_type", "phone");
  // Only a number the player typed is stored; the one-key login leaves this field alone.
  if (!autoLogin) passport.set("telephone", phone);
  PassportAccount::AddServer(passport, PassportAccount::m_DefaultServer);
  PassportAccount::WritePassPort(answer);
}

// Facebook and Apple. The account service hears of the player only when he enters the game.

void LoginMainMessagebox::OnFacebookLogin() {
  m_pobjFacebookPanel->Show();
  m_pobjFacebookBG->Show();
  commonLoginPanel->ShowFacebookLoginPanel();
}

Task<> LoginMainMessagebox::OnFacebookLoginBtn() {
  {
    // The block ends the loading sign after one second, before the plugin is asked.
    Loading loading(this);
    co_await Seconds(1);
  }
  // Must be set before Login, since the callback throws away answers while another platform is
  // set. If the plugin cannot start, it is taken back below.
  GameClient::Instance().m_eAuthPlatforms = AuthPlatform::Facebook;
  if (PluginConnect::Instance().Login({this, &LoginMainMessagebox::FacebookPluginCallBack})) co_return;
  GameClient::Instance().m_eAuthPlatforms = AuthPlatform::None;
  AlphaBox::Tell("ui_login_no_facebook");
}

void LoginMainMessagebox::FacebookPluginCallBack(const std::string& answer) {
  if (!GameClient::Instance().hasPlatform(AuthPlatform::Facebook)) return;  // he has come in another way
  InfoPlugin = answer;
  // This answer is a bare word and not JSON, so an object is built from the two test settings and
  // the lines below can read it like any other.
  if (answer == "native") {
    InfoPlugin =
        Json::Object(
            {{"UserId", *facebookTestUserId}, {"Token", *facebookTestToken}, {"nickName", "默认账号"}})
            .dump();
  }
  // UserId "42" becomes the identity "facebook_42", which BindToServer later sends. Without a
  // UserId the attempt ends here and the saved passport is untouched.
  const std::string id = Json::TryParse(InfoPlugin)["UserId"].text();
  if (id.empty()) return;
  PassportServer::UDID_FOR_PP = "facebook_" + id;
  BeginWithoutPassport(1);
  showSelectSever();
}

void LoginMainMessagebox::OnClickedAppleLoginBtn() {
  AppleLoginPlugin::Instance().Login({this, &LoginMainMessagebox::OnAppleLogin});
}

// Code 0 is success and text is then the Apple id. Codes 1 and 2 have a message; other codes end
// silently.
void LoginMainMessagebox::OnAppleLogin(int code, const std::string& text) {
  if (code == 1) AlphaBox::Tell("AppleLoginFail");
  if (code == 2) AlphaBox::Tell("AppleVersionLow");
  if (code != 0) return;
  GameClient& client = GameClient::Instance();
  client.m_eAuthPlatforms = AuthPlatform::AppleID;
  client.m_strAppleId = text;
  AppleID = text;
  BeginWithoutPassport(2);
  showSelectSever();
}
