/*
 * Checks the themes of the city at three levels: a lone WeatherController stepped through minutes
 * of weather, the settings panels fed by the test server, and a tour of the whole hub that takes
 * pictures. What ties them together is the stored theme: NewMenuData::SetMainInterfaceWeather
 * writes it, a standing city changes its scenes to match, and a city opened later begins with it.
 * The first two fixtures therefore wipe Preferences before and after each test. The tests step the
 * clock themselves, so the order of choosing, opening and stepping decides what is seen.
 */
#include "Tour.h"
#include "account/UserPassportData.h"
#include "core/EnumExtensions.h"
#include "core/GameClient.h"
#include "data/player/UserData.h"
#include "data/static/PropDataBase.h"
#include "data/static/TableTest.h"
#include "features/citylook/MenuBlockSetting.h"
#include "features/citylook/MenuCitySetting.h"
#include "features/citylook/WeatherController.h"
#include "features/hub/MainInterface.h"
#include "net/GameServer.h"
#include "platform/files/Preferences.h"
#include "platform/scene/Input.h"
#include "platform/scene/Layout.h"
#include "ui/framework/UISystem.h"

namespace {

// The city without a hub, with a clock that runs as fast as the test likes.
class WeatherTest : public NetTest {
 protected:
  WeatherTest() { Preferences::DeleteAll(); }
  ~WeatherTest() override { Preferences::DeleteAll(); }

