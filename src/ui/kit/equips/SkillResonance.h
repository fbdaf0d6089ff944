#pragma once

#include <map>
#include <optional>

#include "data/player/UserEquipInfo.h"
#include "ui/framework/UIMessageBox.h"

class SkillData;

// A skill that the worn equipment carries twice or three times turns into a stronger one.
namespace Resonance {

using Counts = std::map<std::string, int, std::less<>>;          // by skill
std::array<std::string, 3> SkillsOf(const UserEquipInfo& item);  // empty: that slot is still locked
Counts Count(const UserEquipInfo& item, const std::vector<UserEquipInfo>& worn);  // as if the item were worn
std::size_t Level(const Counts& counts, std::string_view skill);  // 0: single, 1: double, 2: triple

std::string_view Colour(std::size_t level);
std::string_view Icon(const SkillData* skill);  // of its category

}  // namespace Resonance

// One of the three skills.
class SkillResonanceRow : public Component {
 public:
  void Show(const SkillData* skill, std::size_t level, bool reached, bool banned);
  CALLS(SkillResonanceRow)
  FIELD(Sprite, border);
  FIELD(Label, Title, Desc);
  FIELD(Object, Current);
};

// Shows what a skill of equipment turns into, and how far it has come.
class SkillResonance : public UIMessageBox {
 public:
  static constexpr std::string_view kPath = "GUI/StrengthenRoom/Equip/SkillResonance";

  // With a season it tells when that has banned the skill.
  Task<> init(std::string skillId, Resonance::Counts counts, std::optional<int> season = {});
  void OnClickClose() { Cancel(); }
  CALLS(SkillResonance, OnClickClose)

  FIELD(Sprite, SkillIcon);
  FIELD(Label, SkillName);
  FIELD(SkillResonanceRow, skill1, skill2, skill3);
};
