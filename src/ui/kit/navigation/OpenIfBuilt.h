#pragma once

#include <string_view>

class UIWindow;

// For windows and boxes that a later feature will bring. Until then the player is told why nothing happens.
bool IsBuilt(std::string_view path);
UIWindow* OpenIfBuilt(std::string_view path);  // null when it is not
void TellNotBuilt();
