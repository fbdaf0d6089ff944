#include "Tour.h"
#include "account/UserPassportData.h"
#include "core/EnumExtensions.h"
#include "core/GameClient.h"
#include "data/player/UserData.h"
#include "features/citylook/WeatherController.h"
#include "features/hub/MainInterface.h"
#include "net/GameServer.h"
#include "platform/Input.h"
#include "ui/framework/UISystem.h"

namespace {

TEST_F(Tour, CityThemes) {
  UserPassportData::writePassPort(server.Passport());
  GameClient::Instance().m_strHost = server.address();
  const auto done = [](auto task) { return StepUntil([&] { return !task.running(); }); };
  ASSERT_TRUE(done(GameServer::Login()) && done(GameServer::GetIndepServicesURLs()));
  ASSERT_TRUE(done(UserData::RequestUserInfo()));
  UISystem::CreateRootWindow(MainInterface::kPath, {1, 1, 1, 1});
  Read("What is new");
  Input::Key("Escape");
  StepFor(1);
  for (int press = 0; press < 2; ++press) Tap("hide");
  for (int theme = 1; theme <= 11; ++theme) {
    NewMenuData::SetMainInterfaceWeather(static_cast<WeatherType>(theme));
    StepFor(7);
    Shoot("city-" + EnumExtensions::String(static_cast<WeatherType>(theme)));
  }
  UserData::Clear();
}

}  // namespace
