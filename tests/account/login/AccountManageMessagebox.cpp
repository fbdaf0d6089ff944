/*
 * Calls the handlers of the account box directly and compares the messages they raise, for
 * registering, finding a forgotten password and changing a known one. Answer prepares what a
 * service returns, Asked counts the requests to it and Sent reads a field of one. Told takes the
 * message on top away as it reads it, so messages must be read in the order they appear. The last
 * test does the same for the separate box that gives an account its name.
 */
#include "account/login/AccountManageMessagebox.h"

#include "account/LoginTest.h"
#include "account/login/AccountLogin_ServerList.h"
#include "account/login/AccountRegister.h"

namespace {

class AccountBox : public LoginTest {
 protected:
  // The flag chooses between the page for a new account and the pages for passwords. Settle lets
  // the requests that Init starts come to an end, so that a test finds the box ready.
  AccountManageMessagebox& Open(bool registers) {
    auto& box = OpenBox<AccountManageMessagebox>();
    box.Init(registers, "ada.wick");
    Settle();
    return box;
  }
  // Takes the common form, so it serves the page in this box as well as the panel of
  // AccountRegister.
  static void Fill(NewAccountForm& form, std::string name, std::string password, std::string again) {
    form.m_inputName->text = std::move(name);
    form.m_inputPassword->text = std::move(password);
    form.m_inputRepeat->text = std::move(again);
  }
  // Joins messages that follow each other with a bar, as in "first|second". The loop ends because
  // Told removes the message it reads. At least one message is expected, as the first call is made
  // without a check.
  static std::string ToldAll() {
    std::string told = Told();
    while (dynamic_cast<AlphaBox*>(UISystem::TopMessageBox())) told += "|" + Told();
    return told;
  }
};

TEST_F(AccountBox, LooksThroughANewAccount) {
  English();
  AccountLogin_Register& page = *Open(true).m_pageRegister;
  struct Case {
    const char *name, *password, *again, *told;
  };
  // Each row gets one step further than the row before, so the rows also fix the order of the
  // checks: name, password, repetition. Three Chinese characters are refused for their length
  // although they take nine bytes in UTF-8, and "Lantern" is not the same as "lantern".
  for (auto& [name, password, again, told] : {
           Case{"", "", "", "passport_accountEmpty"},
           Case{"ada", "", "", "passport_nameLength"},
           Case{"ada.wick", "", "", "passport_passwordEmpty"},
           Case{"ada.wick", "灯灯灯", "", "passport_passwordLength"},
           Case{"ada.wick", "lantern", "", "passport_passwordagain"},
           Case{"ada.wick", "lantern", "Lantern", "passport_pwdNotSame"},
       }) {
    Fill(page, name, password, again);
    page.OnRegister();
    EXPECT_EQ(Told(), Text(told));
  }
  // All these faults are found on the device, before any request.
  EXPECT_EQ(Asked("activeGame"), 0u);
}

TEST_F(AccountBox, ExplainsWhyAnAccountIsRefused) {
  English();
  AccountLogin_Register& page = *Open(true).m_pageRegister;
  Fill(page, "ada.wick", "lantern", "lantern");
  // The first code raises two messages one after the other, the second only one.
  for (auto& [code, told] : {std::pair{"60020", Text("passport_60020") + "|" + Text("UserNameLong1001")},
                             {"98001", Text("DuplicateRegistration")}}) {
    Answer("activeGame", fmt::format(R"({{"returnCode": "{}"}})", code));
    page.OnRegister();
    EXPECT_EQ(ToldAll(), told);
  }
  // It is made, but not without a phone.
  Answer("activeGame", "{}");
  // The account itself is accepted, but the check that follows asks for a phone. The player is
  // told so and no login is kept.
  Answer("checkUserActiveResult", R"({"returnCode": "60020"})");
  page.OnRegister();
  EXPECT_EQ(ToldAll(), Text("RegisteSuccess_BindingPhone"));
  EXPECT_FALSE(UserPassportData::haveLoginCache());
  // The password must not turn up in the log.
  EXPECT_EQ(log.find("lantern"), log.npos);
  EXPECT_EQ(Sent("activeGame", "captchaChallenge") + Sent("activeGame", "captchaResponse"), "") << "not null";
}

TEST_F(AccountBox, AsksForAServerFirst) {
  English();
  // GAME_SERVER is a string that holds JSON of its own, hence the escaped quotes. With server 4
  // alone in the list, none is chosen beforehand.
  Answer(
      "getLoginGameServers",
      R"({"returnObjs": {"GAME_SERVER": "[{\"gsId\": \"4\", \"gsName\": \"Four\", \"gsIp\": \"http://four/\"}]"}})");
  AccountLogin_Register& page = *Open(true).m_pageRegister;
  Fill(page, "ada.wick", "lantern", "lantern");
  // Without a server this opens the list and leaves the form unsent.
  page.OnRegister();
  StepFor(0.3);
  auto* list = dynamic_cast<AccountLogin_ServerList*>(UISystem::TopMessageBox());
  ASSERT_TRUE(list);
  EXPECT_EQ(Asked("activeGame"), 0u);
  list->OnClickServerElement("4");
  list->OnClickOk();
  StepFor(0.3);
  EXPECT_EQ(*page.m_labelNowServer->text, "Four");
  ExpectLogged("four");  // which does not exist
  // The choice only fills in the server. The form is sent by this second call, and the box closes
  // when the player is signed in.
  page.OnRegister();
  ASSERT_TRUE(StepUntil([] { return !UISystem::FindMessageBox<AccountManageMessagebox>(); }));
  EXPECT_EQ(UserPassportData::GameServerIP(), "http://four/");
  EXPECT_TRUE(UserPassportData::hasLoginGameKey());
  // Clears away the messages that are left.
  ToldAll();
}

TEST_F(AccountBox, RegistersTwiceWhenTheFirstAnswerGotLost) {
  English();
  AccountLogin_Register& page = *Open(true).m_pageRegister;
  Fill(page, "ada.wick", "lantern", "lantern");
  ExpectLogged("transfer closed");
  // The connection breaks during the registration, so the box can't tell whether the account was
  // made. Trying again with the same name has to sign the player in.
  server.Next(sample::Fault::HangUp, "httpService.do?do=activeGame");
  page.OnRegister();
  EXPECT_EQ(Told(), Text("passport_unreachable"));
  Settle();
  page.OnRegister();
  ASSERT_TRUE(StepUntil([] { return !UISystem::FindMessageBox<AccountManageMessagebox>(); }));
  EXPECT_TRUE(UserPassportData::hasLoginGameKey());
}

TEST_F(AccountBox, TellsWhyTheSecondRegistrationDoesNotSignIn) {
  English();
  AccountLogin_Register& page = *Open(true).m_pageRegister;
  Fill(page, "ada.wick", "lantern", "lantern");
  for (const auto& [code, told] : {std::pair{"98001", "DuplicateRegistration"},  // it is somebody else's
                                   {"90235", "PPLoginError_MainLand"}}) {
    ExpectLogged("transfer closed");
    server.Next(sample::Fault::HangUp, "httpService.do?do=activeGame");
    page.OnRegister();
    EXPECT_EQ(Told(), Text("passport_unreachable"));
    Settle();
    // After a lost answer the second registration signs in with the name and password, and the
    // refusal of that sign-in decides the message.
    Answer("checkUserActivedJson", fmt::format(R"({{"returnCode": "{}"}})", code));
    page.OnRegister();
    EXPECT_EQ(ToldAll(), Text(told));
  }
}

TEST_F(AccountBox, ClosesWithoutServers) {
  English();
  // An answer that names no servers leaves nothing to register on, so the box says so once and
  // closes itself.
  Answer("getLoginGameServers", "{}");
  auto& box = OpenBox<AccountManageMessagebox>();
  box.Init(true, "");
  EXPECT_EQ(ToldAll(), Text("passport_svrerror"));
  EXPECT_FALSE(UISystem::TopMessageBox());
}

TEST_F(AccountBox, FindsAPasswordByPhone) {
  Official();
  AccountManageMessagebox& box = Open(false);
  struct Case {
    const char *phone, *told;
  };
  // An empty number and the text "null" both mean that no phone is bound, while an unknown user
  // has a message of his own. The panel for the phone stays hidden in all three cases.
  for (auto& [phone, told] : {Case{"", "ui_NoBindingPhone"}, Case{"null", "ui_NoBindingPhone"},
                              Case{"user not find", "passport_90401"}}) {
    Answer("isBindPhone", fmt::format(R"({{"returnMsg": "{}"}})", phone));
    box.OnPhoneBind();
    EXPECT_EQ(Told(), Text(told));
    EXPECT_FALSE(box.m_objFindByPhone->shown());
  }
  Answer("isBindPhone", R"({"returnMsg": "138****8000"})");
  box.OnPhoneBind();
  Settle();
  ASSERT_TRUE(box.m_objFindByPhone->shown());
  EXPECT_NE(box.m_labPhone->text().find("138****8000"), std::string::npos);

  // No code is sent before a new password is entered.
  box.OnSendMessage();
  EXPECT_EQ(Told(), Text("passport_passwordEmpty"));
  box.m_inputPhonePassword->text = "new";
  box.m_inputPhoneRepeat->text = "new";
  box.OnSendMessage();  // that it is short is told later
  EXPECT_EQ(Told(), Text("GetPhoneSuccess"));
  EXPECT_TRUE(box.m_getCode->m_pobjCountDown->shown());
  // The countdown has to be over after a minute.
  StepFor(60);
  EXPECT_FALSE(box.m_getCode->m_pobjCountDown->shown());
  // The length is checked now: "new" with three letters is too short, "newer" with five passes,
  // and then the missing code is reported.
  box.OnPhoneFind();
  EXPECT_EQ(Told(), Text("passport_passwordLength"));
  box.m_inputPhonePassword->text = "newer";
  box.m_inputPhoneRepeat->text = "newer";
  box.OnPhoneFind();
  EXPECT_EQ(Told(), Text("passport_90230"));
  box.m_inputCode->text = "123456";  // which would make "new" the password
  box.OnPhoneFind();
  EXPECT_EQ(Told(), Text("ui_account_new_code"));
  // The code was asked for with "new" but the fields now say "newer", so the box wants a new code
  // and sends nothing.
  EXPECT_EQ(Asked("checkChangePwdByPhoneCode"), 0u);
  // Leaves the panel for the phone and returns to the one before, with the box still open.
  Callback(box.closesPanel)();  // the back key
  EXPECT_TRUE(box.m_objFindByEmail->shown());
}

TEST_F(AccountBox, FindsAPasswordByEmail) {
  English();
  AccountManageMessagebox& box = Open(false);
  box.m_inputAccount->text = "";
  // The same handler serves both editions. In English it asks the service to reset the password of
  // the named account and needs no phone.
  box.OnPhoneBind();
  EXPECT_EQ(Told(), Text("passport_accountEmpty"));
  box.m_inputAccount->text = "ada";
  box.OnPhoneBind();
  EXPECT_EQ(Told(), Text("passport_FindPasswordOK"));
  EXPECT_EQ(Sent("forgetPwd", "userName"), "ada");
}

TEST_F(AccountBox, ChangesAPassword) {
  English();
  AccountManageMessagebox& box = Open(false);
  box.OnAlterPassword();
  // Puts the old password into the cache, so that the last check can see it replaced.
  UserSettings::cachedAccounts.Add("ada.wick", "lantern");
  box.m_inputAlterAccount->text = "ada.wick";
  struct Case {
    const char *old, *password, *again, *told;
  };
  // The server keeps the change: the fourth row turns "lantern" into "harbour", so the same input
  // is refused in the fifth.
  for (auto& [old, password, again, told] : {
           Case{"", "", "", "passport_passwordEmpty"}, Case{"wrong", "", "", "passport_newpassword"},
           Case{"wrong", "harbour", "harbour", "PsdError60133"},
           Case{"lantern", "harbour", "harbour", "passport_ChgPasswordOK"},
           Case{"lantern", "harbour", "harbour", "PsdError60133"},  // no longer the password
       }) {
    box.m_inputOldPassword->text = old;
    box.m_inputNewPassword->text = password;
    box.m_inputRepeat->text = again;
    box.OnClickAlterPwdOk();
    EXPECT_EQ(ToldAll(), Text(told));
  }
  EXPECT_EQ(UserSettings::cachedAccounts.Get("ada.wick")->pwd, "harbour") << "what the login page offers";
}

TEST_F(AccountBox, NamesAnAccount) {
  English();
  auto& box = OpenBox<AccountRegister>();
  // The panel sits below the box's object, so it is looked up there and driven directly.
  auto& panel = *box.object().GetBelow<AccountRegisterPanel>();
  Fill(panel, "ada.wick", "lantern", "lantern");
  panel.OnRegister();
  EXPECT_EQ(Told(), Text("bindIDSuccess"));
  // Success closes the box as well, so nothing is left once the message has been read.
  EXPECT_FALSE(UISystem::TopMessageBox());
  EXPECT_EQ(Sent("changeUserNameAndPwd", "newUserName"), "ada.wick");
}

}  // namespace
