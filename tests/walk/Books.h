#pragma once

#include <string>
#include <vector>

#include "sample/Server.h"

// Where the client holds other currencies, cards, runes or decks than the sample game; a line for each.
std::vector<std::string> DifferencesOfBooks(sample::Server& server);
