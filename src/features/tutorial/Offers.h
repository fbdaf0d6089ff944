#pragma once

// What other features may use of the tutorial.
#include "features/tutorial/DialogueShowController.h"
#include "features/tutorial/GuideSystem.h"

namespace tutorial {

bool GuideTalks();    // its white dialog is up: nobody else may speak to the player now
void GuideToDecks();  // goes on when it has waited for the player's return to the hub
void EndGuideToDecks();

}  // namespace tutorial
