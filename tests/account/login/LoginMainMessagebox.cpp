/*
 * Drives the login box through its handlers, from the pages an edition offers, over the ways to
 * sign in, to the choice of a server and the entry into the game. Begin opens a fresh box, a
 * sign-in handler leads to the server page, and OnSureSever enters from there. Settings such as
 * edition, cached accounts and server answers have to be made before the step that reads them. The
 * shared reference becomes null when the window is gone, and the tests wait on that to see the box
 * close.
 */
#include "account/login/LoginMainMessagebox.h"

#include "Limit.h"
#include "account/LoginTest.h"
#include "account/UserAntindulgence.h"
#include "account/channels/AppleLoginPlugin.h"
#include "account/login/AccountLogin_ServerList.h"
#include "account/login/AppVersionCheckController.h"
#include "account/login/LoginMsg_YYB.h"
#include "account/login/PwdLogin_Login.h"
#include "platform/files/Files.h"
#include "platform/files/ProtectedStore.h"
#include "platform/scene/Input.h"
#include "platform/system/Device.h"
#include "platform/system/NativeScript.h"

using PP::PassportAccount;
using PP::PassportServer;
using AuthPlatform = GameClient::AuthPlatform;

namespace {

class LoginBox : public LoginTest {
 protected:
  // Both are shared by the whole process, so a switched-off Facebook login or a scripted native
  // answer would reach the next test.
  ~LoginBox() override {
    AppVersionCheckController::enableFacebookLogin = true;
    NativeScript::Clear();
  }

  // The reference is to the box just made and must not be used after the next Open or Begin, which
  // replaces it.
  LoginMainMessagebox& Open() {
    Begin();
    return *box;
  }
  // An earlier box is sent away and given a moment to go before the new one is made. Settle then
  // waits for the requests that init has started, so the servers are known on return.
  void Begin() {
    if (box) UISystem::Backward(box);
    StepFor(0.1);
    box = UISystem::CreateWindow<LoginMainMessagebox>(LoginMainMessagebox::kPath);
    box->init();
    Settle();
  }
  bool OnServerPage() const { return box->m_pobjSelectSeverPanel->shownInTree(); }

