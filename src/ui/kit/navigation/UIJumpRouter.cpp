/*
 * Turns the name of a jump target into the action that opens the matching screen. Jump looks the
 * name up in a table that is built on first use. An entry creates a window by its path, enters the
 * inner city and calls an operation there, calls an operation of the main interface, or runs a
 * function of its own. Windows are found and operations called by their texts, so a renamed layout
 * or operation must be changed here too.
 */
#include "ui/kit/navigation/UIJumpRouter.h"

#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "net/Loading.h"
#include "net/Seams.h"
#include "platform/system/Log.h"
#include "ui/framework/UISystem.h"
#include "ui/kit/Seams.h"

namespace {

using Way = std::function<void()>;

// The lambda keeps the view and not a copy of the characters, so the path has to outlive the
// table. The literals below do; a temporary string would not. The same goes for Building and Hub.
Way Window(std::string_view path) {
  return [=] { UISystem::CreateWindow(path); };
}
Way Building(std::string_view operation) {
  return [=] { UIJumpRouter::OpenInnerCity(operation); };
}

// An operation of a window, if it is open.
void Click(std::string_view path, std::string_view operation) {
  if (UIWindow* window = UISystem::WindowNamed(path))
    window->object().Call(operation, {}, Object::Receiver::Needed);
}
// Unlike Building, this creates nothing: when the main interface is not open, the jump has no
// effect.
Way Hub(std::string_view operation) {
  return [=] { Click("GUI/MainInterface/MainInterface", operation); };
}

// The order matters: the second click is for the window that the first one brings up, and is
// dropped if that is not open by then.
void OpenForge() {
  UIJumpRouter::OpenInnerCity("OnClickEquip");
  Click("GUI/StrengthenRoom/HeroEquip", "OnClickZhouzhao");
}

const std::map<std::string_view, Way>& Ways() {
  using To = UIJumpTarget;
  // HomePage has an empty action on purpose: it counts as a known target, so Jump returns true
  // though nothing opens.
  static const std::map<std::string_view, Way> ways{
      {To::HomePage, [] {}},
      {To::Map, Window("GUI/OutCity/OutCityUI")},
      {To::EleTower, Window("GUI/OutCity/OutCityUI")},
      {To::InoriShop, Window("GUI/Pray/Pray")},
      {To::Yunyou, Window("GUI/ExchangeStore/ExchangeStore")},
      {To::Abyss, Window("GUI/CrystalAbyss/CrystalAbyssMain")},
      {To::SeasonArena, Window("GUI/Arena/RankBattle/RankBattleSeason")},
      {To::SecLand, Window("GUI/RuinExplorers/RuinExplorers")},
      {To::EvilWave, Window("GUI/EvilWave/EvilWave")},
      {To::BPBuy, Window("GUI/BattlePass/BuyBattlePass")},
      {To::PVE, Window("GUI/StarExpedition/StarExpeditionInterface")},
      {To::Palace, Window("GUI/EndlessPalace/UIEndlessPalace")},
      {To::Equip, Building("OnClickEquip")},
      {To::CardStrengthenShop, Building("OnClickCardRune")},
      {To::Arena, Building("OnClickArenan")},
      {To::OrcShop, Building("OnClickChopShopBtn")},
      {To::CardComposeShop, Building("OnClickSell")},
      {To::EquipCastingShop, OpenForge},
      {To::BossTower, Hub("OnClickDevilTrials")},
      {To::NewBoss, Hub("OnClickNewDevilTrials")},
      {To::Shop, UIJumpRouter::OpenTreasureShop},
      {To::MysTower, UIJumpRouter::OpenMysticMaze},
      {To::EnergyBuy, seams::PopBuyEnergy},
  };
  return ways;
}

}  // namespace

bool UIJumpRouter::Jump(std::string_view target) {
  if (target.empty()) return false;
  auto way = Ways().find(target);
  if (way == Ways().end()) {
    Log::Warning(fmt::format("UIJumpRouter received unsupported jump target: {}", target));
    return false;
  }
  // True means that the target is known, not that a window came up: MysTower returns true even
  // when the player is only told that it is closed.
  way->second();
  return true;
}

Task<> UIJumpRouter::OpenTreasureShop() {
  const Loading loading(nullptr);  // nothing else may be opened meanwhile
  if (seams::IsAppSupportCoupon()) co_await seams::RequestDiscountCoupon();
  seams::ShowTreasureShop();
}

void UIJumpRouter::OpenMysticMaze() {
  // Without a profile the maze counts as closed.
  if (UserData::Info() && UserData::Info()->OriginalData()["openMysticalMaze"].text() == "1") {
    UISystem::CreateWindow("GUI/MysticMaze/MysticMazeUI");
  } else {
    UISystem::PopupMsgByKey("arcade_10009");
  }
}

void UIJumpRouter::OpenInnerCity(std::string_view building) {
  constexpr std::string_view kCity = "GUI/MainInterface/InnerCity";
  // The city has to be there before the click, which looks it up among the windows by this same
  // path.
  UISystem::CreateWindow(kCity);
  if (!building.empty()) Click(kCity, building);
}
