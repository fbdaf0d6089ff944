#pragma once

// What other features may use of the tutorial.
//
// The guides are tables in BuiltInGuides.cpp. Their dialogs name what they point at:
// targets="CardGroup/editCards". A guide never bars a message box, nor a window that lacks its target.

#include "features/tutorial/DialogueShowController.h"
#include "features/tutorial/GuideSystem.h"

namespace tutorial {

bool GuideTalks();    // its white dialog is up: nobody else may speak to the player now
void GuideToDecks();  // the talk about the novice tasks, when it is due and the hub is free for it
void EndGuideToDecks();
void ShowFeatureList();

}  // namespace tutorial
