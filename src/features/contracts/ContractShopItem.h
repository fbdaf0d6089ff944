#pragma once

#include "ui/kit/rewards/NamedAward.h"
#include "ui/kit/text/PriceLabel.h"

// One of the goods that contract certificates buy.
class ContractShopItem : public Component {
 public:
  void Init(const Json& goods);
  Task<> OnClickItem();
  Task<> onClickBuy();
  CALLS(ContractShopItem, OnClickItem, onClickBuy)

  FIELD(AwardCell, m_award);
  FIELD(PriceLabel, m_labPrice);

 private:
  Json goods_;
};
