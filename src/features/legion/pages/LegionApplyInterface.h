/*
 * Declares the page of applications to the legion and its rows. A row only reports its uid; the
 * page holds the selection and the entries.
 */
#pragma once

#include "features/legion/LegionParts.h"
#include "ui/kit/lists/SelectedRow.h"

class LegionApplyPanel : public LegionPlayerRow {
 public:
  void OnClick();
  CALLS(LegionApplyPanel, OnClick)
};

// Who wants to join the player's legion; its officers say yes or no.
class LegionApplyInterface : public LegionPart {
 public:
  Task<> Init();
  void SetSelect(const std::string& uid) { Select(uid); }
  void OnClickAgree() { Handle(true); }
  void OnClickReject() { Handle(false); }
  CALLS(LegionApplyInterface, OnClickAgree, OnClickReject)

  FIELD(Object, m_buttons, m_nobody);
  FIELDS(Button, m_answers);
  FIELD(Grid, m_grid);
  FIELD(Template, m_row);

 private:
  Task<> Handle(bool agree);
  void ShowRows();
  void Select(const std::optional<std::string>& uid);

  // The entries still open, in the server's order; ShowRows draws from here.
  std::vector<Json> m_objApplys;
  SelectedRow<LegionApplyPanel, std::string> m_objSelectLegionApply;
};
