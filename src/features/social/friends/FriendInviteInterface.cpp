/*
 * Fills the invite window once, from the card table and the local profile, without a request of
 * its own.
 */
#include "features/social/friends/FriendInviteInterface.h"

#include "core/LanguageSystem.h"
#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "data/static/CardDataBase.h"
#include "ui/kit/cards/CardObject.h"

void FriendInviteInterface::OnLoad(Navigation&) {
  const CardData* reward = CardDataBase::Instance().GetCardForID("121");
  // If the card is not in the table, the text gets "?" and the view shows a card's back.
  m_strLabelContent->Format({reward ? reward->CardName() : "?"});
  CardObject* view = CardObject::Create(CardObject::Type::Middle, m_cardPlace);
  reward ? view->Init(reward) : view->InitBack();

  // Without a profile there is no code to show. Closing is put off so that it does not happen
  // inside OnLoad.
  if (!UserData::Info()) return After(0, "OnClickClose");
  m_labCode->text = UserData::Info()->InviteCode();
  m_labCount->text = std::to_string(UserData::Info()->InviteNum());
  const std::string& language = LanguageSystem::lang();
  m_btnShare->background()->sprite = language == "chs"  ? "link_sina"
                                     : language == "ru" ? "link_vk"
                                                        : "link_facebook";
  // For "thai" the button is hidden, so the fallback sprite chosen above is not seen.
  m_btnShare->object().Show(language != "thai");
}