  // Call it after storing a theme to have the city begin with that theme, or before to see it
  // change. The short step gives the controller time to start.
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
  // Time passes in half seconds and a remainder is rounded up: After(0.75) steps twice, which is a
  // full second.
  std::string After(double seconds) {
    for (; seconds > 0; seconds -= 0.5) Step(0.5);
    return Seen();
  }
  // Ten seconds outlast the fade between two scenes, so the answer names just the new one. They
  // also count towards the weather's own clock: After(100) following a choice checks it at 110
  // seconds.
  std::string Choose(WeatherType theme) {
    NewMenuData::SetMainInterfaceWeather(theme);
    return After(10);
  }
  Ref<WeatherController> city;
};

// The waits add up: the checks up to the choice of Night fall at about 95, 110, 210, 310, 590 and
// 710 seconds after the opening. Changing one wait therefore moves the later checks too.
TEST_F(WeatherTest, RainIsFollowedByARainbowAndTheSun) {
  NewMenuData::SetMainInterfaceWeather(WeatherType::Rainy);
  Open();
  EXPECT_EQ(After(95), "Rainy ");
  EXPECT_EQ(After(15), "Rainbow ");
  EXPECT_EQ(After(100), "Sunny ");
  EXPECT_EQ(After(100), "Rainy ");
  EXPECT_EQ(After(100 + 100 + 80), "Rainy ") << "the turn that was due at 300 seconds was left out";
  EXPECT_EQ(After(120), "Rainbow ");
  // A chosen theme ends the round of rain, rainbow and sun. Choosing rain once more starts it
  // afresh, and the rainbow is there 110 seconds later.
  EXPECT_EQ(Choose(WeatherType::Night), "Night ");
  EXPECT_EQ(After(400), "Night ") << "no rain is left under way";
  EXPECT_EQ(Choose(WeatherType::Rainy), "Rainy ");
  EXPECT_EQ(After(100), "Rainbow ");
}

TEST_F(WeatherTest, RainComesWithItsCloudsAndLeavesWithThem) {
  // The clouds are looked up at each call because they come and go with the rain; a kept pointer
  // would outlive them. For the same reason drops may be called only while there is rain, since it
  // reads through what this finds.
  const auto rain = [&] { return city->object().GetBelow<RainClouds>(); };
  const auto drops = [&] {
    return std::ranges::count_if(rain()->m_rain->object().children(), [](Object* it) { return it->shown(); });
  };
  Open();
  EXPECT_FALSE(rain());
  NewMenuData::SetMainInterfaceWeather(WeatherType::Rainy);
  After(1);
  EXPECT_GT(rain()->object().position().x, 800);
  EXPECT_LT(drops(), 20);
  After(15);
  EXPECT_EQ(rain()->object().position().x, 0);
  EXPECT_EQ(drops(), 100);

  NewMenuData::SetMainInterfaceWeather(WeatherType::Sunny);
  After(3);
  // On leaving, the two clouds part to the left and the right while the drops thin out, and the
  // whole object is gone within fifteen seconds.
  EXPECT_LT(rain()->m_clouds[0]->position().x, -200);
  EXPECT_GT(rain()->m_clouds[1]->position().x, 200);
  EXPECT_LT(drops(), 90);
  After(12);
  EXPECT_FALSE(rain());

  // With the old city gone, the new theme is stored while no city stands, so the next one reads it
  // on opening and skips the slow arrival.
  city->object().DestroyNow();
  NewMenuData::SetMainInterfaceWeather(WeatherType::Rainy);
  Open();
  EXPECT_EQ(drops(), 100) << "it has rained before the player came";
  NewMenuData::SetMainInterfaceWeather(WeatherType::Halloween);
  After(0.5);
  EXPECT_FALSE(rain());
}

TEST_F(WeatherTest, OldAndNewAreSeenTogetherForAWhile) {
  Open();
  EXPECT_EQ(Seen(), "BackGround_1 ");
  NewMenuData::SetMainInterfaceWeather(WeatherType::Sunny);
  EXPECT_EQ(After(1), "BackGround_1 Sunny ");
  EXPECT_EQ(After(10), "Sunny ");
  EXPECT_FALSE(city->obj_layer_city_bg->shown()) << "nothing of it would be seen";
  NewMenuData::SetMainInterfaceWeather(WeatherType::NewYear);
  EXPECT_EQ(After(0.5), "NewYear ") << "the bright sky goes at once";
  EXPECT_TRUE(city->obj_layer_city_bg->shown());
  // The themes follow each other after 0.2 seconds, while a fade can last longer than a second, so
  // a change may arrive in the middle of the one before.
  for (WeatherType theme : {WeatherType::Sunny, WeatherType::Night, WeatherType::Halloween}) {
    NewMenuData::SetMainInterfaceWeather(theme);
    StepFor(0.2);
  }
  EXPECT_EQ(After(10), "Halloween ") << "nothing stays behind, however fast the player chooses";
}

TEST_F(WeatherTest, GreatScenesKeepTheWeatherThatWas) {
  Open();
  Choose(WeatherType::Halloween);
  EXPECT_EQ(Choose(WeatherType::MerryChristmas2025), "MerryChristmas2025 ");
  EXPECT_EQ(Choose(WeatherType::HappyNewYear2025), "HappyNewYear2025 ");
  NewMenuData::SetMainInterfaceWeather(WeatherType::Halloween);
  StepFor(0.05);
  EXPECT_EQ(Seen(), "Halloween ");
  Choose(WeatherType::HappyNewYear2025);
  city->object().DestroyNow();
  Open();
  EXPECT_EQ(Seen(), "HappyNewYear2025 ");
}

TEST_F(WeatherTest, ACityThatBeganWithoutWeatherTakesOneLater) {
  // Whatever the city began with, rain must come and turn into a rainbow by 110 seconds after the
  // choice. Each city is destroyed before the next one opens.
  for (WeatherType first :
       {WeatherType::None, WeatherType::MerryChristmas2025, WeatherType::HappyNewYear2025}) {
    NewMenuData::SetMainInterfaceWeather(first);
    Open();
    EXPECT_EQ(Choose(WeatherType::Rainy), "Rainy ") << static_cast<int>(first);
    EXPECT_EQ(After(100), "Rainbow ");
    city->object().DestroyNow();
  }
}

// The parts of the settings in which the player chooses, without a screen.
class ChoiceTest : public TableTest {
 protected:
  // NewMenuData is one instance for all tests, so the list of cities is dropped as well; otherwise
  // one that another test had fetched would still be there.
  ChoiceTest() {
    Preferences::DeleteAll();
    NewMenuData::Instance().MainCitySettings.reset();
  }
  ~ChoiceTest() override { Preferences::DeleteAll(); }

