/*
 * Walks through the account screens as a player would, by taps on named parts or texts, typed keys
 * and waits for text to appear, and takes a picture at the notable stages. The fixture adds what
 * several walks share: filling a form, reaching the hub and opening the box that switches
 * accounts. Walks in Chinese set the game name and the language before the first tap, because the
 * taps look for Chinese texts. A prepared server answer has to be in place before the tap that
 * sends the request.
 */
#include "Tour.h"
#include "account/UserPassportData.h"
#include "account/login/AccountRegister.h"
#include "account/login/LoginMsg_YYB.h"
#include "account/profile/ChageAccount.h"
#include "core/GameClient.h"
#include "core/LanguageSystem.h"
#include "features/gm/DevLoginUI.h"
#include "platform/scene/Input.h"
#include "ui/framework/UISystem.h"

namespace {

class AccountTour : public StartTour {
 protected:
  // The caller must have tapped the first field already. Each text goes to the field that has the
  // focus, and Tab moves on, so three texts fill name, password and repeated password in that
  // order.
  static void Fill(std::initializer_list<std::string_view> texts) {
    for (std::string_view text : texts) {
      Input::Type(text);
      Input::Key("Tab");
    }
    StepFor(0.2);
  }
  static void EnterHub() {
    EXPECT_TRUE(StepUntil([] { return UISystem::IsRootWindow("GUI/MainInterface/MainInterface"); }));
    StepFor(1);
  }
  // The coroutine is started and not awaited here, so the half second of frames is what lets the
  // box open and receive its passports before the caller goes on.
  static void OpenSwitchBox() {
    FillSwitchBox();
    StepFor(0.5);
  }

