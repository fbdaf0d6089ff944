/*
 * Derives level, attack and health for owned cards and cards of the table alike, and keeps the
 * context's record in step with the collection.
 */
#include "features/growth/window/GrowthPage.h"

#include "data/player/AtLevel.h"
#include "data/player/UserCards.h"
#include "data/player/UserData.h"
#include "features/growth/result/Lookups.h"
#include "features/growth/window/CardGrowthWindow.h"
#include "ui/kit/common/Common.h"

int GrowthContext::Level() const {
  return owned() ? m_userCardInfo.Level() : 1;
}
int GrowthContext::CurrentMaxLevel() const {
  return owned() ? CardData::MaxLevelAfterEvolution() : Common::Card_Level_Max;
}
int GrowthContext::Attack() const {
  // The bonus joins in only at the cap: with 500 in the array and AddAtk 40, a player's card has
  // 500 below the cap and 540 on it.
  return AtLevel(m_cardinfo->AttackArray(), Level()) + (AtCap() ? m_userCardInfo.AddAtk() : 0);
}
int GrowthContext::Hp() const {
  return AtLevel(m_cardinfo->HpArray(), Level()) + (AtCap() ? m_userCardInfo.AddHp() : 0);
}

void GrowthContext::ChangeCard(const std::function<void(UserCardInfo&)>& change) {
  // The id is copied first, since change may alter the record. UserData receives the same
  // function, so it should touch nothing but the card it is given.
  const std::string id = m_userCardInfo.UserCardId();
  change(m_userCardInfo);
  UserData::ChangeCard(id, change);
}

void GrowthContext::TakeFreshCard() {
  if (!owned() || !UserData::Cards()) return;
  const UserCardInfo fresh = UserData::Cards()->GetUserCardInfo(m_userCardInfo.UserCardId());
  // A record that has become another card is refused, because m_cardinfo would still describe the
  // old one.
  if (fresh && fresh.CardId() == m_userCardInfo.CardId()) m_userCardInfo = fresh;
}

void GrowthPage::RefreshWindow() const {
  object().GetAbove<CardGrowthWindow>()->RefreshCardObject();
}

void PropertyItem::Show(std::string_view now, std::string_view next, std::string_view difference) {
  m_propertyValue_1->text = now;
  m_propertyValue_2->text = next;
  m_propertyValue_3->text = difference;
}

void PropertyItem::ShowRaise(std::int64_t now, std::int64_t next) {
  Show(std::to_string(now), std::to_string(next), fmt::format("{:+}", next - now));
}
