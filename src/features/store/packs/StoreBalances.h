#pragma once

#include "platform/widgets/Widgets.h"

// All that the player can pay with in the shop.
class StoreBalances : public Component {
 public:
  void UpdateCurrency();
  CALLS(StoreBalances)

  FIELD(Label, m_labCoins, m_labCash, m_labTickets, m_labContractTickets);
  OPTIONAL_FIELD(Label, m_labStones);
};
