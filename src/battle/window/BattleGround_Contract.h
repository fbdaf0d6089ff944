#pragma once

#include "ui/kit/cards/ContractElement.h"

// The contract cards that a side has brought into the battle.
class BattleGround_Contract : public Component {
 public:
  void Init(const Json& fighterCards);  // all of them; it finds its own
  void setContractCards(const std::vector<Json>& contracts);
  CALLS(BattleGround_Contract)

  FIELDS(ContractElement, cards);
  SETTING(int, openNum, 6);  // the slots after these are locked

 private:
  void OnClickCard(const std::string& cardId, const UserCardInfo& card);
};
