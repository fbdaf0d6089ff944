/*
 * Shows a deck with its runes and contract cards, and sits between the opener and the contract
 * editor. Edit keeps the deck twice: deck_ is what is displayed and handed to the editor, opener_
 * is the original. For a special deck, deck_ is rebuilt by Relayed so that saving it comes back to
 * this window, which saves through opener_ and then refreshes itself. RequestUserCards has to
 * finish before the deck is first filled in.
 */
#include "features/contracts/ContractInterface.h"

#include "data/player/UserCardGroups.h"
#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "features/contracts/ContractSet.h"
#include "features/contracts/ContractSlots.h"
#include "ui/kit/boxes/GeneralBoxes.h"
#include "ui/kit/navigation/OpenWindow.h"

void ContractInterface::OnLoad(Navigation& navigation) {
  navigation.startLoading = true;
  m_UICardPlaceMain->Init(UserData::Info()->LeaderShip());
  m_UIRunePlaceMain->Init();
  // Cards and runes are only looked at here: their editors take them out.
  m_UICardPlaceMain->onClick = [](const std::string& id) {
    if (!id.empty()) CardRuneDetailsWindow::ShowUserCard(id);
  };
  m_UIRunePlaceMain->onClick = [](const std::string& id) {
    if (!id.empty()) CardRuneDetailsWindow::ShowUserRune(id);
  };
}

void ContractInterface::Edit(const DeckSource& deck) {
  deck_ = opener_ = deck;
  // A special deck belongs to its opener, so it can't be exchanged here for one of the player's
  // own.
  m_BtnSwitchCardGroup->Show(!deck.isSpecial());
  RequestUserCards();
}

Task<> ContractInterface::RequestUserCards() {
  bool loaded = co_await UserData::RequestUserCards(Asker::Player);
  // Cards are requested each time, runes only if they aren't known yet. A failure of either leaves
  // the window.
  if (loaded && !UserData::Runes()) loaded = co_await UserData::RequestUserRunes(Asker::Player);
  if (!loaded) co_return UISystem::OnWindowLoadFailedAndBackward(this);
  if (opener_.isSpecial()) {
    // Relayed takes one list of ids, so the contract cards are appended to the ordinary ones.
    decks::Ids cards = opener_.Cards();
    std::ranges::copy(opener_.Contracts(), std::back_inserter(cards));
    deck_ = Relayed(decks::JoinIds(std::move(cards)));
  }
  setEquipCardsRunes();
  co_await Seconds(contracts::kListDelay);
  UISystem::OnLoadOK(this);
}

void ContractInterface::setEquipCardsRunes() {
  deck_.Fill(*m_UICardPlaceMain, *m_UIRunePlaceMain);
  contracts::FillSlots(m_UContractElements, deck_.Contracts(), true);
  const auto own = UserData::CardGroup() ? UserData::CardGroup()->GetUserCardGroup(deck_.id()) : nullptr;
  // A deck that isn't among the player's own, or is looked up before those are known, is shown
  // without a name.
  m_labDeck->text = own ? own->Name() : "";
}

// A deck that is still to be made has no contracts of its own: it gets those of the default deck.
void ContractInterface::SetContract() {
  OpenWindow(&ContractSet::Init, deck_.isNew() ? DeckSource::Own(UserData::Info()->DefaultGroup()) : deck_);
}

// The special deck with these cards, saved by way of this window, which so learns what has been stored.
DeckSource ContractInterface::Relayed(const std::string& cardIds) {
  // All but the cards and the callback is taken from opener_, so the deck keeps its id, type,
  // exclusions and runes.
  return DeckSource::Special(opener_.id(), opener_.type(), cardIds, decks::JoinIds(opener_.Excluded()),
                             decks::JoinIds(opener_.Runes()),
                             {this, &ContractInterface::SetRankSeasionContractCardsCallback});
}

void ContractInterface::SetRankSeasionContractCardsCallback(const std::string& cardIds,
                                                            const std::string& runeIds, Callback<> call) {
  // The display and the editor's own callback wait for the save. The ids and the callback are
  // captured by value because the parameters may be gone by then.
  opener_.Save(*this, decks::SplitIds(cardIds), {}, decks::SplitIds(runeIds), {this, [this, cardIds, call] {
                                                                                 deck_ = Relayed(cardIds);
                                                                                 setEquipCardsRunes();
                                                                                 call();
                                                                               }});
}

Task<> ContractInterface::OnGUIShowCardGroupChg() {
  const int chosen = co_await decks::ChooseDeck(false);
  const std::string id = std::to_string(chosen);
  // A choice that names no stored deck changes nothing. Only the new defence deck gets an
  // explanation.
  if (!UserData::CardGroup()->GetUserCardGroup(id)) {
    if (chosen == decks::kNewDefenceDeck)
      AlphaBox::Tell("您选的卡组中没有配置卡牌，请先去配置卡牌后在配置契约卡");
    co_return;
  }
  // The deck becomes the default before it is shown; if that fails, the previous one stays on
  // display.
  if (!co_await UICardGroup::SetDefault(this, id)) co_return;
  deck_ = DeckSource::Own(id);
  setEquipCardsRunes();
}
