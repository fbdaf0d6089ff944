/*
 * Lists the player's cards in rows of eight, narrowed by menus, camps, tags and a searched name. A
 * choice is written to filter_, growth_ or m_eUICardSortType; then Filter builds userCardInfoList
 * anew, and the list starts again from the top. Data that arrives later goes through
 * UpdateCardsCycleList instead. OnLoad draws the list with what is already known, and RequestLists
 * draws it again once the server has named the cards for the growth states.
 */
#include "features/growth/selection/SelectCardWindow.h"

#include "data/player/UserCards.h"
#include "data/player/UserData.h"
#include "data/static/CardDataBase.h"
#include "features/growth/selection/CardAwakeCardElement.h"
#include "features/growth/selection/SizerMenu.h"
#include "features/growth/window/CardGrowthWindow.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/items/CardTagFilterWindow.h"
#include "ui/kit/lists/FillGrid.h"
#include "ui/kit/lists/ListCycle.h"
#include "ui/kit/navigation/OpenWindow.h"

namespace {

using Entries = std::vector<SizerMenu::Entry>;

constexpr int m_nCountInLine = 8, kRowViews = 8;

// BuildMenus casts these numbers to GrowthFilter::State, so they have to follow the order of that
// enum: 3 becomes State::PowerBoost.
constexpr SelectGroup::Entry kStates[] = {{"growth.any_state", 0}, {"growth.fetters", 1},
                                          {"growth.grace", 2},     {"growth.power_boost", 3},
                                          {"growth.limited", 4},   {"growth.ascension", 5}};

Entries Translated(std::span<const SelectGroup::Entry> choices) {
  Entries entries;
  for (const auto& [textId, value] : choices) entries.push_back({Common::FillByKey(textId), value});
  return entries;
}

Entries Seasons() {
  // A copy, so the two added entries stay out of the database. try_emplace keeps a name that is
  // already there, and the map sorts the menu by season number.
  std::map<int, std::string> names = CardDataBase::Instance().m_SeasionCardNames;
  names.try_emplace(decks::kNoSeason, Common::FillByKey("TraditionSeason"));
  names.try_emplace(0, Common::FillByKey("Seasion"));
  Entries entries;
  for (const auto& [season, name] : names) entries.push_back({name, season});
  return entries;
}

}  // namespace

void SelectCardWindow::OnLoad(Navigation&) {
  UserData::StreamRequestCards();
  BuildMenus();
  BuildCamps();
  m_cardTagTitle->text = decks::TagsCaption({});
  setUserCardsLoop();
  m_dragPanel->onPressed = {this, [this] { OpenMenu(nullptr); }};
  RequestLists();
}

// What the server tells

Task<> SelectCardWindow::RequestLists() {
  // All three are asked for before the first is awaited, so a slow answer does not delay the
  // asking of the next.
  auto forces = GameServer::Request("force.php?do=GetForces", {}, Asker::Player);
  auto limited = GameServer::Request("strengandwash.php?do=GetLimitCardEnhancementAllId", {}, Asker::Player);
  auto ascendable = CardGrowthWindow::RequestAscensionCards(Asker::Player);

  // While this is false, the end of the card stream leaves the redrawing to the last line here,
  // and opening the growth menu starts no second round.
  IsAllRequestFinished = false;
  if (const auto answer = co_await forces) {
    // The answer is an object keyed by card id; its keys are gathered into an array because
    // CardIds reads the items of a list.
    Json boostable = Json::Array();
    for (const auto& [cardId, force] : answer.Data().members()) boostable.push(cardId);
    growth_.boostable = growth::CardIds(boostable);
  }
  if (const auto answer = co_await limited) growth_.limited = growth::CardIds(answer.Data());
  // A failed request leaves its set as it was and makes this false, so the next opening of the
  // growth menu asks for all three again.
  listsKnown_ = co_await ascendable && forces.result() && limited.result();
  IsAllRequestFinished = true;
  UpdateCardsCycleList();
}

void SelectCardWindow::CardJsonStreamParseFinished() {
  if (IsAllRequestFinished) UpdateCardsCycleList();
}

void SelectCardWindow::OnGetUserCards(const GameServer::Response& answer) {
  if (answer) UpdateCardsCycleList();
}

// The list

void SelectCardWindow::Filter() {
  // Taken afresh each time, because the growth window owns this set and may fill or drop it
  // meanwhile. Until it is known, the Ascension state passes no card.
  growth_.ascendable = CardGrowthWindow::ascensionCard.value_or(std::set<int>());
  userCardInfoList.clear();
  for (const std::string& id : decks::ListCards(m_eUICardSortType, filter_)) {
    if (const UserCardInfo card = UserData::Cards()->GetUserCardInfo(id); growth_(card))
      userCardInfoList.push_back(card);
  }
  m_noCards->Show(userCardInfoList.empty());
}

int SelectCardWindow::rows() const {
  // Rounds up, so that a last row that is not full still counts: 17 cards give 24 / 8 = 3 rows, 16
  // give 2, and none give 0.
  return (static_cast<int>(userCardInfoList.size()) + m_nCountInLine - 1) / m_nCountInLine;
}

