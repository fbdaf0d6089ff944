/*
 * Steps the city's weather through its changes and checks which scenes are seen, then takes a
 * picture of each theme in the real hub. WeatherTest builds a lone WeatherController from a small
 * layout, picks themes through NewMenuData and moves the clock by hand. Whether a theme is set
 * before or after Open matters, because a city takes its first scene from the choice it finds. The
 * tour signs in to the test server instead and opens the main interface.
 */
#include "Tour.h"
#include "account/UserPassportData.h"
#include "core/EnumExtensions.h"
#include "core/GameClient.h"
#include "data/player/UserData.h"
#include "features/citylook/WeatherController.h"
#include "features/hub/MainInterface.h"
#include "net/GameServer.h"
#include "net/NetTest.h"
#include "platform/Input.h"
#include "platform/Layout.h"
#include "platform/Preferences.h"
#include "ui/framework/UISystem.h"

namespace {

// The city without a hub, with a clock that runs as fast as the test likes.
class WeatherTest : public NetTest {
 protected:
  // Clearing on both sides keeps stored settings from reaching this test or the next.
  WeatherTest() { Preferences::DeleteAll(); }
  ~WeatherTest() override { Preferences::DeleteAll(); }

  void Open() {
    auto layout = Layout::Parse(R"(<object class="WeatherController">
        <panel field="obj_layer_city_bg"/><object field="obj_layer_city_weather"/>
        <object field="obj_layer_city_effects"/></object>)",
                                "City");
    city = layout->Create(nullptr).Get<WeatherController>();
    StepFor(0.1);
  }
  // The scenes that are seen, the ones in front last.
  std::string Seen() const {
    std::string names;
    for (auto* scene : city->object().AllBelow<CityScene>(true)) names += scene->object().name() + " ";
    return names;
  }
  std::string After(double seconds) {
    // Time moves in half seconds, so After(95) makes 190 steps and other lengths are rounded up.
    for (; seconds > 0; seconds -= 0.5) Stage::Step(0.5);
    return Seen();
  }
  std::string Choose(WeatherType theme) {
    NewMenuData::SetMainInterfaceWeather(theme);
    return After(10);
  }
  Ref<WeatherController> city;
};

TEST_F(WeatherTest, RainIsFollowedByARainbowAndTheSun) {
  NewMenuData::SetMainInterfaceWeather(WeatherType::Rainy);
  Open();
  // The checks fall about 95, 110, 210, 310, 590 and 710 seconds after the city opens.
  EXPECT_EQ(After(95), "Rainy ");
  EXPECT_EQ(After(15), "Rainbow ");
  EXPECT_EQ(After(100), "Sunny ");
  EXPECT_EQ(After(100), "Rainy ");
  EXPECT_EQ(After(100 + 100 + 80), "Rainy ") << "the turn that was due at 300 seconds was left out";
  EXPECT_EQ(After(120), "Rainbow ");
  EXPECT_EQ(Choose(WeatherType::Night), "Night ");
  EXPECT_EQ(After(400), "Night ") << "no rain is left under way";
  // Choosing rain again starts its course afresh: 10 seconds in Choose and 100 more lead to the
  // rainbow, as 110 seconds did at first.
  EXPECT_EQ(Choose(WeatherType::Rainy), "Rainy ");
  EXPECT_EQ(After(100), "Rainbow ");
}

TEST_F(WeatherTest, OldAndNewAreSeenTogetherForAWhile) {
  Open();
  EXPECT_EQ(Seen(), "BackGround_1 ");
  NewMenuData::SetMainInterfaceWeather(WeatherType::Sunny);
  // After one second the new scene already lies in front while the old one is still behind it.
  EXPECT_EQ(After(1), "BackGround_1 Sunny ");
  EXPECT_EQ(After(10), "Sunny ");
  EXPECT_FALSE(city->obj_layer_city_bg->shown()) << "nothing of it would be seen";
  NewMenuData::SetMainInterfaceWeather(WeatherType::NewYear);
  EXPECT_EQ(After(0.5), "NewYear ") << "the bright sky goes at once";
  // The background was hidden under the sunny scene and has to come back with the next one.
  EXPECT_TRUE(city->obj_layer_city_bg->shown());
}

TEST_F(WeatherTest, GreatScenesKeepTheWeatherThatWas) {
  Open();
  Choose(WeatherType::Halloween);
  EXPECT_EQ(Choose(WeatherType::MerryChristmas2025), "MerryChristmas2025 ");
  EXPECT_EQ(Choose(WeatherType::HappyNewYear2025), "HappyNewYear2025 ");
  NewMenuData::SetMainInterfaceWeather(WeatherType::Halloween);
  // So short a step shows that the Halloween scene was kept behind the great ones; Choose would
  // wait 10 seconds and hide the difference.
  StepFor(0.05);
  EXPECT_EQ(Seen(), "Halloween ");
  Choose(WeatherType::HappyNewYear2025);
  // The old city must be gone before another opens. The choice outlives it, so the new one begins
  // with the same scene.
  city->object().DestroyNow();
  Open();
  EXPECT_EQ(Seen(), "HappyNewYear2025 ");
  EXPECT_EQ(Choose(WeatherType::Rainy), "")
      << "a city that began without weather has none until the next hub";
  EXPECT_TRUE(city->obj_layer_city_bg->shown());
}

TEST_F(Tour, CityThemes) {
  // The passport and the host have to be in place before the sign-in uses them.
  UserPassportData::writePassPort(server.Passport());
  GameClient::Instance().m_strHost = server.address();
  // This waits for a task to end and does not tell whether it succeeded. Joined with &&, the
  // second task starts only once the first has ended.
  const auto done = [](auto task) { return StepUntil([&] { return !task.running(); }); };
  ASSERT_TRUE(done(GameServer::Login()) && done(GameServer::GetIndepServicesURLs()));
  ASSERT_TRUE(done(UserData::RequestUserInfo()));
  UISystem::CreateRootWindow(MainInterface::kPath, {1, 1, 1, 1});
  Read("What is new");
  // Closes the news, which would otherwise cover the city in the pictures.
  Input::Key("Escape");
  StepFor(1);
  for (int press = 0; press < 2; ++press) Tap("hide");
  // The themes are walked by number, so one above 11 needs a higher bound to get its picture.
  for (int theme = 1; theme <= 11; ++theme) {
    NewMenuData::SetMainInterfaceWeather(static_cast<WeatherType>(theme));
    // Old and new scenes overlap for a while after a change, so the picture has to wait.
    StepFor(7);
    Shoot("city-" + EnumExtensions::String(static_cast<WeatherType>(theme)));
  }
  UserData::Clear();
}

}  // namespace
