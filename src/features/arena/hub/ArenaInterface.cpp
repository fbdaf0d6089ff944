/*
 * Leads from the arena's hub into its modes, each button opening one window. The marks for locked
 * modes are set from the player's data while the hub loads, and not again by the clicks.
 */
#include "features/arena/hub/ArenaInterface.h"

#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "features/arena/hub/FreeBattle.h"
#include "features/arena/rank/RankBattle.h"
#include "features/tournament/Offers.h"
#include "features/tutorial/Offers.h"
#include "ui/framework/UISystem.h"
#include "ui/kit/navigation/OpenWindow.h"

void ArenaInterface::OnLoad(Navigation&) {
  const UserInfo& player = *UserData::Info();
  Btn_IsopenUnlock = !player.Compete();
  m_objLevelLock = player.Level() < tournament::kEntryLevel;
  // The button is found by going upwards from the mark, so the mark has to stay inside the button
  // it locks.
  m_objLevelLock.part()->GetAbove<Button>()->interactable = !m_objLevelLock;
  GuideSystem::OnEvent(GuideEvent::EnterArena);
}

void ArenaInterface::OnClickFreeBattle() {
  OpenWindow<FreeBattle>();
}
void ArenaInterface::OnClickRankBattle() {
  OpenWindow<RankBattle>();
}
void ArenaInterface::OnClickMelleBattle() {
  OpenWindow<TournamentMainInterface>();
}
void ArenaInterface::OnClickLegionsBattle() {
  UISystem::CreateWindow("GUI/Arena/LegionsBattle/LegionsBattle");
}
void ArenaInterface::OnClickDungeon() {
  UISystem::CreateWindow("GUI/Arenaking/ArenakingEnterGame");
}
