#pragma once

#include "features/decks/slots/DeckSlots.h"

// The rows of an editor, "GUI/CardGroup/Parts/CardPlaces" and "RunePlaces". When the player takes something
// out by its details, the window is told "OnGUIUnEquipCard" or "OnGUIUnEquipRune" with the id, and does it.

class UICardPlaceElement : public DeckSlot {
 public:
  void setCardID(const std::string& id) { Put(id); }
  int CardCost() const { return isEquiped() ? m_n32Cost : 0; }
  CALLS(UICardPlaceElement)

 private:
  void Draw() override;
  void Explain() override;

  int m_n32Cost = 0;
};

class UIRunePlaceElement : public DeckSlot {
 public:
  void setRuneID(const std::string& id) { Put(id); }
  CALLS(UIRunePlaceElement)

 private:
  void Draw() override;
  void Explain() override;
};

// It shows what its cards cost, in red above the limit, and refuses neither that nor copies.
class UICardPlaceMain : public DeckSlotRow {
 public:
  void Init(int nCost);          // the limit; all are locked
  void setMaxEquipNum(int num);  // all are empty
  bool EquipCard(const std::string& id);
  bool UnEquipCard(const std::string& id);
  bool FindCard(std::string_view id) const { return SlotOf(id); }
  std::vector<std::string> GetEquipCards() const { return Placed(); }
  int getSameCardNum(std::string_view cardId) const;  // copies of a card of the table
  std::string Copies(std::string_view id) const;      // "1/2"; empty for a card that is not so rare
  int NowCost() const;
  int AllCost() const { return m_n32AllCost; }
  void Redraw() override;
  CALLS(UICardPlaceMain)

  OPTIONAL_FIELD(Label, m_uilabNowCost, m_uilabAllCost);  // the second shows both when it is alone

 private:
  void RefreshCostDisplay();

  int m_n32AllCost = 0;
};

// It takes one rune of a kind.
class UIRunePlaceMain : public DeckSlotRow {
 public:
  void Init() { Open(0); }
  void setMaxEquipNum(int num) { Open(num); }
  bool EquipRune(const std::string& id);  // tells of a second one, but not that the row is full
  bool UnEquipRune(const std::string& id);
  bool HasKindOf(std::string_view id) const;
  bool FindRune(std::string_view id) const { return SlotOf(id); }
  std::vector<std::string> GetEquipRunes() const { return Placed(); }
  CALLS(UIRunePlaceMain)
};
