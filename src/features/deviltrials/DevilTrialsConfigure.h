#pragma once

#include "features/decks/Offers.h"
#include "features/deviltrials/DevilTrialsInterface.h"
#include "ui/kit/widgets/TabPages.h"

class CardObject;
class RuneObject;

// One place of a team, for a card or for a rune.
class DevilCheckItem : public Component {
 public:
  void setCardID(const std::string& id);
  void setRuneID(const std::string& id);
  void OnClick();
  CALLS(DevilCheckItem, OnClick)
  FIELD(Object, m_parent);

 private:
  std::string id_;
  Ref<CardObject> card_;
  Ref<RuneObject> rune_;
};

// The three teams, one at a time.
class DevilTrialsConfigure : public UIWindow {
 public:
  static constexpr std::string_view kPath = "GUI/DevilTrials/DevilTrialsConfigure";

  void OnLoad(Navigation&) override {}
  void Init(DevilTrialsInterface& hub);
  void SetTeam(int team);
  void OnBtnEditCard() { Edit(true); }
  void OnBtnEditRune() { Edit(false); }
  void LoadAnew();
  CALLS(DevilTrialsConfigure, SetTeam, OnBtnEditCard, OnBtnEditRune, LoadAnew)

  FIELD(TabPages, teams);
  FIELD(Grid, cards, runes);
  FIELD(Template, m_cardPlace, m_runePlace);

 private:
  struct Team {
    decks::Ids cards, runes;
  };
  void Edit(bool showCards);
  Task<> Save(std::size_t team, std::string cardIds, std::string runeIds, Callback<> saved);

  std::array<Team, deviltrials::kTeams> teams_;
  Ref<DevilTrialsInterface> peakInterface;
};

// The deck editor for a team: cards of the boss's race and demons, of some only one or two.
class DevilSetCardRune : public UICardsRunesSet {
 public:
  static constexpr std::string_view kPath = "GUI/DevilTrials/DevilSetCardRune";
  void Init(bool showCards, DeckSource team, int race);
  bool OnGUIClickCardEquip(const std::string& id, bool isEquip) override;
  CALLS(DevilSetCardRune)
};
