#pragma once

#include "ui/kit/rewards/NamedAward.h"

// One of the goods that contract certificates buy.
class ContractShopItem : public Component {
 public:
  void Init(const Json& goods);
  void OnUpdateUserInfo();  // what it costs may have become too much
  Task<> OnClickItem();
  Task<> onClickBuy();
  CALLS(ContractShopItem, OnUpdateUserInfo, OnClickItem, onClickBuy)

  FIELD(AwardCell, m_award);
  FIELD(Label, m_labPrice);

 private:
  Json goods_;
};
