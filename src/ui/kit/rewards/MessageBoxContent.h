#pragma once

#include "platform/widgets/Widgets.h"
#include "ui/kit/text/StringIDLabel.h"
#include "ui/kit/widgets/GridAutoCenter.h"

// A page of a bonus box: what was won, and how much of it. Each page's layout has the parts that it needs,
// and what is written to another one shows nowhere.
class MessageBoxContent : public Component {
 public:
  void SetTitle(std::string_view id, const std::vector<std::string>& values = {});
  void SetDiscp(std::string_view text);
  void SetStar(int count);

  // A picture and a sprite take each other's place.
  void SetTexture(std::string path);
  void SetPropImg(std::string_view item);
  void SetSprite(std::string_view name);

  // Amounts
  void SetIconCount(std::string_view count);
  void SetInoriStone(std::string_view count);
  void SetCoins(std::string_view amount);
  void SetExp(std::string_view amount);
  void SetTrialStones(std::string_view amount);
  void SetPoints(std::string_view points, std::string_view contentId);
  void SetPropInfo(std::string_view text);  // an item's name and how many

  // A contract, with the frame that belongs to its level.
  void SetContractLev(std::string_view level);
  void SetContractSkillName(std::string_view name);
  CALLS(MessageBoxContent)

  OPTIONAL_FIELD(Texture, m_pobjTextureIcon, m_pobjFrame, m_pobjFrame_high);
  OPTIONAL_FIELD(Sprite, m_pobjSpriteIcon);
  OPTIONAL_FIELD(StringIDLabel, m_pobjLabelTitle, m_strPointContent);
  OPTIONAL_FIELD(Label, m_pobjLabelDiscp, m_pobjContractSkill, m_pobjLabelCount);
  OPTIONAL_FIELD(Label, m_pobjLabelCoins, m_pobjLabelExp, m_pobjLabelTrialStones, m_points, m_prop_Num);
  OPTIONAL_FIELD(GridAutoCenter, m_pobjGrid);  // the stars
};
