#pragma once

#include "features/expedition/team/CardPicker.h"

// The plain way to choose a run's cards: up to forty of any kind. Only the testers' panel opens it.
class StarExpeditionCardsRunes : public expedition::CardPicker {
 public:
  static constexpr std::string_view kPath = "GUI/StarExpedition/StarExpeditionCardsRunes";
  static constexpr int maxCardsCount = 40;
  StarExpeditionCardsRunes() : CardPicker(expedition::kOptionsListing) {}
  Task<> Init(Callback<> onCardsChanged);
  void Frame() override;

  void OnClickUnequipAll();
  Task<> OnCardSave();
  CALLS(StarExpeditionCardsRunes, OnClickUnequipAll, OnCardSave)

  FIELD(Object, m_tsfSelectedCardsParent);
  FIELD(CardLoop, m_selectedCardsLoop);
  FIELD(Label, m_MaxCardsCount, m_CardsCount);

 private:
  void Relist() override;
  bool OnGUIClickCardEquip(const std::string& id, bool isEquip) override;
  CardRuneDetailsOptions detailsOptions() const override { return {}; }
  Task<> OnSelectedGUIClickCardEquip(std::string id);
  void ShowChosen();
  bool IsChosen(const std::string& id) const;

  decks::Ids selectCardID;
  Callback<> m_funcOnCardsChanged;
};
