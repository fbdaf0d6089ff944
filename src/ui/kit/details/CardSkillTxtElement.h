#pragma once

#include "ui/kit/text/StringIDLabel.h"

// A skill as plain text, with the level that unlocks it.
class CardSkillTxtElement : public Component {
 public:
  void SetSkill(std::string_view name, std::string_view text, bool superClear);  // which is golden
  void SetLockLevel(int level);  // one at which cards learn a skill; any other changes nothing
  float GetHeight() const;       // in its parent's units
  CALLS(CardSkillTxtElement)

  FIELD(Label, m_SkillName);
  FIELD(StringIDLabel, m_SkillTxt, m_LockTxt5);
};
