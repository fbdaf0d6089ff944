/*
 * Declares the ranking window, whose two tabs share one request and differ only in the start they
 * pass, and the awards window beside it.
 */
#pragma once

#include "features/palace/Offers.h"
#include "ui/framework/UIWindow.h"
#include "ui/kit/lists/ListCycle.h"

// The season's ranking: its top, or the places around the player.
class EvilWaveRank : public UIWindow {
 public:
  static constexpr std::string_view kPath = "GUI/EvilWave/Rank/RankInterface";
  void OnLoad(Navigation& navigation) override;
  void OnClickTop() { Fill("0"); }
  void OnClickMyRank() { Fill("1"); }
  void OnClickRankAwards();
  CALLS(EvilWaveRank, OnClickTop, OnClickMyRank, OnClickRankAwards)
  FIELD(ListCycle, m_Cycle);

 private:
  Task<> Fill(std::string startRank);
};

// Takes its behaviour from the palace's awards window and supplies only its own layout path and
// server operation.
class EvilRankAwards : public PalaceRankAwards {
 public:
  static constexpr std::string_view kPath = "GUI/EvilWave/Rank/RankAwards";
  CALLS(EvilRankAwards)

 private:
  std::string operation() const override { return "evilWave.php?do=RankAward"; }
};
