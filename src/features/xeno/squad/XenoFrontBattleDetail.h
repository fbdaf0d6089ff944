#pragma once

#include "features/xeno/XenoWindow.h"
#include "features/xeno/squad/XenoSquadView.h"

// The squad that the player is about to fight, or the one that he has met in an old battle.
class XenoFrontBattleDetail : public XenoWindow {
 public:
  static constexpr std::string_view kPath = "GUI/XenoFront/UIXenoFrontBattleDetail";

  void OnLoad(Navigation& navigation) override { OpenOver(navigation); }
  void InitRanked(Callback<> fight) { InIt(known().roleMatchInfo, *m_battleBtn, std::move(fight)); }
  void InitPractice(Callback<> fight) {
    InIt(known().roleMatchInfoForTempBattle, *m_tempBattleBtn, std::move(fight));
  }
  void InitRecord(const xeno::BattleReport& report);
  void OnClickBattle() { m_BattleCallback(); }
  CALLS(XenoFrontBattleDetail, OnClickBattle)

  FIELD(Label, m_title, m_obtainLabel);
  FIELD(XenoSquadView, m_squad);
  FIELD(Object, m_battleBtn, m_tempBattleBtn, m_equipBtn, m_deckBtn);

 private:
  void InIt(const xeno::RoleMatchInfo& match, Object& button, Callback<> fight);
  Callback<> m_BattleCallback;
};
