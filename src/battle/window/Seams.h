#pragma once

#include <string>

#include "platform/values/Json.h"

class StageData;
class UserStage;

// What the battle window and its boxes ask of features, which define it.
namespace seams {

// The hub.
void SetFightFail(bool lost);
bool IsOldDevil();  // the devil trials were entered in their first form, or there is no hub

// Stages of seasons and DLC chapters; nothing for one that is unknown, or was never cleared.
const StageData* SeasonMapStage(const std::string& id);
UserStage SeasonUserStage(const std::string& id);

// Where a tip for the defeated leads.
void ShowGiftPacks();  // of the treasure shop
void ShowDeckTips();   // the decks' window, with its tips

// What some modes show over a battle.
void ShowEntryThemes(const Json& heroSpells);
void ShowEvilWaveAwards(const Json& awards);  // at once, in front of the result box

}  // namespace seams
