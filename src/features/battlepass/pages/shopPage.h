/*
 * The page fills a grid from the pass's products, and each cell decides for itself whether it is
 * locked.
 */
#pragma once

#include "features/battlepass/Rules.h"
#include "platform/widgets/Arrange.h"
#include "ui/kit/rewards/CommonReward.h"

namespace battlepass {

class shopItem : public Component {
 public:
  void InitItem(const Product& shown);
  void OnClickExchangeBtn();
  CALLS(shopItem, OnClickExchangeBtn)

  FIELD(Object, m_rBg, m_srBg, m_ssrBg, m_urBg);
  FIELD(Object, m_sellOut, m_lock, m_redPoint);
  FIELD(Label, m_lockDes, m_inventoryNum, m_num, m_name);
  FIELD(CommonReward, m_awardItem);

 private:
  // Compares with the player's level at each call, so a click goes by the current level.
  bool isLocked() const;
  Product product;
};

// What pass coins buy.
class shopPage : public Component {
 public:
  void Created() override;
  void InitPage();
  CALLS(shopPage)

  FIELD(Grid, m_grid);
  FIELD(Template, m_shopItem);

 private:
  void RefreshData();
  // True until InitPage has run; RefreshData does nothing in the meantime.
  bool firstEntry = true;
};

}  // namespace battlepass
