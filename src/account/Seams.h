#pragma once

// What the sign-in asks of rooms above it, which define it.
namespace seams {

void InitStore();  // the player has agreed to what it sends

}  // namespace seams
