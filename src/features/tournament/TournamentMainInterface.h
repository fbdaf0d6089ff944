#pragma once

#include "features/tournament/Rules.h"
#include "ui/framework/UIWindow.h"
#include "ui/kit/text/PriceLabel.h"
#include "ui/kit/text/StringIDLabel.h"
#include "ui/kit/widgets/Mark.h"

// A tournament's rules, in front of the entry window.
class EventDetailInterface : public Component {
 public:
  void Init(const std::string& rules);
  void OnClickSure() { object().Destroy(); }
  CALLS(EventDetailInterface, OnClickSure)

  FIELD(Label, m_label);
};

// One of the two tournaments: how it stands, and the one thing that the player can do about it now.
class TournamentPanel : public Component {
 public:
  void Init(const tournament::Kind& kind, const Json& info);
  void Frame() override;
  Task<> OnClickCheckIn();
  void OnClickDetail();
  CALLS(TournamentPanel, OnClickCheckIn, OnClickDetail)

  FIELD(StringIDLabel, m_state, m_action);
  FIELD(PriceLabel, m_fee);
  FIELD(Label, m_winnerName, m_prize, m_countdown);
  FIELD(Texture, m_winnerHead);
  FIELD(Template, m_rules);
  FIELDS(Sprite, m_icons);
  MARK(m_winner, m_placeholder);

 private:
  enum class Action { Apply, SeeDeck, SeeMatches };
  void Offer(Action action);
  void ShowWinner();
  Task<> Apply();
  Task<> ShowMatches();

  const tournament::Kind* kind_ = &tournament::kCoins;
  Json info_;
  Action action_ = Action::Apply;
  double begins_ = 0;  // by Time::Real()
};

// The entry to the tournaments, one for coins and one for cash.
class TournamentMainInterface : public UIWindow {
 public:
  static constexpr std::string_view kPath = "GUI/Arena/Tournament/TournamentMainInterface";

  void OnLoad(Navigation& navigation) override;
  void LoadAnew() { Load(); }
  CALLS(TournamentMainInterface, LoadAnew)

  FIELD(TournamentPanel, m_coin, m_cash);

 private:
  Task<> Load();
};
