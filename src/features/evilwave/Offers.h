#pragma once

// What other features may use of the evil wave.
#include <string>

namespace evilwave {

std::string AdventurePicture(const std::string& id);  // its address; empty for one that the season lacks

}  // namespace evilwave
