#pragma once

#include "features/events/activities/tiers/TierPages.h"

// A tab of the activity window that lists events at the left and shows the selected one beside them.
class TierTab : public Component {
 public:
  CALLS(TierTab)
  FIELD(Grid, m_list);
  FIELD(Template, m_bigBtnPrefab);
  FIELD(Object, m_parent, m_objNone);  // of the pages; in their place
  FIELD(TierPage, m_tiers);

 protected:
  void List(std::vector<events::Activity> activities);  // and opens the selected one
  virtual void Open(const events::Activity& activity);
  void ShowOnly(const Component* page);
  int selected_ = 0;

 private:
  void ChangeSelect(int index);
  std::vector<events::Activity> listData;
};

// Awards for recharging, as the activity data has them.
class RechargeRebate : public TierTab {
 public:
  void Enter();
  void Relist();  // what is selected stays so
  CALLS(RechargeRebate, Relist)
  FIELD(ContinuityInterface, m_continuity);
  FIELD(PaymentInterface, m_payWelfare);

 private:
  void Open(const events::Activity& activity) override;
};

// Awards for spending. It asks for them whenever it is entered.
class ConsumptiveCourtesy : public TierTab {
 public:
  Task<> Enter();
  // For a layout with a switch between the two kinds: coming to the totals asks again.
  void OnClickTotal();
  void OnClickQuota() { onTotals_ = false; }
  CALLS(ConsumptiveCourtesy, OnClickTotal, OnClickQuota)

 private:
  bool onTotals_ = false;
};
