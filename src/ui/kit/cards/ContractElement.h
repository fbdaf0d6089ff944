#pragma once

#include "data/player/UserCardInfo.h"
#include "ui/kit/text/StringIDLabel.h"

class CardObject;

// A slot for a contract card, in a deck or in a battle: locked, free, or with its card.
//
//   <object field="m_UContractElements" use="GUI/Common/CardRuneObject/ContractElement"/>
//
// A touch shows the card's details. What is pressed there is told to whoever lists OnGUIUnEquipCard(id) or
// OnGUIShowGroupSet() above the slot.
class ContractElement : public Component {
 public:
  // `isSetCon`: the slot shows a deck that is edited elsewhere.
  void setLock(bool bLock, bool isSetCon);  // empties it, too
  void SetNextLevel(int level);             // at which a locked one opens
  // A card of the player's by its id, or anybody's with the record of a battle. An empty id frees the slot.
  void setCardID(const std::string& id, bool inBattle, bool isSetCon, const Json& data = {});

  std::string cardId;
  bool isEquiped() const { return !cardId.empty(); }
  bool isLock = false, isSetContract = false;
  int Pos = 0;
  Callback<const std::string&, const UserCardInfo&> onClick;  // in place of the details

  Task<> OnClick();
  CALLS(ContractElement, OnClick)

  SETTING(bool, m_bShowLockBtn, true);
  FIELD(Object, m_objStaticBG, m_objCardLock, m_objCardLock_sprite, m_objAdd, m_transCardParent);
  FIELD(StringIDLabel, m_labelNextLevel);

 private:
  UserCardInfo usercardInfo;
  bool isBattle = false;
  Ref<CardObject> view_;
};
