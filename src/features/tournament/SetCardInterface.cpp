/*
 * Lets the player pick seven cards from his pool, mark one as the prize and send the deck to the
 * server. Slots, list and prize all speak of cards by their key in the pool, and the pool turns a
 * key into a card id for display and for the form. Init has to fill the pool before it places a
 * deck, since the deck's ids are looked up there. Placing a whole deck refills the list to renew
 * its marks, while single changes go through the callback given in OnLoad. Where the player lands
 * after joining depends on the status in TournamentLogicData.
 */
#include "features/tournament/SetCardInterface.h"

#include "core/DebugLog.h"
#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "features/tournament/DealWindows.h"
#include "net/Ask.h"
#include "ui/kit/boxes/GeneralBoxes.h"
#include "ui/kit/navigation/OpenWindow.h"

using namespace tournament;

void SelectCard::Draw() {
  ShowCard(object().GetAbove<SelectCardSet>()->pool->GetUserCardInfo(id()), CardObject::Type::Small);
}

void SelectCardSet::Clear() {
  Open(kDeckSize);
  SetPrize({});
}

// Returns false when all slots are taken, and then nothing changes.
bool SelectCardSet::EquipCard(const std::string& key) {
  DeckSlot* slot = FreeSlot();
  if (slot)
    slot->Put(key);
  else
    DebugLog::LogWarning("UICardPlaceMain->EquipCard err....");
  return slot;
}

bool SelectCardSet::UnEquipCard(const std::string& key) {
  if (!Remove(key)) {
    DebugLog::LogWarning("UICardPlaceMain->UnEquipCard err....");
    return false;
  }
  // The prize leaves together with its card, because OnClickJoin relies on the prize being among
  // the placed cards.
  if (key == prize_) SetPrize({});
  return true;
}

// An empty key clears the prize. The test for isEquiped keeps an empty slot from being flagged,
// whatever its id.
void SelectCardSet::SetPrize(const std::string& key) {
  prize_ = key;
  for (SelectCard* slot : object().AllBelow<SelectCard>())
    slot->m_objSelectFlag = slot->isEquiped() && slot->id() == key;
}

void SetCardInterface::OnLoad(Navigation&) {
  m_slots->onClick = {this, &SetCardInterface::OnSlot};
  m_loop->onFinished = {this, [this] { m_details = m_loop->SelectCardObj() != nullptr; }};
  m_loop->Init([this](const std::string& key,
                      bool equip) { return equip ? m_slots->EquipCard(key) : m_slots->UnEquipCard(key); },
               {this, [this](bool show) { m_details = show; }}, m_slots->pool);
}

void SetCardInterface::Init(const std::string& pool, const std::string& deck) {
  for (const PoolEntry& card : ReadPool(pool)) m_slots->pool->AddCard(card.cardId, kCardLevel);
  decks::Ids cards;
  for (const PoolEntry& card : ReadPool(deck)) cards.push_back(card.cardId);
  const decks::Ids keys = m_slots->pool->GetUserCardIDs(cards);
  Place(keys);
  // The deck arrives with its prize card last. It is marked only if it really found a slot.
  if (!keys.empty() && m_slots->FindCard(keys.back())) m_slots->SetPrize(keys.back());
}

// Clear drops the prize as well, so callers set it after this and not before.
void SetCardInterface::Place(const decks::Ids& keys) {
  m_slots->Clear();
  for (const std::string& key : keys) m_slots->EquipCard(key);
  ReShowCardsRunes();
}

// Rebuilds the list after a change of order, filter or deck. Cards already in a slot are marked
// through FindCard, so the list agrees with the slots.
void SetCardInterface::ReShowCardsRunes() {
  CardsContainer& pool = *m_slots->pool;
  pool.SetCardsSortType(decks::OrderOf(sort_).key);
  decks::Ids keys = pool.GetUserCardIDs();
  std::erase_if(keys, [&](const std::string& key) { return !filter_(pool.GetUserCardInfo(key)); });
  if (!decks::OrderOf(sort_).fromStart) std::ranges::reverse(keys);
  // The details button stays off until the list reports through onFinished or its callback that
  // there is a card to show.
  m_details = false;
  m_loop->Fill(std::move(keys), true, [this](const std::string& key) { return m_slots->FindCard(key); });
  object().CallBelow("OnGUIStar", filter_.star);
  object().CallBelow("OnGUICardRace", filter_.race);
}

Task<> SetCardInterface::OnGUIClickSoft() {
  if (co_await decks::Rechoose(*this, decks::kCardSorts, sort_)) ReShowCardsRunes();
}

Task<> SetCardInterface::OnGUIClickStar() {
  if (co_await decks::Rechoose(*this, decks::kStars, filter_.star)) ReShowCardsRunes();
}

