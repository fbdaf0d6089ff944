#pragma once

#include "features/palace/relics/RelicPanels.h"
#include "features/palace/scenes/Lineup.h"
#include "ui/kit/widgets/TabPages.h"

// A scene of the layer, as a card in the palace's window.
class PalaceLevel : public Component {
 public:
  void Init(const PalaceLevelData& scene);
  Task<> OnClickedCard();
  void OnClickedSkip();
  CALLS(PalaceLevel, OnClickedCard, OnClickedSkip)
  FIELD(Grid, mGird);
  FIELD(Template, mKeywordPre);
  FIELD(Texture, mCardIcon);
  FIELD(Label, mLabName);
  FIELD(Object, mSkipBtn);

 private:
  std::optional<PalaceLevelData> Data;
  bool isClickCard = false;
};

// Before a scene is entered: its keywords, the relics that could activate them, and its enemy.
class PalaceLevelInfo : public RelicPanel {
 public:
  void Init(const PalaceLevelData& scene);
  void UpdatePage(int page);
  void OnClickedEquipedHoly() { mTabs->Choose(kRelics); }
  Task<> OnClickedEnter();
  CALLS(PalaceLevelInfo, UpdatePage, OnClickedEquipedHoly, OnClickedEnter)
  FIELD(TabPages, mTabs);
  FIELD(Label, mLabName);
  FIELD(Texture, mTexBanner);
  FIELDS(Texture, mHolyIcons);
  FIELD(Grid, mGird_Info, mGirdLvKw);
  FIELD(Template, mLevelKeywordInfo, lvKwPre);
  FIELD(PalaceLineup, mEnemyLineup);

 private:
  enum Page { kDetail, kRelics, kLineup };
  void ShowRow(RelicRow& row, const HolyModel& relic) override;
  void OnItemClicked(const std::string& id);
  void UpdataKeywordStatus();
  std::optional<PalaceLevelData> Data;
  palace::Ids activedIDs;
};
