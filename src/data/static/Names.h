#pragma once

#include <string>
#include <string_view>

// What the game's tables call something, by its id. Empty for what they lack.
std::string NameOfCard(std::string_view id);
std::string NameOfRune(std::string_view id);
std::string NameOfItem(std::string_view id);
std::string NameOfSkill(std::string_view id);
