#pragma once

#include <string>

#include "data/player/UserCardInfo.h"
#include "platform/values/Json.h"
#include "platform/widgets/Widgets.h"
#include "ui/kit/cards/CardShowObject.h"

// A box in which a player shows one of the cards. The server owns the boxes; an achievement unlocks each.
class DisplayCardItem : public Component {
 public:
  void Created() override;
  void Init(const Json& box);  // absent: there is none for this place
  void Clear();
  void SetCard(const UserCardInfo& card);     // nobody's in a locked box
  void SetCard(std::string_view userCardId);  // one of the player's own

  bool IsLock() const { return _isLock; }
  const std::string& UserCardID() const { return userCardID_; }  // empty for another player's card
  std::string Upload() const;  // what the server is told: "5_901|"; nothing of a locked box

  void OnClickLock();
  Task<> OnClickCard();
  CALLS(DisplayCardItem, OnClickLock, OnClickCard)

  SETTING(bool, m_bShowBtns, false);  // its card can be taken back from the box that tells all about it
  FIELD(Object, m_objLock, m_objUnlock, m_tsfCardParent);

 private:
  bool _isLock = true;
  std::string BoxID, userCardID_, m_strNeedAchievementName;
  Ref<CardShowObject> m_cardObj;
};
