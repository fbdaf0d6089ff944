#pragma once

#include "features/tournament/Rules.h"
#include "ui/framework/UIWindow.h"
#include "ui/kit/rows/RankRow.h"
#include "ui/kit/text/StringIDLabel.h"

// An entrant's head and name, which lead to his deck; or the place where nobody stands.
class TournamentEntrant : public RankRow {
 public:
  void Init(const Json& entrant);
  void OnClickDeck();
  CALLS(TournamentEntrant, OnClickDeck)

  MARK(m_person, m_nobody);
  OPTIONAL_FIELD(StringIDLabel, m_group);
};

// The bracket: a page for each day that has been played.
class TournamentInfoInterface : public UIWindow {
 public:
  static constexpr std::string_view kPath = "GUI/Arena/Tournament/TournamentInfoInterface";

  void OnLoad(Navigation&) override {}
  void Init(const Json& record);
  int day() const { return day_; }
  void OnClickDay1() { SelectDay(1); }
  void OnClickDay2() { SelectDay(2); }
  void OnClickDay3() { SelectDay(3); }
  void OnClickMyGames();
  void OnClickCardsInfo();
  CALLS(TournamentInfoInterface, OnClickDay1, OnClickDay2, OnClickDay3, OnClickMyGames, OnClickCardsInfo)

  FIELD(ScrollPanel, m_panel);
  FIELDS(Object, m_pages);
  FIELDS(Button, m_days);
  FIELDS(Sprite, m_prizeIcons);
  FIELDS(TournamentEntrant, m_winners);
  FIELDS(TournamentEntrant, m_losers);
  FIELD(TournamentEntrant, m_first, m_champion);
  FIELD(Label, m_winNum, m_loseNum, m_championPrize, m_prize);
  FIELD(StringIDLabel, m_status);
  FIELD(Button, m_ownDeck);

 private:
  void SelectDay(int day);  // for one that has not been played, the pages go back to the shown one
  void OnDragFinished();
  float RestingX() const { return -m_fScreenWidth * static_cast<float>(day_ - 1); }

  Json m_JsData;
  int day_ = 1;
  float m_fScreenWidth = 0;
};
