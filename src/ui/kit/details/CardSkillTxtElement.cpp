/*
 * Fills the labels of one skill: its name and text, its unlock level where there is one, and a
 * height for whoever lays it out.
 */
#include "ui/kit/details/CardSkillTxtElement.h"

#include "data/static/CardData.h"

void CardSkillTxtElement::SetSkill(std::string_view name, std::string_view text, bool superClear) {
  m_SkillName->text = name;
  m_SkillTxt->SetText(text);
  if (!superClear) return;
  // Parts of a colour run from 0 to 1, so a green of 235 becomes 235 / 255.
  m_SkillName->color = m_SkillTxt->label().color = Color{1, 235 / 255.f, 4 / 255.f, 1};
}

void CardSkillTxtElement::SetLockLevel(int level) {
  constexpr std::array kLevels = {CardData::m_cn32SkillLevel1, CardData::m_cn32SkillLevel2,
                                  CardData::m_cn32SkillLevel3};
  if (std::ranges::find(kLevels, level) == kLevels.end()) return;
  m_LockTxt5->object().Show();
  m_LockTxt5->Format({std::to_string(level)});
}

float CardSkillTxtElement::GetHeight() const {
  return BoundsOf(object(), *object().parent()).height();
}