  Ref<LoginMainMessagebox> box;
};

TEST_F(LoginBox, ShowsWhatTheEditionOffers) {
  struct Case {
    const char *language, *name;
    bool facebook;
    const char *pages, *tabs;
  };
  // Pages and tabs are listed apart. The English edition falls back to the password when Facebook
  // is switched off, while the Chinese rows offer no tabs at all and start with one touch or a
  // password.
  for (auto& [language, name, facebook, pages, tabs] : {
           Case{"en", "MIRVANE-ANDROID-EN", true, "facebook", "facebook password"},
           Case{"en", "MIRVANE-ANDROID-EN", false, "password", "password"},
           Case{"chs", "MIRVANE-ANDROID-CHS", true, "one-key", ""},
           Case{"chs", "MIRVANE-ANDROID-CHS-TAPTAP", true, "one-key", ""},
           Case{"chs", "MIRVANE-ANDROID-CHS-GOOGLE", true, "password", ""},
           Case{"ru", "MIRVANE-ANDROID-RU", true, "phone", "phone password"},
       }) {
    // The edition and the switch come first, since the box picks its pages while it opens.
    Edition(language, name);
    AppVersionCheckController::enableFacebookLogin = facebook;
    const LoginMainMessagebox& opened = Open();
    const CommonLoginPanel& panel = *opened.commonLoginPanel;
    std::vector<std::string> shown[2];
    // The number selects the list a part is counted in: 0 for pages, 1 for tabs. The order here is
    // also the order of the words expected above.
    for (auto& [part, what, kind] :
         {std::tuple<Object*, const char*, int>{opened.m_pobjFacebookPanel, "facebook", 0},
          {&panel.m_pageOneKey->object(), "one-key", 0},
          {&panel.m_pagePhone->object(), "phone", 0},
          {&panel.m_pagePassword->object(), "password", 0},
          {panel.m_tabFacebook, "facebook", 1},
          {panel.m_tabPhone, "phone", 1},
          {panel.m_tabPassword, "password", 1}}) {
      if (part->shownInTree()) shown[kind].emplace_back(what);
    }
    EXPECT_EQ(fmt::format("{}", fmt::join(shown[0], " ")), pages) << name;
    EXPECT_EQ(fmt::format("{}", fmt::join(shown[1], " ")), tabs) << name;
  }
}

TEST_F(LoginBox, ChoosesTheServerOfTheLastTime) {
  English();
  struct Case {
    const char *last, *chosen;
  };
  // Server 1 stands in when there is no last server and also when the last one, 99, is no longer
  // in the list.
  for (auto& [last, chosen] : {Case{"", "1"}, Case{"5", "5"}, Case{"99", "1"}}) {
    UserSettings::CachedAccounts::SaveGSID(last);
    Open();
    EXPECT_EQ(PassportAccount::m_DefaultServer.gsId(), chosen);
  }
}

TEST_F(LoginBox, AsksForAServerWhenNoneIsChosen) {
  English();
  // With server 4 alone none is chosen beforehand, so the guest login opens the list.
  Answer("getLoginGameServers",
         R"({"returnObjs": {"GAME_SERVER": "[{\"gsId\": \"4\", \"gsName\": \"Four\"}]"}})");
  Open().OnClickTouristLogin();
  StepFor(0.2);
  auto* list = dynamic_cast<AccountLogin_ServerList*>(UISystem::TopMessageBox());
  ASSERT_TRUE(list);
  list->OnClickOk();  // without a choice
  EXPECT_FALSE(PassportAccount::m_DefaultServer);
  StepFor(0.3);
  // The list closed without a choice, so it is opened again. This time the row is chosen by a tap
  // and not by its handler.
  box->OnSelectServer();
  StepFor(0.3);
  Input::Tap(*UISystem::TopMessageBox()->object().Descendant("000")->children().front());
  StepFor(0.1);
  dynamic_cast<AccountLogin_ServerList&>(*UISystem::TopMessageBox()).OnClickOk();
  EXPECT_EQ(*box->m_labelNowServer->text, "Four");
  // Choosing a server does not carry on with the guest login by itself.
  EXPECT_EQ(Asked("startGuestJson"), 0u);
  StepFor(0.3);
}

TEST_F(LoginBox, ListsTheServersWithThePlayersRoles) {
  English();
  // Goes to the server page directly, without a sign-in.
  Open().showSelectSever();
  Settle();
  EXPECT_EQ(*box->m_labelNickName->text, "Ada Wick");
  box->OnSelectServer();
  StepFor(0.3);
  auto& list = dynamic_cast<AccountLogin_ServerList&>(*UISystem::TopMessageBox());
  std::string rows;
  for (LoginServerElement* row : list.object().AllBelow<LoginServerElement>()) {
    // One line for each row: a star if it is highlighted, the server, a bar and the role there.
    // "*Lantern Harbour|Ada Wick" is the chosen server with a role, "Mossgate|" one without.
    rows += fmt::format("{}{}|{}\n", row->m_objHighlight->shown() ? "*" : "", *row->m_labServerName->text,
                        *row->m_labRoleName->text);
  }
  EXPECT_EQ(rows, fmt::format("*Lantern Harbour|Ada Wick\nMossgate|\nEmber Deeps{}|\nPale Tower|\nFoxglove "
                              "Ferry|Ada the Second\nOld Orchard|\nThistledown|\n",
                              Text("ui_Server_maintenance")));
  // Server 3 is under maintenance. It can be chosen, but entering is refused on the device and no
  // request goes out.
  list.OnClickServerElement("3");
  list.OnClickOk();
  StepFor(0.3);
  EXPECT_EQ(*box->m_labelNickName->text, "");  // not that of another server
  box->OnSureSever();
  EXPECT_EQ(CloseBox(), Text("ui_Server_maintenance_Tips"));
  EXPECT_EQ(Asked("changeGameServer"), 0u);
}

TEST_F(LoginBox, ClosesWithoutServers) {
  English();
  // A refusal, an empty object, an empty list and an empty string all come without servers. The
  // service did answer each time, so the player must not be told that it is unreachable.
  for (const char* answer :
       {R"({"returnCode": "90432"})", "{}", R"({"returnObjs": []})", R"({"returnObjs": ""})"}) {
    SCOPED_TRACE(answer);
    Answer("getLoginGameServers", answer);
    // The box is opened by hand because it closes itself during init, and the wait below needs to
    // see the reference become null.
    box = UISystem::CreateWindow<LoginMainMessagebox>(LoginMainMessagebox::kPath);
    box->init();
    ASSERT_TRUE(StepUntil([&] { return !box; }));
    EXPECT_TRUE(UISystem::InWindow("LoginScenery"));
    std::string told;
    while (UISystem::TopMessageBox()) told += CloseBox() + "\n";
    EXPECT_NE(told.find(Text("passport_svrerror")), told.npos) << told;
    EXPECT_EQ(told.find(Text("passport_unreachable")), told.npos) << "it has answered";
  }
}

TEST_F(LoginBox, TakesAGuestToTheGameOnce) {
  English();
  Open().OnClickTouristLogin();
  Settle();
  ASSERT_TRUE(OnServerPage());
  // The failure is prepared for the login at the game server, which follows the choice of the
  // server.
  server.Next(sample::Fault::Failure3, "login.php?do=PassportLogin");
  box->OnSureSever();
  // A second touch while the first is still under way must not send a second request, as the count
  // below shows.
  box->OnSureSever();
  ASSERT_TRUE(StepUntil([&] { return !box; }));
  EXPECT_EQ(Asked("changeGameServer"), 1u);
  EXPECT_EQ(UserPassportData::PP_GS_USER_NAME(), "Lantern Harbour-guest70001");
  // The server is remembered for the next login.
  EXPECT_EQ(UserSettings::CachedAccounts::GSID(), "1");
  CloseBox();
}

TEST_F(LoginBox, TakesNoGuestWhomTheDeviceWouldForget) {
  English();
  Open();
  ProtectedStore::Delete("UDID");  // as on a new one
  {
    // With this limit no file can grow, so every attempt to save the new device name fails until
    // the block ends.
    const Limit fullDisk(RLIMIT_FSIZE, 0);
    for (int i = 0; i < 2; ++i) ExpectLogged("writing \"secrets\"");
    PassportServer::Init();
    box->OnClickTouristLogin();
    EXPECT_EQ(CloseBox(), Text("login.cannotSave"));
    // A guest is known by his device name alone. If that can't be saved he could never come back
    // to his account, so none is made.
    EXPECT_EQ(Asked("startGuestJson"), 0u);
  }
  // Writing works again, so the guest is let in under this name, and the same name must still be
  // there after the folder is set anew.
  const std::string device = client.UDID();
  box->OnClickTouristLogin();
  Settle();
  EXPECT_TRUE(OnServerPage());
  EXPECT_EQ(Sent("startGuestJson", "udid"), device);
  Files::SetFolder(Files::Folder());
  EXPECT_EQ(client.UDID(), device);
}

TEST_F(LoginBox, AsksForThePhoneAndItsCode) {
  Official();
  Open().commonLoginPanel->ShowPhoneLoginPanel();
  // The third number has eleven characters like a valid one, but one of them is a space.
  for (auto& [phone, told] : {std::pair{"", "ui_login_PhoneNull"},
                              {"138001380001", "ui_login_PhoneIsNumber"},
                              {"138 0013800", "ui_login_PhoneIsNumber"}}) {
    box->m_objPhone->text = phone;
    box->OnSendMessage();
    EXPECT_EQ(CloseBox(), Text(told));
  }
  // None of the refused numbers led to a request for a code.
  EXPECT_EQ(Asked("getTelephoneLoginCode"), 0u);
  EXPECT_FALSE(box->commonLoginPanel->m_pagePhone->m_btnLogin->interactable);

  box->m_objPhone->text = "13800138000";
  box->OnSendMessage();
  EXPECT_EQ(CloseBox(), Text("GetPhoneSuccess"));
  // The countdown takes the place of the button that asks for a code, and a minute later the
  // button is back.
  EXPECT_TRUE(box->m_getCodes[0]->m_pobjCountDown->shown());
  EXPECT_FALSE(box->m_getCodes[0]->m_pobjGetPhoneMes->shown());
  StepFor(60);
  EXPECT_TRUE(box->m_getCodes[0]->m_pobjGetPhoneMes->shown());

  // A missing code has its own message, while a wrong one gets the message for 90231.
  for (auto& [code, told] : {std::pair{"", "ui_login_MessageNull"}, {"000000", "passport_90231"}}) {
    box->m_objMessage->text = code;
    box->OnMessageLogin();
    EXPECT_EQ(CloseBox(), Text(told));
  }
  box->m_objMessage->text = "123456";
  box->OnMessageLogin();
  Settle();
  EXPECT_TRUE(OnServerPage());
  EXPECT_EQ(UserPassportData::Telephone(), "13800138000");

  box->OnSureSever();  // the terms are not accepted
  EXPECT_EQ(CloseBox(), Text("Read_terms_of_agreement"));
  box->OnAgreement();
  // The acceptance is stored under the phone number, not for the device as a whole.
  EXPECT_TRUE(UserSettings::Agreement("13800138000"));
  server.Next(sample::Fault::Failure3, "login.php?do=PassportLogin");
  box->OnSureSever();
  ASSERT_TRUE(StepUntil([&] { return !box; }));
  // Both values are read in one go: "phone" followed by the number.
  EXPECT_EQ(UserPassportData::PP_Login_Type() + UserPassportData::Telephone(), "phone13800138000");
  CloseBox();
}

TEST_F(LoginBox, WaitsForTheAccountOfANewPhone) {
  Official();
  Open();
  box->m_objPhone->text = "13800138000";
  box->m_objMessage->text = "123456";
  // The answer carries no passport yet, so the box waits and then asks another service for it. No
  // question may come within 2.5 seconds, and a second later it has been asked.
  Answer("telephoneLogin", "{}");
  box->OnMessageLogin();
  ASSERT_TRUE(StepUntil([&] { return Asked("telephoneLogin") == 1; }));
  StepFor(2.5);
  EXPECT_EQ(Asked("checkUserActivedWithUdidJson"), 0u);
  StepFor(1);
  Settle();
  EXPECT_TRUE(OnServerPage());
}

TEST_F(LoginBox, SignsInWithOneTouch) {
  Official();
  Open();
  // Goes through the shared reference on each call, because Open replaces the box in between.
  const auto touch = [&] { box->commonLoginPanel->m_pageOneKey->OnOneKeyLoginButtonClicked(); };
  touch();
  EXPECT_EQ(CloseBox(), Text("Read_terms_of_agreement"));
  box->commonLoginPanel->m_pageOneKey->OnAgree();

  // One touch needs the native plugin of a phone, so the device poses as one. Without a scripted
  // answer the touch only shows a hint.
  Device::SetKind(Device::Kind::Android);
  Open();  // the tick is remembered
  touch();
  EXPECT_EQ(CloseBox(), Text("AliAutoLoginTip_Android"));
  // The scripted call replies with a message to the plugin, and its code and text are shown joined
  // by a colon.
  NativeScript::On(
      "com.orvel.aliautologin.AliAutoLogin", "AutoLogin", {},
      {{"AliyunLoginPlugin", "LoginHandleFailed", R"({"Code": "600008", "Msg": "No mobile data"})"}});
  touch();
  EXPECT_EQ(CloseBox(), "600008:No mobile data");
  Settle();
  NativeScript::On("com.orvel.aliautologin.AliAutoLogin", "AutoLogin", {},
                   {{"AliyunLoginPlugin", "LoginHandleSuccess", "token"}});
  // This answer marks the identity card as abnormal. The player is warned but still reaches the
  // servers.
  Answer("quickPhoneLogin", R"({"returnObjs": {"key": "k", "userName": "ada", "querytime": "9999"}})");
  touch();
  EXPECT_EQ(CloseBox(), Text("AbnormalIDCard"));
  Settle();
  EXPECT_TRUE(OnServerPage());
  EXPECT_TRUE(UserPassportData::isAbnormalIDCard());
  Open();
  EXPECT_FALSE(UserPassportData::isAbnormalIDCard()) << "it would bar the next player";
  Device::SetKind(Device::Kind::Desktop);
}

TEST_F(LoginBox, RemembersNamesAndPasswords) {
  English();
  // Eight names are saved but six are offered, the newest first, so name2 and name1 drop out.
  for (int i = 1; i <= 8; ++i) UserSettings::cachedAccounts.Add(fmt::format("name{}", i), "pw");
  PwdLogin_Login& page = *Open().commonLoginPanel->m_pagePassword;
  EXPECT_EQ(*page.m_inputName->text, "name8");
  EXPECT_EQ(fmt::format("{}", fmt::join(*page.m_popupNames->items, " ")),
            "name8 name7 name6 name5 name4 name3");
  page.m_popupNames->OnClick();
  // Escape closes the open list only, and the login box stays on top.
  box->OnEscape();
  EXPECT_FALSE(page.m_popupNames->object().Child("list"));
  EXPECT_TRUE(box->isTopWindow());
  // Picking a name fills the field and also moves the account to the front of the saved ones.
  page.m_popupNames->selection = "name5";
  EXPECT_EQ(*page.m_inputName->text, "name5");
  EXPECT_EQ(UserSettings::cachedAccounts.accounts().front().uname, "name5");

  page.m_inputPassword->text = "wrong";
  page.OnClickLogin();
  Settle();
  EXPECT_TRUE(box->m_pobjForgotPassword->shown());
  box->OnForgotCancal();
  page.m_inputPassword->text = "right";
  page.OnClickLogin();
  Settle();
  EXPECT_TRUE(OnServerPage());
  // The password that worked is saved for the name.
  EXPECT_EQ(UserSettings::cachedAccounts.Get("name5")->pwd, "right");
  EXPECT_EQ(UserPassportData::PP_GS_USER_NAME(), "Lantern Harbour-name5");
  EXPECT_EQ(UserPassportData::getLocalType(), 0);
  // Neither success nor failure may write the password into the log.
  EXPECT_EQ(log.find("right"), log.npos);
}

TEST_F(LoginBox, ExplainsWhyANameIsRefused) {
  English();
  PwdLogin_Login& page = *Open().commonLoginPanel->m_pagePassword;
  struct Case {
    const char *name, *password, *answer, *told;
  };
  for (auto& [name, password, answer, told] : {
           Case{"", "pw", "{}", "passport_accountEmpty"},
           Case{"ada", "", "{}", "passport_passwordEmpty"},
           Case{"ada", "pw", R"({"returnCode": "90235"})", "PPLoginError_MainLand"},
           Case{"ada", "pw", R"({"returnCode": "90439"})", "passport_9043902"},
           Case{"ada", "pw", R"({"returnCode": "90438"})", "passport_90404"},
       }) {
    // The first two rows fail before the service matters, so its answer there is only a filler.
    Answer("checkUserActivedJson", answer);
    page.m_inputName->text = name;
    page.m_inputPassword->text = password;
    page.OnClickLogin();
    EXPECT_EQ(CloseBox(), Text(told));
    Settle();
    EXPECT_FALSE(OnServerPage());
  }
  // This code opens the panel for the phone instead of refusing the name. The answer carries the
  // user name, which the binding then sends along.
  Answer("checkUserActivedJson", R"({"returnCode": "60020", "returnObjs": {"userName": "ada"}})");
  page.OnClickLogin();
  Settle();
  ASSERT_TRUE(box->BindPhonePanel->shown());
  box->BindPhone_m_objPhone->text = "13800138000";
  box->BindPhone_m_objMessage->text = "123456";
  box->BindPhone_SureBind();
  EXPECT_EQ(CloseBox(), Text("bindIDSuccess"));
  EXPECT_FALSE(box->BindPhonePanel->shown());
  EXPECT_EQ(server.Requests("httpService.do?do=checkTelephoneCode").back().fields["userName"], "ada");
}

TEST_F(LoginBox, TakesAChannelsPlayerToTheServers) {
  struct Case {
    AuthPlatform platform;
    const char *answer, *identity, *service;
  };
  // The identity is a prefix for the channel and the player's id. The last row takes it from JSON:
  // the quotes around "7" are removed, and channel 12 makes it "dashi_12@7".
  for (auto& [platform, answer, identity, service] : {
           Case{AuthPlatform::ANDROID_OPPOSDK, "id", "OPPO_id", "startGameJson"},
           Case{AuthPlatform::ANDROID_HUAWEI, "id", "huawei_id", "startGameJson"},
           Case{AuthPlatform::Honor, "id", "honor_id", "honorloginJson"},
           Case{AuthPlatform::ANDROID_QUICK, R"({"uid": "\"7\"", "userToken": "t", "channel": "12"})",
                "dashi_12@7", "dashiLoginJson"},
       }) {
    Edition("chs", "MIRVANE-ANDROID-CHANNEL", platform);
    int failures = 0;
    box = UISystem::CreateWindow<LoginMainMessagebox>(LoginMainMessagebox::kPath);
    // The channel has signed the player in already, so this replaces init and the pages for
    // signing in stay hidden. The callback reports a failed entry.
    box->initPlugin(answer, {Forever, [&] { ++failures; }});
    Settle();
    EXPECT_TRUE(OnServerPage());
    EXPECT_FALSE(box->commonLoginPanel->object().shown());
    EXPECT_EQ(PassportServer::UDID_FOR_PP, identity);
    box->OnAgreement();
    // Several rows use the same service, so only the difference is compared.
    const std::size_t before = Asked(service);
    Answer(service, R"({"returnCode": "60004"})");
    box->OnSureSever();
    ASSERT_TRUE(StepUntil([&] { return !box; }));
    EXPECT_EQ(Asked(service), before + 1);
    // A refused entry closes the box, reports the failure once and remembers no server.
    EXPECT_EQ(failures, 1);
    EXPECT_EQ(UserSettings::CachedAccounts::GSID(), "");
    EXPECT_EQ(CloseBox(), Text("passport_60004"));
  }
}

