/*
 * Declares the window that joins the tabs, their red dots and the pages. The window itself keeps
 * no copy of the pass: its private methods read the stored data whenever they draw.
 */
#pragma once

#include "features/battlepass/pages/bonusPage.h"
#include "features/battlepass/pages/fullServiceBonusPage.h"
#include "features/battlepass/pages/shopPage.h"
#include "features/battlepass/pages/taskPage.h"
#include "ui/framework/UIWindow.h"

namespace battlepass {

// The battle pass: its two currencies, and a tab for each of its four pages.
class BattlePass : public UIWindow {
 public:
  // The values serve as tab numbers, as SwitchPage's argument and as places in m_toggleRedPoint,
  // so a new page must be added in the same place in all of them.
  enum class Page { Task, Bonus, FullServiceBonus, Shop };

  void OnLoad(Navigation& navigation) override;
  void OnRefresh(Navigation& navigation) override;
  void OnPurchaseArrived();

  void OnClickToggle(Page page) { m_tabs->Choose(static_cast<int>(page)); }
  void SwitchPage(int page);
  void OnClickZhanlingbi() { OnClickToggle(Page::Bonus); }  // the pass coins
  void OnClickInoriStone();
  Task<> OnClickRule();
  void OnClickClose() override;
  Task<> LoadAnew();
  CALLS(BattlePass, OnPurchaseArrived, SwitchPage, OnClickZhanlingbi, OnClickInoriStone, OnClickRule,
        LoadAnew)

  FIELD(Label, m_lab_currency);
  FIELD(TabPages, m_tabs);
  FIELDS(Object, m_toggleRedPoint);  // by Page
  // SwitchPage shows exactly one of these, depending on whether a pass is known.
  FIELD(Object, m_pages, m_noPass);
  FIELD(taskPage, m_taskPage);
  FIELD(bonusPage, m_bonusPage);
  FIELD(fullServiceBonusPage, m_fullServiceBonusPage);
  FIELD(shopPage, m_shopPage);

 private:
  void InitCurrency();
  void CheckAllRedPoint();
  void CheckNeedOpenBuyBattlePassWindow();
};

}  // namespace battlepass
