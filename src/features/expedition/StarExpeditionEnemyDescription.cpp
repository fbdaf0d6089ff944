/*
 * Fills the panel with the defender's cards and runes, the stage's themes and its reward, all from
 * one answer. ShowEnemies empties the lists, asks, and hands each record to a component that draws
 * itself. The cards and runes keep what they drew, so that a click can open its details.
 */
#include "features/expedition/StarExpeditionEnemyDescription.h"

#include "data/static/Names.h"
#include "data/static/SkillData.h"
#include "data/static/SkillDataBase.h"
#include "features/expedition/StarExpeditionInterface.h"
#include "net/Ask.h"
#include "platform/values/Numbers.h"
#include "ui/kit/common/ImgLoader.h"
#include "ui/kit/lists/FillGrid.h"

namespace expedition {

void EnemyCard::SetEnemy(const Json& record) {
  // The view is made once and filled again by later calls.
  if (!view_) view_ = CardObject::Create(CardObject::Type::Head, m_place.get());
  if (view_->touch) view_->touch->Enable(false);
  card_ = record.isObject() ? UserCardInfo(record) : UserCardInfo();
  const bool known = card_ && card_.BaseCard();
  known ? view_->Init(card_) : view_->InitBack();

  const SkillData* skill = SkillDataBase::Instance().GetSkillData(record["SkillNew"].text());
  Skill->text = skill ? skill->Name() : "";
  SkillBg->Show(skill);
  if (skill)
    ImgLoader::Show(SkillBg, fmt::format("UIAtlas/CardRuneObject/icon_skill_{}", skill->SkillCategory()));
}

void EnemyCard::OnEnemyClick() {
  if (view_->baseCardData()) CardRuneDetailsWindow::ShowUserCard(card_, DetailsOptions());
}

void EnemyRune::Show(const Json& record) {
  if (!view_) view_ = RuneObject::Create(RuneObject::Type::Head, &object());
  view_->Init(UserRuneInfo("", record["RuneId"].text(), Narrow(record["Level"].integer())));
}

void EnemyRune::OnRuneClick() {
  if (view_->baseRuneData()) CardRuneDetailsWindow::ShowUserRune(view_->userRuneInfo(), DetailsOptions());
}

}  // namespace expedition

void EntryThemeObjectAttribute::Init(const Json& skillId) {
  ID = skillId.text();
  Title->text = NameOfSkill(ID);
}

Task<> StarExpeditionEnemyDescription::ShowEnemies() {
  constexpr std::size_t kLeastPlaces = 30, kRuneSlots = 4;
  // Cleared before the request, so that nothing of another stage stands there while the answer is
  // on its way.
  for (Grid* list : {enemySwpan.get(), m_gridRunes.get(), m_objGrids.get()}) list->object().DestroyChildren();
  m_labelReward->text = "";  // the last stage's
  const auto answer = co_await Ask(this, "pve.php?do=GetEnemy");
  if (!answer) co_return object().Hide();
  const Json stage = answer.Body;
  // Without a card list the panel stays open, with its lists empty.
  if (!stage["Card"].isArray()) co_return;

  // Reads past the end of the list when count is larger, which pads the result with empty records.
  const auto first = [](const Json& list, std::size_t count) {
    std::vector<Json> entries;
    while (entries.size() < count) entries.push_back(list[entries.size()]);
    return entries;
  };
  // Cards fill at least 30 places: 12 records are followed by 18 empty ones, which SetEnemy shows
  // as backs. Runes are capped instead: 6 records give 4, and 2 give 2.
  FillGrid(enemySwpan, enemy, first(stage["Card"], std::max(stage["Card"].size(), kLeastPlaces)),
           &expedition::EnemyCard::SetEnemy);
  FillGrid(m_gridRunes, m_rune, first(stage["Rune"], std::min(stage["Rune"].size(), kRuneSlots)),
           &expedition::EnemyRune::Show);
  FillGrid(m_objGrids, itemPrefab, stage["EntryStatus"].text() == "1" ? stage["EntryInfos"] : Json(),
           &EntryThemeObjectAttribute::Init);
  m_labelReward->text = stage["AwardPoint"].text();
}