TEST_F(LoginBox, BindsFacebookAndAppleWhenThePlayerEnters) {
  English();
  // An ASSERT in here leaves only the lambda, not the test. The caller must have started a
  // sign-in, and the box is gone afterwards.
  const auto enter = [&] {
    Settle();
    ASSERT_TRUE(OnServerPage());
    server.Next(sample::Fault::Failure3, "login.php?do=PassportLogin");
    box->OnSureSever();
    ASSERT_TRUE(StepUntil([&] { return !box; }));
    CloseBox();
  };
  // Without the Facebook kit the button only tells the player so.
  Open().OnFacebookLoginBtn();
  StepFor(1.1);
  EXPECT_EQ(CloseBox(), Text("ui_login_no_facebook"));
  client.m_eAuthPlatforms = GameClient::AuthPlatform::Facebook;  // where its kit is there
  // Leaves the passport of an earlier player behind, which the Facebook login has to drop at once.
  UserPassportData::writePassPort(server.Passport());
  box->FacebookPluginCallBack(R"({"UserId": "77", "Token": "t"})");
  EXPECT_EQ(UserPassportData::UserName(), "") << "he could delete the account of the player before";
  enter();
  // The Facebook id is only sent when the player enters, with a prefix: 77 becomes "facebook_77".
  EXPECT_EQ(server.Requests("httpService.do?do=startGameJson").back().fields["udid"], "facebook_77");
  EXPECT_EQ(UserPassportData::getLocalType(), 1);

  const auto appleAnswers = [](const char* answer) {
    NativeScript::On("SignInWithApple", "login", {}, {{"AppleLoginPlugin", "OnLoginCallBack", answer}});
  };
  appleAnswers(R"({"error": "cancelled"})");
  // The older system is refused for its version, while the newer one gets as far as the scripted
  // error.
  for (auto& [system, told] : {std::pair{"iOS 12.5", "AppleVersionLow"}, {"iOS 13.4", "AppleLoginFail"}}) {
    AppleLoginPlugin::Instance().system = system;
    Open().OnClickedAppleLoginBtn();
    EXPECT_EQ(CloseBox(), Text(told));
  }
  appleAnswers(R"({"userId": "apple.7"})");
  box->OnClickedAppleLoginBtn();
  StepFor(0.1);
  enter();
  EXPECT_EQ(server.Requests("httpService.do?do=startGameJson").back().fields["udid"], "apple.7");

  // A guest after Facebook and Apple must not be sent as either of them. The count stays at two,
  // one for each, and he takes the guest's way through changeGameServer.
  Open().OnClickTouristLogin();  // no longer bound to any of them
  enter();
  EXPECT_EQ(Asked("startGameJson"), 2u);
  EXPECT_EQ(Asked("changeGameServer"), 1u);
}

