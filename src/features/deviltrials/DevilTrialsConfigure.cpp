/*
 * Shows the player's teams for the devil trials and has them edited. Init copies the teams out of
 * the hub's data, and SetTeam fills the two grids from that copy. Edit opens the deck editor with
 * a save function; Save sends the lists to the server, then updates the copy and marks the hub as
 * changed, so that it asks for its data again. The editor here narrows the cards by race and
 * limits the copies of rare ones.
 */
#include "features/deviltrials/DevilTrialsConfigure.h"

#include "core/DebugLog.h"
#include "data/static/CardDataBase.h"
#include "net/Ask.h"
#include "platform/values/Numbers.h"
#include "ui/kit/boxes/GeneralBoxes.h"
#include "ui/kit/cards/CardObject.h"
#include "ui/kit/cards/RuneObject.h"
#include "ui/kit/details/CardRuneDetailsWindow.h"
#include "ui/kit/lists/FillGrid.h"
#include "ui/kit/navigation/OpenWindow.h"

void DevilCheckItem::setCardID(const std::string& id) {
  const UserCardInfo card = decks::OwnedCard(id);
  // A card that is no longer owned is treated like an empty id: the place is hidden and a click on
  // it does nothing.
  id_ = card ? id : "";
  m_parent->Show(!id_.empty());
  if (!card) return;
  if (!card_) card_ = CardObject::Create(CardObject::Type::Small, m_parent);
  card_->Init(card);
}

void DevilCheckItem::setRuneID(const std::string& id) {
  const UserRuneInfo rune = decks::OwnedRune(id);
  id_ = rune ? id : "";
  m_parent->Show(!id.empty());
  if (id.empty()) return;
  if (!rune) DebugLog::LogWarning("userruneInfo == null---: " + id);
  if (!rune_) rune_ = RuneObject::Create(RuneObject::Type::Head, m_parent);
  rune_->Init(rune);
}

void DevilCheckItem::OnClick() {
  if (id_.empty()) return;
  // The card object tells the two kinds apart, so a place that has once shown a card must not be
  // used for runes.
  card_ ? CardRuneDetailsWindow::ShowUserCard(decks::OwnedCard(id_))
        : CardRuneDetailsWindow::ShowUserRune(decks::OwnedRune(id_));
}

// Appends to the teams, so it may run once for a window; a second call would double them.
void DevilTrialsConfigure::Init(DevilTrialsInterface& hub) {
  peakInterface = &hub;
  for (std::size_t i = 0; i < teams_.size(); ++i) {
    // The server counts teams from 1: teams_[0] is read from "1".
    const Json team = hub.data["CardGroup"][std::to_string(i + 1)];
    for (const Json& card : team["Cards"]) teams_[i].cards.push_back(card["UserCardId"].text());
    for (const Json& rune : team["Runes"]) teams_[i].runes.push_back(rune["UserRuneId"].text());
  }
  teams->Choose(0);
}

void DevilTrialsConfigure::SetTeam(int index) {
  constexpr std::size_t kCards = 10, kRunes = 4;
  const Team& team = teams_[static_cast<std::size_t>(index)];
  // What is gone is dropped for the display; teams_ itself keeps its ids.
  decks::Ids cardIds = decks::StillOwnedCards(team.cards), runeIds = decks::StillOwnedRunes(team.runes);
  // Fills up with empty ids, which hide their places: 7 cards give 3 empty ones. A longer list
  // would be cut.
  cardIds.resize(kCards);
  runeIds.resize(kRunes);
  FillGrid(cards, m_cardPlace, cardIds, &DevilCheckItem::setCardID);
  FillGrid(runes, m_runePlace, runeIds, &DevilCheckItem::setRuneID);
}

void DevilTrialsConfigure::Edit(bool showCards) {
  const auto team = static_cast<std::size_t>(teams->chosen());
  decks::Ids taken;
  for (const Team& other : teams_) {
    // Cards of the other teams are handed to the editor as taken. The edited team is left out by
    // its address; runes are not gathered.
    if (&other != &teams_[team]) taken.insert(taken.end(), other.cards.begin(), other.cards.end());
  }
  // Keeps the number of the team being edited, so that saving does not depend on the tab chosen by
  // then.
  const auto save = [this, team](const std::string& cardIds, const std::string& runeIds, Callback<> saved) {
    Save(team, cardIds, runeIds, std::move(saved));
  };
  OpenWindow(&DevilSetCardRune::Init, showCards,
             DeckSource::Special(DeckSource::kDevilTrials, 0, decks::JoinIds(teams_[team].cards),
                                 decks::JoinIds(taken), decks::JoinIds(teams_[team].runes), {this, save}),
             Narrow(peakInterface->data["Race"].integer()));
}

// The texts are taken by value because they are used again after the wait for the server.
Task<> DevilTrialsConfigure::Save(std::size_t team, std::string cardIds, std::string runeIds,
                                  Callback<> saved) {
  const Form form{{"GroupType", std::to_string(team + 1)}, {"CardIds", cardIds}, {"RuneIds", runeIds}};
  // After a refusal the local teams stay as they were and `saved` is not called, so the editor
  // does not hear of a success.
  if (!co_await Act(this, deviltrials::Operation("SetUserCardGroup"), form)) co_return;
  peakInterface->Changed = true;
  teams_[team] = {decks::SplitIds(cardIds), decks::SplitIds(runeIds)};
  teams->Reset();
  teams->Choose(0);
  saved();
}

// The teams come from the hub.
void DevilTrialsConfigure::LoadAnew() {
  // Set before going back, because the hub looks at it in OnRefresh.
  peakInterface->Changed = true;
  UISystem::BackwardTo(DevilTrialsInterface::kPath);
}

void DevilSetCardRune::Init(bool showCards, DeckSource team, int race) {
  constexpr int kDemons = 5;
  UICardsRunesSet::Init(showCards, std::move(team));
  // Replaces the whole filter, so the excluded cards are carried over by hand; the base Init has
  // to run before this.
  cardFilter_ = {.onlyRaces = {race, kDemons}, .excluded = cardFilter_.excluded};
  races_ = decks::kRacesWithoutGods;
  for (Object* filter : m_cardFilters->children()) filter->Hide();
}

// Checks the copies before the usual steps, and just for putting in. With a limit of 2 and two
// copies placed, a third is refused with a message. An unknown card counts as 0 and goes on to the
// base, so `card` is not null where its id is read.
bool DevilSetCardRune::OnGUIClickCardEquip(const std::string& id, bool isEquip) {
  const CardData* card = CardDataBase::Instance().GetCardForID(decks::OwnedCard(id).CardId());
  const int most = card ? card->MaxInDeck() : 0;
  if (isEquip && (most == 1 || most == 2) && m_UICardPlaceMain->getSameCardNum(card->CardId()) >= most) {
    AlphaBox::Tell("ui_peakArena_equipLimit", {std::to_string(most)});
    return false;
  }
  return UICardsRunesSet::OnGUIClickCardEquip(id, isEquip);
}