  // The grid may be empty at first, so this steps until it has a child; a list without rows fails
  // the expectation. Each call builds a new panel below an object of its own.
  template <class T>
  T& Open(const std::string& name) {
    auto layout = Layout::Load("GUI/Menu_Set/NewSetPanel/" + name);
    T& panel = *layout->Create(&Object::Create("Settings")).Get<T>();
    EXPECT_TRUE(StepUntil([&] { return panel.m_objUIGrid->object().childCount() > 0; }));
    return panel;
  }
  template <class Item>
  static Item& Find(Object& panel, std::string_view label) {
    for (Item* item : panel.AllBelow<Item>()) {
      if (*item->object().template GetBelow<Label>()->text == label) return *item;
    }
    throw std::out_of_range(std::string(label));
  }
};

TEST_F(ChoiceTest, ACityIsSavedWhenItIsOpen) {
  auto& panel = Open<MenuCitySetting>("MenuCitySetting");
  const auto button = [&](const char* name) -> CityBtnPrefab& {
    return Find<CityBtnPrefab>(panel.object(), name);
  };
  const auto save = [&] {
    panel.OnClickSave();
    return CloseBox();
  };
  EXPECT_TRUE(button("Lantern Harbour").m_pobjCheckBox->shown()) << "what the server names";
  button("First Snow").OnClickBtn();
  EXPECT_FALSE(button("Lantern Harbour").m_pobjCheckBox->shown());
  EXPECT_EQ(save(), "Saved. The hub will greet you with it.");
  EXPECT_EQ(NewMenuData::m_mainInterfaceWeather(), WeatherType::Night);

  // A locked city can be chosen and looked at, but saving it is refused and the stored theme stays
  // Night. Its picture may arrive later, hence the wait.
  button("Sunken City").OnClickBtn();
  EXPECT_TRUE(panel.m_FailedLabel->shown() && !panel.m_messageLabel->shown());
  EXPECT_EQ(save(), "This one is still locked.");
  EXPECT_EQ(NewMenuData::m_mainInterfaceWeather(), WeatherType::Night);
  EXPECT_TRUE(StepUntil([&] { return panel.m_texShowImage->picture() != nullptr; }));

  auto& again = Open<MenuCitySetting>("MenuCitySetting");
  EXPECT_TRUE(Find<CityBtnPrefab>(again.object(), "First Snow").m_pobjCheckBox->shown());
  NewMenuData::SetMainInterfaceWeather(WeatherType::None);
  auto& strange = Open<MenuCitySetting>("MenuCitySetting");
  strange.OnClickSave();
  EXPECT_EQ(CloseBox(), "This one is still locked.") << "no city has the stored theme";
}

TEST_F(ChoiceTest, WhatWasWonSinceTheSignInIsOpen) {
  // The first fetch brings the list in which Sunken City is locked. The panels must ask again when
  // they open to know of the changed answer below.
  Wait(NewMenuData::GetData());
  server.SetAnswer("kanban.php?", R"({"data": {"zhucheng": {"6": {"Name": "Sunken City", "Status": 1}},
      "kanbanPic": {"7": 12}, "kanbanClear": {"7": {"status": "1"}}, "List": {"7": {"Name": "Ottoline"}}}})");
  EXPECT_FALSE(Find<CityBtnPrefab>(Open<MenuCitySetting>("MenuCitySetting").object(), "Sunken City")
                   .m_pobjLock->shown());
  EXPECT_FALSE(
      Find<BlockPrefab>(Open<MenuBlockSetting>("MenuBlockSetting").object(), "Ottoline").unlock->shown());
}

