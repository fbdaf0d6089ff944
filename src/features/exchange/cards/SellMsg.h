#pragma once

#include "features/decks/Offers.h"
#include "features/exchange/ExchangePage.h"
#include "ui/kit/lists/DynamisObj.h"

// Sells lesser cards and runes for coins. What is picked stays until it is sold or taken back.
class SellMsg : public ExchangePage {
 public:
  void Init() override;
  void Refresh() override;
  void ClearSellRune();

  void OnSelectCard();
  void OnSelectRune();
  void OnRemoveCard(const std::string& id);
  void OnRemoveRune(const std::string& id);
  Task<> OnSell();
  CALLS(SellMsg, OnSelectCard, OnSelectRune, OnRemoveCard, OnRemoveRune, OnSell)

  FIELD(DynamisObj, m_DynamisObj_Card, m_DynamisObj_Rune);
  FIELD(Label, m_uilabPrice);

 private:
  SelectElementData m_CardData, m_RuneData;
};
