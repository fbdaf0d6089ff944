/*
 * Keeps the slots and the carousel in step while a deck is edited. One carousel serves cards and
 * runes, and m_bIsEditCards tells which of them its ids are, so the flag and the contents have to
 * change together. Taps in the carousel and in the slots meet in OnGUIClickCardEquip and
 * OnGUIClickRuneEquip, whose result tells whether the change was made. The wheels write their
 * choice into a sort or filter field, then leave the refill to the derived ReShowCardsRunes.
 */
#include "features/decks/editor/DeckEditor.h"

#include "ui/kit/boxes/GeneralBoxes.h"

void DeckEditor::OnLoad(Navigation& navigation) {
  navigation.startLoading = true;
  m_parentCardLoop->onFinished = {this, &DeckEditor::OnDragFinished};
  m_parentCardLoop->Init(
      [this](const std::string& id, bool isEquip) {
        // The flag is read at each tap, not at Init, so one handler serves both tabs.
        return m_bIsEditCards ? OnGUIClickCardEquip(id, isEquip) : OnGUIClickRuneEquip(id, isEquip);
      },
      {this, &DeckEditor::OnGUISeeDetails});
}

// The slots

// A tap beside the middle may only mean to see the card or rune.
static bool Refuse(const CardLoop& loop, const std::string& id) {
  if (loop.centredId() == id) AlphaBox::Tell("decks.full");
  return false;
}

bool DeckEditor::OnGUIClickCardEquip(const std::string& id, bool isEquip) {
  if (isEquip && m_UICardPlaceMain->full()) return Refuse(*m_parentCardLoop, id);
  const bool done = isEquip ? m_UICardPlaceMain->EquipCard(id) : m_UICardPlaceMain->UnEquipCard(id);
  // The label counts the centred card, which need not be the one just tapped. A card can also
  // leave its slot while runes are listed, and the label must then stay untouched.
  if (!m_parentCardLoop->centredId().empty() && m_bIsEditCards)
    m_lavelEquipNum->text = m_UICardPlaceMain->Copies(m_parentCardLoop->centredId());
  return done;
}

bool DeckEditor::OnGUIClickRuneEquip(const std::string& id, bool isEquip) {
  // With full slots a rune still passes if one of its kind is placed; EquipRune then decides what
  // becomes of it.
  if (isEquip && m_UIRunePlaceMain->full() && !m_UIRunePlaceMain->HasKindOf(id))
    return Refuse(*m_parentCardLoop, id);
  return isEquip ? m_UIRunePlaceMain->EquipRune(id) : m_UIRunePlaceMain->UnEquipRune(id);
}

void DeckEditor::OnGUIUnEquipCard(const std::string& id) {
  // The mark is cleared only while the carousel lists cards; otherwise its ids are rune ids, and a
  // card id has no business there.
  if (OnGUIClickCardEquip(id, false) && m_bIsEditCards) m_parentCardLoop->SetMark(id, false);
}

void DeckEditor::OnGUIUnEquipRune(const std::string& id) {
  if (OnGUIClickRuneEquip(id, false) && !m_bIsEditCards) m_parentCardLoop->SetMark(id, false);
}

void DeckEditor::OnClickUnequipAll() {
  for (const std::string& id : m_UICardPlaceMain->GetEquipCards()) {
    // An empty id is an empty slot. Going through the single-item method clears the marks too and
    // respects an overridden OnGUIClickCardEquip.
    if (!id.empty()) OnGUIUnEquipCard(id);
  }
  for (const std::string& id : m_UIRunePlaceMain->GetEquipRunes()) {
    if (!id.empty()) OnGUIUnEquipRune(id);
  }
}

// The carousel

void DeckEditor::ChooseTab(bool cards) {
  m_bIsEditCards = cards;
  m_EidtorCardBtn->background()->sprite = cards ? "tabSelected" : "tab";
  m_EidtorRunesdBtn->background()->sprite = cards ? "tab" : "tabSelected";
  // Ids of the former tab must not stay under the new flag, or a tap would treat a card as a rune.
  m_parentCardLoop->Clear();
  OnGUISeeDetails(false);
}

void DeckEditor::OnGUISeeDetails(bool bShow) {
  m_objCardSeeDetails->Show(bShow);
  // Only hiding is passed on to the count; OnDragFinished decides whether it appears, since it
  // depends on the text.
  if (!bShow) m_lavelEquipNum->object().parent()->Hide();
}

void DeckEditor::OnDragFinished() {
  const std::string id = m_parentCardLoop->centredId();
  if (id.empty()) return;
  OnGUISeeDetails(true);
  // Runes give an empty text, which hides the box around the label on the next line.
  m_lavelEquipNum->text = m_bIsEditCards ? m_UICardPlaceMain->Copies(id) : "";
  m_lavelEquipNum->object().parent()->Show(!m_lavelEquipNum->text->empty());
}

decks::Ids DeckEditor::ListCards(const decks::CardFilter& filter) const {
  return decks::ListCards(m_eUICardSortType, filter);
}

void DeckEditor::setUserCardsLoop(const decks::CardFilter& filter) {
  // Keeps the filter actually used, with any search or camps in it, so that ShowNews can repeat
  // the same list.
  listed_ = filter;
  OnGUISeeDetails(false);
  const decks::Ids placed = m_UICardPlaceMain->GetEquipCards();
  m_parentCardLoop->Fill(ListCards(filter), true,
                         [&](const std::string& id) { return std::ranges::count(placed, id) > 0; });
  object().CallBelow("OnGUIStar", filter.star, Object::Receiver::Needed);
  object().CallBelow("OnGUICardRace", filter.race, Object::Receiver::Needed);
}

void DeckEditor::setUserRunesLoop() {
  OnGUISeeDetails(false);
  m_parentCardLoop->Fill(decks::ListRunes(m_eUIRuneSortType, runeFilter_), false,
                         [&](const std::string& id) { return m_UIRunePlaceMain->FindRune(id); });
  object().CallBelow("OnGUIStar", runeFilter_.star, Object::Receiver::Needed);
  object().CallBelow("OnGUIRuneProperty", runeFilter_.property, Object::Receiver::Needed);
}

void DeckEditor::ShowNews() {
  m_parentCardLoop->InPlace([this] { m_bIsEditCards ? setUserCardsLoop(listed_) : setUserRunesLoop(); });
}

Task<> DeckEditor::OnGUIClickSoft() {
  // The wheel writes into the sort field itself; a false result leaves the carousel alone.
  if (co_await (m_bIsEditCards ? decks::Rechoose(*this, decks::kCardSorts, m_eUICardSortType)
                               : decks::Rechoose(*this, decks::kRuneSorts, m_eUIRuneSortType)))
    ReShowCardsRunes();
}

Task<> DeckEditor::OnGUIClickStar() {
  // The reference is bound before the wait, so the choice lands in the filter of the tab where the
  // wheel was opened.
  UIStar& star = m_bIsEditCards ? cardFilter_.star : runeFilter_.star;
  if (co_await decks::Rechoose(*this, decks::kStars, star)) ReShowCardsRunes();
}

Task<> DeckEditor::OnGUIClickRaceProperty() {
  if (co_await (m_bIsEditCards ? decks::Rechoose(*this, races_, cardFilter_.race)
                               : decks::Rechoose(*this, decks::kProperties, runeFilter_.property)))
    ReShowCardsRunes();
}
