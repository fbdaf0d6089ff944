/*
 * Declares the abyss hub and the rows of its layer list. Each row keeps a copy of its layer and
 * reports clicks by index to the hub, which holds the selection and reads the layer back from the
 * row. Loading, the poll and returning from other windows all end in the private refresh methods,
 * which redraw from the booked season data.
 */
#pragma once

#include "features/abyss/AbyssWindow.h"
#include "ui/kit/time/TimeCountdown.h"

// A layer in the hub's list.
class LayerTemp : public Component {
 public:
  void Init(const abyss::AbyssRecordsData& layer, int index, int deepestCleared);
  // Changes the look only; the hub's selected_ is what counts.
  void SetSelected(bool selected);
  void OnClickSelef();
  CALLS(LayerTemp, OnClickSelef)

  abyss::AbyssRecordsData m_Data;
  FIELD(Label, m_title);
  FIELD(Sprite, m_spriteStatus, m_spriteSuo, m_spriteComplete, m_objYuandian);
  FIELD(Object, m_objSelect);

 private:
  // The place in the hub's rows_, not the layer's level.
  int m_index = 0;
};

// The entrance of the abyss: the season, its layers, the player's energy and crystals, and the ways to all
// else.
class CrystalAbyssMain : public AbyssWindow {
 public:
  static constexpr std::string_view kPath = "GUI/CrystalAbyss/CrystalAbyssMain";
  void OnLoad(Navigation& navigation) override;
  void OnAtop(const Navigation& navigation) override;
  void Frame() override;

  // Also sets the record texts and entry buttons; it does not scroll, unlike SetLevelPos.
  void OnSelectLayer(int index);
  void LocationBattleLevel();
  void OnUpBtn();
  void OnDownBtn();
  Task<> OnClickEnterAbyss();
  Task<> OnClickAddBrawn();
  void OnClickRule() { ShowRules(Rules::Main); }
  void OnClickTianxuanBlessing();
  void OnClickRankReward();
  void OnClickBillboard();
  void OnClickUnionShop();
  void OnClickDiary();
  void OnClickAbnormalEntry();
  void OnClickShowBriefIntroductionBrawn();
  void OnClickShowBriefIntroductionCrystal() { Introduce(false); }
  void OnClickShowBriefIntroduction();
  // Runs the whole loading again, including the check for a settlement.
  void LoadAnew() { getAbyss(); }
  CALLS(CrystalAbyssMain, LocationBattleLevel, OnUpBtn, OnDownBtn, OnClickEnterAbyss, OnClickAddBrawn,
        OnClickRule, OnClickTianxuanBlessing, OnClickRankReward, OnClickBillboard, OnClickUnionShop,
        OnClickDiary, OnClickAbnormalEntry, OnClickShowBriefIntroductionBrawn,
        OnClickShowBriefIntroductionCrystal, OnClickShowBriefIntroduction, LoadAnew)

  FIELD(Label, m_brawnNum, m_crystalNum, m_weekUpperLimit, m_endTime, m_DeepestArrive, m_Info1, m_Info2);
  FIELD(Label, m_CurreAbyssName, m_FastestRecord, m_LowestCllect, AbnormalEntryName);
  FIELD(Template, m_LayerTemp, m_baseCrystals, m_topCrystals);
  FIELD(Grid, m_LayerTempGrid, bg_shuijingshenyuan_base, bg_shuijingshenyuan_top);
  FIELD(ScrollPanel, m_LayerTempPanel);
  FIELD(Button, btn_EnterAbyss, btn_EnterAbyssConsume);
  FIELD(Label, btn_EnterAbyssConsumeLabel, BriefIntroductionBrawnInfo);
  FIELD(Object, BriefIntroduction, BriefIntroductionBrawn, BriefIntroductionCrystal);
  FIELD(TimeCountdown, BriefIntroductionBrawnLeftTime);
  FIELD(Sprite, m_UpSprite, m_DownSprite);

 private:
  Task<> getAbyss();
  void BeginSeason();
  void OnSettled();
  Task<> GetDynamicInfo();
  void RefreshData();
  void SetLevelPos(int index);
  void SetBrawnNum();
  void RestartRefill();
  void Introduce(bool energy);
  void ScrollTo(float y);
  // 0 at the top of the list, growing up to listEnd() at its bottom.
  float scrolled() const { return m_LayerTempPanel->object().position().y; }
  float listEnd() const;

  // In the order of the season's layers; selected_ is an index into it.
  std::vector<Ref<LayerTemp>> rows_;
  // -1 while no layer is selected.
  int selected_ = -1;
  // True until the first OnAtop, which getAbyss awaits before it opens or closes windows.
  bool m_firstEnter = true;
};
