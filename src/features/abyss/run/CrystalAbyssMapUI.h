#pragma once

#include "features/abyss/AbyssWindow.h"
#include "features/abyss/entries/CrystalAbyssEntryDetails.h"

// A stage on the map of a layer.
class CrystalAbyssMapBtn : public Component {
 public:
  enum class AbyssMapState { Battle, UnBattle, FINISHED };
  void Init(const abyss::AbyssLayerInstanceStagesData& stage, bool isCurrent);
  void ChangeState(AbyssMapState state);
  void OnClickSelf();
  CALLS(CrystalAbyssMapBtn, OnClickSelf)

  FIELD(Label, m_labelBtnTitle);
  FIELD(Object, m_objBattleBtn, m_objFishBtn, m_light);
  FIELD(Sprite, m_bg);
  FIELD(Grid, m_gainChange);  // a marker for each kind of event

 private:
  bool m_isBattle = false;
};

// The run through a layer: its stages, disturbances and blessings. It stays open from battle to battle.
class CrystalAbyssMapUI : public AbyssWindow {
 public:
  static constexpr std::string_view kPath = "GUI/CrystalAbyss/CrystalAbyssMapUI";
  void OnLoad(Navigation& navigation) override;
  void RefreshMapUIData(const std::string& title);
  void ShowStage();  // the current one

  void OnClickBattle();
  void OnClickAddition() { OfferBlessing(); }
  void OnClickMoveLook();
  Task<> OnClickGiveUp();
  void OnClickRule() { ShowRules(Rules::Map); }
  Task<> LoadAnew();
  CALLS(CrystalAbyssMapUI, OnClickBattle, OnClickAddition, OnClickMoveLook, OnClickGiveUp, OnClickRule,
        LoadAnew)

  FIELD(Label, m_AbyssName, m_UseBattleCount, m_CollectCrystalNum, m_TianxuanTitle);
  FIELD(Object, m_objAdditionBtn);
  FIELD(Grid, m_objAdditionGird, m_objEntryGrid);
  FIELD(ScrollPanel, m_objEntryPanel);
  FIELD(Template, m_blessing, m_disturbance);
  FIELD(CrystalAbyssEntryDetails, m_Tianxuan);
  FIELDS(CrystalAbyssMapBtn, stages);

 private:
  void Redraw();
  void ShowFightsLeft(int used);
  bool OfferBlessing();  // whether one was pending
  void CreatAdditionProp(int id);
  Task<> OnBattle();
  Task<> EnvironmentalChanges(std::vector<int> before, Callback<> then);
  void ShowResult(bool won, const abyss::LayerComplete& summary, bool breakThrough);

  abyss::AbyssLayerInstanceStagesData m_CurrentStagesData;
  std::vector<int> blessings_, disturbances_;  // as they are shown
};

// Asks whether the run is to be given up: reports 1 or 0 when it has gone.
class CrystalAbyssGiveUp_MsgBox : public UIMessageBox {
 public:
  static constexpr std::string_view kPath = "GUI/CrystalAbyss/CrystalAbyssGiveUp_MsgBox";
  void OnCancelButton() { Leave(0); }
  void OnSureButton() { Leave(1); }
  CALLS(CrystalAbyssGiveUp_MsgBox, OnCancelButton, OnSureButton)

 private:
  void Leave(int result) {
    ImmediatelyCallback = false;
    Return(result);
  }
};
