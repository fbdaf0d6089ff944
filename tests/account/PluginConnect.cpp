/*
 * Plays the kits of the phone channels and checks what the client asks of them and makes of their
 * answers. A test names the channel and the owner of its kit, calls the hub, reads the recorded
 * calls with Asked and sends answers back under the object name the kit would use. Asked gives
 * what is new since the last time, so each check also clears the record for the next one. The hub
 * is a single object that remembers its run, and some tests destroy it to begin another.
 */
#include "account/PluginConnect.h"

#include "account/KitTest.h"
#include "account/login/LoginRegisterUI.h"
#include "core/Session.h"
#include "platform/files/Preferences.h"

using AuthPlatform = GameClient::AuthPlatform;

namespace {

constexpr const char *kUc = "com.orvel.ucgame.UCGameBridge", *kOppo = "com.orvel.oppo.OPPOSDKActivity",
                     *kQuick = "com.orvel.quick.QuickSDK", *kScreen = "currentActivity";

class Hub : public KitTest {
 protected:
  bool Login() {
    return hub.Login({Forever, [this](const std::string& answer) { answers.push_back(answer); }});
  }

  // Taken once, when the fixture is made. A test that destroys the hub has to call Instance()
  // again from then on and leave this reference alone.
  PluginConnect& hub = PluginConnect::Instance();
  std::vector<std::string> answers;
};

// Honor has no login call of its own: its init already signs in, so the answer arrives as
// InitOnSuccess. Of OPPO's "token|77" the part behind the bar is told, and Quick's answer is
// extended by the channel, 12.
TEST_F(Hub, SignsInThroughTheKitOfTheBuild) {
  struct Case {
    AuthPlatform platform;
    const char *owner, *start, *login, *object, *operation, *answer, *told;
  };
  for (auto& [platform, owner, start, login, object, operation, answer, told] : {
           Case{AuthPlatform::ANDROID_OPPOSDK, kOppo, "Init()\n", "sdkDoLoign()\n", "OppoSDkPlugin",
                "onLoginCallback", R"({"Success": true, "msg": "token|77"})", "77"},
           Case{AuthPlatform::ANDROID_QUICK, kQuick, "setListener(QuickEventHandle)\ninit()\n", "login()\n",
                "QuickEventHandle", "onLoginSuccess", R"({"uid": "7", "token": "t"})",
                R"({"uid":"7","userToken":"t","channel":12})"},
           Case{AuthPlatform::Honor, kScreen, "init(, , , HonorSDKPlugin, true)\n", "", "HonorSDKPlugin",
                "InitOnSuccess", R"({"unionId": "u7"})", "u7"},
       }) {
    Channel(platform, owner);
    NativeScript::On(kQuick, "channelType", "12");
    NativeScript::On(kScreen, "", {});  // where OPPO's kit starts
    hub.initSDK();
    EXPECT_EQ(Asked(), start);
    ASSERT_TRUE(Login());
    EXPECT_EQ(Asked(), login);
    // An answer that cannot be read must not reach the one who waits for the login.
    Answer(object, operation, "odd");
    EXPECT_TRUE(answers.empty());
    Answer(object, operation, answer);
    // The same answer comes twice, and the login may be told of it once.
    Answer(object, operation, answer);
    EXPECT_EQ(answers, std::vector<std::string>{told}) << "once";
    EXPECT_EQ(hub.PluginInfo, told);
    answers.clear();
    // Drops what the answers have set off, so that the next round begins with an empty record.
    Asked();
  }
  // The token must not end up in the log.
  EXPECT_EQ(log.find("token|"), log.npos);
}

TEST_F(Hub, UcSignsInOnceItsKitIsReady) {
  Channel(AuthPlatform::UCGame, kUc);
  hub.ucGameId = 1234;
  hub.initSDK();
  EXPECT_EQ(Asked(), "initSDK(false, 1234, true, true, 1)\n");
  // Two logins wait for the kit, and only the newer one may hear of the session.
  hub.Login([](const std::string&) { ADD_FAILURE() << "a newer login has taken its place"; });
  ASSERT_TRUE(Login());
  // The login is held back until the kit reports that it is ready, and then goes out by itself.
  EXPECT_EQ(Asked(), "");
  Answer("UCGameSdk", "onInitSucc");
  EXPECT_EQ(Asked(), "login()\n");
  Answer("UCGameSdk", "onLoginSucc", "session");
  EXPECT_EQ(answers, std::vector<std::string>{"session"});
  Answer("UCGameSdk", "onAccountSwitchRequest", "other");
  LeaveLogin();
}

TEST_F(Hub, HuaweiSignsInOnceItsKitIsReady) {
  Channel(AuthPlatform::ANDROID_HUAWEI, kScreen);
  hub.initSDK();
  ASSERT_TRUE(Login());
  EXPECT_EQ(Asked(), "Init()\n");
  Answer("HuaWeiSDKPlugin", "initSuccess", "1");
  // Unlike UC's kit, a ready one does not carry on with the waiting login; it takes a second call
  // to sign in.
  EXPECT_EQ(Asked(), "") << "the player has to touch the screen again";
  ASSERT_TRUE(Login());
  EXPECT_EQ(Asked(), "SignIn()\n");
  Answer("HuaWeiSDKPlugin", "LoginSuccess", "77");
  EXPECT_EQ(answers, std::vector<std::string>{"77"});
}

// No kit is scripted for UC here, so the login can't reach one. The player gets a message, and the
// hint stays so that the screen can be touched again.
TEST_F(Hub, WithoutItsKitThePlayerIsTold) {
  Preferences::SetWhole("PersonalConceal", 1);
  Edition("chs", "MIRVANE-ANDROID-CHS-UC", AuthPlatform::UCGame);
  hub.initSDK();
  client.Logout();
  EXPECT_EQ(Told(), Text("ui_login_no_channel"));
  auto& window = dynamic_cast<LoginRegisterUI&>(*UISystem::TopWindow());
  EXPECT_TRUE(window.label_hint->shown());
  LeaveLogin();
}

TEST_F(Hub, ATouchSignsInAgainWhenTheKitSaysNothing) {
  Preferences::SetWhole("PersonalConceal", 1);
  Edition("chs", "MIRVANE-ANDROID-CHS-HUAWEI");
  // Has to follow Edition, which sets the platform back to None.
  Channel(AuthPlatform::ANDROID_HUAWEI, kScreen);
  hub.initSDK();
  Answer("HuaWeiSDKPlugin", "initSuccess", "1");
  client.Logout();
  auto& window = dynamic_cast<LoginRegisterUI&>(*UISystem::TopWindow());
  ASSERT_TRUE(StepUntil([&] { return window.label_hint->shown(); }));
  // The logout alone has asked the kit to sign in; the touch below asks once more, though the
  // first request has no answer yet.
  EXPECT_EQ(Asked(), "Init()\nSignIn()\n");
  window.OnClick();
  EXPECT_EQ(Asked(), "SignIn()\n");
  LeaveLogin();
}

TEST_F(Hub, TestBuildsSignInWithoutTheKit) {
  // The prepared session is given as the answer, and no kit is scripted or asked. Honor has no
  // such value here, so its login is refused.
  hub.isNativeTest = true;
  hub.nativeTestUcSid = "test";
  client.m_eAuthPlatforms = AuthPlatform::UCGame;
  ASSERT_TRUE(Login());
  StepFor(0.1);
  EXPECT_EQ(answers, std::vector<std::string>{"test"});
  client.m_eAuthPlatforms = AuthPlatform::Honor;
  EXPECT_FALSE(Login());
}

// The texts show what each channel is told on entering and on a new level; an empty one means that
// it is told nothing. The 7 and Seven come from the server that Enter sets.
TEST_F(Hub, TellsTheKitOfThePlayersRole) {
  Enter();
  struct Case {
    AuthPlatform platform;
    const char *owner, *entered, *risen;
  };
  for (auto& [platform, owner, entered, risen] : {
           Case{AuthPlatform::UCGame, kUc, "submitRoleData(7, Seven, 1001, guest70001, 32, 3)\n",
                "submitRoleData(7, Seven, 1001, guest70001, 32, 3)\n"},
           Case{AuthPlatform::ANDROID_OPPOSDK, kOppo, "sendRoleInfo(1001, guest70001, 32, 7, Seven, 1)\n",
                "sendRoleInfo(1001, guest70001, 32, 7, Seven, 1)\n"},
           Case{AuthPlatform::ANDROID_HUAWEI, kScreen, "savePlayerInfo(1001, guest70001, 7, )\n", ""},
           Case{AuthPlatform::Honor, kScreen, "reportUserGameInfoData(1001, guest70001, 32, 7, , , , )\n",
                ""},
           Case{AuthPlatform::None, kScreen, "", ""},
       }) {
    Channel(platform, owner);
    // The hub remembers that it has reported the entry, so each channel needs a new one. The
    // server is forgotten with it and has to be set again.
    PluginConnect::Instance().object().DestroyNow();  // another run of the game
    Enter();
    PluginConnect::Instance().EnterGame();
    EXPECT_EQ(Asked(), entered);
    PluginConnect::Instance().EnterGame();
    EXPECT_EQ(Asked(), "") << "once a run";
    PluginConnect::Instance().LevelUp();
    EXPECT_EQ(Asked(), risen);
  }
}

TEST_F(Hub, TellsQuickOfANewHeroOrOfAnOldOne) {
  Enter();
  Channel(AuthPlatform::ANDROID_QUICK, kQuick);
  hub.isCreateRole = true;
  hub.EnterGame();
  const std::string created = Asked();
  EXPECT_TRUE(created.starts_with("createRole({")) << created;
  // The two extra calls belong to a player who returns, and a new hero must not set them off.
  EXPECT_EQ(created.find("callFunction"), created.npos);
  EXPECT_NE(created.find(R"("gameRoleID":"1001")"), created.npos) << created;
  EXPECT_NE(created.find(R"("serverName":"Seven")"), created.npos) << created;

  PluginConnect::Instance().object().DestroyNow();
  PluginConnect::Instance().EnterGame();  // no server is known now
  const std::string entered = Asked();
  EXPECT_TRUE(entered.starts_with("enterGame({")) << entered;
  EXPECT_TRUE(entered.ends_with("callFunction(105)\ncallFunction(106)\n")) << entered;
  // With no server known, a fixed name is sent in place of an empty one.
  EXPECT_NE(entered.find(R"("serverName":"火星服务器")"), entered.npos) << entered;
}

// A kit that throws costs a line in the log and nothing more. The line is announced before each of
// the three calls, as an error that was not expected would fail the test.
TEST_F(Hub, AKitThatFailsKeepsNobodyFromPlaying) {
  Channel(AuthPlatform::UCGame, kUc);
  NativeScript::FailOn(kUc, "initSDK", "broken");
  NativeScript::FailOn(kUc, "submitRoleData", "broken");
  NativeScript::FailOn(kUc, "exitSDK", "broken");
  ExpectLogged("broken");
  hub.initSDK();
  Enter();
  ExpectLogged("broken");
  hub.EnterGame();
  ExpectLogged("broken");
  // False hands the question of leaving back to the client.
  EXPECT_FALSE(hub.QuitGame()) << "the client asks by itself, then";
}

// Channels with a dialog of their own wait for its answer; the others sign out at once, and only
// through QuitGame. The two cases that quit stand last, because nothing in the loop takes the
// quitting back.
TEST_F(Hub, LeavesAsTheChannelHasIt) {
  struct Case {
    AuthPlatform platform;
    const char *owner, *asked, *object, *operation;
    bool quits, signsOut, keepsServer;
  };
  for (auto& [platform, owner, asked, object, operation, quits, signsOut, keepsServer] : {
           Case{AuthPlatform::UCGame, kUc, "exitSDK()\n", "UCGameSdk", "onExitCanceled", false, false, true},
           Case{AuthPlatform::ANDROID_QUICK, kQuick, "exit()\n", "QuickEventHandle", "onExitSuccess", false,
                false, false},
           Case{AuthPlatform::Honor, kScreen, "exitControl()\n", "HonorSDKPlugin", "ExitGame", false, true,
                true},
           Case{AuthPlatform::ANDROID_HUAWEI, kScreen, "", nullptr, nullptr, false, true, true},
           Case{AuthPlatform::Facebook, kScreen, "", nullptr, nullptr, false, true, false},
           Case{AuthPlatform::AppleID, kScreen, "", nullptr, nullptr, false, true, false},
           Case{AuthPlatform::UCGame, kUc, "exitSDK()\n", "UCGameSdk", "onExitSucc", true, false, false},
           Case{AuthPlatform::ANDROID_OPPOSDK, kOppo, "logout()\n", "OppoSDkPlugin", "exitGame", true, false,
                false},
       }) {
    SCOPED_TRACE(static_cast<int>(platform));
    Channel(platform, owner);
    // Saved anew in each round, since some channels drop it on the way out.
    UserSettings::CachedAccounts::SaveGSID("7");
    // The reference turns empty when the session ends, which is how signing out is seen below.
    const Ref<Session> session = &Session::Current();
    if (!object) EXPECT_FALSE(hub.QuitByDialog()) << "the back key would sign him out unasked";
    EXPECT_TRUE(object ? hub.QuitByDialog() : hub.QuitGame());
    EXPECT_EQ(Asked(), asked);
    if (object) {
      EXPECT_TRUE(session) << "the player has not agreed yet";
      Answer(object, operation);
      Asked();
    }
    EXPECT_EQ(Stage::quitting(), quits);
    EXPECT_EQ(!session, signsOut);
    // After UC's dialog is cancelled the 7 is still there; after Quick's exit it is gone, although
    // the session stays.
    EXPECT_EQ(UserSettings::CachedAccounts::GSID(), keepsServer ? "7" : "");
    if (signsOut) LeaveLogin();
  }
  // Without a channel the hub has nothing to do and says so.
  client.m_eAuthPlatforms = AuthPlatform::None;
  EXPECT_FALSE(hub.QuitGame());
}

}  // namespace
