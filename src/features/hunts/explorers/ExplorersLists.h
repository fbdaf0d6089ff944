/*
 * Declares the windows for mission awards, the ranking and the awards for a rank. ExplorersAward
 * builds its rows from data already held; the other two load theirs through private coroutines
 * that OnLoad sets going. In the ranking, OnGetRank and OnMyRanks share one request and differ in
 * a flag, and OnAward leads on to ExplorersRankAward.
 */
#pragma once

#include "features/hunts/explorers/ExplorersController.h"
#include "ui/framework/UIWindow.h"
#include "ui/kit/lists/DynamisObj.h"
#include "ui/kit/text/StringIDLabel.h"

// What one mission gives when it is first won, and each time after that.
class ExplorersAwardItem : public Component {
 public:
  // The award must not be null, as it is read without a check.
  void Init(const explorers::MissionAward* award);
  CALLS(ExplorersAwardItem)
  FIELD(StringIDLabel, m_labTitle);
  FIELD(Grid, m_gridFirst, m_gridRepeat);
  FIELD(Template, m_firstCell, m_repeatCell);
};

class ExplorersAward : public UIWindow {
 public:
  static constexpr std::string_view kPath = "GUI/RuinExplorers/ExplorersAward";
  void OnLoad(Navigation&) override;
  CALLS(ExplorersAward)
  FIELD(Grid, m_gridMissions);
  FIELD(Template, m_row);
};

// Ten explorers by their points: the best, or those around the player.
class ExplorersRanking : public UIWindow {
 public:
  static constexpr std::string_view kPath = "GUI/RuinExplorers/ExplorersRanking";
  void OnLoad(Navigation& navigation) override;
  void OnGetRank() { NetSGetRanks(false); }
  void OnMyRanks() { NetSGetRanks(true); }
  void OnAward();
  CALLS(ExplorersRanking, OnGetRank, OnMyRanks, OnAward)
  FIELD(DynamisObj, m_list);

 private:
  // True asks for the ranks around the player, false for the best.
  Task<> NetSGetRanks(bool aroundMe);
};

class ExplorersRankAward : public UIWindow {
 public:
  static constexpr std::string_view kPath = "GUI/RuinExplorers/ExplorersRankAward";
  void OnLoad(Navigation& navigation) override;
  CALLS(ExplorersRankAward)
  FIELD(DynamisObj, m_list);
  FIELD(Label, m_labRank);

 private:
  Task<> NetGetAward();
};
