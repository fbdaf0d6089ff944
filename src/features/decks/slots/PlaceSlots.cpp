/*
 * Holds the deck that is being edited. Equipping and unequipping answer whether the row has
 * changed, so the caller can keep its own lists in step. The card row adds up its cost from the
 * slots after a change and shows it against the limit, while the rune row turns away a second rune
 * of a kind. A click on a filled slot asks the window above to take the item out; the slot does
 * not empty itself.
 */
#include "features/decks/slots/PlaceSlots.h"

#include <algorithm>

#include "core/DebugLog.h"
#include "data/player/UserData.h"
#include "data/static/CardData.h"
#include "features/decks/lists/Owned.h"
#include "platform/look/Look.h"
#include "ui/kit/boxes/GeneralBoxes.h"

using ButtonType = CardRuneDetailsOptions::ButtonType;

void UICardPlaceElement::Draw() {
  const UserCardInfo card = decks::PlacedCard(id());
  // Set before the check, so that the cost of the card that was here before is not kept when the
  // new one is missing.
  m_n32Cost = card.DeckCost();
  if (!card) return DebugLog::LogError("usercardInfo == null---: " + id());
  ShowCard(card, CardObject::Type::Head);
}

void UICardPlaceElement::Explain() {
  if (decks::OwnedCard(id())) Offer(true, {.btnUp = ButtonType::Unequip}, "OnGUIUnEquipCard");
}

void UIRunePlaceElement::Draw() {
  ShowRune(decks::PlacedRune(id()));
}

void UIRunePlaceElement::Explain() {
  if (decks::OwnedRune(id())) Offer(false, {.btnUp = ButtonType::Unequip}, "OnGUIUnEquipRune");
}

void UICardPlaceMain::Init(int nCost) {
  // The limit has to be stored first, because setMaxEquipNum already shows it.
  m_n32AllCost = nCost;
  setMaxEquipNum(0);
}

void UICardPlaceMain::setMaxEquipNum(int num) {
  Open(num);
  RefreshCostDisplay();
}

// Fails when the row is full or the card is not owned. A caller that limits copies has to count
// them before this call, as DevilSetCardRune does.
bool UICardPlaceMain::EquipCard(const std::string& id) {
  DeckSlot* slot = FreeSlot();
  if (!slot || !UserData::Cards() || !decks::OwnedCard(id)) {
    DebugLog::LogWarning("UICardPlaceMain->EquipCard err.... " + id);
    return false;
  }
  slot->Put(id);
  RefreshCostDisplay();
  return true;
}

bool UICardPlaceMain::UnEquipCard(const std::string& id) {
  if (!Remove(id)) {
    DebugLog::LogWarning("UICardPlaceMain->UnEquipCard err....");
    return false;
  }
  RefreshCostDisplay();
  return true;
}

// Counts by the id in the card table, so two separately owned cards of one kind make 2. Free slots
// are skipped before the lookup.
int UICardPlaceMain::getSameCardNum(std::string_view cardId) const {
  return static_cast<int>(std::ranges::count_if(Placed(), [&](const std::string& id) {
    return !id.empty() && decks::OwnedCard(id).CardId() == cardId;
  }));
}

// Takes the id of an owned card, not of the table. With a limit of 2 and one copy placed it gives
// "1/2"; with a limit of 3 it gives an empty text.
std::string UICardPlaceMain::Copies(std::string_view id) const {
  const CardData* card = decks::OwnedCard(id).BaseCard();
  if (!card || (card->MaxInDeck() != 1 && card->MaxInDeck() != 2)) return {};
  return fmt::format("{}/{}", getSameCardNum(card->CardId()), card->MaxInDeck());
}

int UICardPlaceMain::NowCost() const {
  int cost = 0;
  // The cast throws for a slot of another type, so the row may hold nothing but
  // UICardPlaceElement. A free slot counts 0, whatever cost it remembers.
  for (const Ref<DeckSlot>& slot : m_slots) cost += dynamic_cast<const UICardPlaceElement&>(*slot).CardCost();
  return cost;
}

void UICardPlaceMain::Redraw() {
  DeckSlotRow::Redraw();
  // Cards that were drawn again may have a new cost.
  RefreshCostDisplay();
}

void UICardPlaceMain::RefreshCostDisplay() {
  const int cost = NowCost();
  // Reaching the limit exactly is still allowed: 50 of 50 stays white, 51 turns red.
  const bool over = cost > m_n32AllCost;
  if (m_uilabNowCost) {
    m_uilabNowCost->text = cost;
    m_uilabNowCost->color = over ? Look::kBad : Color{1, 1, 1, 1};
  }
  if (!m_uilabAllCost) return;
  // Both fields may name the same label; the joined text then replaces the number written above. A
  // cost of 52 with a limit of 50 gives "[ff0000]52[-][ffffff]/50[-]".
  if (m_uilabNowCost && m_uilabNowCost.get() != m_uilabAllCost.get())
    m_uilabAllCost->text = m_n32AllCost;
  else
    m_uilabAllCost->text =
        fmt::format("[{}]{}[-][ffffff]/{}[-]", over ? "ff0000" : "ffffff", cost, m_n32AllCost);
}

bool UIRunePlaceMain::EquipRune(const std::string& id) {
  DebugLog::Log("UIRunePlaceMain->EquipRune: " + id);
  if (!UserData::Runes() || !decks::OwnedRune(id)) return false;
  // Tested before the free slot, so the player hears of a duplicate even when the row is full.
  if (HasKindOf(id)) {
    AlphaBox::Tell("相同符文");
    return false;
  }
  DeckSlot* slot = FreeSlot();
  if (slot) slot->Put(id);
  return slot;
}

bool UIRunePlaceMain::HasKindOf(std::string_view id) const {
  // The kind is looked up once, for the capture. The rune itself also counts if it is already
  // placed.
  return std::ranges::any_of(Placed(), [kind = decks::OwnedRune(id).RuneId()](const std::string& placed) {
    return !placed.empty() && decks::OwnedRune(placed).RuneId() == kind;
  });
}

bool UIRunePlaceMain::UnEquipRune(const std::string& id) {
  DebugLog::Log("UIRunePlaceMain->UnEquipRune: " + id);
  if (Remove(id)) return true;
  DebugLog::LogWarning("UIRunePlaceMain->UnEquipRune err....");
  return false;
}
