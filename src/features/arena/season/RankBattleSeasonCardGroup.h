#pragma once

#include "features/arena/Rules.h"
#include "features/decks/Offers.h"
#include "ui/kit/widgets/TabPages.h"

// The season's three attack and three defence decks, one at a time. It hands them to the usual editors, and
// saves what those hand back.
class RankBattleSeasonCardGroup : public UIWindow {
 public:
  static constexpr std::string_view kPath = "GUI/Arena/RankBattle/RankBattleSeasonCardGroup";
  Callback<> OnRefreshRankSeasionMain;  // after every deck that was saved

  void OnLoad(Navigation& navigation) override;
  void OnKind(int tab);
  void OnTeam(int tab);
  void OnBtnEditCard();
  void OnBtnEditRune();
  void OnEditContract();
  Task<> SetAsAttackCardGroup(bool ticked);
  Task<> SetAsFixedOrderCardGroup(bool ticked);
  Task<> OnIntroduce();
  void LoadAnew();
  // From the details of what lies in a slot.
  void OnGUIShowGroupSet() { OnBtnEditCard(); }
  void OnGUIUnEquipRune() { OnBtnEditRune(); }
  CALLS(RankBattleSeasonCardGroup, OnKind, OnTeam, OnBtnEditCard, OnBtnEditRune, OnEditContract,
        SetAsAttackCardGroup, SetAsFixedOrderCardGroup, OnIntroduce, OnGUIShowGroupSet, OnGUIUnEquipRune,
        LoadAnew)

  FIELD(TabPages, teams);
  FIELD(UICardMain, m_UICardGroupMain);
  FIELD(UIRunePlaceMain, m_UIRunePlaceMain);
  FIELD(CheckBox, m_IsOnAtk, m_IsOnDefOrder);

 private:
  Task<> Load();
  void ShowCurrentCardGroup();
  void ShowSettings();
  DeckSource Source();
  Task<> EditorCardGroupAndRefresh(std::string cards, std::string runes, Callback<> done);

  arena::SeasonDecks decks_;
  arena::SeasonDecks::Kind selectedCardType = arena::SeasonDecks::kAttack;
  int selectedTeamIndex = 1;
};
