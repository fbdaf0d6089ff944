#pragma once

#include "features/decks/DeckSource.h"
#include "features/decks/lists/CardLoop.h"
#include "features/decks/slots/PlaceSlots.h"
#include "net/GameServer.h"
#include "ui/framework/UIWindow.h"

// The deck editor: the deck's slots above a carousel of the player's cards or runes. Nothing changes until it
// is saved.
//
//   OpenWindow(&UICardsRunesSet::Init, true, DeckSource::Own(id));
class UICardsRunesSet : public UIWindow {
 public:
  static constexpr std::string_view kPath = "GUI/CardGroup/CardsRunesSet";

  void OnLoad(Navigation& navigation) override;
  void Init(bool bShowCards, DeckSource deck);
  static void GuideFinish_SettingCard(bool complete);

  void RequestUserCards() { Load(true); }
  void RequestUserRunes() { Load(false); }
  void OnGetUserCards(const GameServer::Response& answer);
  void OnGetUserRunes(const GameServer::Response& answer);
  virtual bool OnGUIClickCardEquip(const std::string& id, bool isEquip);
  bool OnGUIClickRuneEquip(const std::string& id, bool isEquip);
  void OnGUIUnEquipCard(const std::string& id);
  void OnGUIUnEquipRune(const std::string& id);
  void OnClickUnequipAll();
  void OnGUIClickDefDetails();
  void NetSSetCardGroup();
  void OnGUICancel();

  // What the carousel lists; UICardsRunesSetFilters.cpp.
  void ReShowCardsRunes();
  Task<> OnGUIClickSoft();
  Task<> OnGUIClickStar();
  Task<> OnGUIClickRaceProperty();
  Task<> OnGUIClickSeasion();
  void OnGUIClickTagFilter();
  void OnClickSearchBtn();
  void OnClickCheck(bool lockedOnly);
  void OnGUIClickCampScreening();
  void OnClickComfirm();
  void OnClickNameSelectAll();
  void OnClicknilCamp();

  CALLS(UICardsRunesSet, RequestUserCards, RequestUserRunes, OnGetUserCards, OnGetUserRunes, OnGUIUnEquipCard,
        OnGUIUnEquipRune, OnClickUnequipAll, OnGUIClickDefDetails, NetSSetCardGroup, OnGUICancel,
        OnGUIClickSoft, OnGUIClickStar, OnGUIClickRaceProperty, OnGUIClickSeasion, OnGUIClickTagFilter,
        OnClickSearchBtn, OnClickCheck, OnGUIClickCampScreening, OnClickComfirm, OnClickNameSelectAll,
        OnClicknilCamp)

  FIELD(UICardPlaceMain, m_UICardPlaceMain);
  FIELD(UIRunePlaceMain, m_UIRunePlaceMain);
  FIELD(CardLoop, m_parentCardLoop);
  FIELD(Object, m_objCardSeeDetails, m_cardFilters, m_CampScreening);
  FIELD(Label, m_lavelEquipNum);
  FIELD(Button, m_EidtorCardBtn, m_EidtorRunesdBtn, m_SeasionSelectBtn, m_tagFilterBtn);
  FIELD(CheckBox, m_check);
  FIELD(TextInput, m_input);
  FIELD(Grid, m_parentCampGold);
  FIELD(Template, m_CampObj);
  FIELD(Object, m_tex_SelectAll, m_tex_CancelSelectAll, m_tex_NilCamp, m_tex_ShieldCamp);

 protected:
  decks::CardFilter cardFilter_{.kind = decks::CardFilter::Kind::Ordinary, .season = 0};

 private:
  Task<> Load(bool cards);
  void OnGUISeeDetails(bool bShow);
  void OnDragFinished();
  void setUserCardsLoop(const decks::CardFilter& filter);
  void setUserRunesLoop();
  void ShowCamps();
  void CloseCamps();
  static std::string LockedOnlyKey();

  DeckSource deck_;
  bool m_bIsEditCards = true, m_bIsFirstIn = true, m_bLoaded = false;
  UICardSortType m_eUICardSortType{};
  UIRuneSortType m_eUIRuneSortType{};
  decks::RuneFilter runeFilter_;
};
