/*
 * Walks the inner city: turning the scene, tapping its buildings, and opening what lies behind
 * them. Tests of the turning replace the buildings' click handlers with a recorder, so that a tap
 * can be checked without a window covering the city. The others keep the real handlers and look at
 * the top window instead. Both rely on Open, which enters from the hub and waits until the city
 * has settled.
 */
#include "features/innercity/InnerCity.h"

#include "Tour.h"
#include "core/LanguageSystem.h"
#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "platform/scene/Input.h"
#include "ui/framework/UISystem.h"
#include "ui/kit/boxes/GeneralBoxes.h"
#include "ui/kit/navigation/UIJumpRouter.h"

namespace {

constexpr const char* kEquips = "equip.php?do=UserEquip";

class InnerCityTour : public HubTour {
 protected:
  static InnerCity& Open() {
    Tap("innerCity");
    ExpectTop("InnerCity");
    Settle();
    return *UISystem::FindWindow<InnerCity>();
  }

  // From now on the buildings only tell that they were tapped.
  void Listen(InnerCity& city) {
    // This replaces the handlers that open windows, so a test that listens cannot also check where
    // a door leads. The recorder belongs to the fixture and gathers taps until a test clears it.
    for (InnerItem* item : city.btn_parent->AllBelow<InnerItem>())
      item->OnBtnClick = {Forever, [this](InnerBtnType kind) { tapped.push_back(kind); }};
  }
  std::vector<InnerBtnType> tapped;
};

TEST_F(InnerCityTour, TurnsWithinItsLimitsAndNamesFollow) {
  InnerCity& city = Open();
  Shoot("innercity");
  Listen(city);
  const auto items = city.btn_parent->AllBelow<InnerItem>();
  ASSERT_EQ(items.size(), 9u);
  // The first round leaves the scene unturned, and the next two pull it to its stops. Four drags
  // of 500 are more than enough to get from one stop to the other, so the angle must end at
  // exactly -80 or 80.
  for (const float way : {0.f, 500.f, -500.f}) {
    for (int i = 0; way != 0 && i < 4; ++i) Drag({-way / 2, 220}, {way, 0});
    EXPECT_EQ(city._Scenes->angle(), way == 0 ? 0 : way > 0 ? -80 : 80);
    for (InnerItem* item : items) {  // the first tap comes right after a drag on empty ground
      tapped.clear();
      Tap(item->object().name());
      EXPECT_EQ(tapped, std::vector{*item->_type}) << item->object().name();
      // The name is measured in the building's own coordinates, so the limit of 10 holds however
      // far the scene has turned.
      const Vec3 name = city.btn_namelist->Child(item->object().name())->PointIn(item->object());
      EXPECT_LT(name.xy().length(), 10);
    }
  }
  Drag({0, 220}, {200, 0});
  Shoot("innercity-turned");
  Tap("close");
  ExpectTop("MainInterface");
}

TEST_F(InnerCityTour, ADragFromABuildingOpensNothing) {
  InnerCity& city = Open();
  Listen(city);
  const Object& academy = *Seen("Btn_CardRuneUI/body");
  // A point a little above the building's origin, kept in world coordinates because the building
  // itself moves during the drag.
  const Vec2 door = academy.ToWorld({0, 40}).xy();
  Input::Press(door);
  Step();
  // While pressed, the building and its name shrink together to 0.945, nine tenths of the 1.05
  // they have at rest.
  EXPECT_FLOAT_EQ(academy.scale().x, 0.945f);
  EXPECT_FLOAT_EQ(city.btn_namelist->Child("Btn_CardRuneUI")->scale().x, 0.945f);
  // Moving 60 before the release makes this a drag. The building must follow by more than 40,
  // regain its size and report no tap.
  Input::Move(door + Vec2{60, 0});
  Step();
  Input::Release();
  Step();
  EXPECT_FLOAT_EQ(academy.scale().x, 1.05f);
  EXPECT_GT(academy.ToWorld({}).x, door.x + 40);
  EXPECT_TRUE(tapped.empty());
}

TEST_F(InnerCityTour, EveryBuildingOpensItsWindow) {
  Open();
  for (auto [building, window] : {std::pair{"Btn_CardRuneUI", "UISelectCardWindow"},
                                  {"Btn_ContractUI", "ContractCard"},
                                  {"Btn_SellStoryUI", "CardExchangeAll"},
                                  {"Btn_ArenaUI", "Arena"},
                                  {"Btn_ChopShopUI", "ChopShop"},
                                  {"Btn_WorshipUI", "RankMain"},
                                  {"Btn_RuneStrengUI", "RuneTowerWindowPrefab"},
                                  {"Btn_LegionUI", "LegionTab"},
                                  {"Btn_EquipUI", "HeroEquip"}}) {
    SCOPED_TRACE(building);
    Tap(building);
    ExpectTop(window);
    Settle();
    Back();
    ExpectTop("InnerCity");
    Settle();
  }
}

TEST_F(InnerCityTour, ThreeDoorsWantALevel) {
  Open();
  const struct {
    const char *building, *refusal;
    int level;
  } gates[] = {{"Btn_CardRuneUI", "openGrowthByLevel", 7},
               {"Btn_ArenaUI", "openArenaByLevel", 11},
               {"Btn_RuneStrengUI", "openTempleByLevel", 21}};
  // Each door is tried one level too low and at the level itself, for example 6 and 7. The refusal
  // may appear only at the lower one, but both leave something on top of the city, so the same
  // Back serves both.
  for (const auto& gate : gates) {
    for (const int level : {gate.level - 1, gate.level}) {
      UserData::Info()->SetLevel(level);
      Tap(gate.building);
      Settle();
      const auto* box = UISystem::FindMessageBox<AlphaBox>();
      EXPECT_EQ(box && *box->info->stringID == gate.refusal, level < gate.level) << level;
      EXPECT_NE(UISystem::TopLayer()->object().name(), "InnerCity");
      Back();
      Settle();
      ExpectTop("InnerCity");
    }
  }
}

TEST_F(InnerCityTour, TheForgeAsksForTheEquipmentAndIgnoresItsBroadcast) {
  // The count is carried along with ++asked, so each stage must add exactly one request. First a
  // refused jump leaves the player in the city, then an answer that the city did not ask for must
  // not open the forge.
  int asked = Asked(kEquips);
  FailNext(kEquips);
  UIJumpRouter::Jump("equip");
  Read(kRefusal);
  Back();
  Settle();
  ExpectTop("InnerCity");
  EXPECT_EQ(Asked(kEquips), ++asked);

  UserData::RequestUserEquip();
  Settle();
  ExpectTop("InnerCity");
  EXPECT_EQ(Asked(kEquips), ++asked);

  Tap("Btn_EquipUI");
  Settle();
  // Only an increase is required, as opening the forge may ask more than once.
  EXPECT_GT(Asked(kEquips), asked);
  EXPECT_NE(UISystem::TopLayer()->object().name(), "InnerCity");
}

TEST_F(InnerCityTour, OtherLanguagesHaveDoorsWithoutNames) {
  ExpectLogged("Language file not found");
  LanguageSystem::Instance().SetCurrentLanguage("fr");
  InnerCity& city = Open();
  Listen(city);
  Tap("Btn_LegionUI");
  // The language is shared by the whole program, so it is set back before the checks, where a
  // failure cannot leave it changed for later tests.
  LanguageSystem::Instance().SetCurrentLanguage("en");
  EXPECT_EQ(city.btn_namelist->childCount(), 0u);
  EXPECT_EQ(tapped, std::vector{InnerBtnType::Btn_LegionUI});
}

}  // namespace
