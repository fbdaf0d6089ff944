#pragma once

#include "features/decks/DeckSource.h"
#include "features/decks/editor/DeckEditor.h"
#include "net/GameServer.h"

// The deck editor: the deck's slots above a carousel of the player's cards or runes. Nothing changes until it
// is saved.
//
//   OpenWindow(&UICardsRunesSet::Init, true, DeckSource::Own(id));
class UICardsRunesSet : public DeckEditor {
 public:
  static constexpr std::string_view kPath = "GUI/CardGroup/CardsRunesSet";

  void OnLoad(Navigation& navigation) override;
  void Init(bool bShowCards, DeckSource deck);
  static void GuideFinish_SettingCard(bool complete);

  void RequestUserCards() { Load(true); }
  void RequestUserRunes() { Load(false); }
  void OnGetUserCards(const GameServer::Response& answer);
  void OnGetUserRunes(const GameServer::Response& answer);
  void OnGUIClickDefDetails();
  void NetSSetCardGroup();
  void OnGUICancel();
  void LoadAnew();

  // What the carousel lists; UICardsRunesSetFilters.cpp.
  void ReShowCardsRunes() override;
  Task<> OnGUIClickSeasion();
  void OnGUIClickTagFilter();
  void OnClickSearchBtn();
  void OnClickCheck(bool lockedOnly);
  Task<> OnGUIClickCampScreening();
  void OnClickComfirm();
  void OnClickNameSelectAll();

  CALLS(UICardsRunesSet, RequestUserCards, RequestUserRunes, OnGetUserCards, OnGetUserRunes,
        OnGUIClickDefDetails, NetSSetCardGroup, OnGUICancel, LoadAnew, OnGUIClickSeasion, OnGUIClickTagFilter,
        OnClickSearchBtn, OnClickCheck, OnGUIClickCampScreening, OnClickComfirm, OnClickNameSelectAll)

  FIELD(Object, m_cardFilters, m_CampScreening);
  FIELD(Button, m_SeasionSelectBtn, m_tagFilterBtn);
  FIELD(CheckBox, m_check);
  FIELD(TextInput, m_input);
  FIELD(Grid, m_parentCampGold);
  FIELD(Template, m_CampObj);
  FIELD(Object, m_tex_SelectAll, m_tex_CancelSelectAll);

 private:
  Task<> Load(bool cards);
  void ListCardsBy(const decks::CardFilter& filter);
  void ShowCamps();
  void CloseCamps();
  static std::string LockedOnlyKey();

  DeckSource deck_;
  decks::Ids decksBefore_;  // that the player had when the editor was opened
  bool m_bLoaded = false;
};
