#pragma once

#include "ui/framework/UIWindow.h"
#include "ui/kit/widgets/TabPages.h"

class CardEvolutionWash;
class GrowthPanel;

// The strengthen room: six tabs, whose panels do the work. A tab that is entered begins empty.
//
//   OpenWindow(&CardGrowth::ChangeIndex, CardGrowth::SoulReleaseTab);
class CardGrowth : public UIWindow {
 public:
  static constexpr std::string_view kPath = "GUI/StrengthenRoom/CardGrowth";
  enum Tab { StrengthenTab, EvolutionTab, WashTab, SuperClearTab, EnhanceTab, SoulReleaseTab };

  void ChangeIndex(int tab) { m_tabs->Choose(tab); }

  void OnLoad(Navigation&) override { ChangeIndex(StrengthenTab); }
  void OnRefresh(Navigation& navigation) override;
  void OnTab(int tab);
  void OnEnchantOver();
  CALLS(CardGrowth, ChangeIndex, OnTab, OnEnchantOver)

  FIELD(TabPages, m_tabs);
  FIELD(CardEvolutionWash, m_ObjCardEvolutionWash);

 private:
  GrowthPanel* panel() const;  // of the current tab
};
