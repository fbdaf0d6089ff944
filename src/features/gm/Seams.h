#pragma once

// What the testers' panel asks of rooms that are not built yet.
namespace seams {

void DeletePassport();  // signs the player out on this device

}  // namespace seams
