/*
 * Runs the picker for contract cards on a record that belongs to whoever opens it. Init ties the
 * list to that record and asks for the cards; their arrival is broadcast to OnGetUserCards, which
 * draws the list on the next tick. Sort, star and race are written into the record, while the
 * conditions and their order live in list_. setUserCards redraws from both.
 */
#include "features/contracts/SelectConstract.h"

#include "core/GameClient.h"
#include "data/player/UserCardGroups.h"
#include "data/player/UserData.h"
#include "features/contracts/ConstractConditionSet.h"
#include "features/tutorial/Offers.h"
#include "ui/kit/navigation/OpenWindow.h"

SelectConstract* SelectConstract::Open(SelectElementData& record, InterfaceType type,
                                       const Options& options) {
  return OpenWindow(&SelectConstract::Init, record, type, options);
}

void SelectConstract::Init(SelectElementData& record, InterfaceType type, const Options& options) {
  using Choices = SelectList::EquipMaxNum;
  // Not a copy, so the sort and filters chosen here are still in the caller's record after the
  // window has gone.
  m_SelectElementData = &record;
  const bool many = type == InterfaceType::eCardMaterial;
  m_AllSelect->object().Show(options.activeAllSelect);
  m_objCheckBox->object().Show(options.activeCheckBox);
  if (many) m_StrIDCheckBox->stringID = "select_showNotStrengCardOnly";
  // Both tests look up their callback in the record each time they run. One decides whether a card
  // is shown, the other whether it can be picked.
  m_SelectList->Init(
      true, many ? Choices::eEquipUnlimited : Choices::eEquipOne, &record,
      [this](const std::string& id) { return Passes(id, m_SelectElementData->m_IsCanShowCallback); },
      [this](const std::string& id) { return Passes(id, m_SelectElementData->m_IsCanSelectCallback); });
  Load();
}

// Asks for the cards. They come as a broadcast, as do those that somebody else has asked for.
Task<> SelectConstract::Load() {
  if (!co_await UserData::RequestUserCards(Asker::Player)) UISystem::OnWindowLoadFailedAndBackward(this);
}

bool SelectConstract::Passes(const std::string& id, const SelectElementData::IsCanSure& allowed) const {
  const decks::CardFilter filter{
      .star = m_SelectElementData->m_eCardStar, .race = m_SelectElementData->m_eCardRace, .unknownToo = true};
  // Star and race are tested first, then the caller's own rule; without a rule every card that
  // passes the filter is allowed. The check box has no effect of its own here, it is handed to the
  // rule.
  return filter(decks::OwnedCard(id)) && (!allowed || allowed(id, m_bShowEquipCard));
}

void SelectConstract::OnGetUserCards(const GameServer::Response& answer) {
  if (!answer) return;
  // Ends the loading with the first cards; later broadcasts just redraw the list.
  if (!inited()) UISystem::OnLoadOK(this);
  GameClient::NextTick({this, &SelectConstract::ShowFirst});
}

void SelectConstract::ShowFirst() {
  m_SelectList->m_parentGrid->InPlace([this] { setUserCards(); });
  GuideSystem::OnEvent(GuideEvent::EnterSelectInterface, m_SelectList->m_parentGrid.get());
}

void SelectConstract::setUserCards() {
  UICardSortType& sort = m_SelectElementData->m_eCardSortType;
  const CardSortType key = decks::OrderOf(sort).key;
  // sort refers into the record, so a sort that comes down to the time of getting is replaced
  // there too, and the next choice starts from the plain one.
  if (key == CardSortType::OrderByGetTime) sort = UICardSortType::OrderByGetTime;
  if (UserData::CardGroup()) UserData::CardGroup()->SetCardsSortType(key);
  m_SelectList->RefreshConstractList(list_.Arrange(sort), list_.FromStart(sort));
  object().Descendant("contractSort")->Call("OnGUIContract", list_.m_eUIContranctSortType);
  object().Descendant("star")->Call("OnGUIStar", m_SelectElementData->m_eCardStar);
  object().CallBelow("OnGUICardRace", m_SelectElementData->m_eCardRace);
}

Task<> SelectConstract::OnGUIClickSoft() {
  const auto sort = co_await decks::Choose(decks::kCardSortsWithId, m_SelectElementData->m_eCardSortType);
  m_SelectElementData->m_eCardSortType = sort;
  setUserCards();
}

Task<> SelectConstract::OnGUIContractSort() {
  list_.m_eUIContranctSortType = co_await ContractList::ChooseSort(list_.m_eUIContranctSortType);
  setUserCards();
}

Task<> SelectConstract::OnGUIClickStar() {
  const UIStar star = co_await decks::Choose(decks::kStars, m_SelectElementData->m_eCardStar);
  m_SelectElementData->m_eCardStar = star;
  setUserCards();
  // Another filter changes which cards "all" stands for, so the tick no longer holds. Sorting
  // keeps the same cards and leaves it alone.
  ForgetSelectAll();
}

Task<> SelectConstract::OnGUIClickRaceProperty() {
  const UICardRace race = co_await decks::Choose(decks::kRacesWithoutGods, m_SelectElementData->m_eCardRace);
  m_SelectElementData->m_eCardRace = race;
  setUserCards();
  ForgetSelectAll();
}

void SelectConstract::OnGUIConnditionSort() {
  m_constractPanel->Open(list_, {this, [this] {
                                   setUserCards();
                                   ForgetSelectAll();
                                 }});
}

void SelectConstract::OnCheckBox_All(bool ck) {
  // The state is stored even if no list has been made yet; in that case there is nothing to
  // select.
  if (std::exchange(m_bEquipAll, ck) == ck || !list_.cards) return;
  m_SelectList->SelectAll(ck, *list_.cards);
  m_SelectList->RefreshConstractList(*list_.cards);
}

void SelectConstract::OnCheckBox_OnlyEquip(bool ck) {
  // Redraws on a real change only, but the tick for all is taken off in either case.
  if (std::exchange(m_bShowEquipCard, ck) != ck) setUserCards();
  ForgetSelectAll();
}

void SelectConstract::ForgetSelectAll() {
  // Cleared before the box, so that if the box reports its change, OnCheckBox_All finds nothing
  // new and the player's selection stays.
  m_bEquipAll = false;
  m_AllSelect->checked = false;
}
