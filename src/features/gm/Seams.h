#pragma once

#include <string_view>

// What the testers' panel asks of rooms that are not built yet.
namespace seams {

void DeletePassport();  // signs the player out on this device
int StarsOfCard(std::string_view id);

}  // namespace seams
