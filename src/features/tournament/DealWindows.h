#pragma once

#include "features/decks/Offers.h"
#include "features/tournament/Rules.h"
#include "ui/kit/rows/RankRow.h"

// A window in which an entrant of the chosen tournament can pay for other cards.
class DealWindow : public UIWindow {
 protected:
  // Asks the player, and then the server; false when that fails. The task ends when nothing is sent.
  Task<bool> BuyDeal(bool lineByLine);
  tournament::Deal deal_;

 private:
  Task<bool> AskForDeal(bool lineByLine);
};

// The cards that were dealt.
class ChangeCardsInterface : public DealWindow {
 public:
  static constexpr std::string_view kPath = "GUI/Arena/Tournament/ChangeCardsInterface";

  void OnLoad(Navigation&) override {}
  void SetCards(const tournament::Deal& deal);
  Task<> OnClickChangeCards();
  void OnGUIRetrun();  // on to the pick
  CALLS(ChangeCardsInterface, OnClickChangeCards, OnGUIRetrun)

  FIELD(ScrollPanel, m_panel);
  FIELD(Grid, m_grid);
  FIELD(Template, m_row);

 private:
  void UpdateCardList();
};

// A slot that holds a card of the table, to be looked at.
class CardElementReadOnly : public DeckSlot {
 public:
  CALLS(CardElementReadOnly)

 private:
  void Draw() override;
  void Explain() override;
};

class CardGroupReadOnly : public DeckSlotRow {
 public:
  void Show(const std::vector<tournament::PoolEntry>& cards);
  CALLS(CardGroupReadOnly)
};

// An entrant's deck. The player's own can be changed until the tournament begins.
class TournamentCardGroupInterface : public DealWindow {
 public:
  static constexpr std::string_view kPath = "GUI/Arena/Tournament/TournamentCardGroupInterface";

  void OnLoad(Navigation& navigation) override { navigation.startLoading = true; }
  void OnRefresh(Navigation& navigation) override;
  void Frame() override;
  void Init(const std::string& uid, bool readOnly);
  Task<> SetHint();
  Task<> OnClickChangeCards();
  void OnClickSetCards();
  void OnClickClose() override;
  void LoadAnew() { Load(); }
  CALLS(TournamentCardGroupInterface, OnClickChangeCards, OnClickSetCards, LoadAnew)

  FIELD(RankRow, m_entrant);
  FIELD(CardGroupReadOnly, m_cards);
  FIELD(Grid, m_grid);        // placed from the left edge of the screen
  FIELD(Object, m_lastCell);  // placed from the right edge
  FIELD(Label, m_heroHp, m_heroCost, m_totalAttack, m_totalHp);
  FIELD(StringIDLabel, m_title, m_hint);
  FIELD(Button, m_setCards);
  MARK(m_newDeal, m_deckBlock);

 private:
  Task<> Load();

  std::string m_strUid, deck_;  // the prize card stands last
  bool readOnly_ = false;
};
