#pragma once

#include "features/decks/Offers.h"
#include "ui/kit/effects/Effect.h"

// The editor of an arena king's deck: ten cards of the pool and four of the season's runes. It shows cost and
// copies and refuses neither; the server judges the deck when it is saved.
class UIArenakingConfigureCard : public UIWindow {
 public:
  static constexpr std::string_view kPath = "GUI/Arenaking/ArenakingConfigureCard";

  void OnLoad(Navigation& navigation) override;
  Task<> Init(bool editCards, std::string deckId, bool fromHall);  // no id: a new deck
  void UpdateEffect();  // the skill button glows for a card that has chosen none

  void OnGUIGetUserCards() { ShowTab(true); }
  void OnGUIGetUserRunes() { ShowTab(false); }
  Task<> OnGUIClickSoft();
  Task<> OnGUIClickStar();
  Task<> OnGUIClickRaceProperty();
  void OnGUIUnEquipCard(const std::string& id);
  void OnGUIUnEquipRune(const std::string& id);
  void OnClickUnequipAll();
  void OnGUIClickDefDetails();
  void OnGUIClickSetSkill();
  Task<> NetSSetCardGroup();
  void OnGUICancel() { OnEscape(); }
  CALLS(UIArenakingConfigureCard, OnGUIGetUserCards, OnGUIGetUserRunes, OnGUIClickSoft, OnGUIClickStar,
        OnGUIClickRaceProperty, OnGUIUnEquipCard, OnGUIUnEquipRune, OnClickUnequipAll, OnGUIClickDefDetails,
        OnGUIClickSetSkill, NetSSetCardGroup, OnGUICancel)

  FIELD(UICardPlaceMain, m_UICardPlaceMain);
  FIELD(UIRunePlaceMain, m_UIRunePlaceMain);
  FIELD(CardLoop, m_parentCardLoop);
  FIELD(Object, m_objCardSeeDetails, m_objCardSetSkill);
  FIELD(Label, m_lavelEquipNum);
  FIELD(Button, m_cardsTab, m_runesTab);

 private:
  void setEquipCardsRunes();
  void EquipAllCard();
  void ShowTab(bool cards);
  void ReShowCardsRunes();
  void setUserCardsLoop();
  void setUserRunesLoop();
  bool OnGUIClickCardEquip(const std::string& id, bool place);
  bool OnGUIClickRuneEquip(const std::string& id, bool place);
  void OnGUISeeDetails(bool show);
  void ShowCopies();
  void onGUIClickPlacementCard(const std::string& id);
  void onGUIClickPlacementRune(const std::string& id);
  void OnGUIEditSkill(const std::string& id);
  UserCardInfo CentredCard() const;

  std::string m_strNowGroupId;
  bool m_bIsEditCards = true;
  bool m_bIsFirstIn = true;  // the slots do not hold the deck yet
  UICardSortType m_eUICardSortType{};
  UIRuneSortType m_eUIRuneSortType{};
  decks::CardFilter cardFilter_{.unknownToo = true};
  decks::RuneFilter runeFilter_;
  Ref<Effect> m_objEffect;
};
