/*
 * Checks what the jump router does with a target: open a window, click in windows that are already
 * open, or refuse. The layouts are minimal files in temporary assets with JumpWindow as their
 * class, so a window is told by its file name and a click by the word it leaves in one shared
 * string. The result of Jump says whether the target is known, not whether something opened: it is
 * true even when there is nothing to click.
 */
#include "ui/kit/navigation/UIJumpRouter.h"

#include "TempAssets.h"
#include "data/player/UserData.h"
#include "ui/kit/Kit.h"

namespace {

using To = UIJumpTarget;

// Stands for the hub, the city and the hero's equipment.
class JumpWindow : public UIWindow {
 public:
  void OnLoad(Navigation& navigation) override { navigation.startTransferEffect = false; }
  void OnClickDevilTrials() { clicked += "trials "; }
  void OnClickNewDevilTrials() { clicked += "new trials "; }
  void OnClickEquip() { clicked += "equips "; }
  void OnClickCardRune() { clicked += "growth "; }
  void OnClickArenan() { clicked += "arena "; }
  void OnClickChopShopBtn() { clicked += "chop shop "; }
  void OnClickSell() { clicked += "exchange "; }
  void OnClickZhouzhao() { clicked += "forge "; }
  // Static, so clicks on different windows join in one string in the order they came. It outlives
  // the windows, so the fixture empties it, and so does the click test before each jump in its
  // loop.
  static inline std::string clicked;
  CALLS(JumpWindow, OnClickDevilTrials, OnClickNewDevilTrials, OnClickEquip, OnClickCardRune, OnClickArenan,
        OnClickChopShopBtn, OnClickSell, OnClickZhouzhao)
};

class Jumps : public Kit {
 protected:
  Jumps() {
    JumpWindow::clicked.clear();
    for (const char* path :
         {"MainInterface/MainInterface", "MainInterface/InnerCity", "StrengthenRoom/HeroEquip",
          "OutCity/OutCityUI", "Pray/Pray", "ExchangeStore/ExchangeStore", "CrystalAbyss/CrystalAbyssMain",
          "Arena/RankBattle/RankBattleSeason", "RuinExplorers/RuinExplorers", "EvilWave/EvilWave",
          "BattlePass/BuyBattlePass", "StarExpedition/StarExpeditionInterface",
          "EndlessPalace/UIEndlessPalace", "MysticMaze/MysticMazeUI"}) {
      assets.Write(fmt::format("GUI/{}.xml", path), "<window class='JumpWindow'/>");
    }
  }
  TempAssets assets;
};

TEST_F(Jumps, OpenAWindow) {
  for (auto [target, window] : {std::pair{To::Map, "OutCityUI"},
                                {To::EleTower, "OutCityUI"},
                                {To::InoriShop, "Pray"},
                                {To::Yunyou, "ExchangeStore"},
                                {To::Abyss, "CrystalAbyssMain"},
                                {To::SeasonArena, "RankBattleSeason"},
                                {To::SecLand, "RuinExplorers"},
                                {To::EvilWave, "EvilWave"},
                                {To::BPBuy, "BuyBattlePass"},
                                {To::PVE, "StarExpeditionInterface"},
                                {To::Palace, "UIEndlessPalace"}}) {
    EXPECT_TRUE(UIJumpRouter::Jump(target));
    EXPECT_TRUE(UISystem::InWindow(window)) << target;
    // Map and EleTower lead to the same window, so one left open would let the second check pass
    // without a jump.
    UISystem::DestroyWindow(UISystem::TopWindow());
  }
}

TEST_F(Jumps, ClickWhereThePlayerWould) {
  // Without the hub there is nothing to click.
  EXPECT_TRUE(UIJumpRouter::Jump(To::NewBoss));
  EXPECT_EQ(UISystem::TopWindow(), nullptr);

  UISystem::CreateWindow("GUI/MainInterface/MainInterface");
  UISystem::CreateWindow("GUI/StrengthenRoom/HeroEquip");
  // EquipCastingShop takes two clicks, and the string shows their order: first the equipment, then
  // the forge.
  for (auto [target, clicked] : {std::pair{To::BossTower, "trials "},
                                 {To::NewBoss, "new trials "},
                                 {To::Equip, "equips "},
                                 {To::EquipCastingShop, "equips forge "},
                                 {To::CardStrengthenShop, "growth "},
                                 {To::Arena, "arena "},
                                 {To::OrcShop, "chop shop "},
                                 {To::CardComposeShop, "exchange "}}) {
    JumpWindow::clicked.clear();
    EXPECT_TRUE(UIJumpRouter::Jump(target));
    EXPECT_EQ(JumpWindow::clicked, clicked) << target;
    // Closes the city if the jump led there, so that the next target starts from the same two
    // windows.
    if (UISystem::InWindow("InnerCity")) UISystem::DestroyWindow(UISystem::TopWindow());
  }
}

TEST_F(Jumps, OpenShopsAndTheMazeWhenItIsOpen) {
  assets.Write("GUI/TreasureShop/UITreasureShopWindow.xml", "<window class='JumpWindow'/>");
  EXPECT_TRUE(UIJumpRouter::Jump(To::Shop));
  EXPECT_TRUE(UISystem::InWindow("UITreasureShopWindow"));

  ExpectLogged("There is no message box");  // it would say that the maze is closed
  EXPECT_TRUE(UIJumpRouter::Jump(To::MysTower));
  // The jump that only logged before now opens the maze, as the user's info says it is open.
  UserData::Instance().OnAckUserinfo(Json::Object({{"openMysticalMaze", "1"}}));
  EXPECT_TRUE(UIJumpRouter::Jump(To::MysTower));
  EXPECT_TRUE(UISystem::InWindow("MysticMazeUI"));
}

TEST_F(Jumps, GoNowhereElse) {
  EXPECT_TRUE(UIJumpRouter::Jump(To::HomePage));
  EXPECT_FALSE(UIJumpRouter::Jump(""));
  // Has to be announced before the call that logs it. Targets are matched by their value, not by
  // the name of the constant: To::Shop is known, the text Shop is not.
  ExpectLogged("UIJumpRouter received unsupported jump target: Shop");
  EXPECT_FALSE(UIJumpRouter::Jump("Shop"));
  EXPECT_EQ(UISystem::TopWindow(), nullptr);
}

}  // namespace
