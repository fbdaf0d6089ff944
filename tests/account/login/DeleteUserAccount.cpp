/*
 * Checks that deleting an account needs the typed word and then removes its passports and its
 * cached password, while other accounts stay. The fixture writes a passport first, since the box
 * deletes the account that is signed in. Phones of one maker spell the word with buttons and use a
 * handler of their own.
 */
#include "account/login/DeleteUserAccount.h"

#include "account/LoginTest.h"

namespace {

class DeletionBox : public LoginTest {
 protected:
  DeletionBox() { UserPassportData::writePassPort(server.Passport()); }
  DeleteUserAccount& Open() {
    auto& box = OpenBox<DeleteUserAccount>();
    box.Init();
    return box;
  }
};

TEST_F(DeletionBox, WantsAWord) {
  English();
  DeleteUserAccount& box = Open();
  // An empty field is refused without asking the service. A wrong word is refused too, and the
  // player stays signed in.
  box.OnClickDelectAccount();
  EXPECT_EQ(Told(), Text("LoginDeleteAccountTips"));
  EXPECT_EQ(Asked("deleteUser"), 0u);
  box.m_inputConfirm->text = "KEEP";
  box.OnClickDelectAccount();
  EXPECT_EQ(Told(), Text("passport_90231"));
  EXPECT_TRUE(UserPassportData::haveLoginCache());

  box.m_inputConfirm->text = "DELETE";
  box.OnClickDelectAccount();
  box.Cancel();  // too late
  EXPECT_EQ(Told(), Text("LoginDeleteAccountSucess"));
  EXPECT_FALSE(UserPassportData::haveLoginCache());
  EXPECT_TRUE(UISystem::IsRootWindow("GUI/LoginRegister/LoginRegister"));
}

TEST_F(DeletionBox, LeavesNothingOfTheAccountOnTheDevice) {
  English();
  // Ada has passports on two servers and Ben on one. Deleting Ada must remove both of hers and
  // leave "One-ben".
  for (auto [name, on] : {std::pair{"ada.wick", "One"}, {"ben", "One"}, {"ada.wick", "Two"}}) {
    UserSettings::cachedAccounts.Add(name, "lantern");
    UserPassportData::writePassPort(
        fmt::format(R"({{"key": "k", "userName": "{0}", "GS_USER_NAME": "{1}-{0}"}})", name, on));
  }
  DeleteUserAccount& box = Open();
  box.m_inputConfirm->text = "DELETE";
  box.OnClickDelectAccount();
  EXPECT_EQ(Told(), Text("LoginDeleteAccountSucess"));
  std::string left;
  for (const Json& passport : UserPassportData::getPassportArray())
    left += passport["GS_USER_NAME"].text() + " ";
  EXPECT_EQ(left.find("ada.wick"), left.npos) << left;
  EXPECT_NE(left.find("One-ben"), left.npos) << left;
  // Loads the settings again, so the checks below see what was stored and not only what was in
  // memory.
  UserSettings::Init();
  EXPECT_FALSE(UserSettings::cachedAccounts.Get("ada.wick"));
  EXPECT_TRUE(UserSettings::cachedAccounts.Get("ben"));
}

TEST_F(DeletionBox, TakesLettersOnHuaweisPhones) {
  Edition("chs", "MIRVANE-ANDROID-HUAWEI", GameClient::AuthPlatform::ANDROID_HUAWEI);
  PP::PassportServer::UDID_FOR_PP = "huawei_7";
  DeleteUserAccount& box = Open();
  // Seven letters are tapped but only the last six are kept, so the first D drops out and "ELETED"
  // is sent.
  for (const char* letter : {"ClickD", "ClickE", "ClickL", "ClickE", "ClickT", "ClickE", "ClickD"}) {
    box.object().Call(letter);
  }
  Answer("startGameJson", R"({"returnCode": "60004"})");
  box.OnClickDelectAccountHuawei();
  EXPECT_EQ(Told(), Text("passport_60004"));
  EXPECT_EQ(Told(), Text("passport_90231"));  // asked all the same
  EXPECT_EQ(Sent("deleteUser", "userName") + Sent("deleteUser", "verifyCode"), "huawei_7ELETED");
  // With no server chosen, the field carries the text "null".
  EXPECT_EQ(Sent("startGameJson", "selGsId"), "null");
}

}  // namespace
