#pragma once

#include "features/abyss/AbyssWindow.h"
#include "ui/kit/rewards/CommonReward.h"

// Announces the season over the city. A touch leads into the abyss.
class CrystalAbyssNotice : public AbyssWindow {
 public:
  static constexpr std::string_view kPath = "GUI/CrystalAbyss/CrystalAbyssNotice";
  // The player's id and the day on which he may see it again, without anything between.
  static constexpr std::string_view kPreference = "AbyssNotice";

  void OnLoad(Navigation& navigation) override { navigation.transparent = true; }
  void OnEscape() override { Dismiss(); }
  void OnTip(const Json& banner);
  void Dismiss();
  void OnClickSelf();
  CALLS(CrystalAbyssNotice, Dismiss, OnClickSelf)

  FIELD(Object, cardBigObject);
  FIELD(CommonReward, ultimate_award);
  FIELD(Label, ultimate_name, m_description);
  FIELD(CheckBox, m_check_box);
  FIELD(Template, m_item);
  FIELD(Grid, item_grid);
  FIELD(Texture, m_title);

 private:
  void RememberTick() const;
};
