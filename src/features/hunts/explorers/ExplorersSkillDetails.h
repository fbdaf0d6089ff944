#pragma once

#include "features/hunts/HuntViews.h"
#include "ui/kit/details/SkillDiscrptionHtml.h"

class SkillData;

// What the skill of a theme or an addition does, in a small box or a big one. Its links explain themselves.
class ExplorersSkillDetails : public HuntPanel {
 public:
  static std::string IconOf(const SkillData& skill);
  void Init(const SkillData* skill);  // stays closed without one
  CALLS(ExplorersSkillDetails)

  MARK(m_objSmall, m_objBig);
  FIELDS(Texture, m_icons);
  FIELDS(Label, m_names);
  FIELDS(SkillDiscrptionHtml, m_descriptions);
};
