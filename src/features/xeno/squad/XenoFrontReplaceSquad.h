#pragma once

#include "features/xeno/XenoWindow.h"
#include "features/xeno/squad/XenoSquadView.h"

// The player's squad of now beside the one that defends him, which an upload replaces.
class XenoFrontReplaceSquad : public XenoWindow {
 public:
  static constexpr std::string_view kPath = "GUI/XenoFront/UIXenoFrontReplaceSquad";

  void OnLoad(Navigation& navigation) override;
  void OnClickUpload() { ShowPanel(*m_messageBox); }
  void OnClickCloseTip() { HidePanel(); }
  Task<> OnClickConfirm();
  CALLS(XenoFrontReplaceSquad, OnClickUpload, OnClickCloseTip, OnClickConfirm)

  FIELD(XenoSquadView, m_listGroup, m_listGroupBefore);
  FIELD(Object, m_messageBox);
};
