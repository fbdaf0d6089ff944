/*
 * Lists the season's themes from the top down and, on leaving, books the theme as seen once the
 * service has accepted it.
 */
#include "features/abyss/entries/CrystalAbyssAbnormalEntry.h"

#include "data/static/SkillDataBase.h"
#include "features/abyss/entries/EntryDetailsPopup.h"
#include "net/Ask.h"

void CrystalAbyssAbnormalEntry::OnLoad(Navigation& navigation) {
  OpenOver(navigation);
  float height = 0;
  for (int id : season().theme_ids()) {
    const SkillData* skill = SkillDataBase::Instance().GetSkillData(std::to_string(id));
    // The height is 0 for the first theme alone, so only that one can name the window.
    if (height == 0 && skill) m_title->text = skill->Name();
    Object& item = m_prefab->Create(&*m_grid);
    item.SetPosition({0, -height});
    item.Descendant("name")->Get<Label>()->text = skill ? skill->Name() : "";
    abyss::ShowCategory(*item.Descendant("icon_lv")->Get<Texture>(), skill);
    HtmlLabel& description = *item.GetBelow<HtmlLabel>();
    abyss::Describe(description, skill, 18);
    // The next item starts below this one's background, a gap of 10 and its text, whose height is
    // known only after Describe.
    height += item.Descendant("bg1")->scale().y + 10 + static_cast<float>(description.Height());
  }
}

Task<> CrystalAbyssAbnormalEntry::ReqShowTheme() {
  // While the service does not know of it, the theme is shown again on the next visit.
  if (!season().show_theme() && co_await Ask(this, [] { return Service::ShowTheme(); }))
    UserAbyssData::BookThemeSeen();
  OnClickClose();
}
