/*
 * Opens one window for each button of the page. Most handlers do nothing else; strengthening also
 * tells its window whether cards or runes are meant, and the fragment button fetches the player's
 * equipment first.
 */
#include "features/growth/rooms/StrengthenMainInterface.h"

#include "core/DebugLog.h"
#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "features/growth/rooms/CardRuneMsg.h"
#include "net/Ask.h"
#include "ui/framework/UISystem.h"
#include "ui/kit/boxes/GeneralBoxes.h"
#include "ui/kit/common/Common.h"

// Levels 1 to 29 get OnUnLock30 on both fragment buttons. From level 30 on, or without user data,
// the buttons stay as they are.
void StrengthenMainInterface::OnLoad(Navigation&) {
  if (!UserData::Info() || UserData::Info()->Level() >= 30) return;
  Common::setLevelfunctionName(*m_buttonCompose, "OnUnLock30", &object());
  Common::setLevelfunctionName(*m_buttonDecompose, "OnUnLock30", &object());
}

void StrengthenMainInterface::OpenStrengthening(bool cards) {
  // One window serves cards and runes, so it needs Init to know which; nothing is set up if it
  // could not be created.
  if (UIWindow* window = UISystem::CreateWindow("GUI/StrengthenRoom/CardRuneMsg"))
    window->object().GetBelow<CardRuneMsg>()->Init(cards);
}

void StrengthenMainInterface::OnClickCardEvolution() {
  UISystem::CreateWindow("GUI/StrengthenRoom/CardEvolutionWash");
}
void StrengthenMainInterface::OnClickSuperClear() {
  UISystem::CreateWindow("GUI/StrengthenRoom/SuperClear");
}
void StrengthenMainInterface::OnClickContract() {
  UISystem::CreateWindow("GUI/StrengthenRoom/ContractCard");
}
void StrengthenMainInterface::OnClickPowerPromote() {
  DebugLog::Log("clicl PowerPromote");
  UISystem::CreateWindow("GUI/Enhance/EnhanceCard");
}
void StrengthenMainInterface::OnClickSell() {
  UISystem::CreateWindow("GUI/StrengthenRoom/SellInterface");
}
void StrengthenMainInterface::OnGUICompose() {
  UISystem::CreateWindow("GUI/StrengthenRoom/FragCompose");
}
void StrengthenMainInterface::OnGUIDecompose() {
  UISystem::CreateWindow("GUI/StrengthenRoom/FragDecompose");
}

// If the equipment cannot be fetched, the page simply stays.
Task<> StrengthenMainInterface::OnGUIFragment() {
  if (co_await Ask(this, UserData::RequestUserEquip)) UISystem::CreateWindow("GUI/StrengthenRoom/HeroEquip");
}

void StrengthenMainInterface::OnUnLock30() {
  // This text repeats the threshold tested in OnLoad, so the two must change together.
  AlphaBox::Tell("unlockButtonLevel", {"30"});
}
void StrengthenMainInterface::OnUnLock45() {
  AlphaBox::Tell("unlockButtonLevel", {"45"});
}
