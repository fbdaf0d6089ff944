#pragma once

#include "features/campaign/board/BoardWindow.h"
#include "features/campaign/board/ButtonMap.h"
#include "ui/framework/Guide.h"

class WorldWindow;

// A map of the story, in its normal or its nightmare form. Its stages are fought from here, and what a battle
// has brought is taken into the player's progress (MapUIBattle.cpp). A world map that lies below tells it
// which map to show; opened by itself it shows the last one.
class MapUI : public BoardWindow {
 public:
  static constexpr std::string_view kPath = "GUI/MapStage/MapUI";

  // While a guide has paused it, a tapped stage does not open.
  class MapUIWrapper : public Component, public IUIWrapper {
   public:
    void Pause() override { m_bPaused = true; }
    void Resume() override { m_bPaused = false; }
    bool IsPaused() const override { return m_bPaused; }

   private:
    bool m_bPaused = false;
  };

  void OnLoad(Navigation& navigation) override;
  void Started() override;
  void OnRefresh(Navigation& navigation) override;
  void OnUnload() override { stopExplore = true; }
  void OnEscape() override { Backward(); }
  void OnStageLoaded(bool success);

  void openMapUIByMapId(std::string id);
  void LoadMap(std::string id);
  Task<> LoadStage(std::string id) override;
  const std::string& SelectMapID() const { return m_strSelectMapID; }
  bool CurrentIsNightmare() const;

  Task<> ClearCounter();
  Task<> OnUpgradeMap();
  void ExporeCounter();  // starts and stops exploring the latest stage again and again
  void Backward();
  void LoadAnew();
  CALLS(MapUI, OnStageLoaded, LoadMap, ClearCounter, OnUpgradeMap, ExporeCounter, Backward, LoadAnew)

  FIELD(Grid, m_gridMaps);
  FIELD(Template, m_prefabMap);
  FIELD(Texture, m_texBackground);
  FIELD(Label, m_labName, m_labStars, m_labReward);
  FIELD(Object, m_sidePaths);  // what opens them, while stars are missing
  FIELD(Object, m_iconCounter, m_btnClearCounter);
  FIELD(Object, m_normalMark, m_nightmareMark, m_nightmarePanel, m_chipMark);
  FIELD(Texture, m_texChip);
  FIELD(StarNumManager, m_chipStars);
  FIELD(Object, m_btnExplore, m_exploreMask);
  FIELD(Texture, m_texExploreText, m_texExploreIcon);

 private:
  ButtonMap* ButtonOf(const std::string& map) const;
  void ShowProgress();
  void ShowMode(const MapData& map);

  Task<> FightStage(std::string id) override;
  Task<> StartCounterBattle(std::string id);
  void SelectRewardId(const std::string& id);
  void ClaimAwards();  // those that are owed for clearing maps
  void OnBattleResult(const std::string& id, bool won, const Json& result);
  Task<> ShowOutcome(Json talk, bool levelUp, std::string nextMap);
  Task<> Suggest();  // what is due, at a return to this window
  void NoteLesson(const std::string& id, bool won);
  void AddStar(const StageData& stage);
  Task<> LeaveFor(std::string nextMap);

  void SetExploring(bool running);
  Task<> LoadExploreFace(Texture& texture, std::string name);
  Task<> Explore();

  std::string m_strSelectMapID;
  std::vector<Ref<ButtonMap>> m_szobjButtons;
  Ref<WorldWindow> mapSelectorUI;
  Ref<MapUIWrapper> m_pobjWrapper;
  bool m_bInited = false;
  bool showFirstTopUp = false;  // is due
  bool stopExplore = true, hasClick = false;
  Task<> exploring_;
  Task<> outcome_;  // of the last battle, while it is shown
};
