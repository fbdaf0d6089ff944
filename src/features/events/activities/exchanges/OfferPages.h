#pragma once

#include "features/events/activities/exchanges/MaterialsPage.h"

// A page of offers that change one of the player's cards, a row each.
class OfferPage : public MaterialsPage {
 public:
  CALLS(OfferPage)
  FIELD(Grid, m_grid);
  FIELD(Template, m_exchangeCardPrefab);
  FIELD(MoreArrow, m_tips);

 protected:
  template <class Row>
  void ShowOffers(const Json& event, bool unlimited);
};

// A card that has been washed often enough gets a new skill from a short list.
class SkillExchangeSet : public OfferPage {
 public:
  void ReflashSkillExchange(const Json& event);
  CALLS(SkillExchangeSet)
};

class CollectionCardPrefab : public Component {
 public:
  void Init(const Json& offer, const Json& event);
  void OnClickExchange();
  CALLS(CollectionCardPrefab, OnClickExchange)

  FIELD(Label, m_label);
  FIELD(SmallCardAward, m_needCard);
  FIELD(Grid, m_exchange);
  FIELD(Template, m_option);
  FIELD(Button, m_btn);

 private:
  Json m_data;
  std::string cardId;
  std::vector<std::string> skillNew, m_userCardid;
};

// A contract gets another condition.
class ContractExchangeSet : public OfferPage {
 public:
  void ReflashContractExchange(const Json& event);
  CALLS(ContractExchangeSet)
};

class ContractExchangePrefab : public Component {
 public:
  void Init(const Json& offer, const Json& event);
  void OnClickedExchange();
  CALLS(ContractExchangePrefab, OnClickedExchange)

  FIELD(SmallCardAward, m_card);
  FIELD(Object, mAnyIma, mFourSkill);  // in its place: any card, and the skill that it must have
  FIELD(Texture, mSkillIcon);
  FIELD(Label, mSkillName, mContractOld, mContractNew);
  FIELD(Button, m_btn);

 private:
  Json exchangeData;
  std::string ActivityId;
  std::vector<std::string> userCardIDList;
};
