/*
 * Locks, fills and empties the places of a deck and searches rows of them. A slot is described by
 * an id and a lock flag, and both change through setLock and Put, so a locked slot holds no id. A
 * row keeps no list of ids: it answers by walking its slots in their field order. Derived slots
 * decide in Draw and Explain what an id looks like and what a click on it does.
 */
#include "features/decks/slots/DeckSlots.h"

#include "core/DebugLog.h"
#include "core/Once.h"
#include "platform/drawing/Screen.h"
#include "ui/framework/OnTop.h"

float decks::LayoutRatio() {
  // Height is compared with width: 1024x768 gives 0.75, so 0.9, while 1920x1080 gives 0.5625, so
  // 1.
  constexpr double kSquarish = 0.59375;
  return Screen::pixelHeight() > kSquarish * Screen::pixelWidth() ? 0.9f : 1.f;
}

// Hides what was drawn but keeps the card or rune object, which the next ShowCard or ShowRune
// fills again. The level label is hidden too, so SetNextLevel has to come after this.
void DeckSlot::setLock(bool lock) {
  isLock = lock;
  id_.clear();
  m_objLock->Show(lock);
  m_objNormalFrame->Show(!lock);
  m_transParent->Hide();
  if (m_labelNextLevel) m_labelNextLevel->object().Hide();
}

// setLock clears id_ before `id` is read, so a reference to the slot's own id would arrive empty.
// Pass a copy, as Redraw does.
void DeckSlot::Put(const std::string& id) {
  setLock(false);
  id_ = id;
  if (isEquiped()) Draw();
}

void DeckSlot::SetNextLevel(int level) {
  if (!m_labelNextLevel) return;
  m_labelNextLevel->object().Show();
  m_labelNextLevel->Format({std::to_string(level)});
}

void DeckSlot::ShowCard(const UserCardInfo& card, CardObject::Type size) {
  m_transParent->Show();
  // The object is made once, so `size` counts at the first card and is ignored afterwards.
  if (!cardObject) {
    cardObject = CardObject::Create(size, m_transParent.get());
    if (cardObject->touch) cardObject->touch->Enable(false);
  }
  cardObject->Init(card);
}

void DeckSlot::ShowRune(const UserRuneInfo& rune) {
  // The slot keeps its id here and still counts as filled, but Put has already hidden the
  // picture's parent.
  if (!rune) return DebugLog::LogError("userruneInfo == null---: " + id_);
  m_transParent->Show();
  if (!runeObject) runeObject = RuneObject::Create(RuneObject::Type::Head, m_transParent.get());
  runeObject->Init(rune);
}

// A listener on the row comes before the details and hears of free and locked slots too. It gets a
// copy of the id, which stays whole if the listener empties this slot.
void DeckSlot::OnClick() {
  const auto* row = object().GetAbove<DeckSlotRow>();
  if (row && row->onClick)
    row->onClick(std::string(id_));
  else if (isEquiped())
    Explain();
}

// The id is copied before the wait, since the slot may hold something else by the time the button
// is pressed. `operation` is kept as a bare pointer, so pass a literal.
Task<> DeckSlot::Offer(bool isCard, CardRuneDetailsOptions buttons, const char* operation) {
  const std::string id = id_;
  auto opening = isCard ? CardRuneDetailsWindow::ShowUserCard(id, buttons)
                        : CardRuneDetailsWindow::ShowUserRune(id, buttons);
  const auto box = co_await opening;
  box->onClosed = {this, [=, this](CardRuneDetailsOptions::ButtonType pressed) {
                     if (pressed == buttons.btnUp)
                       object().CallAbove(operation, id, Object::Receiver::Needed);
                   }};
}

void DeckSlotRow::Created() {
  int index = 0;
  for (const Ref<DeckSlot>& slot : m_slots) slot->Pos = index++;
}

void DeckSlotRow::Frame() {
  // The record starts at 0, so the first frame sets the scale; later frames do so when the width
  // has changed.
  if (std::exchange(m_n32WidthRecord, Screen::pixelWidth()) != Screen::pixelWidth())
    ChangeLayout(decks::LayoutRatio());
}

void DeckSlotRow::ChangeLayout(float ratio) {
  for (const Ref<DeckSlot>& slot : m_slots) slot->object().SetScale({ratio, ratio, 1});
}

// The window above may be of a mode with cards of its own, or this one.
Task<> DeckSlotRow::OnGetUserCards() {
  Once once(this, "redraw");
  co_await OnTop(this);
  Redraw();
}

void DeckSlotRow::Redraw() {
  for (const Ref<DeckSlot>& slot : m_slots) {
    // Putting the same id again makes Draw look the card or rune up anew.
    if (slot->isEquiped()) slot->Put(std::string(slot->id()));
  }
}

// Empties the whole row. The open slots are counted, not taken from `num`: with 5 slots, Open(3)
// locks positions 3 and 4, and Open(8) gives a maximum of 5.
void DeckSlotRow::Open(int num) {
  m_32MaxEquipNum = 0;
  for (const Ref<DeckSlot>& slot : m_slots) {
    slot->setLock(slot->Pos >= num);
    if (!slot->IsLock()) ++m_32MaxEquipNum;
  }
}

DeckSlot* DeckSlotRow::Slot(int index) const {
  for (const Ref<DeckSlot>& slot : m_slots) {
    if (slot->Pos == index) return slot.get();
  }
  return nullptr;
}

// The first gap in field order, so a place freed in the middle is filled before those behind it.
DeckSlot* DeckSlotRow::FreeSlot() const {
  for (const Ref<DeckSlot>& slot : m_slots) {
    if (!slot->IsLock() && !slot->isEquiped()) return slot.get();
  }
  return nullptr;
}

DeckSlot* DeckSlotRow::SlotOf(std::string_view id) const {
  for (const Ref<DeckSlot>& slot : m_slots) {
    if (slot->isEquiped() && slot->id() == id) return slot.get();
  }
  return nullptr;
}

// Gaps are kept, so an index here is a position: three open slots with the middle one free give
// "a", "", "c".
std::vector<std::string> DeckSlotRow::Placed() const {
  std::vector<std::string> ids;
  for (const Ref<DeckSlot>& slot : m_slots) {
    if (slot->Pos < m_32MaxEquipNum) ids.push_back(slot->id());
  }
  return ids;
}

bool DeckSlotRow::Remove(std::string_view id) {
  DeckSlot* slot = SlotOf(id);
  // The slot stays open, and those behind it do not move up.
  if (slot) slot->Put({});
  return slot;
}
