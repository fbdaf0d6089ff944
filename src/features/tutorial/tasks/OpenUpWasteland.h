#pragma once

#include "ui/framework/UIWindow.h"

// A list of what there is to do, with what is open to the player first.
class OpenUpWasteland : public UIWindow {
 public:
  static constexpr std::string_view kPath = "GUI/OpenUpWasteland/OpenUpWasteland";

  void OnLoad(Navigation& navigation) override;
  void OnClickMore();
  void OnClickShop();
  void OnClickArena();
  CALLS(OpenUpWasteland, OnClickMore, OnClickShop, OnClickArena)

  SETTING(std::string, articleInEnglish, {});  // the edition's pages about the features
  SETTING(std::string, article, {});
  FIELD(Template, m_entry);
  FIELD(Grid, m_grid);
};

class GuideItem : public Component {
 public:
  void Init(int id);
  void OnClickEnter();
  CALLS(GuideItem, OnClickEnter)

  int Id = 0;
  FIELD(Label, m_labTitle, m_labTip, m_labEnter);
  FIELD(Texture, m_texIcon);
};
