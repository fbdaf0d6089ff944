#pragma once

#include <string>
#include <string_view>

class SkillData;

// How texts about skills link to what they name.
namespace skill_markup {

std::string CardLink(std::string_view cardId);  // "????" for a card that does not exist
std::string SkillLinks(std::string_view ids);   // of ids that are joined by "_"
// A description with the skill's note below. It may name the card that comes with the given contract.
std::string Describe(const SkillData& skill, std::string description, std::string_view cardId);

}  // namespace skill_markup
