#pragma once

#include "data/player/UserCardInfo.h"
#include "platform/widgets/Widgets.h"

class SkillData;

// What several windows of the evil wave have or ask.
namespace evilwave {

inline constexpr std::string_view kProp = "507";  // the item that the mode is paid with
inline constexpr int kTeamLevel = 15;             // of all cards of the team

// Tokens, merit points and props, always up to date: "GUI/EvilWave/Parts/Counters".
class Counters : public Component {
 public:
  void Created() override;
  void OnMapDataChanged();
  CALLS(Counters, OnMapDataChanged)
  FIELD(Label, TokenLabel, IntegralLabel, PropNumLabel);
  FIELD(Texture, m_texProp);
};

// A question with the picture of an item, if any; buttons are named by text ids. True for the right one. The
// back key ends the task.
Task<bool> Agrees(std::string question, std::string_view prop = {}, std::string_view left = "cancel",
                  std::string_view right = "agree");
Task<> TellOfLack(const Component& window);  // of props, offers the shop and counts them anew afterwards

// A card as the team would have it, to be looked at.
UserCardInfo TeamCard(std::string cardId, std::string newSkill = {});
std::string SkillIcon(const SkillData& skill);

}  // namespace evilwave
