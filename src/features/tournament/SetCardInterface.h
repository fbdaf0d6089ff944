#pragma once

#include "data/player/CardsContainer.h"
#include "features/decks/Offers.h"

// A slot of the pick. Its id is a place in the pool, so that two equal cards stay apart.
class SelectCard : public DeckSlot {
 public:
  CALLS(SelectCard)
  MARK(m_objSelectFlag);  // of the prize card

 private:
  void Draw() override;
};

class SelectCardSet : public DeckSlotRow {
 public:
  void Clear();
  bool EquipCard(const std::string& key);
  bool UnEquipCard(const std::string& key);
  bool FindCard(std::string_view key) const { return SlotOf(key); }
  using DeckSlotRow::Placed;
  void SetPrize(const std::string& key);  // empty: none
  const std::string& prize() const { return prize_; }
  CALLS(SelectCardSet)

  const std::shared_ptr<CardsContainer> pool = std::make_shared<CardsContainer>();

 private:
  std::string prize_;
};

// The entrant picks seven of the dealt cards, and one of those as his prize.
class SetCardInterface : public UIWindow {
 public:
  static constexpr std::string_view kPath = "GUI/Arena/Tournament/SetCardInterface";

  void OnLoad(Navigation& navigation) override;
  void OnEscape() override;
  void Init(const std::string& pool, const std::string& deck);  // the deck's last card is its prize
  void Frame() override;
  Task<> OnGUIClickSoft();
  Task<> OnGUIClickStar();
  Task<> OnGUIClickRaceProperty();
  void OnGUIClickDefDetails();
  void OnClickRank();  // picks at random
  void OnClickSetPrize();
  Task<> OnClickJoin();
  CALLS(SetCardInterface, OnGUIClickSoft, OnGUIClickStar, OnGUIClickRaceProperty, OnGUIClickDefDetails,
        OnClickRank, OnClickSetPrize, OnClickJoin)

  FIELD(SelectCardSet, m_slots);
  FIELD(CardLoop, m_loop);
  MARK(m_overlay);  // while the prize is chosen
  MARK(m_details, m_prizeEffect, m_joinEffect);

 private:
  void Place(const decks::Ids& keys);
  void ReShowCardsRunes();
  Task<> OnSlot(std::string key);

  UICardSortType sort_{};
  decks::CardFilter filter_;
};
