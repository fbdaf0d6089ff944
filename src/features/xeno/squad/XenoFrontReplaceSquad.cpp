/*
 * Fills two squad views from one stored answer, and closes the window only after the confirmed
 * save has succeeded, so a failure leaves it open.
 */
#include "features/xeno/squad/XenoFrontReplaceSquad.h"

#include "net/Ask.h"

void XenoFrontReplaceSquad::OnLoad(Navigation& navigation) {
  OpenOver(navigation);
  const xeno::ReplaceSquadInfo& squads = known().replaceSquadInfo;
  m_listGroup->Show(squads.Desk(), squads.DefBlessMod());
  m_listGroupBefore->Show(squads.RoleDeskBefore(), squads.DefBlessModBefore());
}

Task<> XenoFrontReplaceSquad::OnClickConfirm() {
  if (co_await Act(this, [] { return Service::SaveDefenseCardGroup(); })) OnClickClose();
}
