#pragma once

// What the kit asks of rooms above it, which define it.
namespace seams {

bool InBattle();  // a battle is on screen

}  // namespace seams
