#pragma once

#include "features/abyss/AbyssWindow.h"

// The season's theme: the entries that hold in every fight. Closing it tells the service once that it was
// seen.
class CrystalAbyssAbnormalEntry : public AbyssWindow {
 public:
  static constexpr std::string_view kPath = "GUI/CrystalAbyss/CrystalAbyssAbnormalEntry";
  void OnLoad(Navigation& navigation) override;
  Task<> ReqShowTheme();
  CALLS(CrystalAbyssAbnormalEntry, ReqShowTheme)

  FIELD(Label, m_title);
  FIELD(Object, m_grid);
  FIELD(Template, m_prefab);
};
