#pragma once

#include "features/expedition/team/CardPicker.h"
#include "net/GameServer.h"
#include "ui/kit/text/PriceLabel.h"

// The deck for a run's next fights: cards of its team, and the player's runes. A card that has fallen can be
// neither placed nor taken out until it is revived, which is done here, too.
class StarExpeditionCardsRunesSet : public expedition::CardPicker {
 public:
  static constexpr std::string_view kPath = "GUI/StarExpedition/StarExpeditionCardsRunesSet";
  StarExpeditionCardsRunesSet() : CardPicker(expedition::kDeckListing) {}
  Task<> Init(bool showCards);

  void OnRequestUserCards() { Load(true); }
  void OnRequestUserRunes() { Load(false); }
  Task<> OnGUIClickSoft() override;
  Task<> OnGUIClickStar() override;
  Task<> OnGUIClickRaceProperty() override;
  void OnGUIClickDefDetails() override;
  void OnGUIUnEquipCard(const std::string& id) override;
  void OnGUIUnEquipRune(const std::string& id);
  void OnClickUnequipAll();
  Task<> NetSSetCardGroup();
  void OnGUICancel() { OnEscape(); }

  // StarExpeditionRevival.cpp
  Task<> OnButtonRelive();
  Task<> OnButtonBatchRelive();
  Task<> OnClickCrystalDiamondPlusButton();
  void OnUpdateUserInfo() { RefreshReliveTotalUI(); }
  void LoadAnew() { Relist(); }
  CALLS(StarExpeditionCardsRunesSet, OnRequestUserCards, OnRequestUserRunes, OnGUIUnEquipRune,
        OnClickUnequipAll, NetSSetCardGroup, OnGUICancel, OnButtonRelive, OnButtonBatchRelive,
        OnClickCrystalDiamondPlusButton, OnUpdateUserInfo, LoadAnew)

  FIELD(UICardPlaceMain, m_UICardPlaceMain);
  FIELD(UIRunePlaceMain, m_UIRunePlaceMain);
  FIELD(Label, m_lavelEquipNum, m_card4starCount, m_card5starCount, txt_revivi_cost);
  FIELD(PriceLabel, reliveConst);
  FIELD(Button, m_cardsTab, m_runesTab, btn_revivi);
  FIELD(Object, deathOnStarExpedition, obj_revive_bar);

 private:
  Task<> Load(bool showCards);
  void Relist() override { Load(m_bIsShowCards); }
  void PlaceDeck(const Json& team);
  void ListTeam();
  void ListRunes();
  void ShowCounts();
  bool Place(const std::string& id);
  bool OnClickElement(const std::string& id, bool isEquip) override;
  bool OnGUIClickCardEquip(const std::string& id, bool isEquip) override;
  bool OnGUIClickRuneEquip(const std::string& id, bool isEquip);
  Task<> OnClickPlaced(std::string id, bool isCard);
  void OnGUISeeDetails(bool show) override;
  bool HasFallen(const std::string& id) const { return cards.contains(id) && !cards.at(id); }

  Task<Json> Revive(Form form, std::int64_t price);  // the answer; absent unless it was done
  void OnRevived();
  void RefreshReliveTotalUI();

  std::map<std::string, bool> cards;  // of the run's team, and whether they are alive
  expedition::Revival revival_;
  std::int64_t card4starMax = 0, card5starMax = 0;
  bool m_bIsShowCards = true;
  bool placed_ = false;  // from the first answer on, the slots are the player's to change
  UIRuneSortType m_eUIRuneSortType{};
  decks::RuneFilter runeFilter_;
};
