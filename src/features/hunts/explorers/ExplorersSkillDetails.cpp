/*
 * Fills one of two boxes with a skill's icon, name and description, picked by the isLong that
 * Describe returns.
 */
#include "features/hunts/explorers/ExplorersSkillDetails.h"

#include "data/static/SeasonDataBase.h"
#include "data/static/SkillData.h"
#include "features/hunts/explorers/ExplorersRules.h"
#include "ui/kit/common/ImgLoader.h"

std::string ExplorersSkillDetails::IconOf(const SkillData& skill) {
  return fmt::format("UIAtlas/CardRuneObject/icon_skill_{}", skill.SkillCategory());
}

void ExplorersSkillDetails::Init(const SkillData* skill) {
  if (!skill) return;
  Open();
  const auto [html, isLong] = explorers::Describe(
      skill->GetFullDesc(SeasonDataBase::Instance().SeasonGlobal, 0, false), skill->DescExtra());
  m_objSmall = !isLong;
  m_objBig = isLong;
  // Index 0 is the small box and 1 the big one, so the three field lists must keep that order.
  const std::size_t box = isLong ? 1 : 0;
  ImgLoader::Show(m_icons[box], IconOf(*skill));
  m_names[box]->text = skill->Name();
  m_descriptions[box]->ExplorersInit(html);
}
