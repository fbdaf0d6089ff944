#pragma once

#include <optional>

#include "features/growth/window/GrowthPage.h"

namespace growth {

// The skills that a card gains on its way from one level to another.
std::vector<std::string> UnlockedSkills(const CardData& card, int level, int target);

}  // namespace growth

// Buys levels for coins, and shows beforehand what they bring.
class StrengthenPage : public GrowthPage {
 public:
  void RefreshPage();

  void OnClickAutoBtn();
  void OnClickAddBtn();
  void OnClickSubBtn();
  Task<> OnClickConfirmBtn();
  void OnUpdateUserInfo();  // coins that have come pay for more levels
  CALLS(StrengthenPage, OnUpdateUserInfo, OnClickAutoBtn, OnClickAddBtn, OnClickSubBtn, OnClickConfirmBtn)

  FIELD(Label, m_labLv, m_labAddLv, m_labPreviewAddLv);
  FIELD(PriceLabel, m_consumeGold);
  FIELD(PropertyItem, m_atk, m_hp);
  FIELD(Object, m_skill1, m_skill2);
  FIELD(Object, m_state1, m_state2);  // below the cap, and at it
  FIELD(Object, m_strengthenSucceed);
  FIELD(Button, m_addBtn, m_subBtn, m_autoBtn, m_confirmBtn);

 private:
  void UpdateCardPreviewInformation();
  void SetStrengthenPageState();
  int affordable() const;

  int addLv = 0;
  std::optional<int> lostAt_;  // the card's level when an answer got lost
};
