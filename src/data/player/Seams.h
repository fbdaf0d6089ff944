#pragma once

#include <string>

#include "platform/scene/Task.h"

// What the player's things ask of rooms above them, which define it.
namespace seams {

// The account.
std::string GameServerID();  // of the saved passport; empty before a server is chosen
std::string ServerKey(std::string_view gameServerID);  // what invite codes of that server begin with

// The player has reached another level, and who hears of it.
void GuideLevelUp();
void ChannelLevelUp();
void AfterBonusShow(Callback<> action);  // at once, or when the last bonus pop-up has closed

// While one of its windows is, the arena king's cards, runes and decks take the place of the player's own.
bool ArenaKingIsOnTop();

// What comes with a new profile.
void ShowGSCode(bool visible);  // in the profile window
void InitUserActivity();        // the activity centre starts anew

// Asks a question of the language table, in which "$0" is the price.
Task<bool> AgreesToPay(std::string question, std::int64_t cash);

}  // namespace seams