Task<> SetCardInterface::OnGUIClickRaceProperty() {
  if (co_await decks::Rechoose(*this, decks::kRacesWithoutGods, filter_.race)) ReShowCardsRunes();
}

void SetCardInterface::OnGUIClickDefDetails() {
  if (!m_loop->SelectCardObj()) return;
  CardRuneDetailsWindow::ShowUserCard(DealtCard(m_slots->pool->GetCardId(m_loop->centredId())),
                                      {.fromBaseCard = true});
}

// A press has two meanings: while the overlay is up it chooses the prize, otherwise it opens the
// card's details, where the card can be taken out.
Task<> SetCardInterface::OnSlot(std::string key) {
  using Pressed = CardRuneDetailsOptions::ButtonType;
  if (key.empty()) co_return;
  if (m_overlay) {
    m_slots->SetPrize(key);
    m_overlay = false;
    co_return;
  }
  const auto box = co_await CardRuneDetailsWindow::ShowUserCard(
      DealtCard(m_slots->pool->GetCardId(key)), {.btnUp = Pressed::Unequip, .btnDown = Pressed::Hide});
  // The handler runs when the box closes, after this task may have ended, so it holds its own copy
  // of the key. The mark in the list goes only if the slot was really emptied.
  box->onClosed = {this, [this, key](Pressed pressed) {
                     if (pressed == Pressed::Unequip && m_slots->UnEquipCard(key))
                       m_loop->SetMark(key, false);
                   }};
}

void SetCardInterface::OnClickSetPrize() {
  // The overlay comes up only over a full row, so the prize is chosen from seven placed cards.
  m_overlay = m_slots->full();
  if (!m_overlay) AlphaBox::Tell("cardFightNoFightCardTips");
}

void SetCardInterface::OnEscape() {
  if (!m_overlay) return UIWindow::OnEscape();
  m_overlay = false;  // the picked cards stay
}

// Replaces the whole pick with one drawn by chance. PickByPattern yields places in the pool and
// they are used directly as keys, so this relies on the pool numbering its cards from 0.
void SetCardInterface::OnClickRank() {
  const decks::Ids keys = PickByPattern(Random::Whole(0, kPatterns), m_slots->pool->UserCardsNum());
  Place(keys);
  // An empty pool yields no keys, and then there is nothing to draw a prize from.
  if (!keys.empty())
    m_slots->SetPrize(keys[static_cast<std::size_t>(Random::Whole(0, static_cast<int>(keys.size())))]);
}

// The next thing to do glows.
void SetCardInterface::Frame() {
  // Neither button glows while the overlay waits for a prize. With seven cards placed it is first
  // the prize button and, once a prize is set, the one for joining.
  const bool ready = m_slots->full() && !m_overlay;
  m_prizeEffect = ready && m_slots->prize().empty();
  m_joinEffect = ready && !m_slots->prize().empty();
}

Task<> SetCardInterface::OnClickJoin() {
  using Status = TournamentLogicData::Status;
  if (m_slots->prize().empty()) co_return co_await AlphaBox::Tell("cardFightChoiceRewardCardTips");
  if (!m_slots->full()) co_return co_await AlphaBox::Tell("cardFightNoFightCardTips");
  const CardsContainer& pool = *m_slots->pool;
  const std::string prize = pool.GetCardId(m_slots->prize());
  decks::Ids others = m_slots->Placed();
  // Takes out one card with the prize's id and leaves a second copy in: cards 5, 7, 7 with prize 7
  // send 5 and 7 as the others. The search must find something, which holds because a prize is
  // always a placed card.
  others.erase(std::ranges::find(others, prize, [&](const std::string& key) { return pool.GetCardId(key); }));
  TournamentLogicData& shared = TournamentLogicData::Instance();
  Form form{
      {"type", shared.kind->type}, {"OtherCardId", pool.GetCardIdsToString(others)}, {"PrizeCardId", prize}};
  const auto answer = co_await Act(this, "melee.php?do=SetCardGroup", std::move(form));
  // A lost answer is not a refusal, so only a real one lets the player leave the deck window
  // without a deck.
  shared.takesNoDeck = !answer && !ask::IsLost(answer);
  if (!answer) co_return;

  // With HasDeckView the deck window already lies beneath this one, so going back is enough. After
  // Applied there is none yet: it is opened here, and the new status makes the next pick simply
  // return to it.
  if (shared.status == Status::HasDeckView) {
    UISystem::Backward(this);
  } else if (shared.status == Status::Applied) {
    shared.status = Status::HasDeckView;
    UISystem::Backward(this);
    if (auto* view = OpenWindow(&TournamentCardGroupInterface::Init, UserData::Info()->UID(), false))
      view->SetHint();
  }
}
