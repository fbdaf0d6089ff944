/*
 * Runs the window in which contract cards are put into a deck's slots. Init takes the deck and
 * sets up the filter, then RequestUserCards fetches the cards, fills the slots and draws the list.
 * The player's choices change the sort, list_ or filter_ and lead back to ShowCards. The slots
 * themselves hold what has been placed, and NetSSetCardGroup collects it from them to save it.
 * Until m_bLoaded is set, nothing is listed or saved.
 */
#include "features/contracts/ContractSet.h"

#include "core/DebugLog.h"
#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "features/contracts/ConstractConditionSet.h"
#include "features/contracts/ContractSlots.h"
#include "features/tutorial/Offers.h"
#include "net/Loading.h"
#include "platform/files/Preferences.h"
#include "ui/framework/UISystem.h"
#include "ui/kit/common/Common.h"

namespace {

// The player's UID is part of the key, so accounts on one device keep separate settings.
std::string LockedOnlyKey() {
  return "UIConstractSetCheck" + UserData::Info()->UID();
}

}  // namespace

void ContractSet::OnLoad(Navigation& navigation) {
  navigation.startLoading = true;
  m_parentCardLoop->onFinished = {
      this, [this] { m_objCardSeeDetails->Show(!m_parentCardLoop->centredId().empty()); }};
  m_parentCardLoop->Init(std::bind_front(&ContractSet::OnGUIClickCardEquip, this),
                         {this, [this](bool show) { m_objCardSeeDetails->Show(show); }});
}

void ContractSet::Init(DeckSource deck) {
  deck_ = std::move(deck);
  filter_.excluded = deck_.Excluded();
  filter_.lockedOnly = Preferences::Text(LockedOnlyKey()) == "True";
  m_check->checked = filter_.lockedOnly;
  if (deck_.isSpecial()) filter_.season = decks::kNoSeason;
  m_stringSeasionSelectName->object().Show(!deck_.isSpecial());
  m_stringSeasionSelectName->SetText(decks::SeasonName(*filter_.season));
  RequestUserCards();
}

Task<> ContractSet::RequestUserCards() {
  if (!co_await UserData::RequestUserCards(Asker::Player))
    co_return UISystem::OnWindowLoadFailedAndBackward(this);
  // The slots come before the list, because ShowCards marks the cards it finds in them.
  contracts::FillSlots(m_UContractElements, deck_.Contracts(), false);
  co_await Seconds(contracts::kListDelay);
  UISystem::OnLoadOK(this);
  m_bLoaded = true;
  setUserCardsLoop();
  GuideSystem::OnEvent(GuideEvent::EnterSetCard, m_parentCardLoop.get());
}

// New cards have come, whoever has asked for them.
void ContractSet::OnGetUserCards(const GameServer::Response& answer) {
  // Cards that come before the window has loaded are passed over here, since RequestUserCards
  // draws the first list itself.
  if (answer && m_bLoaded) m_parentCardLoop->InPlace([this] { ShowCards(); });
}

// A search lasts until the player's next choice, which empties its field.
void ContractSet::setUserCardsLoop() {
  if (!std::exchange(filter_.name, "").empty()) m_InputText->text = "";
  if (m_bLoaded) ShowCards();
}

void ContractSet::ShowCards() {
  // This is a copy, so reversing and filtering it leaves the arranged list in list_ whole for the
  // next drawing.
  decks::Ids ids = list_.Arrange(m_eUICardSortType);
  if (!list_.FromStart(m_eUICardSortType)) std::ranges::reverse(ids);
  std::erase_if(ids, [this](const std::string& id) { return !filter_(decks::OwnedCard(id)); });
  m_objCardSeeDetails->Hide();
  m_parentCardLoop->Fill(std::move(ids), true,
                         [this](const std::string& id) { return SlotOf(id) != nullptr; });
  object().CallBelow("OnGUIContract", list_.m_eUIContranctSortType);
}

Task<> ContractSet::OnGUIClickSoft() {
  if (co_await decks::Rechoose(*this, decks::kCardSortsWithId, m_eUICardSortType)) setUserCardsLoop();
}

