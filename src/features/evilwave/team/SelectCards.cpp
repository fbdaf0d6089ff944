/*
 * Runs the box in which cards are viewed or chosen for one of several purposes. Open stores the
 * purpose and Init sets the fixed parts; Fill then gets the cards, from the caller or the server,
 * and builds list_. From there list_ holds the selection: a click toggles it, the wheels reorder
 * or filter what is shown, and ShowChoice brings the button and the count into line. Confirming
 * hands the chosen cards to the purpose's own handler.
 */
#include "features/evilwave/team/SelectCards.h"

#include "core/GameClient.h"
#include "core/LanguageSystem.h"
#include "features/decks/Offers.h"
#include "features/evilwave/EvilWaveDataCenter.h"
#include "features/evilwave/Parts.h"
#include "net/Ask.h"
#include "platform/files/Preferences.h"
#include "ui/framework/UISystem.h"
#include "ui/kit/choice/SelectGroup.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/items/PropConsumeBox.h"
#include "ui/kit/lists/FillGrid.h"

using evilwave::ContentType;

namespace {

// The id of each entry is its position.
constexpr SelectGroup::Entry kRaces[] = {{"all_races", 0}, {"kindom", 1}, {"senlin", 2}, {"manghuan", 3},
                                         {"hell", 4},      {"mozu", 5},   {"shenzu", 6}};
constexpr SelectGroup::Entry kOrders[] = {
    {"按强化等级从低到高", 0}, {"按强化等级从高到低", 1}, {"按攻击力从低到高", 2}, {"按攻击力从高到低", 3},
    {"按体力从低到高", 4},     {"按体力从高到低", 5},     {"按COST从低到高", 6},   {"按COST从高到低", 7}};

// The title and the text of the button for each ContentType.
constexpr std::string_view kTitles[] = {"EvilWave_SelectedPlayers", "EvilWave_CurrectMember",
                                        "EvilWave_CurrectMember", "EvilWave_TireMember"};
constexpr std::string_view kConfirms[] = {"agree", "EvilWave_Confirm_Meditate", "agree",
                                          "EvilWave_Confirm_Revert"};

// Lets the player choose from a wheel, and writes the choice on the button. False when nothing has changed.
Task<bool> Rechoose(const Component& box, std::span<const SelectGroup::Entry> wheel, int& current,
                    Button& button) {
  const int chosen = co_await SelectGroup::Choose(wheel, current, UILayer::Layer_MessageBox_Medium);
  // Stores the new choice and compares it with the old one in a single step; picking the same
  // entry again causes no relisting.
  if (std::exchange(current, chosen) == chosen) co_return false;
  button.SetText(Common::FillByKey(wheel[static_cast<std::size_t>(chosen)].textId));
  co_return true;
}

}  // namespace

void EvilWaveTeamSlot::Init(const evilwave::CardShowSimple& card, std::size_t index, ContentType type) {
  index_ = index;
  m_head->Init(card.card, false, type != ContentType::SelectedNomal);
  m_head->SetMonochrome(!card.enable);
  m_unusable = !card.enable;
  m_selected = card.selected;
  // An unusable card still takes touches, which lead to its details, except in Russian, where only
  // RevertConfirm allows that.
  m_touch->Enable(card.enable || type == ContentType::RevertConfirm || LanguageSystem::lang() != "ru");
}

void EvilWaveTeamSlot::OnClickCard() {
  // When the box refuses the toggle, the press opens the card's details instead.
  if (!object().GetAbove<SelectCards>()->ClickCard(index_)) m_head->OnClickDetail();
}

void CardLine::Init(const evilwave::TeamList& list, std::size_t row, ContentType type) {
  // If a line held 5 cards and 12 were shown, row 2 would start at position 10 and take the last
  // 2.
  const auto rest = std::span(list.shown).subspan(row * CARD_COUNT);
  FillGrid(m_gridSlots, m_slot, rest.first(std::min(rest.size(), CARD_COUNT)),
           [&](EvilWaveTeamSlot& slot, std::size_t card) { slot.Init(list.cards[card], card, type); });
}

Task<> SelectCards::Open(Purpose purpose) {
  auto box = co_await UISystem::OpenBox<SelectCards>();
  // The purpose has to be in place first, as Init reads its type and cost.
  box->purpose_ = std::move(purpose);
  box->Init();
}

