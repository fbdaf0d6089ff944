#pragma once

#include <optional>
#include <string>
#include <string_view>

// While there are no recordings, a few soft sounds made by code: a WAV file for a path that names one of them
// (a click, a card, music), nothing for any other.
std::optional<std::string> SoundStandIn(std::string_view path);
