/*
 * Tells other features whether the guide is speaking, and opens the talk about the novice tasks
 * and the feature list for them.
 */
#include "features/tutorial/Offers.h"

#include "core/DebugLog.h"
#include "features/hub/Offers.h"
#include "features/tutorial/dialogs/Advice.h"
#include "features/tutorial/tasks/OpenUpWasteland.h"
#include "ui/kit/navigation/OpenWindow.h"

bool tutorial::GuideTalks() {
  return UISystem::Dialogue() && UISystem::Dialogue()->Get<White_Dialog>();
}

void tutorial::GuideToDecks() {
  // Opening the talk does not clear the flag; EndGuideToDecks does that.
  if (!GuideSystem::Guide_1_2 || UISystem::TopWindow() != UISystem::RootWindow()) return;
  DebugLog::Log("CardSetting_Dialog1_2");
  UISystem::CreateDialogGuideBox("Guide/CardSetting_Dialog1_2", [](Object* dialog) {
    if (!dialog) return;
    MainInterface::Instace->ClosePanels();
    dialog->Get<Guide_1_2>()->init();
  });
}

void tutorial::EndGuideToDecks() {
  GuideSystem::Guide_1_2 = false;
}

void tutorial::ShowFeatureList() {
  OpenWindow<OpenUpWasteland>();
}
