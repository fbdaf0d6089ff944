/*
 * Walks through the login box with taps and keys, once in English with a password and as a guest,
 * once in Chinese with a code sent to the phone, and takes pictures on the way.
 */
#include "Tour.h"
#include "core/GameClient.h"
#include "core/LanguageSystem.h"
#include "data/player/UserSettings.h"
#include "platform/scene/Input.h"
#include "ui/framework/UISystem.h"

// An English player gets a password wrong, plays as a guest and chooses another server.
TEST_F(StartTour, LoginBoxInEnglish) {
  Tap("Touch to set sail");
  StepFor(0.5);
  Shoot("login-quick");
  Tap("m_tabPassword");
  Tap("m_inputName");
  Input::Type("ada.wick");
  Input::Key("Tab");
  Input::Type("wrong");
  StepFor(0.1);
  Shoot("login-password");
  // Return in the password field sends the form, as the login button would.
  Input::Key("Return");
  Read("password is wrong");
  StepFor(0.2);
  Shoot("login-wrong");
  Tap("Try again");
  Tap("m_tabFacebook");
  Tap("guest");
  Read("Ada Wick");
  StepFor(0.5);
  Shoot("login-server");
  Tap("m_pobjSelectSever");
  StepFor(0.5);
  Shoot("login-servers");
  Tap("Foxglove Ferry");
  Tap("ok");
  // The name shown belongs to the chosen server, so it changes from "Ada Wick" with the choice.
  Read("Ada the Second");
  Tap("enter");
  // Entering counts as done when the game server has been asked and the box is gone.
  EXPECT_TRUE(StepUntil([&] { return !server.Requests("login.php?do=PassportLogin").empty(); }));
  EXPECT_TRUE(StepUntil([] { return !UISystem::HasWindow("LoginMainMessagebox"); }));
}

// A Chinese player signs in with a code for his phone.
TEST_F(StartTour, LoginBoxInChinese) {
  GameClient::Instance().m_strGameName = "MIRVANE-ANDROID-CHS";
  LanguageSystem::Instance().SetCurrentLanguage("chs");
  Tap("同意并继续");
  Tap("轻触扬帆启航");
  StepFor(0.5);
  Shoot("login-onekey");
  // The button is reached through the window's objects, as the first button below the root window.
  Input::Tap(*UISystem::RootWindow()->object().GetBelow<Button>()->object().children().front());
  ExpectTop("CommonRole");  // the age rating behind the box
  Back();
  Tap("用户协议");
  Input::Key("Escape");
  Tap("other");
  Tap("m_objPhone");
  Input::Type("13800138000");
  Tap("m_pobjGetPhoneMes");
  Read("验证码已发送");
  Input::Key("Escape");
  StepFor(0.3);
  Tap("m_objMessage");
  Input::Type("123456");
  StepFor(1);
  // The terms have to be accepted before the login button is tapped.
  Tap("tick");
  Shoot("login-phone");
  Tap("m_btnLogin");
  Read("Ada Wick");
  StepFor(0.3);
  Shoot("login-server-chs");
}