 private:
  // Init can only run on a box that exists, hence the wait for OpenBox first.
  static Task<> FillSwitchBox() {
    auto box = co_await UISystem::OpenBox<ChageAccount>();
    box->Init(UserPassportData::getPassportArray());
  }
};

// An account's whole life: it is made, left for another one, found again and deleted.
TEST_F(AccountTour, AccountInEnglish) {
  Tap("Touch to set sail");
  Tap("m_tabPassword");
  Tap("Forgotten");
  Read("Which account");
  StepFor(0.3);
  Shoot("account-find");
  Tap("Back");
  Tap("Register");
  Read("Lantern Harbour");
  StepFor(0.3);
  Shoot("account-register");
  Tap("m_inputName");
  Fill({"ada.wick", "lantern", "lantern"});
  Shoot("account-register-filled");
  Tap("register");
  EnterHub();
  Read("What is new");
  Input::Key("Escape");
  // The stored name joins server and account with a hyphen: "Lantern Harbour" and "ada.wick".
  EXPECT_EQ(UserPassportData::PP_GS_USER_NAME(), "Lantern Harbour-ada.wick");

  // Only one account has been used so far, so the box has none to switch to. The guest login below
  // adds the second passport.
  OpenSwitchBox();
  Shoot("account-switch-none");
  Tap("exit");
  Tap("sure");
  Tap("Touch to set sail");
  Tap("guest");
  Tap("enter");
  EnterHub();
  OpenSwitchBox();
  Shoot("account-switch");
  Tap("switch");
  EnterHub();
  // The switch brings the first account back without its password being typed again.
  EXPECT_EQ(UserPassportData::UserName(), "ada.wick");

  GameClient::Instance().Logout();
  Tap("Touch to set sail");
  Tap("m_tabPassword");
  Tap("m_inputName");
  Fill({"ada.wick", "lantern"});
  Tap("login");
  Tap("Delete account");
  StepFor(0.3);
  Shoot("account-delete");
  Tap("m_inputConfirm");
  // The deletion has to be confirmed by this word, typed in full.
  Input::Type("DELETE");
  Tap("delete");
  Read("has been deleted");
  StepFor(0.5);
  Shoot("account-deleted");
}

// A Chinese player has forgotten his password and gets a new one with a code for his phone.
TEST_F(AccountTour, NewPasswordInChinese) {
  // Both settings come before the first tap, since they decide which texts and pages appear.
  GameClient::Instance().m_strGameName = "MIRVANE-ANDROID-CHS";
  LanguageSystem::Instance().SetCurrentLanguage("chs");
  Tap("同意并继续");
  Tap("轻触扬帆启航");
  Tap("other");
  Tap("m_tabPassword");
  Tap("m_inputName");
  Input::Type("ada.wick");
  Tap("忘记密码");
  Tap("m_tabAlter");
  Shoot("account-change");
  Tap("m_tabFind");
  Tap("find");
  Read("138****8000");
  Tap("m_inputPhonePassword");
  // The new password comes before the code, because the box refuses to send a code while these
  // fields are empty.
  Fill({"harbour", "harbour"});
  Tap("m_pobjGetPhoneMes");
  Read("验证码已发送");
  // Escape puts the notice away, so that the next tap reaches the field for the code.
  Input::Key("Escape");
  StepFor(0.3);
  Tap("m_inputCode");
  Input::Type("123456");
  StepFor(1);
  Shoot("account-find-phone");
  Tap("confirm");
  Read("密码修改成功");
  Input::Key("Escape");
  StepFor(0.3);
  EXPECT_TRUE(UISystem::InWindow("LoginMainMessagebox"));
}

// The service wants a phone and an identity card before the player may enter.
TEST_F(AccountTour, BindingsBeforeTheGame) {
  GameClient::Instance().m_strGameName = "MIRVANE-ANDROID-CHS";
  LanguageSystem::Instance().SetCurrentLanguage("chs");
  // With this code the one-touch login ends at the form for the phone and not at the servers.
  server.SetAnswer("httpService.do?do=startGuestJson", R"({"returnCode": "60020"})");
  Tap("同意并继续");
  Tap("轻触扬帆启航");
  Tap("m_sprNotAgreed");
  Tap("oneKey");
  Type("BindPhone_m_objPhone", "13800138000");
  Type("BindPhone_m_objMessage", "123456");
  Shoot("account-first-phone");
  Tap("取消");

  // The second attempt gets a passport, so the phone is no longer asked for and the identity card
  // is next.
  server.SetAnswer("httpService.do?do=startGuestJson", R"({"returnObjs": {"key": "k", "userName": "g"}})");
  server.SetAnswer("httpService.do?do=isGuestBindIDCard",
                   R"({"returnObjs": {"gametime": "600", "quota": "0", "monthQuota": "0"}})");
  Tap("oneKey");
  Tap("Authentication");
  Type("m_objName", "艾达");
  Type("m_objID", "110101199001011234");
  Shoot("account-first-identity");
  Tap("确认");
  Read("绑定成功");
  // Looks at what the server received, so the name must have survived the way there in Chinese
  // characters.
  EXPECT_EQ(Sent("httpService.do?do=guestBindIDCard")["idCardName"], "艾达");
}

// The settings ask for the phone and the identity card before they take an e-mail address.
TEST_F(AccountTour, BindingsInTheSettings) {
  GameClient::Instance().m_strGameName = "MIRVANE-ANDROID-CHS";
  LanguageSystem::Instance().SetCurrentLanguage("chs");
  Tap("同意并继续");
  Tap("轻触扬帆启航");
  Tap("m_sprNotAgreed");
  Tap("oneKey");
  Tap("tick");
  // An answer without any fields leaves the card unbound, which is why the settings ask for it
  // further down.
  server.SetAnswer("httpService.do?do=isBindIDCard", "{}");
  Tap("enter");
  EnterHub();
  while (UISystem::TopMessageBox()) Back();
  UISystem::CreateWindow("GUI/Menu_Set/NewSetPanel/NewMenuSet");
  Tap("tabSystem");

  // The same button is tapped three times and leads to a different form each time: phone, identity
  // card, then e-mail. Each binding has to succeed before the next form can appear.
  Tap("bindEmail");
  Type("m_inputPhone", "13800138000");
  Type("m_inputCode", "123456");
  Shoot("account-bind-phone");
  Input::Key("Return");
  Read("绑定成功");
  Back();
  Tap("bindEmail");
  Type("m_inputName", "艾达");
  Type("m_inputID", "110101199001011234");
  Shoot("account-bind-identity");
  Input::Key("Return");
  Read("绑定成功");
  Back();
  Tap("bindEmail");
  // The form for the address shows the bound phone with its middle digits hidden.
  Read("138****8000");
  Type("m_inputEmail", "ada@wick.test");
  Type("m_inputCode", "123456");
  Shoot("account-bind-email");
  Input::Key("Return");
  StepUntil([] { return UserPassportData::hasBindEmail(); });
}

// No player is led to these.
TEST_F(AccountTour, ScreensForChannelsAndDevelopers) {
  // Waits for the start screen, since the windows below are laid over it without any tap leading
  // there.
  Read("Touch to set sail");
  LoginMsg_YYB::Show({});
  StepFor(0.5);
  Shoot("account-network");
  Back();
  UISystem::CreateMessageBox(AccountRegister::kPath);
  Tap("m_inputName");
  Fill({"ada.wick", "lantern", "lantern"});
  Shoot("account-naming");
  Tap("Cancel");
  UISystem::CreateWindow(DevLoginUI::kPath);
  ExpectTop("DevLoginUI");
  StepFor(0.5);
  Shoot("account-developer");
  Back();
  // With the developer window gone, the start screen must be on top again.
  ExpectTop("LoginRegister");
}

}  // namespace
