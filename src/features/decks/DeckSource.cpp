/*
 * Reads a deck for an editor and sends the edited one back. A deck whose id is found among the
 * player's loaded groups is read from there on each call, so its contents are current; for a new
 * or special deck the values kept in the object serve instead. Save takes one of two ways: a
 * special deck hands its joined ids to its own callback, while the others are posted to the
 * server, and the answer may set the default group.
 */
#include "features/decks/DeckSource.h"

#include "data/player/UserCardGroup.h"
#include "data/player/UserCardGroups.h"
#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "features/decks/lists/Owned.h"
#include "features/decks/slots/PlaceSlots.h"
#include "net/Ask.h"

namespace {

constexpr int kSpecialRuneSlots = 4;

// Null while the player's groups are not loaded; callers then fall back on what the DeckSource
// holds.
Known<UserCardGroup> Deck(std::string_view id) {
  return UserData::CardGroup() ? UserData::CardGroup()->GetUserCardGroup(id) : nullptr;
}

// The form and the callback are taken by value because the coroutine goes on after Save has
// returned, and its frame must own them until the answer comes.
Task<> Post(const Component& editor, Form form, Callback<> saved) {
  const auto book = [](const GameServer::Response& answer) {
    // An answer without a GroupId leaves the default group as it was; the groups are requested
    // again either way.
    if (answer.Data().has("GroupId")) UserData::Info()->SetDefaultGroup(answer.Data()["GroupId"].text());
    UserData::RequestUserCardGroup();
  };
  if (co_await Act(&editor, "card.php?do=SetCardGroup", std::move(form), book)) saved();
}

}  // namespace

DeckSource DeckSource::Own(std::string groupId) {
  DeckSource deck;
  deck.id_ = std::move(groupId);
  return deck;
}

DeckSource DeckSource::New(int type) {
  DeckSource deck;
  deck.type_ = type;
  return deck;
}

DeckSource DeckSource::Special(std::string_view id, int type, std::string_view card_ids,
                               std::string_view mutex_card_ids, std::string_view rune_ids, SaveSpecial save) {
  DeckSource deck;
  deck.id_ = id;
  deck.type_ = type;
  deck.special_ = true;
  deck.cards_ = decks::SplitIds(card_ids);
  deck.excluded_ = decks::SplitIds(mutex_card_ids);
  deck.runes_ = decks::SplitIds(rune_ids);
  deck.save_ = std::move(save);
  return deck;
}

int DeckSource::type() const {
  const auto deck = Deck(id_);
  return deck ? deck->Type() : type_;
}

decks::Ids DeckSource::Cards() const {
  const auto deck = Deck(id_);
  // The stored list may name cards the player has since lost, so those are dropped before
  // contracts are sorted out.
  return deck ? deck->GetUserCardIDs(false)
              : UserCardGroup::GetUserCardIDs(decks::StillOwnedCards(cards_), false);
}

decks::Ids DeckSource::Contracts() const {
  // A new deck has an empty id, which names no group, hence the default group in its place.
  const auto deck = Deck(isNew() ? UserData::Info()->DefaultGroup() : id_);
  return deck ? deck->GetUserCardIDs(true) : UserCardGroup::GetUserCardIDs(cards_, true);
}

decks::Ids DeckSource::Runes() const {
  const auto deck = Deck(id_);
  return deck ? deck->GetUserRuneIDs() : decks::StillOwnedRunes(runes_);
}

int DeckSource::CardSlots() const {
  return UserInfo::CardSlotThatLevel(UserData::Info()->Level());
}

int DeckSource::RuneSlots() const {
  // The fixed count holds for special decks other than kDevilTrials; an own or new deck goes by
  // the player's level.
  return special_ && id_ != kDevilTrials ? kSpecialRuneSlots
                                         : UserInfo::RuneSlotThatLevel(UserData::Info()->Level());
}

void DeckSource::Fill(UICardPlaceMain& cards, UIRunePlaceMain& runes) const {
  cards.setMaxEquipNum(CardSlots());
  for (const std::string& id : Cards()) cards.EquipCard(id);
  runes.setMaxEquipNum(RuneSlots());
  for (const std::string& id : Runes()) runes.EquipRune(id);
}

void DeckSource::Save(const Component& editor, decks::Ids cards, const decks::Ids& contracts,
                      decks::Ids runes, Callback<> saved) const {
  // Contracts have no slots in the editor, so they are put back here, or the saved deck would lose
  // them. Slots "7", "", "9" with contract "12" become "7_9_12".
  cards.insert(cards.end(), contracts.begin(), contracts.end());
  const std::string cardIds = decks::JoinIds(std::move(cards)), runeIds = decks::JoinIds(std::move(runes));
  // No request is made from here for a special deck: its callback receives `saved` and decides
  // when to call it.
  if (special_) return save_(cardIds, runeIds, std::move(saved));

  Form form{{"Type", type()}, {"Cards", cardIds}};
  if (isNew()) {
    form.Add("Name", type_ == kDefence ? "" : UserCardGroups::m_strTmpName);  // that one is never named
  } else {
    form.Add("GroupId", id_);
    if (const auto deck = Deck(id_); deck && !deck->Name().empty()) form.Add("Name", deck->Name());
  }
  form.Add("Runes", runeIds);
  Post(editor, std::move(form), std::move(saved));
}
