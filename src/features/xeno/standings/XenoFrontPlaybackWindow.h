#pragma once

#include "features/xeno/XenoWindow.h"

// The player's attacks, and those on his squad, the latest first.
class XenoFrontPlaybackWindow : public XenoWindow {
 public:
  static constexpr std::string_view kPath = "GUI/XenoFront/UIXenoFrontPlaybackWindow";

  void Init(const xeno::BattleFieldReport& report);
  CALLS(XenoFrontPlaybackWindow)

  FIELD(Grid, m_gridFrontRank, m_gridDefenceRank);
  FIELD(Template, m_rankItem);

 private:
  void RefreshList(Grid* grid, std::vector<xeno::BattleReport> reports, const std::string& type);
};

// An old battle. What its record lacks of the other side is taken from the player's profile.
class XenoFrontPlaybackItem : public Component {
 public:
  void Init(const xeno::BattleReport& report, const std::string& type);
  Task<> Playback();
  void BattleArray();
  CALLS(XenoFrontPlaybackItem, Playback, BattleArray)

  FIELD(Object, m_win, m_lose);
  FIELD(Texture, m_headIcon);
  FIELD(Label, m_name, m_title, m_time, m_score);

 private:
  xeno::BattleReport m_battleReport;
  std::string m_type;
};
