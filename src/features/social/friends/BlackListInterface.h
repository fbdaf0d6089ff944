#pragma once

#include "ui/framework/UIWindow.h"
#include "ui/kit/lists/ListCycle.h"

// The players whom this one does not want to hear. The device keeps the list; the server only says who they
// are.
class BlackListInterface : public UIWindow {
 public:
  void OnLoad(Navigation& navigation) override;
  void OnRelease(const std::string& uid);
  void OnClickClear();
  void SetRefresh(bool reload);
  CALLS(BlackListInterface, OnRelease, OnClickClear, SetRefresh)

  FIELD(ListCycle, m_list);
  FIELD(Label, m_labCount);
  FIELD(Object, m_empty);

 private:
  Task<> OnGetUserBlacks();
};
