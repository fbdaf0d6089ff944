#include "Tour.h"
#include "account/login/LoginMainMessagebox.h"
#include "core/GameClient.h"
#include "core/LanguageSystem.h"
#include "data/player/UserSettings.h"
#include "platform/Input.h"
#include "ui/framework/UISystem.h"

// An English player looks around, tries a password, plays as a guest and chooses a server.
TEST_F(Tour, LoginBoxInEnglish) {
  StepFor(1);
  UISystem::CreateWindow<LoginMainMessagebox>(LoginMainMessagebox::kPath)->init();
  StepFor(1);
  Shoot("login-quick");
  Tap("m_tabPassword");
  Shoot("login-password");
  Tap("m_pobjFacebookLogin");
  Tap("m_pobjFBGuestLogin");
  Read("Lantern Harbour");
  StepFor(0.5);
  Shoot("login-server");
  Tap("m_pobjSelectSever");
  StepFor(0.5);
  Shoot("login-servers");
}
