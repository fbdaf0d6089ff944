/*
 * Lets the player give a card of the pool one of the skills on offer. Init shows the card and
 * fetches its offer; ShowOffer fills the entries, open for choice or greyed around a settled
 * skill. OnSelect keeps the chosen index for OnSaveSkill, while OnUpdateSkill buys a new offer and
 * passes it through ShowOffer again.
 */
#include "features/arenaking/deck/ArenakingSetSkill.h"

#include "data/player/UserCardGroups.h"
#include "data/player/UserCards.h"
#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "features/arenaking/Mode.h"
#include "features/arenaking/deck/UIArenakingConfigureCard.h"
#include "net/Ask.h"
#include "platform/values/Text.h"
#include "ui/framework/UISystem.h"
#include "ui/kit/boxes/GeneralBoxes.h"

Task<> ArenakingSetSkill::Init(std::string userCardId) {
  // The pool may not be loaded; an empty card then takes the same way out as an unknown id.
  const auto& pool = UserData::ArenaKingCards();
  const UserCardInfo card = pool ? pool->GetUserCardInfo(userCardId) : UserCardInfo();
  if (!card) co_return UISystem::OnWindowLoadFailedAndBackward(this);
  m_strID = userCardId;
  CardObject* view = CardObject::Create(CardObject::Type::Middle, m_tranParent);
  view->Init(card);
  view->SetLevel(arenaking::kCardLevel);

  const auto answer =
      co_await arenaking::AskOrGoBack(*this, "arenaking.php?do=GetSkill", {{"UserCardId", m_strID}});
  // The choice is open if the server reports a refreshed offer or the card has no new skill yet.
  // Otherwise its present skill is passed on as settled.
  const bool free = answer["Refresh"].integer() != 0 || card.HasNoSkillNew();
  ShowOffer(answer.Data(), free ? "" : card.SkillNew());
}

void ArenakingSetSkill::ShowOffer(const Json& offer, const std::string& settled) {
  m_strCash = offer["Cash"].text("0");
  // An index into the former offer means nothing in this one; -1 unmarks the entries and disables
  // the learn button.
  OnSelect(-1);
  const std::vector<std::string> skills = Text::Split(offer["Skills"].text(), "_");
  for (std::size_t i = 0; i < std::min(skills.size(), m_skillEle.size()); ++i) {
    ArenakingSkillElement& entry = *m_skillEle[i];
    entry.Init(skills[i], static_cast<int>(i));
    entry.object().Show(!entry.ID().empty());
    entry.showBtn(settled.empty());
    // Marks the entry itself instead of calling OnSelect, so m_selectIndex stays -1 and the
    // settled skill cannot be saved again.
    if (!settled.empty() && skills[i] == settled) entry.SetSelect(static_cast<int>(i));
  }
}

void ArenakingSetSkill::OnSelect(int index) {
  m_selectIndex = index;
  m_btnLearn->interactable = index >= 0;
  for (const auto& entry : m_skillEle) entry->SetSelect(index);
}

Task<> ArenakingSetSkill::OnSaveSkill() {
  if (m_selectIndex < 0 || m_selectIndex >= std::ssize(m_skillEle)) co_return;
  const std::string skill = m_skillEle[static_cast<std::size_t>(m_selectIndex)]->ID();
  // The skill is kept both in the pool and in the decks, so both are updated. Before the first
  // deck there may be no decks to update.
  const auto book = [id = m_strID, skill] {
    UserData::ArenaKingCards()->UpdateCard(id, skill);
    if (UserData::ArenaKingCardGroup()) UserData::ArenaKingCardGroup()->UpdateCard(id, skill);
  };
  if (!co_await Act(this, "arenaking.php?do=SelectNewSkill", {{"UserCardId", m_strID}, {"Skill", skill}},
                    book))
    co_return;
  for (const auto& entry : m_skillEle) entry->showBtn(false);
  // Back in the editor, the glow on the skill button has to go, now that the card has a skill. The
  // cast skips this if another window lies below.
  if (auto* editor = dynamic_cast<UIArenakingConfigureCard*>(UISystem::Backward(this)))
    editor->UpdateEffect();
}

Task<> ArenakingSetSkill::OnUpdateSkill() {
  const std::string cash = std::to_string(UserData::Info()->Cash());
  if (!co_await AgreeCancelBox::Ask("pvpRefreshSkillTips$0", {m_strCash, cash})) co_return;
  // The price is taken now, because ShowOffer later replaces m_strCash with that of the next
  // offer. Text that is no whole number counts as 0.
  const auto book = [price = Text::Whole(m_strCash).value_or(0)] {
    UserData::Info()->SetCash(UserData::Info()->Cash() - price);
  };
  const auto answer = co_await Act(this, "arenaking.php?do=FreshSkill", {{"UserCardId", m_strID}}, book);
  // No settled skill is passed, so the player may choose again.
  if (answer) ShowOffer(answer.Data());
}

void ArenakingSetSkill::OnClickCard() {
  using enum CardRuneDetailsOptions::ButtonType;
  CardRuneDetailsWindow::ShowUserCard(m_strID, {.btnUp = Hide, .btnDown = Hide});  // a pool has no locks
}
