/*
 * Draws one entry from its skill id, dimmed while undiscovered, and opens the details popup on a
 * click if the entry is discovered and its skill is known.
 */
#include "features/abyss/entries/CrystalAbyssEntryDetails.h"

#include "data/static/SkillDataBase.h"
#include "features/abyss/entries/EntryDetailsPopup.h"
#include "features/abyss/service/UserAbyssData.h"
#include "ui/kit/common/Common.h"

void CrystalAbyssEntryDetails::Create(const std::string& id, bool isShow, bool isEnemyEquipSpells) {
  // The label's own colour is kept on the first call, before a theme can turn it white, so that an
  // item filled again with a plain entry gets it back.
  if (!plainName_) plainName_ = *m_entryName->color;
  if (bg1 && bg2) {
    const bool theme = std::ranges::count(UserAbyssData::abyssData.theme_ids(), Json(id).integer()) > 0;
    bg1->Show(!theme);
    bg2->Show(theme);
    m_entryName->color = theme ? Color{1, 1, 1, 1} : *plainName_;
  }
  const SkillData* skill = SkillDataBase::Instance().GetSkillData(id);
  id_ = id;
  m_isShow = isShow && skill;
  m_is_enemy_equipspells = isEnemyEquipSpells;
  m_entryName->text = !skill ? "" : isShow ? skill->Name() : Common::FillByKey("CrystalAbyss_NotDiscovered");
  if (level_icon) abyss::ShowCategory(*level_icon, skill, isEnemyEquipSpells);
  // Every widget is set each time, so a reused item loses its former dimming.
  for (Widget* part : object().AllBelow<Widget>()) part->SetAlpha(isShow ? 1 : 0.2f);
}

void CrystalAbyssEntryDetails::OnClickSelef() {
  if (m_isShow)
    OnLinkClicked("skill:" + id_);
  else
    Log::Info("当前id没有获取： " + id_);
}

void CrystalAbyssEntryDetails::OnLinkClicked(const std::string& link) {
  EntryDetailsPopup::Open(link, m_is_enemy_equipspells);
}
