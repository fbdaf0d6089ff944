/*
 * Fills one title, score and squad view, either from a match to be fought or from the report of an
 * old battle.
 */
#include "features/xeno/squad/XenoFrontBattleDetail.h"

void XenoFrontBattleDetail::InIt(const xeno::RoleMatchInfo& match, Object& button, Callback<> fight) {
  m_BattleCallback = std::move(fight);
  // The caller picks the button, for a ranked or a practice fight.
  button.Show();
  m_title->text = match.Desk().Nickname();
  m_obtainLabel->text = match.MatchDefScore();
  m_squad->Show(match.Desk(), match.DefBlessMod());
}

void XenoFrontBattleDetail::InitRecord(const xeno::BattleReport& report) {
  m_equipBtn->Hide();
  m_deckBtn->Hide();
  m_title->text = report.Nickname();
  m_obtainLabel->text = std::to_string(report.Score());
  m_squad->Show(report.Desk(), report.BlessMods());
}
