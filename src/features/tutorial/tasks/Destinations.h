#pragma once

#include <string>

// Where the novice tasks and the list of features send the player.
namespace novice {

void GoToTask(
    const std::string& targetAddress);  // a name, its number, or anything with "_" and a maze's stage

inline constexpr int kFeatures = 10;
bool IsFeatureOpen(int id);
void EnterFeature(int id);  // or tells why not
void EnterArena();

}  // namespace novice
