#include "account/login/LogoScene.h"

#include "account/login/LoginRegisterUI.h"
#include "core/GameClient.h"
#include "ui/framework/UISystem.h"

namespace {
constexpr double kShown = 1.5;
}

void LogoScene::OnAtop(const Navigation&) {
  GameClient::NextTick({this, [] { UISystem::CreateRootWindow(LoginRegisterUI::kPath, {0, 0, 0, 0}); }},
                       kShown);
}
