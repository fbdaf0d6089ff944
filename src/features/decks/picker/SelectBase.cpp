/*
 * Runs the window in which cards or runes are picked into a record that belongs to the caller.
 * Init sets up the texts and the list and then requests the data; the broadcast answer leads
 * through Arrived and ShowFirst to ShowList. Sort, star, race and property are kept in the record
 * and so outlast the window, while the season and both check boxes are the window's own. The list
 * calls back into OnCanShow and OnCanSelect, which join these filters with the record's callbacks.
 */
#include "features/decks/picker/SelectBase.h"

#include "core/GameClient.h"
#include "data/player/UserCardGroups.h"
#include "data/player/UserCards.h"
#include "data/player/UserData.h"
#include "data/player/UserRunes.h"
#include "features/decks/lists/Choices.h"
#include "features/decks/lists/Owned.h"
#include "features/tutorial/Offers.h"
#include "ui/kit/navigation/OpenWindow.h"

SelectBase* SelectBase::Open(SelectElementData& record, InterfaceType type, const Options& options) {
  return OpenWindow(&SelectBase::Init, record, type, options);
}

void SelectBase::OnLoad(Navigation& navigation) {
  navigation.startLoading = true;
}

void SelectBase::Init(SelectElementData& sData, InterfaceType type, const Options& options) {
  using enum SelectElementData::SelectType;
  // Only a pointer is kept, so the caller's record has to outlive its use here.
  m_SelectElementData = &sData;
  m_InterfaceType = type;
  m_bIsEditCards = type == eCard || type == eCardMaterial;
  const bool material = type == eCardMaterial || type == eRuneMaterial;

  m_stringIDLab5->stringID = m_bIsEditCards ? "卡牌" : "符文";
  // Set before the broadcast below, because OnMsgType reads it to choose the words.
  m_title->m_nType = material ? 1 : 0;
  object().CallBelow("OnMsgType", m_bIsEditCards ? 0 : 1);
  m_AllSelect->object().Show(options.activeAllSelect);
  m_objCheckBox->object().Show(options.activeCheckBox);
  if (material) {
    m_StrIDCheckBox->stringID =
        m_bIsEditCards ? "select_showNotStrengCardOnly" : "select_showNotStrengRuneOnly";
  }
  m_SeasionSelectBtn->object().Show(m_bIsEditCards);
  // Material may be picked in any number up to maxSelect, where the default of -1 sets no limit;
  // otherwise a new pick replaces the old one.
  m_SelectList->Init(
      m_bIsEditCards,
      material ? SelectList::EquipMaxNum::eEquipUnlimited : SelectList::EquipMaxNum::eEquipOne, &sData,
      [this](const std::string& id) { return OnCanShow(id); },
      [this](const std::string& id) { return OnCanSelect(id); }, options.maxSelect, options.maxSelectTips);
  // Comes last, since the answer is shown with the mode, record and filters set above.
  Load();
}

// Asks for the cards or runes. They come as a broadcast, as do those that somebody else has asked for.
Task<> SelectBase::Load() {
  if (!co_await (m_bIsEditCards ? UserData::RequestUserCards(Asker::Player)
                                : UserData::RequestUserRunes(Asker::Player)))
    UISystem::OnWindowLoadFailedAndBackward(this);
}

bool SelectBase::Arrived(const GameServer::Response& answer) {
  // Answers to other askers arrive here too. Once the window is inited they only redraw the list.
  if (answer && !inited()) UISystem::OnLoadOK(this);
  return answer.Success();
}

void SelectBase::OnGetUserCards(const GameServer::Response& answer) {
  // A picker of runes passes over broadcasts about cards, and OnGetUserRunes does the reverse.
  if (m_bIsEditCards && Arrived(answer)) GameClient::NextTick({this, &SelectBase::ShowFirst});
}

void SelectBase::OnGetUserRunes(const GameServer::Response& answer) {
  if (!m_bIsEditCards && Arrived(answer)) ShowFirst();
}

void SelectBase::ShowFirst() {
  m_SelectList->m_parentGrid->InPlace([this] { ShowList(); });
  GuideSystem::OnEvent(GuideEvent::EnterSelectInterface, m_SelectList->m_parentGrid.get());
}

void SelectBase::ShowList() {
  using Source = SelectList::CardRuneForm;
  // The stores themselves are sorted, and RefreshList then reads the ids from them, so the sorting
  // has to come first. The collection must have come by now, whereas the decks may be missing and
  // are tested for.
  SelectElementData& record = *m_SelectElementData;
  if (m_bIsEditCards) {
    const auto order = decks::OrderOf(record.m_eCardSortType);
    // Each choice that OrderOf maps to this key is written back as the one value, so the record
    // agrees with the order in use.
    if (order.key == CardSortType::OrderByGetTime) record.m_eCardSortType = UICardSortType::OrderByGetTime;
    UserData::Cards()->SetCardsSortType(order.key);
    if (UserData::CardGroup()) UserData::CardGroup()->SetCardsSortType(order.key);
    // Only a picker of one card with the box ticked lists from the decks. Material and runes are
    // listed from the collection.
    const bool inDecks = m_InterfaceType == InterfaceType::eCard && m_bShowEquipCard;
    m_SelectList->RefreshList(inDecks ? Source::eFormGroup : Source::eFormAll, order.fromStart);
    // Tells the parts below which filters are in force, since the record may bring them from an
    // earlier opening.
    object().CallBelow("OnGUIStar", record.m_eCardStar);
    object().CallBelow("OnGUICardRace", record.m_eCardRace);
  } else {
    const auto order = decks::OrderOf(record.m_eRuneSortType);
    if (order.key == RuneSortType::OrderByGetTime) record.m_eRuneSortType = UIRuneSortType::OrderByGetTime;
    UserData::Runes()->SetRunesSortType(order.key);
    if (UserData::CardGroup()) UserData::CardGroup()->SetRunesSortType(order.key);
    m_SelectList->RefreshList(Source::eFormAll, order.fromStart);
    object().CallBelow("OnGUIStar", record.m_eRuneStar);
    object().CallBelow("OnGUIRuneProperty", record.m_eRuneProperty);
  }
}

