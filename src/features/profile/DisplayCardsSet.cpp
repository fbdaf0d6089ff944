/*
 * Lets the player fill the showcase from a loop of cards and saves the choice. The slots hold the
 * state: the marks in the loop and the text for the server are both worked out from them. A click
 * in the loop changes a slot through OnGUIClickCardEquip, while OnGUIUnEquipCard must also take
 * the mark off in the loop. Init records the choice once the slots are filled, and saving compares
 * against that record.
 */
#include "features/profile/DisplayCardsSet.h"

#include "core/DebugLog.h"
#include "data/player/UserData.h"
#include "net/Ask.h"
#include "ui/framework/UISystem.h"

void DisplayCardsSet::OnLoad(Navigation& navigation) {
  navigation.startLoading = navigation.transparent = true;
  m_parentCardLoop->Init(
      [this](const std::string& id, bool isEquip) { return OnGUIClickCardEquip(id, isEquip); },
      {this, [this](bool show) { m_objCardSeeDetails->Show(show); }});
  m_parentCardLoop->onFinished = {this,
                                  [this] { m_objCardSeeDetails->Show(m_parentCardLoop->SelectCardObj()); }};
}

Task<> DisplayCardsSet::Init(Json boxes) {
  // The cards have to be there first, since a slot looks up its id among them.
  if (!co_await UserData::RequestUserCards(Asker::Player))
    co_return UISystem::OnWindowLoadFailedAndBackward(this);
  int index = 0;
  for (const Ref<DisplayCardItem>& slot : m_selectedCards) {
    // Boxes and slots are matched by position alone.
    const Json box = boxes[index++];
    slot->Init(box);
    if (const Json card = box["Cards"][0]) slot->SetCard(card["UserCardId"].text());
  }
  // Read back from the slots and not from boxes: a card that is gone already counts as "0" here,
  // so it does not look like a change by the player.
  m_strCardsRecord = Chosen();
  UISystem::OnLoadOK(this);
  ReShowCardsRunes();
}

void DisplayCardsSet::ReShowCardsRunes() {
  m_objCardSeeDetails->Hide();
  // The last argument marks the cards that already sit in a slot.
  m_parentCardLoop->Fill(decks::ListCards(m_eUICardSortType, filter_), true,
                         [this](const std::string& id) { return SlotOf(id) != nullptr; });
  object().CallBelow("OnGUIStar", filter_.star);
  object().CallBelow("OnGUICardRace", filter_.race);
}

Task<> DisplayCardsSet::OnGUIClickSoft() {
  if (co_await decks::Rechoose(*this, decks::kCardSorts, m_eUICardSortType)) ReShowCardsRunes();
}
Task<> DisplayCardsSet::OnGUIClickStar() {
  if (co_await decks::Rechoose(*this, decks::kStars, filter_.star)) ReShowCardsRunes();
}
Task<> DisplayCardsSet::OnGUIClickRaceProperty() {
  if (co_await decks::Rechoose(*this, decks::kRaces, filter_.race)) ReShowCardsRunes();
}

void DisplayCardsSet::OnGUIClickDefDetails() {
  if (!m_parentCardLoop->ShowDetails()) DebugLog::LogWarning("cannot find card data...");
}

// Needs a real id: an empty one would match the first slot without a card.
DisplayCardItem* DisplayCardsSet::SlotOf(std::string_view userCardId) const {
  for (const Ref<DisplayCardItem>& slot : m_selectedCards) {
    if (slot->UserCardID() == userCardId) return slot.get();
  }
  return nullptr;
}

// Equipping takes the first slot that is neither locked nor filled: with slot 0 filled and slot 1
// locked, the card goes to slot 2. False means that no slot was free or, when unequipping, that no
// slot had the card.
bool DisplayCardsSet::OnGUIClickCardEquip(const std::string& userCardId, bool isEquip) {
  if (!isEquip) {
    DisplayCardItem* slot = SlotOf(userCardId);
    if (slot) slot->Clear();
    return slot;
  }
  for (const Ref<DisplayCardItem>& slot : m_selectedCards) {
    if (slot->IsLock() || !slot->UserCardID().empty()) continue;
    slot->SetCard(userCardId);
    return true;
  }
  return false;
}
void DisplayCardsSet::OnGUIUnEquipCard(const std::string& userCardId) {
  if (OnGUIClickCardEquip(userCardId, false)) m_parentCardLoop->SetMark(userCardId, false);
}
void DisplayCardsSet::OnClickUnequipAll() {
  for (const Ref<DisplayCardItem>& slot : m_selectedCards) {
    // The id must be a copy, because UserCardID returns a reference to the string that Clear
    // empties, and SetMark needs the id after that.
    if (const std::string id = slot->UserCardID(); !id.empty()) OnGUIUnEquipCard(id);
  }
}

std::string DisplayCardsSet::Chosen() const {
  std::string all;
  for (const Ref<DisplayCardItem>& slot : m_selectedCards) all += slot->Upload();
  return all;
}

Task<> DisplayCardsSet::OnClickSave() {
  std::string chosen = Chosen();
  if (chosen != m_strCardsRecord) {
    // "5_901|6_0|" is sent as "5_901|6_0". The text can't be empty here: which boxes report at all
    // is fixed by Init, so an empty choice would equal the record.
    chosen.pop_back();  // the last "|"
    if (!co_await Act(this, "peruser.php?do=SelectCard", {{"Id_Str", chosen}})) co_return;
  }
  UISystem::Backward(this);
}
