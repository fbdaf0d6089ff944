#pragma once

#include <string>
#include <vector>

#include "platform/widgets/Widgets.h"

// Pictures that take turns in one place: each slides in from the right and pushes the one before out.
class CampaignShow : public Component {
 public:
  void AddSprite(std::string_view name);
  bool Remove(std::string_view name);  // whether none is left

  void Frame() override;
  CALLS(CampaignShow)

  FIELD(Sprite, m_pobjCurrent, m_pobjNext);
  SETTING(double, m_fInterval, 2);  // real seconds from one slide to the next
  SETTING(float, way, 46);          // from one place to the other

 private:
  Task<> Slide(std::string name);
  std::vector<std::string> m_listSprites;
  double timer = 0;  // when the last slide began
  bool sliding = false;
};