Task<> ContractSet::OnGUIContractSort() {
  const auto sort = co_await ContractList::ChooseSort(list_.m_eUIContranctSortType);
  if (std::exchange(list_.m_eUIContranctSortType, sort) != sort) setUserCardsLoop();
}

Task<> ContractSet::OnGUIClickSeasion() {
  const int season = co_await decks::ChooseSeason(*filter_.season);
  if (std::exchange(filter_.season, season) == season) co_return;
  m_stringSeasionSelectName->SetText(decks::SeasonName(season));
  setUserCardsLoop();
}

void ContractSet::OnGUIConnditionSort() {
  m_interfaceCondition->Open(list_, {this, &ContractSet::setUserCardsLoop});
}

void ContractSet::OnClickCheck(bool lockedOnly) {
  if (std::exchange(filter_.lockedOnly, lockedOnly) == lockedOnly) return;
  Preferences::SetText(LockedOnlyKey(), lockedOnly ? "True" : "False");
  setUserCardsLoop();
}

void ContractSet::OnClickSearchBtn() {
  const std::string& name = *m_InputText->text;
  // The field may still hold its own prompt, which is not a name to search for. An empty field
  // goes on and ends the search.
  if (!name.empty() && name == Common::FillByKey("CardAwake_ClickInputName")) return;
  filter_.name = name;
  // Not setUserCardsLoop, which would empty the name that has just been set.
  if (m_bLoaded) ShowCards();
}

ContractElement* ContractSet::SlotOf(std::string_view id) const {
  // Locked slots are skipped, or a search for an empty id could take one of them for a free slot.
  for (const auto& slot : m_UContractElements)
    if (!slot->isLock && slot->cardId == id) return &*slot;
  return nullptr;
}

decks::Ids ContractSet::Placed() const {
  decks::Ids ids;
  for (const auto& slot : m_UContractElements)
    if (slot->isEquiped()) ids.push_back(slot->cardId);
  return ids;
}

// Equipping looks for a free slot, taking off looks for the slot that holds the card. The result
// is false if there is none, and then nothing has changed.
bool ContractSet::OnGUIClickCardEquip(const std::string& id, bool isEquip) {
  ContractElement* slot = SlotOf(isEquip ? "" : id);
  if (slot) slot->setCardID(isEquip ? id : "", false, false);
  return slot != nullptr;
}

void ContractSet::OnGUIUnEquipCard(const std::string& id) {
  const std::string taken = id;  // it may be the slot's own
  if (OnGUIClickCardEquip(taken, false)) m_parentCardLoop->SetMark(taken, false);
}

void ContractSet::OnClickUnequipAll() {
  // Placed returns a list of its own, so emptying the slots does not disturb the loop.
  for (const std::string& id : Placed()) OnGUIUnEquipCard(id);
}

void ContractSet::OnGUIClickDefDetails() {
  if (m_parentCardLoop->ShowDetails()) return;
  // No details could be shown; the log tells whether the card's template or the player's card
  // itself was not found.
  const std::string id = m_parentCardLoop->centredId();
  const UserCardInfo card = decks::OwnedCard(id);
  DebugLog::LogError((card ? "卡牌模板" + card.CardId() : "用户卡牌" + id) + "未找到");
}

void ContractSet::NetSSetCardGroup() {
  // Only the contracts are replaced: the deck's other cards and its runes are sent as deck_ holds
  // them.
  if (m_bLoaded) deck_.Save(*this, deck_.Cards(), Placed(), deck_.Runes(), {this, &ContractSet::OnSaved});
}

// The window below shows a deck of the player's own as the server has stored it, so the decks are fetched
// first.
Task<> ContractSet::OnSaved() {
  if (!deck_.isSpecial()) {
    // Lives to the end of this block, so it is gone before the window is left.
    const Loading loading(this);
    co_await UserData::RequestUserCardGroup(Asker::Player);
  }
  OnGUICancel();
}

void ContractSet::OnGUICancel() {
  // Does nothing if another window is on top, as it may be when the answer to a save comes late.
  if (isTopWindow()) UISystem::Backward(this);
}
