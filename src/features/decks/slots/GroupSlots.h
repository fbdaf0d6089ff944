#pragma once

#include "features/decks/slots/DeckSlots.h"

// The rows of a deck that is looked at, "GUI/CardGroup/Parts/DeckCards" and "DeckRunes". Their details lead
// to the editor: the window is told "OnGUIShowGroupSet" or "OnGUIShowRunesSet".

class UICardGroupElement : public DeckSlot {
 public:
  void setCardID(const std::string& id) { Put(id); }
  CALLS(UICardGroupElement)

  SETTING(bool, m_bShowLockBtn, true);  // in its details

 private:
  void Draw() override;
  void Explain() override;
};

class UIRuneGroupElement : public DeckSlot {
 public:
  void setRuneID(const std::string& id) { Put(id); }
  CALLS(UIRuneGroupElement)

 private:
  void Draw() override;
  void Explain() override;
};

// The first locked slot names its level, and the one that the player's last level has opened sparkles, once.
class LevelledSlotRow : public DeckSlotRow {
 protected:
  void Open(int num, int nextLevel, int& seenLevel, int (*slotsAt)(int level));
};

class UICardMain : public LevelledSlotRow {
 public:
  void cleanEquipCards() { DeckSlotRow::Open(0); }
  void setMaxEquipNum(int num, int nextLevel);
  void EquipCard(const std::string& id);
  void UnEquipCard(const std::string& id);
  CALLS(UICardMain)
};

class UIRuneMain : public LevelledSlotRow {
 public:
  void cleanEquipRunes() { DeckSlotRow::Open(0); }
  void setMaxEquipNum(int num, int nextLevel);
  void EquipRune(const std::string& id);
  void UnEquipRune(const std::string& id);
  CALLS(UIRuneMain)
};