void SelectCards::Init() {
  const ContentType type = purpose_.type;
  m_labTitle->text = Common::FillByKey(kTitles[static_cast<int>(type)]);
  m_viewing = type == ContentType::SelectedNomal;
  m_choosing = type != ContentType::SelectedNomal;
  m_cost = type != ContentType::FightSelect;
  m_mindful = type == ContentType::Meditate;
  m_labChosen->Show(type == ContentType::FightSelect);
  m_labCost->text = std::to_string(purpose_.cost);
  m_labProps->text = Common::FillByKey(
      "evilwave.mindful", {std::to_string(evilwave::Centre().ConsumePropInfos.WashSkillPropNum)});
  // list_ is still empty here, so a purpose that needs at least one card starts with the button
  // disabled.
  ShowChoice();
}

Task<> SelectCards::Fill() {
  // Only the first call goes on; later ones would build the list anew and lose the selection.
  if (std::exchange(entered_, true)) co_return;
  // Cards supplied by the caller save the request. If the request fails, the box closes, having
  // nothing to show.
  if (!purpose_.cards) {
    const auto answer = co_await Ask(this, "evilWave.php?do=GetUserCardInfo");
    if (!answer) co_return Cancel();
    purpose_.cards = answer["UserCards"];
  }
  list_ = {purpose_.cards, purpose_.type};
  // Set after the assignment above, which replaces the whole list.
  list_.MaxSelectedCount = purpose_.MaxSelectedCount;
  // Marks the cards that the caller names as already chosen, matching them by id.
  for (auto& one : list_.cards) one.selected = std::ranges::count(purpose_.chosen, one.card.UserCardId()) > 0;
  m_labCount->text = list_.CountText();
  List();
  ShowChoice();
}

void SelectCards::List() {
  // Rounds up, so a part-filled line counts: at 5 to a line, 12 cards need 3 lines and 0 cards
  // need none.
  const std::size_t lines = (list_.shown.size() + CardLine::CARD_COUNT - 1) / CardLine::CARD_COUNT;
  m_noCards = lines == 0;
  rows().Init(static_cast<int>(lines), [this](CardLine& line, int row) {
    line.Init(list_, static_cast<std::size_t>(row), purpose_.type);
  });
}

void SelectCards::ShowChoice() {
  const auto chosen = std::ssize(list_.Chosen());
  // A minimum of 0 is met at once, so the cards themselves must also have arrived.
  m_btnConfirm->interactable = purpose_.cards && chosen >= purpose_.MinSelectedCount;
  m_btnConfirm->SetText(Common::FillByKey(
      isMindfulMeditation() ? "evilwave.meditateMindfully" : kConfirms[static_cast<int>(purpose_.type)]));
  m_labChosen->text = Common::FillByKey("EvilWave_SelectCard_SelectCount_Tip",
                                        {std::to_string(chosen), std::to_string(purpose_.MaxSelectedCount)});
}

// Returns false when list_ does not accept the toggle, and then nothing is redrawn.
bool SelectCards::ClickCard(std::size_t index) {
  if (!list_.Toggle(index)) return false;
  rows().UpdateAllRecords();
  ShowChoice();
  return true;
}

void SelectCards::OnClickConfirm() {
  // The box does not close itself here; the handler receives it along with the cards.
  purpose_.OnConfirm(this, list_.Chosen());
}

Task<> SelectCards::OnClickRaceClass() {
  if (co_await Rechoose(*this, kRaces, race_, *m_btnRace)) Relist();
}

Task<> SelectCards::OnClickStarClass() {
  if (co_await Rechoose(*this, decks::kStars, star_, *m_btnStar)) Relist();
}

Task<> SelectCards::OnClickCardLevel() {
  if (co_await Rechoose(*this, kOrders, order_, *m_btnOrder)) Relist();
}

void SelectCards::Relist() {
  GameClient::GC(false);
  // Reorders the data first; the call below then rebuilds the lines from list_.shown.
  list_.List(race_, star_, order_);
  List();
  ShowChoice();
}

Task<> SelectCards::OnClickMindfulMeditation() {
  m_tick = !m_tick;
  ShowChoice();
  const std::string told = fmt::format("{0}-{0}-Meditation", evilwave::Centre().CurrentSectionData.X);
  if (!m_tick || Preferences::Has(told)) co_return;
  // Written before the answer, so a refusal counts as having been told and the question is not
  // repeated for this key.
  Preferences::SetText(told, "1");
  const std::string props = std::to_string(evilwave::Centre().ConsumePropInfos.WashSkillPropNum);
  // The answer becomes the tick: declining clears it again, and the button's text follows.
  m_tick = co_await PropConsumeBox::Ask(Common::FillByKey("EvilWave_MindfulMeditationTips", {props}),
                                        {.prop = evilwave::kProp});
  ShowChoice();
}
