/*
 * Checks the box that changes the account or signs out. Accounts are saved through
 * UserPassportData, the box is filled from that list, and its buttons are then called directly.
 * Success shows in the root window, which is the sign-in window again, and in the saved data.
 */
#include "account/profile/ChageAccount.h"

#include "account/LoginTest.h"
#include "core/Session.h"
#include "platform/system/NativeScript.h"

using AuthPlatform = GameClient::AuthPlatform;

namespace {

class SwitchBox : public LoginTest {
 protected:
  SwitchBox() { English(); }
  // Takes the server's passport under another name, replacing it in both fields. The account
  // written last is the current one.
  void SignIn(const std::string& name) {
    Json passport = Json::Parse(server.Passport());
    passport.set("userName", name);
    passport.set("GS_USER_NAME", name);
    UserPassportData::writePassPort(passport.dump());
  }
  ChageAccount& Open() {
    auto& box = OpenBox<ChageAccount>();
    box.Init(UserPassportData::getPassportArray());
    StepFor(0.1);
    return box;
  }
  static bool SignedOut() { return UISystem::IsRootWindow("GUI/LoginRegister/LoginRegister"); }
};

TEST_F(SwitchBox, GoesOnWithAnotherAccount) {
  SignIn("ada");
  SignIn("osk");
  ChageAccount& box = Open();
  std::string rows;
  for (AccountElement* row : box.object().AllBelow<AccountElement>(true)) {
    rows += fmt::format("{}{}\n", row->m_objSelected->shown() ? "*" : "", *row->m_labName->text);
  }
  // The current account, osk, is not among the rows; the star marks the first other one, which is
  // selected from the start.
  EXPECT_EQ(rows, "*ada\nLantern Harbour-guest70001\n");
  EXPECT_EQ(*box.m_labCurrent->text + " " + *box.m_labTarget->text, "osk ada");
  // Choosing the current account again only brings a message, and the player stays signed in.
  box.SetSelect("osk");
  box.OnClickOk();
  EXPECT_EQ(Told(), Text("ui_ChangeAccount_Cuurent"));
  EXPECT_FALSE(SignedOut());
  box.OnClickAccountElement("ada");
  box.OnClickOk();
  EXPECT_TRUE(SignedOut());
  EXPECT_EQ(UserPassportData::UserName(), "ada");
  StepFor(0.3);
}

TEST_F(SwitchBox, DoesNothingWithoutOthers) {
  SignIn("ada");
  auto& box = OpenBox<ChageAccount>();
  // With an empty list there is nobody to change to, so the button is off.
  box.Init({});
  EXPECT_FALSE(box.m_btnSwitch->interactable);
}

TEST_F(SwitchBox, SignsOut) {
  SignIn("ada");
  // The refusal, 0, comes first, because agreeing with 1 removes the saved login.
  for (int answer : {0, 1}) {
    Open().OnClickExitGame();
    ASSERT_TRUE(StepUntil([] { return UISystem::FindMessageBox<AgreeCancelBox>(); }));
    StepFor(0.2);
    UISystem::FindMessageBox<AgreeCancelBox>()->Return(answer);
    EXPECT_EQ(SignedOut(), answer == 1);
    StepFor(0.3);
  }
  EXPECT_FALSE(UserPassportData::haveLoginCache());
}

TEST_F(SwitchBox, SignsOutOfAChannel) {
  NativeScript::On("com.orvel.quick.QuickSDK", "logout", {});
  for (AuthPlatform platform : {AuthPlatform::ANDROID_HUAWEI, AuthPlatform::ANDROID_QUICK}) {
    SignIn("ada");
    Edition("chs", "MIRVANE-ANDROID-CHANNEL", platform);
    EXPECT_NE(UserSettings::CachedAccounts::GSID(), "");
    // Held from before the sign-out, so that the reference shows whether the session itself has
    // ended.
    const Ref<Session> session = &Session::Current();
    Open().OnClickExitGame();
    EXPECT_FALSE(session);
    EXPECT_EQ(UserSettings::CachedAccounts::GSID(), "");
    StepFor(0.3);
  }
  // Both rounds end the session and clear the GSID, but together they make just one native call.
  EXPECT_EQ(NativeScript::Calls().size(), 1u);
  NativeScript::Clear();
}

}  // namespace