// A search lasts until the player's next choice, which empties its field.
void SelectCardWindow::setUserCardsLoop() {
  // The field is emptied only if a name was in use, so text that was typed but not yet searched
  // for stays.
  if (!std::exchange(filter_.name, "").empty()) m_InputText->text = "";
  ShowFromTop();
}

void SelectCardWindow::ShowFromTop() {
  m_list->Clear();
  Filter();
  m_list->Init(rows(), kRowViews, [this](CardAwakeCardElement& row, int index) {
    // The span runs to the end of the cards, not just over this row's eight: with 20 cards, row 1
    // gets cards 8 to 19.
    row.Init(std::span(userCardInfoList).subspan(static_cast<std::size_t>(index * m_nCountInLine)));
  });
}

void SelectCardWindow::UpdateCardsCycleList() {
  Filter();
  // The count goes first, since a row index beyond the shortened list would start its span past
  // the end.
  m_list->UpdateTotalCount(rows());
  m_list->UpdateAllRecords();
}

// Menus

void SelectCardWindow::BuildMenus() {
  const auto build = [this]<class Value>(SizerMenu* menu, Entries entries, Value& setting) {
    // setting is held by reference, which works because every setting passed in below is a member
    // of this window.
    const auto choose = [this, &setting](int value) {
      setting = static_cast<Value>(value);
      OpenMenu(nullptr);
      setUserCardsLoop();
    };
    menu->Init(std::move(entries), {this, choose});
    menu->onClicked = {this, [this, menu] { OpenMenu(menu->open() ? nullptr : menu); }};
  };
  build(m_orderSizer, Translated(decks::kCardSorts), m_eUICardSortType);
  build(m_starSizer, Translated(decks::kStars), filter_.star);
  build(m_raceSizer, Translated(decks::kRaces), filter_.race);
  build(m_seasonSizer, Seasons(), filter_.season);
  build(m_soulSizer, Translated(kStates), growth_.state);
}

void SelectCardWindow::OpenMenu(SizerMenu* menu) {
  // closesPanel is cleared only when a menu was open, so OpenMenu(nullptr) does not take away the
  // handler that the camp panel has set.
  if (m_curSizer) {
    m_curSizer->SetOpen(false);
    closesPanel = {};
  }
  m_curSizer = menu;
  if (menu) {
    menu->SetOpen(true);
    closesPanel = {this, [this] { OpenMenu(nullptr); }};
  }
  if (menu && menu == m_soulSizer && IsAllRequestFinished && !listsKnown_) RequestLists();
}

void SelectCardWindow::OnClickSoulSizerItem_1() {
  // Going through Choose changes the title, the setting and the list together, just as a click
  // does.
  m_soulSizer->Choose(static_cast<int>(GrowthFilter::State::LimitedAwakening));
}

// Camps

void SelectCardWindow::BuildCamps() {
  FillGrid(m_conditionGrid, m_selectCampItem, UserData::Cemp(),
           [](SelectCampName& toggle, const GraceFromGodInfo& camp, int index) {
             const bool hasCards = UserData::Cards() && !UserData::Cards()->getCardIDsByCamp(index).empty();
             toggle.SelectCampNameInit(camp, hasCards);
           });
  filter_.camps = decks::SelectedCamps(*m_condition);
}

Task<> SelectCardWindow::OnClickCampSizer() {
  OpenMenu(nullptr);
  // Without camps in the filter the toggles are not ready: they are built after NeedCamps
  // succeeds, and the panel stays closed if it fails.
  if (!filter_.camps) {
    if (!co_await decks::NeedCamps(this)) co_return;
    BuildCamps();
  }
  m_condition->Show();
  closesPanel = {this, &SelectCardWindow::OnClickConditionClose};
}

// What has not been confirmed is forgotten.
void SelectCardWindow::OnClickConditionClose() {
  m_condition->Hide();
  closesPanel = {};
  m_check->Show(decks::SelectCamps(*m_condition, filter_.camps));
}

void SelectCardWindow::OnClickComfirm() {
  // Read before closing, because OnClickConditionClose sets the toggles back to filter_.camps and
  // would undo the new choice.
  filter_.camps = decks::SelectedCamps(*m_condition);
  OnClickConditionClose();
  setUserCardsLoop();
}

void SelectCardWindow::OnClickConditionSelectAll() {
  m_check->Show(!m_check->shown());
  for (SelectCampName* toggle : m_condition->AllBelow<SelectCampName>()) toggle->Choose(m_check->shown());
}

void SelectCardWindow::SelectCampNameClick() {
  m_check->Show(std::ranges::all_of(m_condition->AllBelow<SelectCampName>(), &SelectCampName::Select));
}

// Names and tags

void SelectCardWindow::OnClickSearchBtn() {
  filter_.name = *m_InputText->text;
  // Not setUserCardsLoop, which would empty the name that was just set.
  ShowFromTop();
}

void SelectCardWindow::OnClickCardSpellTag() {
  OpenMenu(nullptr);
  if (auto* window = OpenWindow<CardTagFilterWindow>())
    window->SetTags(decks::AllTags(filter_.tags)).SetCallBack({this, &SelectCardWindow::OnTags});
}

void SelectCardWindow::OnTags(const std::vector<std::string>& tags) {
  filter_.tags = tags;
  m_cardTagTitle->text = decks::TagsCaption(tags);
  setUserCardsLoop();
}
