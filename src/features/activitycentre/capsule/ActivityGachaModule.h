#pragma once

#include "features/activitycentre/ActivityModule.h"
#include "features/gacha/Offers.h"

// The capsule machine as a page of the activity centre. It keeps its round until that ends or a newer
// state of it has come.
class ActivityGachaModule : public ActivityModule {
 public:
  bool IsShowRedHint() const override { return false; }
  bool RefreshWhenSelected() const override { return !m_machine->hasRound(); }
  using ActivityModule::RefreshWindow;
  void RefreshWindow() override;
  void Recount() override;

  void Created() override;
  void Enabled() override { m_machine->unwatched = false; }
  void Disabled() override { m_machine->unwatched = true; }
  CALLS(ActivityGachaModule)

  FIELD(CapsuleMachine, m_machine);

 private:
  Task<> RequestPageData(bool roundOver = false);
  void OnStonesPaid();
};
