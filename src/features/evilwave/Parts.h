#pragma once

#include "data/player/UserCardInfo.h"
#include "platform/widgets/Widgets.h"

class SkillData;

// What several windows of the evil wave have or ask.
namespace evilwave {

inline constexpr const char* kProp = "507";  // the item that the mode is paid with
inline constexpr int kTeamLevel = 15;        // of all cards of the team

// Tokens, merit points and props, always up to date: "GUI/EvilWave/Parts/Counters".
class Counters : public Component {
 public:
  void Created() override;
  void OnMapDataChanged();
  CALLS(Counters, OnMapDataChanged)
  FIELD(Label, TokenLabel, IntegralLabel, PropNumLabel);
  FIELD(Texture, m_texProp);
};

Task<> TellOfLack(const Component& window);  // of props, offers the shop and counts them anew afterwards

// A card as the team would have it, to be looked at.
UserCardInfo TeamCard(std::string cardId, std::string newSkill = {});
std::string SkillIcon(const SkillData& skill);

}  // namespace evilwave
