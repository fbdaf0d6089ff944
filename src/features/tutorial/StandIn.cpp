// Stands in for the tutorial; whoever builds the real thing deletes this file.

#include "data/player/Seams.h"
#include "features/tutorial/Offers.h"

// Gives the tutorial's calls bodies without effect: no guide is ever active, and each one counts
// as complete.
void GuideSystem::OnEvent(GuideEvent, IUIWrapper*) {}
void GuideSystem::InitGuideData() {}
void GuideSystem::Clear() {}
bool GuideSystem::InAnyGuide() {
  return false;
}
bool GuideSystem::IsBattleGuide() {
  return false;
}
bool GuideSystem::IsGuideComplete(const std::string&) {
  return true;
}
void GuideSystem::RemoveGuide(const std::string&) {}

void DialogueShowController::Add(const Json&) {}
void DialogueShowController::Show(Callback<int> shown) {
  // Nothing is shown, but a caller that goes on only after the talk still needs its report.
  shown(1);
}

bool tutorial::GuideTalks() {
  return false;
}
void tutorial::GuideToDecks() {}
void tutorial::EndGuideToDecks() {}

void seams::GuideLevelUp() {}
