/*
 * Fills one row of a skill choice and passes a touch on, with the row's index, to whoever handles
 * OnSelect above it.
 */
#include "ui/kit/choice/ArenakingSkillElement.h"

#include "data/static/SkillDataBase.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/common/ImgLoader.h"

void ArenakingSkillElement::Init(const std::string& skillId, int index) {
  const SkillData* skill = SkillDataBase::Instance().GetSkillData(skillId);
  if (!skill) return;
  m_strID = skillId;
  m_nIndex = index;
  m_strName->text = skill->Name();
  m_strDis->text = skill->SimpleDesc();
  ImgLoader::Show(m_icon, fmt::format("UIAtlas/CardRuneObject/icon_skill_{}", skill->SkillCategory()));
  // For an index from 0 up, -1 never matches, so a newly filled row starts without the mark.
  SetSelect(-1);
  showBtn(true);
}

void ArenakingSkillElement::showBtn(bool enabled) {
  isShow = enabled;
  Common::setGrayColor(object(), !enabled);
}

void ArenakingSkillElement::OnClickSelect() {
  if (isShow) object().CallAbove("OnSelect", m_nIndex);
}