TEST_F(ChoiceTest, EachPlayerHasAThemeOfHisOwn) {
  EXPECT_EQ(NewMenuData::m_mainInterfaceWeather(), WeatherType::BackGround_1);
  NewMenuData::SetMainInterfaceWeather(WeatherType::Halloween);
  // Only GS_ID differs between the two passports, and that is enough to separate the themes: the
  // second player starts with the default, and his choice leaves the first one's Halloween alone.
  Json other = Json::Parse(server.Passport());
  other.set("GS_ID", "77");
  UserPassportData::writePassPort(other.dump());
  EXPECT_EQ(NewMenuData::m_mainInterfaceWeather(), WeatherType::BackGround_1);
  NewMenuData::SetMainInterfaceWeather(WeatherType::Rainbow);
  UserPassportData::writePassPort(server.Passport());
  EXPECT_EQ(NewMenuData::m_mainInterfaceWeather(), WeatherType::Halloween);
}

TEST_F(ChoiceTest, TheListStaysWhenAnAnswerFailsOrLacksIt) {
  NewMenuData& data = NewMenuData::Instance();
  Wait(NewMenuData::GetData());
  const std::size_t cities = data.MainCitySettings->size();
  // A null list keeps the cities that were known, while BidZhu from the same answer is taken over.
  server.SetAnswer("kanban.php?", R"({"data": {"zhucheng": null, "BidZhu": "Nowhere"}})");
  Wait(NewMenuData::GetData());
  EXPECT_EQ(data.m_kanbanData["BidZhu"].text(), "Nowhere");
  EXPECT_EQ(data.MainCitySettings->size(), cities);
  // A list that does arrive replaces the old one as a whole. The key 8 alone yields the theme
  // Halloween, and an entry without Status counts as locked.
  server.SetAnswer("kanban.php?", R"({"data": {"zhucheng": {"8": {}}}})");
  Wait(NewMenuData::GetData());
  ASSERT_EQ(data.MainCitySettings->size(), 1);
  EXPECT_EQ(data.MainCitySettings->front().theme(), WeatherType::Halloween);
  EXPECT_FALSE(data.MainCitySettings->front().unlocked());
}

TEST_F(ChoiceTest, ALockedGirlTellsWhatSheWants) {
  auto& panel = Open<MenuBlockSetting>("MenuBlockSetting");
  EXPECT_TRUE(Find<BlockPrefab>(panel.object(), "Marlow").m_objCheckBox->shown());
  Find<BlockPrefab>(panel.object(), "Ottoline").OnBtnClick();
  EXPECT_TRUE(panel.m_btnUnlock->shown() && !panel.m_btnSave->shown());
  EXPECT_EQ(*panel.m_objPropId->text, "Silver Key");
  EXPECT_EQ(*panel.m_objRoleTip->text, "Silver Key brings her to the harbour: [52CCFF]Ottoline");
  Find<BlockPrefab>(panel.object(), "Tilda").OnBtnClick();
  EXPECT_TRUE(panel.m_btnSave->shown() && !panel.m_btnUnlock->shown());
  EXPECT_EQ(*panel.m_objRoleTip->text,
            "Silver Key brings her to the harbour: [52CCFF]Ottoline [52CCFF]Tilda");
  panel.OnClickSave();
  EXPECT_EQ(CloseBox(), "Saved. The hub will greet you with it.");
  EXPECT_EQ(Preferences::Text("_KanBanID"), "9");
  PosterGirlController::SetDefaultID("");
}

TEST_F(ChoiceTest, PicturesThatNeedANewSignInEndTheSessionOnce) {
  for (const char* done : {"Active", "Explore"}) Preferences::SetText(done, "1");
  // Marlow's picture is marked Harmonious, which makes the first save ask for a new sign-in and
  // lead to the login window. After that the same save just confirms.
  server.SetAnswer("kanban.php?", R"({"data": {"zhucheng": {}, "kanbanPic": {"1": 12},
      "kanbanClear": {"1": {"status": "1", "Harmonious": "1"}}, "List": {"1": {"Name": "Marlow"}}}})");
  auto& panel = Open<MenuBlockSetting>("MenuBlockSetting");
  panel.OnClickSave();
  EXPECT_NE(CloseBox().find("sign in again"), std::string::npos);
  EXPECT_TRUE(StepUntil([] { return UISystem::InWindow("LoginRegister"); }));
  LeaveLogin();
  panel.OnClickSave();
  EXPECT_EQ(CloseBox(), "Saved. The hub will greet you with it.");
}

