/*
 * Declares the window that fills a deck's contract slots from a sorted and filtered loop of the
 * player's contract cards. It is opened with a DeckSource, which supplies the cards already placed
 * and does the saving.
 */
#pragma once

#include "features/contracts/ContractList.h"
#include "features/decks/Offers.h"

class ConstractConditionSet;
class ContractElement;

// Puts contract cards into a deck's slots, and saves them with the deck's other cards:
//
//   OpenWindow(&ContractSet::Init, DeckSource::Special(DeckSource::kXenoFront, 0, cards, "", runes, save));
class ContractSet : public UIWindow {
 public:
  static constexpr std::string_view kPath = "GUI/CardGroup/ContractSet";

  void OnLoad(Navigation& navigation) override;
  // Starts the loading as well, so the deck must be complete when it is handed over.
  void Init(DeckSource deck);

  void OnGetUserCards(const GameServer::Response& answer);
  void OnGUICancel();
  void NetSSetCardGroup();
  Task<> OnGUIClickSoft();
  Task<> OnGUIContractSort();
  Task<> OnGUIClickSeasion();
  void OnGUIConnditionSort();
  void OnClickCheck(bool lockedOnly);
  void OnClickSearchBtn();
  void OnGUIUnEquipCard(const std::string& id);
  void OnClickUnequipAll();
  void OnGUIClickDefDetails();
  void GuideFinish_SettingCard(bool complete) { UICardsRunesSet::GuideFinish_SettingCard(complete); }
  CALLS(ContractSet, OnGetUserCards, GuideFinish_SettingCard, OnGUICancel, NetSSetCardGroup, OnGUIClickSoft,
        OnGUIContractSort, OnGUIClickSeasion, OnGUIConnditionSort, OnClickCheck, OnClickSearchBtn,
        OnGUIUnEquipCard, OnClickUnequipAll, OnGUIClickDefDetails)

  FIELD(CardLoop, m_parentCardLoop);
  FIELDS(ContractElement, m_UContractElements);
  FIELD(ConstractConditionSet, m_interfaceCondition);
  FIELD(Object, m_objCardSeeDetails);
  FIELD(Button, m_stringSeasionSelectName);
  FIELD(TextInput, m_InputText);
  FIELD(CheckBox, m_check);

 private:
  Task<> RequestUserCards();
  void setUserCardsLoop();
  void ShowCards();
  // False if no open slot fits: none is free, or none holds the card.
  bool OnGUIClickCardEquip(const std::string& id, bool isEquip);
  ContractElement* SlotOf(std::string_view id) const;  // an empty id finds a free one
  decks::Ids Placed() const;
  Task<> OnSaved();

  // Changes the player makes are kept in the slots, not here, until they are saved.
  DeckSource deck_;
  ContractList list_;
  // The season must hold a value from the start, because Init and the season button read it
  // without a test.
  decks::CardFilter filter_{.season = 0};
  UICardSortType m_eUICardSortType{};
  // Set once the slots are filled; saving earlier would send a deck without its contracts.
  bool m_bLoaded = false;
};
