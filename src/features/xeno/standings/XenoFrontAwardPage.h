#pragma once

#include "features/xeno/XenoWindow.h"

// The awards for today's fights, or those for the season's highest score, tier by tier.
class XenoFrontAwardPage : public XenoWindow {
 public:
  static constexpr std::string_view kPath = "GUI/XenoFront/UIXenoFrontAwardPage";

  void OnLoad(Navigation& navigation) override { navigation.transparent = true; }
  void InitDaily();
  void InitSeason();
  Task<> OnClickReceive(int index);
  CALLS(XenoFrontAwardPage, OnClickReceive)

  FIELD(Label, m_title);
  FIELD(Grid, m_gridList);
  FIELD(Template, m_row);

 private:
  struct Tier {
    int id, needed;
    bool received;
    rest::Awards awards;
  };
  void Show(std::string_view titleId, std::string_view conditionId, int points);

  std::vector<Tier> tiers_;
  bool isSeason = false;
};
