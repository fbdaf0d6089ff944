#pragma once

#include "features/expedition/team/CardPicker.h"
#include "net/GameServer.h"

// A place in the row of chosen cards.
class StarExpeditionSelectCard : public DeckSlot {
 public:
  CALLS(StarExpeditionSelectCard)

 private:
  void Draw() override;
  void Explain() override;
};

// Chooses the cards that a run may use, or the preset team that later runs can begin with. A run has been
// started before this opens, so leaving without a team resets it.
class StarExpeditionCreaTeam : public expedition::CardPicker {
 public:
  static constexpr std::string_view kPath = "GUI/StarExpedition/StarExpeditionCreaTeam";
  StarExpeditionCreaTeam() : CardPicker(expedition::kTeamListing) {}
  Task<> Init(Callback<> onCardsChanged, bool preset, decks::Ids presetCards);
  void OnEscape() override { OnGUICancel(); }

  void OnGetUserCards(const GameServer::Response& answer);
  void OnPreset();
  void OnClickUnequipAll() { Choose({}); }
  void OnGUIClickTagFilter();
  void OnClickCheck(bool lockedOnly);
  Task<> OnCardSave();
  Task<> OnGUICancel();
  CALLS(StarExpeditionCreaTeam, OnGetUserCards, OnPreset, OnClickUnequipAll, OnGUIClickTagFilter,
        OnClickCheck, OnCardSave, OnGUICancel)

  FIELD(Grid, m_selectedCardsLoop);
  FIELD(Template, m_objCardElement);
  FIELD(Label, m_card4starCount, m_card5starCount);
  FIELD(CheckBox, m_check);
  FIELD(Button, m_tagFilterBtn, m_btnSave);
  FIELD(Object, m_pobiPreSet);

 private:
  void Relist() override;
  void ShowListed();
  bool OnGUIClickCardEquip(const std::string& id, bool isEquip) override;
  void Choose(const decks::Ids& ids);  // in place of all that was chosen, as far as the limits allow
  void UpSelectedCardsLoopData();

  expedition::TeamChoice choice_;
  Callback<> m_funcOnCardsChanged;
  bool isPreset = false, loaded_ = false;
  decks::Ids preCardGroup;
};
