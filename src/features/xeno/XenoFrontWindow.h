#pragma once

#include "features/xeno/XenoWindow.h"

class HtmlLabel;

// The season of the xeno front, a war between the squads of all realms: scores, themes and awards, and the
// ways to its battles and to all that prepares them.
class XenoFrontWindow : public XenoWindow {
 public:
  static constexpr std::string_view kPath = "GUI/XenoFront/UIXenoFrontWindow";

  void OnLoad(Navigation& navigation) override;
  void OnRefresh(Navigation& navigation) override { Refresh(); }

  Task<> OnClickBattleRule();
  void OnClickDailyFirstWinItem();
  void OnClickTotalScoreItem();
  Task<> OnClickRank();
  Task<> OnClickPlayback();
  Task<> OnClickBattleBtn();
  Task<> OnClickTempBattleBtn();
  Task<> OnClickTempDeckBtn() { return EditDeck(false); }
  Task<> OnClickContractBtn() { return EditDeck(true); }
  void OnClickBlessBtn();
  Task<> OnClickUpLoadBtn();
  void OnClickBoxConfirm();  // what the box has told makes the season out of date
  void OnClickBoxClose() { HidePanel(); }
  void LoadAnew();
  CALLS(XenoFrontWindow, OnClickBattleRule, OnClickDailyFirstWinItem, OnClickTotalScoreItem, OnClickRank,
        OnClickPlayback, OnClickBattleBtn, OnClickTempBattleBtn, OnClickTempDeckBtn, OnClickContractBtn,
        OnClickBlessBtn, OnClickUpLoadBtn, OnClickBoxConfirm, OnClickBoxClose, LoadAnew)

  FIELD(Texture, m_mainBG);
  FIELD(Label, m_season, m_textDate, m_defenseScore, m_frontScore, m_totalScore, m_remainingNum,
        m_remainChallengeNum);
  FIELD(HtmlLabel, html_desc);
  FIELD(Object, m_battling, m_blessRedPoint);
  FIELDS(Object, dailyFirstWinItem);
  FIELDS(Object, totalScoreItem);
  FIELD(Object, OutTimeMessageBox, CardChangeMessageBox, BattleErrorMessageBox, NoneDefCardGroupMessageBox);

 private:
  void InitPage();
  void InitSkillHtmlDesc(const xeno::Ids& skills);
  Task<> Refresh();
  Task<> OfferSettlement();
  static bool RefuseAfterSeason();
  bool GoesOn(const xeno::XenoFrontBattleResultInfo& result);  // or else the player is told why not
  Task<> BattleStart();
  Task<> TempBattleStart();
  void OnBattleResult();
  Task<> EditDeck(bool contracts);
  Task<> EditorCardGroupAndRefresh(std::string cards, std::string runes, Callback<> close);
};
