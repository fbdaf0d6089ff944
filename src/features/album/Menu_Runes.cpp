/*
 * Asks which runes the player has had, marks the runes of the four elements accordingly and shows
 * those of the chosen element. m_allRuneItems keeps the full set; RefreshRuneList thins a copy of
 * it, so changing the element needs no new request.
 */
#include "features/album/Menu_Runes.h"

#include "data/player/Album.h"
#include "data/static/RuneDataBase.h"
#include "features/album/AlbumCells.h"
#include "features/decks/Offers.h"
#include "platform/values/Text.h"
#include "ui/framework/AskToOpen.h"
#include "ui/kit/choice/SelectGroup.h"

namespace {

// Text that is no number becomes 0, which lies outside 1 to 4 and keeps such a rune off the page.
std::int64_t ElementOf(const RuneData& rune) {
  return Text::Whole(rune.Property()).value_or(0);
}

}  // namespace

void Menu_Runes::Show(bool show) {
  object().Show(show);
  if (show && !std::exchange(m_bInited, true)) LoadRunesData();
}

Task<> Menu_Runes::LoadRunesData() {
  const auto answer = co_await AskToOpen(object().GetAbove<UIWindow>(), "rune.php?do=GetUserRuneIds");
  const Album owned(answer["RuneIds"]);
  // After Outdate this runs again, so the old items have to go first.
  m_allRuneItems.clear();
  const auto runes = RuneDataBase::Instance().GetRunes(RuneMask::Property_All | RuneMask::Star_All);
  for (const RuneData* rune : runes) {
    if (ElementOf(*rune) >= 1 && ElementOf(*rune) <= 4)
      m_allRuneItems.push_back({rune, owned.Contains(rune->RuneId())});
  }
  // The second number counts all that GetRunes returned, also the runes left out above, and the
  // label doesn't change with the chosen element.
  m_labCount->text = fmt::format("{}/{}", owned.Count(), runes.size());
  m_virtualList->SetBindHandler(
      [this](RuneElement& cell, int index) {
        const auto& [rune, show] = m_displayRuneItems.at(static_cast<std::size_t>(index));
        cell.Init(rune, show);
      },
      &RuneElement::Clear);
  RefreshRuneList();
}

void Menu_Runes::RefreshRuneList() {
  m_displayRuneItems = m_allRuneItems;
  if (m_SelectRaceID != 0)
    std::erase_if(m_displayRuneItems,
                  [&](const auto& item) { return ElementOf(*item.info) != m_SelectRaceID; });
  m_virtualList->SetItemCount(static_cast<int>(m_displayRuneItems.size()));
}

Task<> Menu_Runes::OnClickProperty() {
  const int element = co_await SelectGroup::Choose(decks::kProperties, m_SelectRaceID);
  if (std::exchange(m_SelectRaceID, element) == element) co_return;
  object().CallBelow("OnGUIRuneProperty", element);
  RefreshRuneList();
}
