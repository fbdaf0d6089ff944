#pragma once

#include "platform/widgets/Widgets.h"
#include "ui/framework/UIWindow.h"

namespace expedition {

// Theme skills one below the other, each as tall as its description: "GUI/StarExpedition/Parts/Themes".
class ThemeList : public Component {
 public:
  void Show(const std::vector<std::string>& skillIds);
  CALLS(ThemeList)

  FIELD(Object, m_objGrids);
  FIELD(Template, itemPrefab);
  FIELD(ScrollPanel, m_objDraggablePanel);
};

}  // namespace expedition

// The hub's panel of all themes. It asks once.
class StarExpeditionAllTheme : public Component {
 public:
  void Enabled() override;
  CALLS(StarExpeditionAllTheme)

  FIELD(expedition::ThemeList, m_list);

 private:
  Task<> SetEntryTheme();
  bool loaded_ = false;
};

// Over a battle: the themes among its defender's spells.
class StarExpeditionBattleEntry : public UIWindow {
 public:
  static constexpr std::string_view kPath = "GUI/StarExpedition/StarExpeditionBattleEntry";
  void OnLoad(Navigation& navigation) override;
  void SetEntryTheme(const Json& heroSpells);
  CALLS(StarExpeditionBattleEntry)

  FIELD(expedition::ThemeList, m_list);
};
