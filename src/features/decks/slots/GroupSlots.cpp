/*
 * Shows a deck that is looked at, and offers the way to its editor from the details of a card or
 * rune. A row is opened to a number of slots first, then filled one id at a time into the first
 * free slot. The card row and the rune row share the opening step and differ in their slot table
 * and in the seen level they hand to it.
 */
#include "features/decks/slots/GroupSlots.h"

#include "core/DebugLog.h"
#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "features/decks/lists/Owned.h"
#include "features/tutorial/Offers.h"
#include "ui/kit/effects/Effect.h"

using ButtonType = CardRuneDetailsOptions::ButtonType;

void UICardGroupElement::Draw() {
  // A card that cannot be found leaves the slot filled but without a picture.
  if (const UserCardInfo card = decks::PlacedCard(id())) ShowCard(card, CardObject::Type::Small);
}

void UICardGroupElement::Explain() {
  Offer(true,
        {.btnUp = ButtonType::ConfigureDeck, .btnDown = m_bShowLockBtn ? ButtonType::None : ButtonType::Hide},
        "OnGUIShowGroupSet");
}

void UIRuneGroupElement::Draw() {
  ShowRune(decks::PlacedRune(id()));
}

void UIRuneGroupElement::Explain() {
  GuideSystem::OnEvent(GuideEvent::ClickRune);
  Offer(false, {.btnUp = ButtonType::ConfigureDeck}, "OnGUIShowRunesSet");
}

void LevelledSlotRow::Open(int num, int nextLevel, int& seenLevel, int (*slotsAt)(int level)) {
  for (const Ref<DeckSlot>& slot : m_slots) {
    // Slots that are open and stay open are left alone, so their contents survive. Going from 3 to
    // 4 opens position 3, does not touch 0 to 2 and locks the rest again.
    if (slot->Pos >= num || slot->IsLock()) slot->setLock(slot->Pos >= num);
  }
  m_32MaxEquipNum = num;
  // Positions count from 0, so `num` is the first locked one; a fully open row has none. The label
  // is set after the loop because setLock hides it.
  if (DeckSlot* next = Slot(num)) next->SetNextLevel(nextLevel);

  const int level = UserData::Info()->Level();
  DeckSlot* last = Slot(std::min(num, static_cast<int>(m_slots.size())) - 1);
  // The level is recorded before the other tests, so a second call at the same level shows no
  // effect. With 9 seen, 10 reached, 3 slots at level 9 and `num` 4, the fourth slot sparkles; had
  // level 9 given 4 already, nothing would.
  if (std::exchange(seenLevel, level) >= level || !last || num == slotsAt(level - 1)) return;
  Effect::Create("fx_ui_unclock", {last, [last](Effect* effect) {
                                     if (!effect) return;
                                     effect->object().SetParent(&last->object());
                                     effect->object().SetPosition({});
                                   }});
}

void UICardMain::setMaxEquipNum(int num, int nextLevel) {
  // The seen level lives in UserData and not in the row, so a newly made row does not repeat the
  // effect.
  Open(num, nextLevel, UserData::Instance().m_n32TagLevel_Card, UserInfo::CardSlotThatLevel);
}

void UICardMain::EquipCard(const std::string& id) {
  if (DeckSlot* slot = FreeSlot()) return slot->Put(id);
  DebugLog::LogWarning("UICardMain->EquipRune err...." + id);
}

void UICardMain::UnEquipCard(const std::string& id) {
  if (!Remove(id)) DebugLog::LogError("UICardMain->UnEquipCard err...." + id);
}

void UIRuneMain::setMaxEquipNum(int num, int nextLevel) {
  Open(num, nextLevel, UserData::Instance().m_n32TagLevel_Rune, UserInfo::RuneSlotThatLevel);
}

void UIRuneMain::EquipRune(const std::string& id) {
  if (DeckSlot* slot = FreeSlot()) slot->Put(id);
}

void UIRuneMain::UnEquipRune(const std::string& id) {
  if (!Remove(id)) DebugLog::LogWarning("UIRuneMain->UnEquipRune err...." + id);
}
