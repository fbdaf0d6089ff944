#include "account/login/LogoScene.h"

#include "account/login/LoginRegisterUI.h"
#include "core/GameClient.h"
#include "platform/drawing/Pictures.h"
#include "platform/files/Assets.h"
#include "ui/framework/UISystem.h"

namespace {
constexpr double kShown = 1.5, kMoves = 0.8;
}

void LogoScene::OnAtop(const Navigation&) {
  GameClient::NextTick({this, [] { UISystem::CreateRootWindow(LoginRegisterUI::kPath, {0, 0, 0, 0}); }},
                       kShown);
  ReadAhead();
}

// While nothing moves any more, one picture a frame; the next window then opens at once.
Task<> LogoScene::ReadAhead() {
  co_await Seconds(kMoves);
  for (std::string path : Assets::List("Imgs/Scenery", ".svg")) {
    if (path.find("/dusk_") == path.npos) continue;
    next_.push_back(Pictures::Load(path.erase(path.rfind('.'))));
    co_await NextFrame();
  }
}
