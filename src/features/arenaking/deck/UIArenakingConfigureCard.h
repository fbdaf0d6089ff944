#pragma once

#include "features/arenaking/ModeWindow.h"
#include "features/arenaking/UIArenakingEnterGame.h"
#include "features/decks/Offers.h"
#include "ui/kit/effects/Effect.h"

// The editor of an arena king's deck: ten cards of the pool and four of the season's runes. It shows cost and
// copies and refuses neither; the server judges the deck when it is saved.
class UIArenakingConfigureCard : public DeckEditor, public arenaking::ModeWindow {
 public:
  static constexpr std::string_view kPath = "GUI/Arenaking/ArenakingConfigureCard";

  void OnLoad(Navigation& navigation) override;
  Task<> Init(bool editCards, std::string deckId, bool fromHall);  // no id: a new deck
  void UpdateEffect();  // the skill button glows for a card that has chosen none

  void OnGUIGetUserCards() { ShowTab(true); }
  void OnGUIGetUserRunes() { ShowTab(false); }
  void OnGUIClickDefDetails();
  void OnGUIClickSetSkill();
  Task<> NetSSetCardGroup();
  void LoadAnew() { UIArenakingEnterGame::EnterAnew(); }
  CALLS(UIArenakingConfigureCard, OnGUIGetUserCards, OnGUIGetUserRunes, OnGUIClickDefDetails,
        OnGUIClickSetSkill, NetSSetCardGroup, LoadAnew)

  FIELD(Object, m_objCardSetSkill);

 private:
  void setEquipCardsRunes();
  void EquipAllCard();
  void ShowTab(bool cards);
  void ReShowCardsRunes() override;
  decks::Ids ListCards(const decks::CardFilter& filter) const override;
  void OnGUISeeDetails(bool show) override;
  void onGUIClickPlacementCard(const std::string& id);
  void onGUIClickPlacementRune(const std::string& id);
  void OnGUIEditSkill(const std::string& id);
  UserCardInfo CentredCard() const;

  std::string m_strNowGroupId;
  Ref<Effect> m_objEffect;
};
