/*
 * Lists the players who ask to join and sends the verdict on the selected one. Init loads the list
 * into m_objApplys, and a row's click selects its uid. Handle then takes the settled entry out of
 * that list and redraws from it, without asking the server for the list again.
 */
#include "features/legion/pages/LegionApplyInterface.h"

#include "core/DebugLog.h"
#include "data/player/UserData.h"
#include "data/player/UserLegion.h"
#include "features/legion/LegionRules.h"
#include "features/legion/LegionTabControl.h"
#include "net/Ask.h"
#include "ui/kit/lists/FillGrid.h"

void LegionApplyPanel::OnClick() {
  object().GetAbove<LegionApplyInterface>()->SetSelect(GetUid());
}

Task<> LegionApplyInterface::Init() {
  // For a duty without known rights the buttons stay as they were.
  if (const auto* may = legion::RightsOf(UserData::Legion()->Duty())) m_buttons->Show(may->admit);
  const auto answer = co_await Ask(this, "legion.php?do=ApplyList");
  if (!answer) co_return GetTabControl().ChangeTab();
  m_objApplys.clear();
  for (const Json& entry : answer["Applys"]) m_objApplys.push_back(entry);
  ShowRows();
}

void LegionApplyInterface::Select(const std::optional<std::string>& uid) {
  m_objSelectLegionApply.Select(uid);
  for (Button* answer : m_answers) answer->interactable = uid.has_value();
}

void LegionApplyInterface::ShowRows() {
  // Comes before the filling, so that no row shows as selected and the answer buttons are off.
  // After a verdict the old uid is no longer in the list.
  Select(std::nullopt);
  m_nobody->Show(m_objApplys.empty());
  FillGrid(m_grid, m_row, m_objApplys, [this](LegionApplyPanel& row, const Json& entry) {
    row.Init(entry);
    m_objSelectLegionApply.Show(row, row.GetUid());
  });
}

Task<> LegionApplyInterface::Handle(bool agree) {
  // Kept for the whole request: the selection may move on during the wait, but the entry erased
  // below must be the one that was sent.
  const std::string uid = m_objSelectLegionApply.key().value_or("");
  if (uid.empty()) co_return;
  const Form form = agree ? Form{{"ApplyUid", uid}, {"Type", 1}} : Form{{"Type", 2}, {"ApplyUid", uid}};
  if (!co_await Act(this, "legion.php?do=Handle", form)) {
    DebugLog::Log(agree ? "agree friend apply failure" : "delete friend apply failure");
    co_return;
  }
  std::erase_if(m_objApplys, [&](const Json& entry) { return entry["Uid"].text() == uid; });
  ShowRows();
}
