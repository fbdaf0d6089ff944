#pragma once

#include "features/gacha/capsule/CapsuleMachine.h"
#include "ui/framework/UIWindow.h"

// The capsule machine in a window of its own, which asks for the round whenever the player comes back to it.
class CapsuleToy : public UIWindow {
 public:
  static constexpr std::string_view kPath = "GUI/CapsuleToy/CapsuleToyWindow";

  void OnLoad(Navigation& navigation) override;
  void OnRefresh(Navigation&) override { Reload(); }

  void OnClickInoriStone();
  void OnClickClose() override;
  void LoadAnew() { Reload(); }
  void OnPurchaseArrived() {
    if (isTopWindow()) Reload();  // it may have brought the machine's coins
  }
  CALLS(CapsuleToy, OnClickInoriStone, LoadAnew, OnPurchaseArrived)

  FIELD(CapsuleMachine, m_machine);

 private:
  Task<> Reload();

  bool reloadDue_ = false;  // when a draw has ended
};
