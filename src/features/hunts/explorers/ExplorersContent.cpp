/*
 * Shows a chain of missions and keeps the chosen one in step with the server. Init reads the
 * progress from the controller, draws the buttons and picks a mission. A button's click climbs to
 * ExplorersContent, which checks IsOpen, asks the server and then moves the mark through Select.
 * Mission ids count from 1, the array of buttons from 0.
 */
#include "features/hunts/explorers/ExplorersContent.h"

#include "net/Ask.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/common/ImgLoader.h"

using namespace explorers;

constexpr const char* kSetMission = "SecretLand.php?do=SetMission";

void ExplorersBtn::Init(int id, ExplorersState state) {
  // Indexed by the state's numeric value, so the order must match ExplorersState.
  constexpr Color kColors[] = {
      {176 / 255.f, 176 / 255.f, 176 / 255.f, 1}, {1, 1, 1, 1}, {1, 273 / 255.f, 136 / 255.f, 1}};
  ID = id;
  object().SetName(fmt::format("mission{}", id));
  m_labTitle->stringID = fmt::format("ExplorersAward_{}", id);
  m_labTitle->label().color = kColors[static_cast<int>(state)];
  m_objTitle = state != ExplorersState::LOCK;
  m_objLock = state == ExplorersState::LOCK;
  confirm = state == ExplorersState::FINISHED;
  cansle = !confirm;
  const MissionConfig* enemy = ExplorersController::Instance().GetMissionConfigByID(id);
  ImgLoader::Show(m_texEnemy,
                  enemy && !enemy->cards.empty() ? Common::GetCardHeadPath(enemy->cards[0].CardId()) : "");
}

void ExplorersBtn::OnMissionSelect() {
  object().GetAbove<ExplorersContent>()->OnMissonClick(ID);
}
void ExplorersBtn::OnMissionInfoClick() {
  object().GetAbove<ExplorersContent>()->OnClickMissionInfo(ID);
}

void ExplorersContent::Init() {
  const auto& land = ExplorersController::Instance();
  CurrentIndex = land.ThroughNum();
  currentSelectMission = MissionToSelect(land.PresentMission(), CurrentIndex);
  for (int id = 1; id <= std::ssize(m_btns); ++id) m_btns[id - 1]->Init(id, StateOf(id, CurrentIndex));
  m_barProgress->value = Progress(CurrentIndex);
  // A mission that can't be chosen is still kept in currentSelectMission, but this call then marks
  // no button and sends nothing.
  if (!IsOpen(currentSelectMission)) return;
  Select(currentSelectMission);
  // It may get lost, as a fight names its mission. Sent again, it could take back what he has chosen since.
  GameServer::Request(kSetMission, {{"MissionId", currentSelectMission}});
}

bool ExplorersContent::IsOpen(int index) const {
  // Tested first, so that a mission beyond the board's last button is refused whatever the rules
  // say.
  return index <= std::ssize(m_btns) &&
         CanChoose(index, CurrentIndex, ExplorersController::Instance().GetMissionAwardByID(index));
}

Task<> ExplorersContent::OnMissonClick(int index) {
  // For a closed mission the condition ends before a request is made.
  if (IsOpen(index) && co_await Act(this, kSetMission, {{"MissionId", index}})) Select(index);
}

void ExplorersContent::Select(int index) {
  currentSelectMission = index;
  for (int id = 1; id <= std::ssize(m_btns); ++id) m_btns[id - 1]->m_objCurrentSelect = id == index;
}

void ExplorersContent::OnClickMissionInfo(int index) {
  m_objEnemyDescription->Enter(index);
}
