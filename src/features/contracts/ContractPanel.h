#pragma once

#include <optional>

#include "features/growth/Offers.h"

class TargetView;

// The page of ContractCard on which one contract is advanced, or washed.
class ContractPanel : public GrowthPanel {
 public:
  SelectElementData::IsCanSure OnCanShow;     // what may be picked
  std::function<Task<bool>(bool)> NeedCards;  // asks for it, unless it is known; true: in any case

  void SetMode(bool wash);  // it begins empty
  void init() override { NeedCards(true); }
  void CleanView() override;

  Task<> OnJinjieSelectCard();
  Task<> onBtnJinjie();
  Task<> onBtnChongxiu();
  CALLS(ContractPanel, OnJinjieSelectCard, onBtnJinjie, onBtnChongxiu)

  FIELD(TargetView, m_view);
  FIELDS(EnhanceMaterial, m_slots);
  FIELD(PriceLabel, m_labCoinCost, m_labCashCost);
  FIELD(Label, m_labSkill);
  FIELD(Object, m_advancePart, m_washPart, m_skill);
  FIELD(Texture, m_texSkill);
  FIELD(StringIDLabel, m_labTips);

 private:
  UserCardInfo target() const { return decks::OwnedCard(First(m_SelectData)); }
  void ShowChoice() override;
  Task<> AskPrice();
  void showCostGenGold();
  Task<> Enchant(std::string operation, UserCardInfo card, std::string skillOld);

  bool washes_ = false;
  std::optional<growth::Price> price_;  // of the card that is shown
  int asked_ = 0;                       // only the latest answer counts
};
