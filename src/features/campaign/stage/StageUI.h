#pragma once

#include "data/static/MapData.h"
#include "features/campaign/stage/Explore.h"
#include "net/Form.h"
#include "ui/framework/UIWindow.h"
#include "ui/kit/cards/StarNumManager.h"

// One difficulty of a stage, and what it takes to win its star. Grey when that is done.
class ButtonBattle : public Component {
 public:
  void Init(const MapLevel* level, bool done);
  CALLS(ButtonBattle)
  FIELD(Label, m_pobjOption);
};

// A stage before the fight: its stars, its three difficulties with their rewards, and the ways to play it.
// The battle belongs to the map's window below.
class StageUI : public UIWindow {
 public:
  static constexpr std::string_view kPath = "GUI/MapStage/StageUI";
  using StageId = Callback<const std::string&>;

  void OnLoad(Navigation& navigation) override;
  void Init(std::string id, bool nightmare, std::string mapName, StageId fight);
  void InitSeason(std::string mapType, std::string id, std::string mapName, std::string number);
  void _updateBattleOver();  // a battle has run over it

  void OnStartBattle();
  void OnExplore();
  Task<> OnQuickExplore();
  void onOpenRewardEasy() { OpenReward(1); }
  void onOpenRewardNormal() { OpenReward(2); }
  void onOpenRewardHard() { OpenReward(3); }
  void OnShowGuide();
  void LoadAnew();
  CALLS(StageUI, OnStartBattle, OnExplore, OnQuickExplore, onOpenRewardEasy, onOpenRewardNormal,
        onOpenRewardHard, OnShowGuide, LoadAnew)

  FIELD(Label, m_labStage, m_labNumber, m_labChapter, m_labEnergy);
  FIELD(StarNumManager, m_pobjStarGrid);
  FIELD(Object, m_exploreButtons, m_explorePlate, m_battlePlate);
  FIELDS(ButtonBattle, m_szobjButtons);  // these three: one for each difficulty
  FIELDS(Object, m_rewardButtons);
  FIELDS(Object, m_doneMarks);

 private:
  void InitInterface(const StageData* stage, int stars);
  void ShowStars(const StageData& stage, int stars);
  void OpenReward(int level);
  Task<> Explore(Form form);

  std::string m_strStageID, _DLCType;
  bool isSeason = false, CurrentIsNightmare = false;
  int m_n32StarCount = 0, m_n32ExploreEnergy = 0;
  StageId callback;
  campaign::ExploreStreak streak_;
};