class CityTour : public Tour {
 protected:
  // The order matters: passport and host come before the login, the service addresses after it,
  // and the user's data before the hub is built. ASSERT_TRUE needs a function that returns void.
  void EnterHub() {
    UserPassportData::writePassPort(server.Passport());
    GameClient::Instance().m_strHost = server.address();
    // Holds the task as its parameter, so it lives until it has ended. The answer says whether the
    // task ended in time, not whether it succeeded.
    const auto done = [](auto task) { return StepUntil([&] { return !task.running(); }); };
    ASSERT_TRUE(done(GameServer::Login()) && done(GameServer::GetIndepServicesURLs()));
    ASSERT_TRUE(done(UserData::RequestUserInfo()));
    PropDataBase::Instance().checkNetGetProps();
    UISystem::CreateRootWindow(MainInterface::kPath, {1, 1, 1, 1});
    Read("What is new");
    Input::Key("Escape");
    StepFor(1);
  }
  // The parts of the settings in a frame, until there are settings.
  static void ShowSettings(const std::string& part) {
    static constexpr std::string_view kFrame = R"(<panel name="settings" sortingOrderBias="5">
        <touch size="1422 640"/><sprite sprite="mask" size="1422 640"/><sprite sprite="window" size="930 510"/>
        <object use="GUI/Menu_Set/NewSetPanel/{}"/></panel>)";
    // It is built below the hub, so EnterHub must have run; the name settings in the frame is how
    // a test finds it again to remove it.
    Layout::Parse(fmt::format(kFrame, part), part)->Create(&MainInterface::Instace->object());
    StepFor(1);
  }
};

TEST_F(CityTour, ChooseCityAndGirl) {
  EnterHub();
  ShowSettings("MenuCitySetting");
  Shoot("settings-city");
  Tap("Sunken City");
  StepFor(0.5);
  Shoot("settings-city-locked");
  Tap("First Snow");
  Tap("saveCity");
  Shoot("settings-city-saved");
  Input::Key("Escape");
  StepFor(0.5);
  MainInterface::Instace->object().Child("settings")->DestroyNow();
  StepFor(2);
  Shoot("hub-snow");
  ShowSettings("MenuBlockSetting");
  Shoot("settings-girl");
  Tap("Ottoline");
  Shoot("settings-girl-locked");
  Tap("lookAtHer");
  Shoot("settings-girl-look");
  Back();
  Tap("Tilda");
  Tap("saveGirl");
  Input::Key("Escape");
  EXPECT_EQ(PosterGirlController::DefaultID(), "9");
  UserData::Clear();
}

TEST_F(CityTour, CityThemes) {
  EnterHub();
  for (int press = 0; press < 2; ++press) Tap("hide");
  // The numbers 1 to 11 are cast straight to WeatherType, so a theme added beyond them gets no
  // picture until the bound is raised.
  for (int theme = 1; theme <= 11; ++theme) {
    NewMenuData::SetMainInterfaceWeather(static_cast<WeatherType>(theme));
    MainInterface::Instace->OnMainBG();  // as when the player is back from the settings
    StepFor(7);
    Shoot("city-" + EnumExtensions::String(static_cast<WeatherType>(theme)));
  }
  NewMenuData::SetMainInterfaceWeather(WeatherType::Rainy);
  Film("city-rain-comes", 14);
  NewMenuData::SetMainInterfaceWeather(WeatherType::Sunny);
  Film("city-rain-leaves", 14);
  UserData::Clear();
}

}  // namespace
