#pragma once

#include "features/welfare/CardAward.h"
#include "ui/framework/UIWindow.h"
#include "ui/kit/lists/DynamisObj.h"
#include "ui/kit/rewards/CommonReward.h"
#include "ui/kit/rows/ClaimRow.h"
#include "ui/kit/text/StringIDLabel.h"

// Rewards for those who come back day after day, up to a card at the end.
class LastingLogin : public UIWindow {
 public:
  void OnLoad(Navigation& navigation) override;
  Task<> NetGetActReward(std::string range);
  CALLS(LastingLogin, NetGetActReward)

  FIELD(CardAward, m_cardAward);
  FIELD(DynamisObj, m_DynamisObj);

 private:
  Task<> RequestRows();
  static void Book(const Json& reward);
};

// What some days in a row are worth.
class LastingLoginItem : public ClaimRow {
 public:
  void Init(const Json& row);
  CALLS(LastingLoginItem)

  FIELD(StringIDLabel, m_strlabLoginDay);
  FIELD(Label, m_labelRes);
  FIELD(CommonReward, m_reward);
};
