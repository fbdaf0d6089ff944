/*
 * Lists expedition themes in two places: a panel with all of them, asked from the server, and a
 * window in battle with those among the hero's spells. Both reduce their data to skill ids and
 * leave the drawing to ThemeList.
 */
#include "features/expedition/StarExpeditionThemes.h"

#include "battle/window/Seams.h"
#include "net/Ask.h"
#include "ui/kit/details/DetailSkillItem.h"
#include "ui/kit/navigation/OpenWindow.h"

void seams::ShowEntryThemes(const Json& heroSpells) {
  OpenWindow(&StarExpeditionBattleEntry::SetEntryTheme, heroSpells);
}

void expedition::ThemeList::Show(const std::vector<std::string>& skillIds) {
  constexpr float kGap = 10;
  m_objGrids->DestroyChildren();
  float top = 0;
  for (const std::string& id : skillIds) {
    auto& row = itemPrefab->Create<DetailSkillItem>(m_objGrids.get());
    row.SetThemeSkill(id, "0");
    row.object().SetPosition({0, top, 0});
    // Rows differ in height, so each is placed by the sum of those above it: heights of 60 and 80
    // put the first three at 0, -70 and -160.
    top -= row.frame->size().y + kGap;
  }
}

void StarExpeditionAllTheme::Enabled() {
  if (loaded_) return m_list->m_objDraggablePanel->ResetPosition();
  SetEntryTheme();
}

Task<> StarExpeditionAllTheme::SetEntryTheme() {
  const auto answer = co_await Ask(this, "pve.php?do=EntryInfos");
  if (!answer) co_return object().Hide();
  // Set after a good answer, so a failed request is tried again at the next showing.
  loaded_ = true;
  std::vector<std::string> ids;
  for (const Json& theme : answer.Data()) ids.push_back(theme["SkillId"].text());
  m_list->Show(ids);
}

void StarExpeditionBattleEntry::OnLoad(Navigation& navigation) {
  navigation.startLoading = navigation.startTransferEffect = false;
  navigation.transparent = true;
}

void StarExpeditionBattleEntry::SetEntryTheme(const Json& heroSpells) {
  constexpr int kFirstTheme = 20001, kLastTheme = 30000;
  std::vector<std::string> ids;
  for (const Json& spell : heroSpells) {
    // Both ends count: 20000 is left out, 30000 is kept.
    if (spell.integer() >= kFirstTheme && spell.integer() <= kLastTheme) ids.push_back(spell.text());
  }
  m_list->Show(ids);
}