TEST_F(LoginBox, OnlyChineseAsksForTheTick) {
  English();
  Open();
  // Four languages with and without Steam make eight rounds. The platform is set after the
  // sign-in, so it only bears on the entry.
  for (const AuthPlatform platform : {AuthPlatform::None, AuthPlatform::Steam}) {
    for (const char* language : {"ru", "thai", "fr", "de"}) {
      Edition(language, "MIRVANE-ANDROID-RU");
      Open().OnClickTouristLogin();
      Settle();
      ASSERT_TRUE(OnServerPage());
      EXPECT_FALSE(box->m_pobjCheckList->shown());
      client.m_eAuthPlatforms = platform;
      const std::size_t before = Asked("changeGameServer");
      server.Next(sample::Fault::Failure3, "login.php?do=PassportLogin");
      box->OnSureSever();
      ASSERT_TRUE(StepUntil([&] { return !box; })) << language;
      EXPECT_EQ(Asked("changeGameServer"), before + 1);
      CloseBox();
    }
  }
}

// Whatever fails on the way, the player can go on from where he is, or begin again.
TEST_F(LoginBox, AnyAnswerMayFail) {
  English();
  // Unlike Next, which spoils one answer, this one stands for every login at the game server, so
  // each entry ends there.
  server.SetAnswer("login.php?do=PassportLogin", R"({"status": 0, "type": 3, "message": "Full"})");
  const auto entered = [&] { return server.Requests("login.php?do=PassportLogin").size(); };
  // Picks up wherever the last attempt ended: opens a box if none is left, signs in if the servers
  // are not shown yet, and enters from there. Messages are closed at the end so that they don't
  // stand in the way of the next attempt.
  const auto tryToEnter = [&] {
    if (!box) Begin();
    if (box && !OnServerPage()) box->OnClickTouristLogin();
    Settle();
    if (box && OnServerPage()) box->OnSureSever();
    Settle();
    StepFor(3);
    while (UISystem::TopMessageBox()) CloseBox();
  };
  for (const char* service :
       {"getLoginGameServers", "startGuestJson", "getUsedGameServers", "changeGameServer"}) {
    for (sample::Fault fault : {sample::Fault::Garbage, sample::Fault::HangUp}) {
      // Only the broken connection leaves a line in the log, a garbled answer does not.
      if (fault == sample::Fault::HangUp) ExpectLogged("transfer closed");
      const std::size_t before = entered();
      server.Next(fault, fmt::format("httpService.do?do={}", service));
      tryToEnter();
      // A single failure may cost the player one more attempt. Together the two must reach the
      // game server exactly once.
      if (entered() == before) tryToEnter();
      EXPECT_EQ(entered(), before + 1) << service;
      EXPECT_FALSE(box);
    }
  }
}

