#pragma once

#include "features/xeno/service/UserXenoFrontData.h"
#include "features/xeno/service/XenoFrontController.h"
#include "ui/framework/UISystem.h"
#include "ui/kit/boxes/CommonRole.h"

// What the windows of the xeno front have in common.
class XenoWindow : public UIWindow {
 public:
  void OnLoad(Navigation& navigation) override {}
  Task<> OnClickRule() { return CommonRole::Show(rules); }
  void OnClickCardGroup();
  Task<> OnClickEquip();
  CALLS(XenoWindow, OnClickRule, OnClickCardGroup, OnClickEquip)

  SETTING(int, rules, 0);  // as CommonRole counts them

 protected:
  using Service = XenoFrontController;
  static UserXenoFrontData& known() { return UserXenoFrontData::Instance(); }
  static xeno::Showdata season() { return known().xenoFrontInfo.showdata(); }
  static void OpenOver(Navigation& navigation);  // the window below, and at once

  // The boxes that are a part of the window, one at a time. The back key closes them.
  void ShowPanel(Object& panel);
  void HidePanel();

 private:
  Ref<Object> panel_;
};
