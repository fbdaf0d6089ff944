/*
 * Asks the server for the player's stage, stores the season and its runes, and opens the page of
 * that stage above itself. Coming back to this window either leads on or goes further back, as
 * m_bUpdateSchedule tells: windows that may have changed the stage set it before they close, and
 * OnRefresh clears it as it reads it.
 */
#include "features/arenaking/UIArenakingEnterGame.h"

#include "core/Session.h"
#include "data/player/UserData.h"
#include "features/arenaking/ArenakingArenaHall.h"
#include "features/arenaking/UIArenakingRule.h"
#include "features/arenaking/deck/UIArenakingConfigureCard.h"
#include "net/GameServer.h"
#include "platform/values/Numbers.h"
#include "ui/kit/navigation/OpenWindow.h"

namespace {

constexpr std::string_view kFighting = "1", kDrafting = "2", kBuildingDeck = "3";

// The flag is static and outlives the window, so one left set would otherwise carry over into the
// next session.
const AtSignOut kForget([] { UIArenakingEnterGame::m_bUpdateSchedule = false; });

}  // namespace

void UIArenakingEnterGame::OnLoad(Navigation& navigation) {
  navigation.startLoading = true;
  EnterGame();
}

void UIArenakingEnterGame::OnRefresh(Navigation&) {
  if (std::exchange(m_bUpdateSchedule, false))
    EnterGame();
  else
    UISystem::Backward(this);
}

void UIArenakingEnterGame::EnterAnew() {
  // Has to be set before going back, because OnRefresh reads it on arrival.
  m_bUpdateSchedule = true;
  UISystem::BackwardTo(kPath);
}

Task<> UIArenakingEnterGame::EnterGame() {
  const auto answer = co_await GameServer::Request("arenaking.php?do=EnterGame", {}, Asker::Player);
  UISystem::OnLoadOK(this);
  // The player may have moved on during the wait; a page opened now would cover whatever is on
  // top.
  if (!isTopWindow()) co_return;
  if (!answer) co_return OnClickClose();

  const Json data = answer.Data();
  // An answer without the runes leaves the stored ones in place.
  if (data["usableRuneIds"].isText()) UserData::setArenakingRunes(data["usableRuneIds"].text());
  Season = Narrow(data["ActSeason"].integer(Season));

  const std::string stage = data["Schedule"].text();
  if (stage == kDrafting) OpenWindow(&UIArenakingRule::SetData, data);
  // No deck id and not from the hall: the editor takes this as the first deck and fills it.
  if (stage == kBuildingDeck) OpenWindow(&UIArenakingConfigureCard::Init, true, "", false);
  if (stage == kFighting) OpenWindow(&ArenakingArenaHall::Init, data);
}
