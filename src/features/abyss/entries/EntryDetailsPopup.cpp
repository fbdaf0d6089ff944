/*
 * Explains skills, keywords and cards behind links, and offers blessings to equip or unload. A
 * link's prefix chooses the kind and the text after the colon is the key. Descriptions written
 * here carry a notifier, so a link inside them leads back to Open, which replaces the popup on
 * show.
 */
#include "features/abyss/entries/EntryDetailsPopup.h"

#include "data/static/SeasonDataBase.h"
#include "data/static/SkillDataBase.h"
#include "data/static/SkillKeywordDatabase.h"
#include "ui/framework/UISystem.h"
#include "ui/kit/common/ImgLoader.h"
#include "ui/kit/details/CardRuneDetailsWindow.h"

namespace {

constexpr int kPopupLetters = 24;

// "skill:7011" gives "7011". Without a colon find returns npos, which plus 1 is 0, so the whole
// text comes back.
std::string TargetOf(const std::string& link) {
  return link.substr(link.find(':') + 1);
}

void CloseOpenPopup() {
  if (auto* open = UISystem::FindMessageBox<EntryDetailsPopup>()) open->Cancel();
}

void Write(HtmlLabel& label, const std::string& html, int size) {
  label.fontSize = size;
  // The notifier must sit on the label's own object to hear of clicks on its links. Process comes
  // last, as it works on the size and text set before it.
  label.object().Need<HTMLLinkNotifier_Entry>();
  label.html = html;
  label.Process();
}

}  // namespace

void abyss::ShowCategory(Texture& icon, const SkillData* skill, bool isEnemyEquipSpell) {
  const std::string set =
      isEnemyEquipSpell ? "UIAtlas/CardRuneObject/icon_skill_" : "Imgs/CrystalAbyss/Icon/icon_skill_";
  ImgLoader::Show(&icon, skill ? set + std::to_string(skill->SkillCategory()) : "");
}

void abyss::Describe(HtmlLabel& label, const SkillData* skill, int size) {
  Write(label, skill ? skill->GetFullDesc(SeasonDataBase::Instance().SeasonGlobal, 0, false) : "", size);
}

// The link is taken by value because the task goes on after the caller's string may be gone.
Task<> EntryDetailsPopup::Open(std::string link, bool isEnemyEquipSpells, int icon) {
  CloseOpenPopup();
  auto popup = co_await UISystem::OpenBox<EntryDetailsPopup>(std::string(kPath), Layer_Dialogue);
  popup->Init(link, isEnemyEquipSpells);
  popup->setIcon(icon);
}

void EntryDetailsPopup::Init(const std::string& link, bool isEnemyEquipSpells) {
  m_linkText = link;
  m_is_enemy_equipspells = isEnemyEquipSpells;
  if (link.starts_with("skill")) InitSkill(false);
  if (link.starts_with("keyword")) InitKeyword();
  if (link.starts_with("card")) CardRuneDetailsWindow::ShowBaseCard(TargetOf(link));
}

void EntryDetailsPopup::Init(const std::string& blessId, bool isEquip, bool isUnload,
                             Callback<std::string> equip, Callback<std::string> unload) {
  m_equipBtn->object().Show(isEquip);
  m_unloadBtn->Show(isUnload);
  m_BlessID = blessId;
  // The id is stored as a link too, since InitSkill reads its skill from m_linkText, also when the
  // player switches between the simple and the detailed view.
  m_linkText = "skill:" + blessId;
  m_OnClickEquipBtn = std::move(equip);
  m_OnClickUnloadBtn = std::move(unload);
  InitSkill(true);
}

void EntryDetailsPopup::InitSkill(bool isDetails) {
  const SkillData* skill = SkillDataBase::Instance().GetSkillData(TargetOf(m_linkText));
  label_title->text = skill ? skill->Name() : "????";
  // An unknown skill gets only the placeholder title; the other parts stay as they were.
  if (!skill) return;
  obj_simple->Show(!isDetails);
  obj_dedtails->Show(isDetails);
  abyss::ShowCategory(*level_icon, skill, m_is_enemy_equipspells);
  label_dec->text = skill->DescExtra();
  Write(*html_desc, skill->New_GetEntryDesc(SeasonDataBase::Instance().SeasonGlobal, isDetails),
        kPopupLetters);
}

void EntryDetailsPopup::InitKeyword() {
  const std::string key = TargetOf(m_linkText);
  const auto* keyword = SkillKeywordDatabase::Instance().GetKeyword(key);
  // An unknown keyword is shown by its key and leaves the description alone.
  label_title->text = keyword ? keyword->title : key;
  if (keyword) Write(*html_desc, keyword->desc, kPopupLetters);
}

void EntryDetailsPopup::setIcon(int type) {
  if (type != kXenoFrontIcon) return;
  icon1->Hide();
  icon2->Show();
}

void EntryDetailsPopup::setEquipBtn() {
  m_equipBtn->interactable = false;
  m_equipBtnSprite->Hide();
  m_equipBtnSprite2->Show();
}

// The callback comes as a copy, so it does not depend on the popup's members, and it is told the
// blessing before the popup closes.
void EntryDetailsPopup::Choose(Callback<std::string> report) {
  report(m_BlessID);
  Cancel();
}

void HTMLLinkNotifier_Entry::onLinkClicked(HtmlLinkText& link) {
  // The text is copied first because the link may belong to the very popup that is about to close.
  const std::string text = link.linkText;
  if (text.starts_with("card")) {
    CloseOpenPopup();
    CardRuneDetailsWindow::ShowBaseCard(TargetOf(text));
  } else {
    const bool xeno = UISystem::HasWindow("GUI/XenoFront/UIXenoFrontWindow");
    EntryDetailsPopup::Open(text, false, xeno ? EntryDetailsPopup::kXenoFrontIcon : 0);
  }
}
