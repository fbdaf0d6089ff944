/*
 * Shows a card's head and, if wanted and present, its new skill; a press opens the card's details.
 */
#include "features/evilwave/team/DetailCardHead.h"

#include "data/static/SkillDataBase.h"
#include "features/evilwave/Parts.h"
#include "ui/kit/common/ImgLoader.h"
#include "ui/kit/details/CardRuneDetailsWindow.h"

void DetailCardHead::Init(const UserCardInfo& card, bool showSkill, bool showDetail) {
  card_ = card;
  // Created once and then reused, so Init may be called again with another card.
  if (!head_) head_ = CardObject::Create(CardObject::Type::Head, m_place);
  head_->Init(card);
  detail_icon = showDetail;
  const SkillData* skill =
      showSkill && !card.HasNoSkillNew() ? SkillDataBase::Instance().GetSkillData(card.SkillNew()) : nullptr;
  skill_obj = skill != nullptr;
  if (!skill) return;
  ImgLoader::Show(skill_icon, evilwave::SkillIcon(*skill));
  skill_name->text = skill->Name();
}

void DetailCardHead::OnClickDetail() {
  // Does nothing while no card is set.
  if (card_) CardRuneDetailsWindow::ShowUserCard(card_);
}
