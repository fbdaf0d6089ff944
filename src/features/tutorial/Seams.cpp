// What lower rooms ask of the tutorial.

#include "data/player/Seams.h"

#include "features/tutorial/GuideSystem.h"
#include "ui/framework/Seams.h"

// Passes the events and questions of lower layers straight on to GuideSystem; a level-up goes in
// as an event without a window.
void seams::OnGuideEvent(GuideEvent event, IUIWrapper* wrapper) {
  GuideSystem::OnEvent(event, wrapper);
}
bool seams::IsBattleGuide() {
  return GuideSystem::IsBattleGuide();
}
bool seams::InAnyGuide() {
  return GuideSystem::InAnyGuide();
}
void seams::GuideLevelUp() {
  GuideSystem::OnEvent(GuideEvent::UserLevelUP);
}
