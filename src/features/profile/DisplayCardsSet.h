#pragma once

#include <string>

#include "features/decks/Offers.h"
#include "features/profile/DisplayCardItem.h"
#include "ui/framework/UIWindow.h"

// Here a player chooses the cards that his profile shows.
class DisplayCardsSet : public UIWindow {
 public:
  static constexpr std::string_view kPath = "GUI/PlayerInfo/DisplayCardsSet";

  void OnLoad(Navigation& navigation) override;
  Task<> Init(Json boxes);  // as the profile has them

  bool OnGUIClickCardEquip(const std::string& userCardId, bool isEquip);  // whether the showcase has changed
  Task<> OnGUIClickSoft();
  Task<> OnGUIClickStar();
  Task<> OnGUIClickRaceProperty();
  void OnGUIClickDefDetails();
  void OnGUIUnEquipCard(const std::string& userCardId);
  void OnClickUnequipAll();
  Task<> OnClickSave();
  CALLS(DisplayCardsSet, OnGUIClickSoft, OnGUIClickStar, OnGUIClickRaceProperty, OnGUIClickDefDetails,
        OnGUIUnEquipCard, OnClickUnequipAll, OnClickSave)

  FIELDS(DisplayCardItem, m_selectedCards);
  FIELD(CardLoop, m_parentCardLoop);
  FIELD(Object, m_objCardSeeDetails);

 private:
  void ReShowCardsRunes();
  DisplayCardItem* SlotOf(std::string_view userCardId) const;  // null: it is not on show
  std::string Chosen() const;                                  // "5_901|6_0|"

  std::string m_strCardsRecord;  // as it was
  UICardSortType m_eUICardSortType{};
  decks::CardFilter filter_{.allRaces = {1, 2, 3, 4, 5, 6, 98}};  // the last can be shown, but not chosen
};
