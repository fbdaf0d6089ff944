/*
 * Shows the outcome of a meditation, with the old and the new skill side by side, and a small box
 * for a card that has rested. The new skill already stands when the window opens, so keeping it
 * needs no request. Taking the old one back sends the undo form that the meditation handle
 * prepared.
 */
#include "features/evilwave/events/EvilWaveSkillMeditate.h"

#include "data/static/CardDataBase.h"
#include "data/static/SeasonDataBase.h"
#include "data/static/SkillDataBase.h"
#include "features/evilwave/Parts.h"
#include "features/evilwave/map/EvilWaveMap.h"
#include "net/Ask.h"
#include "platform/values/Text.h"
#include "ui/kit/cards/CardObject.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/common/ImgLoader.h"
#include "ui/kit/details/CardRuneDetailsWindow.h"
#include "ui/kit/details/SkillMarkup.h"

std::string SkillDescribe::Description(const SkillData& skill, const UserCardInfo& card) {
  constexpr int kFirstContract = 10000;
  const std::string text = skill_markup::Describe(
      skill, skill.GetFullDesc(SeasonDataBase::Instance().SeasonGlobal, 0, false), card.CardId());
  // The text of a contract's skill links to the card that the contract is about. For all other cards that
  // link is removed.
  const std::string about = std::to_string(card.CardNumber() - kFirstContract);
  // Card number 10005 gives "5": if a card 5 exists, the text stays whole. Number 200 gives
  // "-9800", for which no card is expected, so that link is cut out.
  return CardDataBase::Instance().GetCardForID(about)
             ? text
             : Text::Replace(text, skill_markup::CardLink(about), "");
}

void SkillDescribe::Init(const std::string& skillId, const UserCardInfo& card) {
  const SkillData* skill = skillId.empty() ? nullptr : SkillDataBase::Instance().GetSkillData(skillId);
  m_labName->text = skill ? skill->Name() : Common::FillByKey("evilwave.noSkill");
  // An empty or unknown id gets only the replacement name; the icon and description are not
  // touched.
  if (!skill) return;
  ImgLoader::Show(m_texIcon, evilwave::SkillIcon(*skill));
  m_html->Init(Description(*skill, card));
}

void EvilWaveSkillMeditate::LoadAnew() {
  EvilWaveMap::ReturnAnew();
}

void EvilWaveSkillMeditate::Init(Form undo, const UserCardInfo& card, const std::string& oldSkillId,
                                 const std::string& newSkillId) {
  undo_ = std::move(undo);
  m_card = card;
  CardObject::Create(CardObject::Type::Middle, CardContent)->Init(card);
  OldSkillDescribe->Init(oldSkillId, card);
  NewSkillDescribe->Init(newSkillId, card);
}

Task<> EvilWaveSkillMeditate::OnClickCancel() {
  // The window closes only after an answer. If the request fails it stays open with undo_ intact,
  // and the player can try again.
  if (co_await Act(this, "evilWave.php?do=WashCardSkill", undo_)) OnEscape();
}

void EvilWaveSkillMeditate::OnClickCardDetail() {
  CardRuneDetailsWindow::ShowUserCard(m_card);
}

void RevertTipBox::Init(const std::string& cardId) {
  ImgLoader::Show(CardTex, Common::GetCardHeadPath(cardId));
}