bool SelectBase::Passes(const std::string& id, bool unknownToo) const {
  const SelectElementData& record = *m_SelectElementData;
  if (!m_bIsEditCards)
    return decks::RuneFilter{record.m_eRuneStar, record.m_eRuneProperty}(decks::OwnedRune(id));
  // The season comes from the window and the rest from the record. For runes neither the season
  // nor unknownToo plays a part.
  return decks::CardFilter{.star = record.m_eCardStar,
                           .race = record.m_eCardRace,
                           .season = m_eSelectSeasion,
                           .unknownToo = unknownToo}(decks::OwnedCard(id));
}

bool SelectBase::OnCanShow(const std::string& id) const {
  const auto& allowed = m_SelectElementData->m_IsCanShowCallback;
  return Passes(id, true) && (!allowed || allowed(id, m_bShowEquipCard));
}

bool SelectBase::OnCanSelect(const std::string& id) const {
  const auto& allowed = m_SelectElementData->m_IsCanSelectCallback;
  // A select callback replaces the show callback, which is then not asked. Without one, whatever
  // may be shown may be selected, provided it also passes the filters with unknownToo off.
  return Passes(id, false) && (allowed ? allowed(id, m_bShowEquipCard) : OnCanShow(id));
}

Task<> SelectBase::OnGUIClickSoft() {
  const Ref<SelectElementData> record = m_SelectElementData;
  if (m_bIsEditCards)
    record->m_eCardSortType = co_await decks::Choose(decks::kCardSorts, record->m_eCardSortType);
  else
    record->m_eRuneSortType = co_await decks::Choose(decks::kRuneSorts, record->m_eRuneSortType);
  // Sorting changes the order and not what passes the filters, so "select all" keeps its tick
  // here, unlike after the choices below.
  ShowList();
}

Task<> SelectBase::OnGUIClickStar() {
  // Picks the field once, so that reading the old choice and storing the new one use the same one
  // for cards or runes.
  const auto star = m_bIsEditCards ? &SelectElementData::m_eCardStar : &SelectElementData::m_eRuneStar;
  const UIStar chosen = co_await decks::Choose(decks::kStars, (*m_SelectElementData).*star);
  (*m_SelectElementData).*star = chosen;
  ShowList();
  ForgetSelectAll();
}

Task<> SelectBase::OnGUIClickRaceProperty() {
  const Ref<SelectElementData> record = m_SelectElementData;
  if (m_bIsEditCards)
    record->m_eCardRace = co_await decks::Choose(decks::kRaces, record->m_eCardRace);
  else
    record->m_eRuneProperty = co_await decks::Choose(decks::kProperties, record->m_eRuneProperty);
  ShowList();
  ForgetSelectAll();
}

Task<> SelectBase::OnGUIClickSeasion() {
  const int season = co_await decks::ChooseSeason(m_eSelectSeasion);
  // Choosing the same season again changes nothing and leaves the tick on "select all".
  if (std::exchange(m_eSelectSeasion, season) == season) co_return;
  m_SeasionSelectBtn->SetText(decks::SeasonName(season));
  ShowList();
  ForgetSelectAll();
}

void SelectBase::OnCheckBox_All(bool ck) {
  // Acts only on a real change. After ForgetSelectAll the flag is already false, so a report that
  // the box was unticked does not clear the choices.
  if (std::exchange(m_bEquipAll, ck) == ck) return;
  m_SelectList->SelectAll(ck);
  m_SelectList->RefreshList();
}

void SelectBase::OnCheckBox_OnlyEquip(bool ck) {
  // The filters read this flag when they are asked, so it is changed before the list is refreshed.
  if (std::exchange(m_bShowEquipCard, ck) != ck) m_SelectList->RefreshFromAll();
  ForgetSelectAll();
}

// Takes the tick off "select all". What that has chosen stays chosen.
void SelectBase::ForgetSelectAll() {
  // The flag has to go before the tick: OnCheckBox_All would otherwise take the unticking for the
  // player's and deselect everything.
  m_bEquipAll = false;
  m_AllSelect->checked = false;
}

void TxtForMsgType::OnMsgType(int id) {
  constexpr const char* kWords[][2] = {
      {"选择强化卡牌", "选择强化符文"}, {"选择材料卡牌", "选择材料符文"}, {"卡牌", "符文"}};
  // A type outside the table gets row 1, the words for material. Type 0 with id 1, for example,
  // gives "选择强化符文".
  const int row = m_nType >= 0 && m_nType < std::ssize(kWords) ? *m_nType : 1;
  object().Need<StringIDLabel>().stringID = kWords[row][id != 0];
}
