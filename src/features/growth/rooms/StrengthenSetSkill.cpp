/*
 * Lets the player take one skill from an offer made for a card. Init shows the card and requests
 * the offer, ShowSkills spreads it over the places, and OnSelect marks one and enables saving.
 * OnSaveSkill sends the choice, closes the window and hands the skill to the wash panel below,
 * while OnUpdateSkill fetches another offer and starts the choice afresh.
 */
#include "features/growth/rooms/StrengthenSetSkill.h"

#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "data/static/SkillDataBase.h"
#include "features/growth/result/Lookups.h"
#include "features/growth/rooms/CardEvolutionWash.h"
#include "net/Ask.h"
#include "platform/drawing/Screen.h"
#include "ui/framework/AskToOpen.h"
#include "ui/framework/UISystem.h"
#include "ui/kit/cards/CardObject.h"
#include "ui/kit/details/CardRuneDetailsWindow.h"

Task<> StrengthenSetSkill::Init(std::string id, std::string matID, std::int64_t cash) {
  m_tranParent->DestroyChildren();
  m_strMatID = std::move(matID);
  m_labCash->Show(cash_ = cash, &UserInfo::Cash);
  const UserCardInfo card = growth::OwnedCard(id);
  if (!card) co_return UISystem::OnWindowLoadFailedAndBackward(this);
  m_strID = id;
  CardObject::Create(CardObject::Type::Middle, m_tranParent)->Init(card);
  auto answer = co_await AskToOpen(this, "evolution.php?do=GetSKills", {{"UserCardId", id}});
  ShowSkills(answer["SkillNews"]);
}

void StrengthenSetSkill::Frame() {
  // The exchange stores the present width and returns the former one, so scaling runs only after a
  // change. The record starts at 0, which makes the first frame scale too.
  if (std::exchange(m_nWidthRecord, Screen::pixelWidth()) == Screen::pixelWidth()) return;
  m_tranContent->SetScale({decks::LayoutRatio(), decks::LayoutRatio(), 1});
}

// A place without a known skill is hidden: what it showed before is no longer on offer.
void StrengthenSetSkill::ShowSkills(const Json& skills) {
  // Hidden places still count, so the index given to a place is also its position in `m_skillEle`,
  // as OnSaveSkill requires.
  int index = 0;
  for (const auto& choice : m_skillEle) {
    const std::string skill = skills[index].text();
    choice->object().Show(SkillDataBase::Instance().GetSkillData(skill));
    choice->Init(skill, index++);
  }
  // A selection kept from the former offer would point at a different skill.
  OnSelect(-1);
}

void StrengthenSetSkill::OnSelect(int index) {
  m_selectIndex = index;
  m_btnSave->interactable = index >= 0;
  for (const auto& choice : m_skillEle) choice->SetSelect(index);
}

Task<> StrengthenSetSkill::OnSaveSkill() {
  if (m_selectIndex < 0 || m_selectIndex >= std::ssize(m_skillEle)) co_return;
  const std::string skill = m_skillEle[static_cast<std::size_t>(m_selectIndex)]->ID();
  // The cash is copied, since the window may be gone when this runs.
  const auto book = [cash = cash_, window = Ref<StrengthenSetSkill>(this)] {
    growth::Price{.cash = cash}.Book();
    UserData::RequestUserCards();
    if (!window) UserData::RequestUserInfo();  // else it tells the wash panel, which books the coins
  };
  auto answer =
      co_await Act(this, "evolution.php?do=SetSkill",
                   {{"UserCardId1", m_strID}, {"UserCardId2", m_strMatID}, {"SkillId", skill}}, book);
  if (!answer) co_return;
  for (const auto& choice : m_skillEle) choice->showBtn(false);
  UIWindow* below = UISystem::Backward(this);
  // The window below may be absent or hold no wash panel; then nobody is told.
  if (auto* panel = below ? below->object().GetBelow<CardEvolutionWash>() : nullptr)
    panel->setSkillBackward(skill);
}

Task<> StrengthenSetSkill::OnUpdateSkill() {
  auto answer = co_await Act(this, "evolution.php?do=RefreshSkills", {{"UserCardId", m_strID}});
  // A failed refresh leaves the old offer and its selection in place.
  if (answer) ShowSkills(answer["SkillNews"]);
}

void StrengthenSetSkill::OnClickCard() {
  CardRuneDetailsWindow::ShowUserCard(m_strID);
}
