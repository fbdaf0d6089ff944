/*
 * Plays the sign-in by touch and by the texts on the screen, up to the main interface and along
 * the side roads: a hero without a name, an update that is offered or required, and the consent
 * asked in Chinese. A saved passport, a prepared answer or a language is set before the steps that
 * depend on it.
 */
#include "Tour.h"
#include "account/UserPassportData.h"
#include "core/GameClient.h"
#include "platform/files/Preferences.h"
#include "platform/scene/Input.h"
#include "ui/framework/UISystem.h"

namespace {

// From the first touch into the game, out of it, and in again with what the client remembers.
TEST_F(StartTour, IntoTheGameAndBack) {
  Tap("Touch to set sail");
  Tap("Play as a guest");
  Tap("Enter the game");
  Film("enter", 1.6);
  ASSERT_TRUE(StepUntil([] { return UISystem::InWindow("MainInterface"); }));
  StepFor(1);
  Shoot("entered");

  // Copied before the logout and written back after it, so that the second sign-in goes through
  // without a touch.
  const std::string passport = UserPassportData::getPassportArray().at(0).dump();
  GameClient::Instance().Logout();
  StepFor(1);
  ASSERT_TRUE(UISystem::InWindow("LoginRegister"));
  UserPassportData::writePassPort(passport);
  ASSERT_TRUE(StepUntil([] { return UISystem::InWindow("MainInterface"); }));
  StepFor(1);
}

// The player has been here before, and has yet to name the hero.
TEST_F(StartTour, NewHero) {
  UserPassportData::writePassPort(server.Passport());
  UserPassportData::writeLocalType(3);
  server.SetAnswer("login.php?do=PassportLogin", R"({"data": {"Uid": "1001", "isSetNick": 1}})");
  Film("logo", 2.2);
  Film("welcome", 3);
  Read("Who comes ashore?");
  // Choosing the woman is what sends Sex as "1" below.
  Tap("m_objWomanBackground");
  Tap("m_objName");
  Input::Type("Ada Wick");
  StepFor(0.5);
  Shoot("hero");
  // Set before the name is sent, as the late answer holds the loading open long enough for its
  // text to be read.
  server.Next(sample::Fault::Late, "activity.php?do=ActivityInfo");
  Tap("Begin");
  Read("Lighting the lanterns");
  StepFor(0.5);
  Shoot("update");
  EXPECT_EQ(server.Requests("user.php?do=EditNickName").at(0).fields["NickName"], "Ada Wick");
  EXPECT_EQ(server.Requests("user.php?do=EditNickName").at(0).fields["Sex"], "1");
}

// The offer of a newer version stands in front of the window until it is answered.
TEST_F(StartTour, NewVersion) {
  GameClient::Instance().m_links = std::vector<std::string>{"-", "-", "https://a.test", "https://b.test"};
  server.SetAnswer("nbapi.php?do=GetVersion", R"({"data": [{"version_recommend": "9.0"}]})");
  Read("Touch to set sail");
  Shoot("new-version");
  auto tapTheWater = [] {
    // Touches a place and not a named object, so whatever stands in front receives it. While the
    // offer is there, no login box opens; once it is refused, the same touch opens one.
    Drag({0, -280}, {}, 0.1);
    StepFor(0.5);
  };
  tapTheWater();
  EXPECT_TRUE(UISystem::InWindow("LoginRegister"));
  Input::Tap(*UISystem::uiCamera()->Child("UpdateAppPlugin")->Descendant("cancel"));
  StepFor(0.5);
  tapTheWater();
  EXPECT_TRUE(UISystem::InWindow("LoginMainMessagebox"));
  Shoot("new-version-refused");
}

TEST_F(StartTour, ARequiredUpdateThatWasRefusedIsOfferedAgain) {
  // Here the answer names "version" and not "version_recommend", which makes the update a required
  // one.
  server.SetAnswer("nbapi.php?do=GetVersion", R"({"data": [{"version": "9.0"}]})");
  const auto offer = [] { return UISystem::uiCamera()->Child("UpdateAppPlugin"); };
  // The camera is checked first because offer() looks for its child through it.
  StepUntil([&] { return UISystem::uiCamera() && offer(); });
  // Each refusal hides the offer and the touch brings it back, which the first check of the second
  // round proves. Even after two refusals the sign-in window is not passed.
  for (int round = 0; round < 2; ++round) {
    StepFor(0.5);
    ASSERT_TRUE(offer()->shown());
    Input::Tap(*offer()->Descendant("cancel"));
    StepFor(0.5);
    EXPECT_FALSE(offer()->shown());
    Drag({0, -280}, {}, 0.1);
  }
  ExpectTop("LoginRegister");
}

// Chinese players agree before anything is sent.
TEST_F(StartTour, Consent) {
  GameClient::Instance().m_strLanguage = "chs";
  Read("启航之前");
  StepFor(0.5);
  Shoot("consent");
  Tap("《用户协议》");
  StepFor(1);
  Shoot("agreement");
  Tap("返回");
  Tap("《隐私政策》");
  // Going back from the policy leaves the question open, so it can still be agreed to.
  Back();  // is no refusal
  Tap("同意并继续");
  Read("轻触扬帆启航");
  Shoot("login-chs");
  EXPECT_TRUE(Preferences::Has("PersonalConceal"));
  Tap("适龄提示");
  Shoot("age");
}

}  // namespace
