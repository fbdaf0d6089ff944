#pragma once

#include "features/arenaking/ModeWindow.h"
#include "ui/framework/UIWindow.h"

// The way into the arena king. It asks how far the player has come this season, opens that page and stays
// beneath it.
class UIArenakingEnterGame : public UIWindow, public arenaking::ModeWindow {
 public:
  static constexpr std::string_view kPath = "GUI/Arenaking/ArenakingEnterGame";

  int Season = 0;
  // The stage may have changed: a player who comes back here is led on, not out.
  static inline bool m_bUpdateSchedule = false;

  static void EnterAnew();  // closes what lies above it, and leads the player on

  void OnLoad(Navigation& navigation) override;
  void OnRefresh(Navigation& navigation) override;
  CALLS(UIArenakingEnterGame)

 private:
  Task<> EnterGame();
};
