/*
 * Fetches the ids of the player's cards, builds a CardCatalogue from them and shows the part that
 * passes the filter. A change of filter leads to UpdateCards, which makes m_strCards anew and sets
 * the list's count. Binding a cell only clears and queues it; Frame fills the queued cells later
 * from m_strCards.
 */
#include "features/album/Menu_Cards.h"

#include "core/GameClient.h"
#include "features/album/AlbumCells.h"
#include "ui/framework/AskToOpen.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/items/CardTagFilterWindow.h"
#include "ui/kit/navigation/OpenWindow.h"

namespace {

constexpr SelectGroup::Entry m_strRecordRaceClass[] = {
    {"all_races", 0}, {"kindom", 1}, {"senlin", 2}, {"manghuan", 3}, {"hell", 4}, {"mozu", 5}, {"shenzu", 6}};

}  // namespace

void Menu_Cards::Show(bool show) {
  object().Show(show);
  // The flag is set before the answer arrives, so showing the page again meanwhile sends no second
  // request.
  if (show && !std::exchange(m_bInited, true)) LoadCardsData();
}

void Menu_Cards::Created() {
  m_labSeason->text = Common::FillByKey("Seasion");
  m_labTags->text = decks::TagsCaption({});
  m_virtualList->SetBindHandler(
      [this](CardElementSingle& cell, int, const UIVirtualScrollView::VirtualItemContext& place) {
        cell.Clear();
        undrawn_.push_back(place);
      },
      &CardElementSingle::Clear);
}

Task<> Menu_Cards::LoadCardsData() {
  const auto answer = co_await AskToOpen(object().GetAbove<UIWindow>(), "card.php?do=GetUserCardIds");
  m_objCards = CardCatalogue(answer["CardIds"]);
  UpdateCards();
}

// Draws a few cards a frame: a whole page of new pictures would take too long.
void Menu_Cards::Frame() {
  constexpr int kCellsAFrame = 4;
  for (int drawn = 0; drawn < kCellsAFrame && !undrawn_.empty(); undrawn_.pop_front()) {
    // A place can go stale between binding and drawing. It is dropped by the loop's pop_front and
    // doesn't count towards the four.
    if (!undrawn_.front().IsStillValid()) continue;
    const int index = undrawn_.front().index();
    const auto& [card, show] = m_strCards.at(static_cast<std::size_t>(index));
    m_virtualList->GetVisibleItem(index)->GetBelow<CardElementSingle>()->Init(card, show);
    ++drawn;
  }
}

void Menu_Cards::UpdateCards() {
  const std::string& name = *txt_card_filter->text;
  // The field can hold its own prompt as text, which counts as no name.
  filter_.name = name == Common::FillByKey("CardAwake_ClickInputName") ? "" : name;
  m_strCards = m_objCards.List(filter_);
  // A list of 50 cards of which the player has had 12 reads 12/50; both numbers follow the filter.
  m_labCount->text = fmt::format("{}/{}", std::ranges::count_if(m_strCards, &CardCatalogue::CardItem::show),
                                 m_strCards.size());
  m_virtualList->SetItemCount(static_cast<int>(m_strCards.size()));
  m_empty->Show(m_strCards.empty());
}

// Lists the cards of another race, and lets go the content packages of those before.
void Menu_Cards::selectRace() {
  GameClient::GC(true);
  UpdateCards();
}

Task<> Menu_Cards::OnClickRaceClass() {
  const UICardRace race = co_await decks::Choose(m_strRecordRaceClass, filter_.race);
  // exchange stores the new race and returns the old one, so an unchanged choice ends here without
  // collecting or rebuilding.
  if (std::exchange(filter_.race, race) == race) co_return;
  object().CallBelow("OnGUICardRace", race);
  selectRace();
}

Task<> Menu_Cards::OnClickStarClass() {
  const UIStar star = co_await decks::Choose(decks::kStars, filter_.star);
  if (std::exchange(filter_.star, star) == star) co_return;
  object().CallBelow("OnGUIStar", star);
  selectRace();
}

Task<> Menu_Cards::OnClickSeasionClass() {
  // The season needs a value here; filter_ starts with 0 for that reason.
  const int season = co_await decks::ChooseSeason(*filter_.season);
  if (std::exchange(filter_.season, season) == season) co_return;
  m_labSeason->text = decks::SeasonName(season);
  selectRace();
}

void Menu_Cards::OnClickCardSpellTag() {
  if (auto* window = OpenWindow<CardTagFilterWindow>())
    window->SetTags(decks::AllTags(filter_.tags)).SetCallBack({this, &Menu_Cards::OnTags});
}

void Menu_Cards::OnTags(const std::vector<std::string>& tags) {
  filter_.tags = tags;
  m_labTags->text = decks::TagsCaption(tags);
  UpdateCards();
}
