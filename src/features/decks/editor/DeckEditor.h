#pragma once

#include "features/decks/lists/CardFilter.h"
#include "features/decks/lists/CardLoop.h"
#include "features/decks/lists/Choices.h"
#include "features/decks/slots/PlaceSlots.h"
#include "ui/framework/UIWindow.h"

// What the editors of decks share: the slots of cards and runes, and a carousel of either with its wheels.
// Where the deck comes from and where it is saved is each editor's own business.
class DeckEditor : public UIWindow {
 public:
  void OnLoad(Navigation& navigation) override;
  virtual void ReShowCardsRunes() = 0;  // fills the carousel anew; the slots stay as they are

  virtual bool OnGUIClickCardEquip(const std::string& id, bool isEquip);
  bool OnGUIClickRuneEquip(const std::string& id, bool isEquip);
  void OnGUIUnEquipCard(const std::string& id);
  void OnGUIUnEquipRune(const std::string& id);
  void OnClickUnequipAll();
  Task<> OnGUIClickSoft();
  Task<> OnGUIClickStar();
  Task<> OnGUIClickRaceProperty();
  CALLS(DeckEditor, OnGUIUnEquipCard, OnGUIUnEquipRune, OnClickUnequipAll, OnGUIClickSoft, OnGUIClickStar,
        OnGUIClickRaceProperty)

  FIELD(UICardPlaceMain, m_UICardPlaceMain);
  FIELD(UIRunePlaceMain, m_UIRunePlaceMain);
  FIELD(CardLoop, m_parentCardLoop);
  FIELD(Object, m_objCardSeeDetails);
  FIELD(Label, m_lavelEquipNum);
  FIELD(Button, m_EidtorCardBtn, m_EidtorRunesdBtn);

 protected:
  void ChooseTab(bool cards);  // empties the carousel
  void setUserCardsLoop(const decks::CardFilter& filter);
  void setUserRunesLoop();
  void ShowNews();  // cards or runes that have come by themselves: search and place stay
  virtual decks::Ids ListCards(const decks::CardFilter& filter) const;
  virtual void OnGUISeeDetails(bool bShow);

  bool m_bIsEditCards = true;
  bool m_bIsFirstIn = true;                // the slots do not hold the deck yet
  decks::CardFilter cardFilter_, listed_;  // what is set, and with what else he has searched
  std::span<const SelectGroup::Entry> races_ = decks::kRaces;

 private:
  void OnDragFinished();

  UICardSortType m_eUICardSortType{};
  UIRuneSortType m_eUIRuneSortType{};
  decks::RuneFilter runeFilter_;
};
