#pragma once

#include "ui/kit/cards/CardObject.h"

// The card at the end of a list of rewards, large enough to be wanted.
class CardAward : public Component {
 public:
  void Init(std::string_view cardId);  // goes away for an unknown one
  void OnClickCard();
  CALLS(CardAward, OnClickCard)

 private:
  std::string m_n32ID;
  Ref<CardObject> cardObject;
};
