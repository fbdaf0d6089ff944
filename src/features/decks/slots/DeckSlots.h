#pragma once

#include "platform/widgets/Widgets.h"
#include "ui/kit/cards/CardObject.h"
#include "ui/kit/cards/RuneObject.h"
#include "ui/kit/details/CardRuneDetailsWindow.h"
#include "ui/kit/text/StringIDLabel.h"

namespace decks {
// Screens that are nearly square show slots and figures a little smaller.
float LayoutRatio();
}  // namespace decks

// A place for a card or a rune: locked, free or filled.
class DeckSlot : public Component {
 public:
  const std::string& id() const { return id_; }  // empty unless it is filled
  bool isEquiped() const { return !id_.empty(); }
  bool IsLock() const { return isLock; }
  int Pos = -1;  // in its row

  void setLock(bool lock);          // empties it either way
  void Put(const std::string& id);  // unlocks it; an empty id frees it
  void SetNextLevel(int level);     // that unlocks it

  void Created() override { setLock(true); }
  void OnClick();
  CALLS(DeckSlot, OnClick)

  FIELD(Object, m_objLock, m_objNormalFrame, m_transParent);
  OPTIONAL_FIELD(StringIDLabel, m_labelNextLevel);

 protected:
  virtual void Draw() {}
  virtual void Explain() {}  // a click on what it holds
  void ShowCard(const UserCardInfo& card, CardObject::Type size);
  void ShowRune(const UserRuneInfo& rune);
  // Opens the details; when their upper button is pressed, those above are told `operation` with the id.
  Task<> Offer(bool isCard, CardRuneDetailsOptions buttons, const char* operation);

 private:
  std::string id_;
  bool isLock = true;
  Ref<CardObject> cardObject;
  Ref<RuneObject> runeObject;
};

// A row of them. It keeps nothing but what its slots hold, and fits itself to the screen.
class DeckSlotRow : public Component {
 public:
  Callback<const std::string&> onClick;  // in place of the details; an empty slot has an empty id
  void ChangeLayout(float ratio);
  bool full() const { return !FreeSlot(); }

  void Created() override;
  void Frame() override;
  virtual void Redraw();  // what it holds may have grown
  Task<> OnGetUserCards();
  void OnGetUserRunes() { OnGetUserCards(); }
  CALLS(DeckSlotRow, OnGetUserCards, OnGetUserRunes)

  FIELDS(DeckSlot, m_slots);

 protected:
  void Open(int num);  // so many are free, the others locked
  DeckSlot* Slot(int index) const;
  DeckSlot* FreeSlot() const;
  DeckSlot* SlotOf(std::string_view id) const;
  std::vector<std::string> Placed() const;  // an id for each open slot, empty for a free one
  bool Remove(std::string_view id);

  int m_32MaxEquipNum = 0;

 private:
  int m_n32WidthRecord = 0;
};
