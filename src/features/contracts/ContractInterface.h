#pragma once

#include "features/decks/Offers.h"

class ContractElement;

// A deck with its contract cards, and the way to their editor:
//
//   OpenWindow(&ContractInterface::Edit, DeckSource::Special(DeckSource::kRankSeason, kind, ...));
class ContractInterface : public UIWindow {
 public:
  static constexpr std::string_view kPath = "GUI/CardGroup/ContractInterface";

  void OnLoad(Navigation& navigation) override;
  void OnRefresh(Navigation& navigation) override { setEquipCardsRunes(); }
  void Edit(const DeckSource& deck);

  void SetContract();
  void OnGUIShowGroupSet() { SetContract(); }
  Task<> OnGUIShowCardGroupChg();
  void GuideFinish_SettingCard(bool complete) { UICardsRunesSet::GuideFinish_SettingCard(complete); }
  void LoadAnew() { setEquipCardsRunes(); }
  CALLS(ContractInterface, Edit, GuideFinish_SettingCard, SetContract, OnGUIShowGroupSet,
        OnGUIShowCardGroupChg, LoadAnew)

  FIELD(UICardPlaceMain, m_UICardPlaceMain);
  FIELD(UIRunePlaceMain, m_UIRunePlaceMain);
  FIELDS(ContractElement, m_UContractElements);
  FIELD(Object, m_BtnSwitchCardGroup);
  FIELD(Label, m_labDeck);

 private:
  Task<> RequestUserCards();
  void setEquipCardsRunes();
  DeckSource Relayed(const std::string& cardIds);
  void SetRankSeasionContractCardsCallback(const std::string& cardIds, const std::string& runeIds,
                                           Callback<> call);

  DeckSource deck_;    // that is shown
  DeckSource opener_;  // as it was handed over; it saves a special one
};
