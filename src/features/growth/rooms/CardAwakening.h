#pragma once

#include "features/growth/rooms/PairPanel.h"

// Awakens a card by a copy that is as far awake; one of its skills changes. It fills the window
// "GUI/StrengthenRoom/CardAwakening".
class CardAwakening : public PairPanel {
 public:
  void init() override;

  Task<> OnClickSelectCard();
  Task<> OnButtonPreview();
  Task<> OnButtonAwaken();
  void OnClickRule();
  CALLS(CardAwakening, OnClickSelectCard, OnButtonPreview, OnButtonAwaken, OnClickRule)

 private:
  bool OnCanShow_Material(const UserCardInfo& card) const override;
  bool KeepsTarget(const UserCardInfo& card) const override;
  bool KeepsMaterial(const UserCardInfo& card) const override;
  Task<bool> AskCards();

  Json cardId_list;  // its keys are the cards that can awaken
};
