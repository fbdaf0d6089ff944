/*
 * Tests the boxes in which a player binds a phone, an e-mail address or an identity card. A test
 * signs in, opens a box, fills its fields and presses its buttons, then compares the message told,
 * the fields sent and what UserPassportData holds afterwards. A Settings component on the top
 * window notes which calls reach the screen beneath. A reply other than the server's usual one has
 * to be set with Answer before the button that asks for it.
 */
#include "account/LoginTest.h"
#include "account/binding/UserBindingEmailBox.h"
#include "account/binding/UserBindingIDBox.h"
#include "account/binding/UserBindingPhoneBox.h"

namespace {

struct Settings : Component {  // shows what is bound
  void HideBindPhone() { heard += "phone "; }
  void BindInformation() { heard += "e-mail "; }
  CALLS(Settings, HideBindPhone, BindInformation)
  std::string heard;
};

class BindingBoxes : public LoginTest {
 protected:
  BindingBoxes() {
    Official();
    settings = &UISystem::TopWindow()->object().Add<Settings>();
  }
  // Changes nothing but the login type of the server's passport. The phone box chooses its service
  // by it: "device" goes to guestCheckTelephoneCode, "username" to checkTelephoneCode.
  void SignIn(std::string_view kind) {
    Json passport = Json::Parse(server.Passport());
    passport.set("pp_login_type", kind);
    UserPassportData::writePassPort(passport.dump());
  }
  Ref<Settings> settings;
};

TEST_F(BindingBoxes, BindAPhone) {
  struct Case {
    const char *kind, *service;
  };
  for (auto& [kind, service] :
       {Case{"device", "guestCheckTelephoneCode"}, Case{"username", "checkTelephoneCode"}}) {
    SignIn(kind);
    auto& box = OpenBox<UserBindingPhoneBox>();
    // Sent along as userPassword when the code is checked. The end of the test makes sure that it
    // never reaches the log.
    GameClient::Instance().phoneBindingPassword = "1234567";
    box.m_inputPhone->text = "13900139000";
    box.OnSendMessage();
    EXPECT_EQ(Told(), Text("GetPhoneSuccess"));
    // The countdown runs only once a code is on its way. The next test shows that it stays hidden
    // after a refusal.
    EXPECT_TRUE(box.m_getCode->m_pobjCountDown->shown());
    box.OnSureButton();
    EXPECT_EQ(Told(), Text("ui_login_MessageNull"));
    // The space at the end has to be gone from what is sent.
    box.m_inputCode->text = "123456 ";
    box.OnSureButton();
    EXPECT_EQ(Told(), Text("bindIDSuccess"));
    EXPECT_FALSE(UISystem::TopMessageBox());
    EXPECT_EQ(Sent(service, "userPassword"), "1234567");
    EXPECT_EQ(Sent(service, "telephoneCode"), "123456");
    EXPECT_EQ(UserPassportData::Telephone(), "13900139000");
  }
  EXPECT_EQ(settings->heard, "phone phone ");
  EXPECT_EQ(log.find("1234567"), log.npos);
}

TEST_F(BindingBoxes, TellWhyThereIsNoCode) {
  SignIn("username");
  auto& box = OpenBox<UserBindingPhoneBox>();
  box.m_inputPhone->text = "13900139000";
  // The phone box has its own text for 90401, whereas the e-mail box shows passport_90401 for the
  // same code.
  Answer("bindTelephone", R"({"returnCode": "90401"})");
  box.OnSendMessage();
  EXPECT_EQ(Told(), Text("RegisterFirst"));
  EXPECT_FALSE(box.m_getCode->m_pobjCountDown->shown());
}

TEST_F(BindingBoxes, BindAnEmailAddress) {
  SignIn("username");
  struct Case {
    const char *phone, *shown;
  };
  // The four digits after the first three are hidden wherever they occur. In 13812121212 they are
  // 1212, which is also the ending, so eight stars remain. A number of six digits is hidden
  // completely.
  for (auto& [phone, shown] :
       {Case{"13800138000", "138****8000"}, Case{"13812121212", "138********"}, Case{"012345", "******"}}) {
    UserPassportData::SetBindemailphone(phone);
    auto& box = OpenBox<UserBindingEmailBox>();
    EXPECT_TRUE(box.m_labPhone->text().ends_with(shown)) << box.m_labPhone->text();
    box.Cancel();
    StepFor(0.3);
  }

  auto& box = OpenBox<UserBindingEmailBox>();
  struct Input {
    const char *email, *code, *told;
  };
  // The cases follow the order of the checks. "ada" is no address either, but the missing code is
  // told first, and only the last input gets as far as the server.
  for (auto& [email, code, told] :
       {Input{"", "", "passport_emailEmpty"}, Input{"ada", "", "ui_login_MessageNull"},
        Input{"ada@wick", "123456", "passport_emailFormat"},
        Input{"ada@wick.test", "000000", "passport_90231"}}) {
    box.m_inputEmail->text = email;
    box.m_inputCode->text = code;
    box.OnSureButton();
    EXPECT_EQ(Told(), Text(told));
  }
  // The code is requested for a mistyped address. Once the address is corrected, that code no
  // longer fits it, so the box wants a new one before it sends anything.
  box.m_inputEmail->text = "ada@wick.tset";
  box.OnSendMessage();
  EXPECT_EQ(Told(), Text("GetPhoneSuccess"));
  box.m_inputEmail->text = "ada@wick.test";
  box.OnSureButton();
  EXPECT_EQ(Told(), Text("ui_account_new_code"));
  box.OnSendMessage();
  EXPECT_EQ(Told(), Text("GetPhoneSuccess"));
  Answer("checkBindEmailByPhoneCode", R"({"returnCode": "90401"})");
  box.OnSureButton();
  EXPECT_EQ(Told(), Text("passport_90401"));
  EXPECT_FALSE(UserPassportData::hasBindEmail());
  // A reply without a returnCode counts as success.
  Answer("checkBindEmailByPhoneCode", "{}");
  box.OnSureButton();
  EXPECT_EQ(Told(), Text("passport_BindEmailOK"));
  EXPECT_TRUE(UserPassportData::hasBindEmail());
  EXPECT_EQ(settings->heard, "e-mail ");
}

TEST_F(BindingBoxes, BindAnIdentityCard) {
  SignIn("username");
  UserPassportData::SetAbnormalIDCard(true);
  // This name is sent in place of the player's own, and for one binding only: the second box sends
  // UserName again.
  UserPassportData::BindCardUserName = "ada.wick";
  auto& box = OpenBox<UserBindingIDBox>();
  Answer("bindIDCard", R"({"returnCode": "90424"})");
  box.OnSureButton();
  EXPECT_EQ(Told(), Text("AntiDulgenrence_14"));
  EXPECT_TRUE(UserPassportData::isAbnormalIDCard());
  Answer("bindIDCard", R"({"returnObjs": {"isTeen": "false"}})");
  box.OnSureButton();
  EXPECT_EQ(Told(), Text("bindIDSuccess"));
  EXPECT_EQ(Sent("bindIDCard", "userName"), "ada.wick");
  EXPECT_FALSE(UserPassportData::isAbnormalIDCard());

  // The next one is for the player himself, who is a minor.
  auto& next = OpenBox<UserBindingIDBox>();
  Answer("bindIDCard", R"({"returnObjs": {"isTeen": "true"}})");
  next.OnSureButton();
  // For a minor no message is left to close, so the box has to be gone by itself.
  Settle();
  StepFor(0.3);
  EXPECT_FALSE(UISystem::TopMessageBox());
  EXPECT_EQ(Sent("bindIDCard", "userName"), UserPassportData::UserName());
}

}  // namespace
