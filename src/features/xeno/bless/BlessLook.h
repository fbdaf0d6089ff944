#pragma once

#include "features/xeno/service/XenoRecords.h"

// A blessing by its name and cost, common or rare: "GUI/XenoFront/Parts/Bless".
class BlessLook : public Component {
 public:
  const xeno::BlessmodByLevel& mod() const { return m_blessmod; }
  CALLS(BlessLook)

  FIELD(Object, m_lv1, m_lv3);
  FIELD(Label, m_cost, m_name);

 protected:
  void ShowMod(const xeno::BlessmodByLevel& mod);

 private:
  xeno::BlessmodByLevel m_blessmod;
};
