#pragma once

#include <string>

#include "platform/scene/Task.h"
#include "platform/widgets/Widgets.h"
#include "ui/kit/text/StringIDLabel.h"

class CardObject;

namespace store {

// A card as it has come out of a pack.
struct DrawnCard {
  std::string id;
  int level = 0;
  std::string skillNew = {}, basicSkill = {};  // what it has learned already; a contract's condition
  bool fragment = false;
  friend bool operator==(const DrawnCard&, const DrawnCard&) = default;
};

Task<> TellOfCard(DrawnCard card);  // in the box of details

}  // namespace store

// A tile for a card that the player has got; its layout is GUI/Store/StoreCard.
class StoreCard : public Component {
 public:
  void SetCardID(const store::DrawnCard& card);
  void OnClickCard() { store::TellOfCard(card_); }
  CALLS(StoreCard, OnClickCard)

  FIELD(Object, m_transCardParent);
  FIELD(StringIDLabel, m_labelRace, m_labelTxt1);
  FIELD(Label, m_labelAtk, m_labelHp, m_labelName);

 private:
  store::DrawnCard card_;
  Ref<CardObject> m_cardObj;
};
