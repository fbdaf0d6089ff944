#pragma once

#include "features/arena/DuelWindow.h"
#include "ui/kit/lists/DynamisObj.h"

// A fight of the past, and what it did to the player's rank.
class BattleRecordTarget : public CompetitorRow {
 public:
  void Init(const Json& entry) override;
  void OnClickPlay();
  CALLS(BattleRecordTarget, OnClickPlay)

  FIELD(Label, m_labelTime, m_labelChange);
  FIELD(Sprite, m_objChange);
  MARK(m_objWin, m_objLost);

 private:
  std::string url_;
};

// The player's last ranked fights, to be watched again.
class BattleRecords : public UIWindow {
 public:
  static constexpr std::string_view kPath = "GUI/Arena/RankBattle/BattleRecordsInterface";
  enum class Mode { RankBattle, Season };

  void OnLoad(Navigation& navigation) override { navigation.startLoading = navigation.transparent = true; }
  Task<> Init(Mode mode);
  CALLS(BattleRecords)

  FIELD(DynamisObj, m_list);

 private:
  SelectedRow<RankRow> selected_;
};
