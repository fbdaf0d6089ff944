/*
 * Turns the text of a link, a kind and a target with a colon between them, into a popup with a
 * title and a description. Open picks the prefab, waits for the box and passes the text to Init,
 * which splits it and calls the one filler for its kind. The filler looks the target up in a
 * static table and writes the title, and Describe then fits the popup to the text.
 */
#include "ui/kit/details/CardRuneDetailsBox.h"

#include "core/Session.h"
#include "data/static/CardDataBase.h"
#include "data/static/SeasonDataBase.h"
#include "data/static/SkillDataBase.h"
#include "data/static/SkillKeywordDatabase.h"
#include "ui/framework/UISystem.h"
#include "ui/kit/boxes/LayerInFront.h"
#include "ui/kit/details/SkillMarkup.h"

namespace {

constexpr std::string_view kCardForm = "GUI/CommonWindows/CardRuneInfo/CardRuneDetailsCardBoxPrefab";
constexpr std::string_view kKeywordForm = "GUI/CommonWindows/CardRuneInfo/CardRuneDetailsKeywordBoxPrefab";
constexpr std::string_view kUnknown = "????";

int First(const std::vector<int>& levels) {
  return levels.empty() ? 0 : levels.front();
}

// It may lie among the messages, which a logout leaves.
const AtSignOut kClose([] {
  if (auto* box = UISystem::FindMessageBox<CardRuneDetailsBox>()) UISystem::DestroyMessageBox(box);
});

}  // namespace

Task<> CardRuneDetailsBox::Open(std::string linkText) {
  if (auto* open = UISystem::FindMessageBox<CardRuneDetailsBox>()) open->Cancel();
  // The form must be chosen before the box exists, so the prefix is tested here and again in Init.
  // "card:12" gets the card form, "skill:103" the keyword form.
  const std::string form(linkText.starts_with("card:") ? kCardForm : kKeywordForm);
  // linkText is taken by value because the coroutine still reads it after this wait, when the
  // caller's string may be gone.
  auto box = co_await UISystem::OpenBox<CardRuneDetailsBox>(form, LayerInFront(Layer_Dialogue));
  box->Init(linkText);
}

void CardRuneDetailsBox::Init(std::string_view linkText) {
  // Only the first colon splits: "skill:103" gives "skill" and "103", and further colons stay in
  // the target. Without a colon nothing is filled in.
  const std::size_t colon = linkText.find(':');
  if (colon == linkText.npos) return;
  const std::string_view kind = linkText.substr(0, colon);
  const std::string target(linkText.substr(colon + 1));
  if (kind == "skill") InitSkill(target);
  if (kind == "keyword") InitKeyword(target);
  if (kind == "card") InitCard(target);
}

void CardRuneDetailsBox::InitSkill(const std::string& id) {
  const SkillData* skill = SkillDataBase::Instance().GetSkillData(id);
  label_title->text = skill ? skill->Name() : kUnknown;
  Describe(skill ? skill->GetFullDesc(SeasonDataBase::Instance().SeasonGlobal, 0, false) : "");
}

void CardRuneDetailsBox::InitKeyword(const std::string& key) {
  const auto* keyword = SkillKeywordDatabase::Instance().GetKeyword(key);
  // An unknown keyword shows its own key as the title, where an unknown skill or card shows
  // kUnknown.
  label_title->text = keyword ? keyword->title : key;
  Describe(keyword ? keyword->desc : "");
}

void CardRuneDetailsBox::InitCard(const std::string& id) {
  const CardData* card = CardDataBase::Instance().GetCardForID(id);
  label_title->text = card ? card->CardName() : kUnknown;
  if (!card) return;
  label_star->stringID = fmt::format("startLv_{}", card->Star());
  label_race->stringID = CardDataBase::GetCardRaceStringId(card->Race());
  label_atk->text = First(card->AttackArray());
  label_hp->text = First(card->HpArray());
  label_cost->text = card->Cost();
  label_wait->text = card->Wait();
  Describe(skill_markup::SkillLinks(card->Skill()) + skill_markup::SkillLinks(card->LockSkill1()) +
           skill_markup::SkillLinks(card->LockSkill2()));
}

void CardRuneDetailsBox::Describe(std::string_view description) {
  html_desc->Init(description);
  // The text hangs below its parent's origin, so its y is negative and above is the room over it.
  // With y = -60 and a text 100 high, height is 60 + 100 + 34 = 194, and the content moves up to
  // 97, the upper edge of a popup centred on its origin. Init must run first, since Height depends
  // on the text.
  const float above = -html_desc->object().position().y;
  const float height = above + static_cast<float>(html_desc->Height()) + 34;
  m_popup->SetSize({m_popup->size().x, height});
  m_content->SetPosition({0, height / 2});
}
