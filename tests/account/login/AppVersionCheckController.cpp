/*
 * Checks how the installed version is compared with the answer of the version service, and what
 * follows from it: a prompt to update, a forced exit or the switch for Facebook logins. Check sets
 * both sides and returns the result, and Prompt reads what the player sees.
 */
#include "account/login/AppVersionCheckController.h"

#include "net/NetTest.h"
#include "platform/system/Device.h"

namespace {

struct AppVersionTest : NetTest {
  // The switch is static and would otherwise stay off for later tests.
  ~AppVersionTest() override { AppVersionCheckController::enableFacebookLogin = true; }

  // The answer is raw JSON that becomes the value of "data", so malformed shapes can be passed
  // too.
  int Check(std::string_view installed, std::string_view answer) {
    client.m_strGameVersion = std::string(installed);
    server.SetAnswer("nbapi.php?do=GetVersion", fmt::format(R"({{"data": {}}})", answer));
    return Wait(AppVersionCheckController::checkVersionUpdate());
  }
  // An empty text means that no prompt is shown.
  static std::string Prompt() {
    Object* prompt = UISystem::uiCamera()->Child("UpdateAppPlugin");
    return prompt && prompt->shown() ? prompt->Descendant("info")->Get<StringIDLabel>()->text() : "";
  }
};

TEST_F(AppVersionTest, OffersWhatIsNewer) {
  struct Case {
    std::string_view installed, required, recommended;
    int result;
    std::string_view offered;
  };
  // Parts are compared as numbers, so 2.10.0 is newer than 2.9.9, and 2.4 counts as older than
  // 2.4.0. Words such as "soon" are ignored. The space after an offered version keeps "2.4 " from
  // matching "2.4.0 ".
  constexpr Case kCases[] = {
      {"2.3.1", "2.3.1", "2.4", 1, "2.4 "},
      {"2.3.1", "2.4.0", "", 0, "2.4.0 "},
      {"2.4", "2.4.0", "", 0, "2.4.0 "},
      {"2.10.0", "2.9.9", "2.10.0", 1, ""},
      {"1.2.0", "", "", 1, ""},
      {"1.2.0", "soon", "now", 1, ""},
  };
  for (const Case& each : kCases) {
    SCOPED_TRACE(fmt::format("{} against {}", each.installed, each.required));
    EXPECT_EQ(Check(each.installed, fmt::format(R"([{{"version": "{}", "version_recommend": "{}"}}])",
                                                each.required, each.recommended)),
              each.result);
    EXPECT_EQ(Prompt().empty(), each.offered.empty());
    EXPECT_NE(Prompt().find(each.offered), std::string::npos) << Prompt();
    // Puts the prompt away, so the next row starts without one.
    if (Object* prompt = UISystem::uiCamera()->Child("UpdateAppPlugin")) prompt->Call("OnCancelButton");
    EXPECT_EQ(Prompt(), "");
  }
}

TEST_F(AppVersionTest, AnAnswerWithoutAVersionIsAFailedCheck) {
  for (const char* answer : {"[]", "null", "7", "[null]"}) EXPECT_EQ(Check("1.0", answer), -1) << answer;
}

TEST_F(AppVersionTest, MaySwitchFacebookOff) {
  bool& on = AppVersionCheckController::enableFacebookLogin;
  Check("2.3", R"([{"version": "2.4", "facebook_login": false}])");
  EXPECT_TRUE(on) << "what holds for the next version";
  Check("2.4", R"([{"version": "2.4.0", "facebook_login": false}])");
  EXPECT_FALSE(on);
  Check("1.0", R"([{"facebook_login": true}])");
  EXPECT_TRUE(on);
}

TEST_F(AppVersionTest, WhoRefusesAForcedUpdateLeaves) {
  // The address is no web address, so agreeing opens nothing and logs a message. Cancelling a
  // forced update quits the game.
  Check("1.0", R"([{"version": "2.0", "isForce": true, "url": "file:///etc/passwd"}])");
  Object& prompt = *UISystem::uiCamera()->Child("UpdateAppPlugin");
  ExpectLogged("Only web addresses");
  prompt.Call("OnSureButton");
  EXPECT_NE(Prompt(), "") << "it waits for the player to come back";
  prompt.Call("OnCancelButton");
  EXPECT_TRUE(Stage::quitting());
}

}  // namespace
