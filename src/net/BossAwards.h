#pragma once

#include <string>
#include <string_view>

// The chat line that tells who got what after a fight against the world boss, from the server's JSON. A part
// that cannot be read ends the line early.
std::string BossAwards(std::string_view content);