TEST_F(LoginBox, AsksAChannelsPlayerForHisNetworkOnce) {
  std::string chosen;
  LoginMsg_YYB::Show({Forever, [&](int network) { chosen += fmt::format("first {} ", network); }});
  StepFor(0.2);
  // The second call takes over the box, so its callback replaces the first and "first" never
  // appears in the result.
  LoginMsg_YYB::Show({Forever, [&](int network) { chosen += fmt::format("{} ", network); }});
  StepFor(0.2);
  // The box stays open after a choice, so both buttons can be pressed in turn, giving 1 and then
  // 0. DestroyMsg closes it.
  UISystem::FindMessageBox<LoginMsg_YYB>()->OnClickWeChat();
  UISystem::FindMessageBox<LoginMsg_YYB>()->OnClickQQ();
  EXPECT_EQ(chosen, "1 0 ");
  LoginMsg_YYB::DestroyMsg();
  StepFor(0.3);
  EXPECT_FALSE(UISystem::TopMessageBox());
}

TEST_F(LoginBox, RemembersTheTickOfWhoeverIsNamed) {
  Official();
  Open().commonLoginPanel->ShowPhoneLoginPanel();
  // The number has ten digits and names nobody, so the tick is shown but not stored. Reading it
  // again with initAgreeMent clears it.
  box->m_objPhone->text = "1380013800";  // a digit is missing
  box->OnAgreement();
  EXPECT_TRUE(box->m_pobjAgreementSure->shown());
  box->initAgreeMent();
  EXPECT_FALSE(box->m_pobjAgreementSure->shown());

  Edition("chs", "MIRVANE-ANDROID-CHS-TAPTAP");
  PwdLogin_Login& page = *Open().commonLoginPanel->m_pagePassword;
  page.m_inputName->text = "ada";
  page.m_inputPassword->text = "pw";
  // Without the tick the login opens the view with the terms and sends no request. Accepting them
  // there does not repeat the login, so it is called again.
  page.OnClickLogin();
  EXPECT_TRUE(box->m_pobjAgreementView->object().shown());
  EXPECT_EQ(Asked("checkUserActivedJson"), 0u);
  box->m_pobjAgreementView->OnSure();
  page.OnClickLogin();
  Settle();
  EXPECT_TRUE(OnServerPage());

  Edition("chs", "MIRVANE-ANDROID-CHS-UC", AuthPlatform::UCGame);
  // Both sessions lead to account 7. The tick belongs to the account and not to the session, so
  // the second box shows it from the start.
  Answer("ucLoginJson", R"({"returnCode": "0", "accountId": "7"})");
  for (const char* session : {"first", "second"}) {
    // Done by hand, because Begin would call init, while a channel's player comes in through
    // initPlugin.
    UISystem::Backward(box);
    StepFor(0.1);
    box = UISystem::CreateWindow<LoginMainMessagebox>(LoginMainMessagebox::kPath);
    box->initPlugin(session, {});
    Settle();
    ASSERT_TRUE(OnServerPage());
    EXPECT_EQ(box->m_pobjAgreementSure->shown(), session == std::string_view("second"));
    if (!box->m_pobjAgreementSure->shown()) box->OnAgreement();
  }
}

}  // namespace
