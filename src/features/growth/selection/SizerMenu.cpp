/*
 * Fills the drop-down list, fits it to its entries and reports a choice; Mark rebuilds the rows to
 * move the highlight and the title.
 */
#include "features/growth/selection/SizerMenu.h"

#include "platform/scene/Input.h"
#include "ui/kit/lists/FillGrid.h"

void SizerMenu::Init(std::vector<Entry> entries, Callback<int> onChosen) {
  constexpr float kMargins = 16, kMostRows = 10.5f;
  entries_ = std::move(entries);
  onChosen_ = std::move(onChosen);
  // The view grows with the entries up to 10.5 rows: 4 entries take 4 cell heights, 12 are clipped
  // at 10.5 and scroll.
  const Vec2 size{m_background->size().x,
                  m_grid->cell->y * std::min(static_cast<float>(entries_.size()), kMostRows)};
  m_background->SetSize({size.x, size.y + kMargins});
  m_scroll->panel().clipSize = size;
  m_scroll->panel().clipCentre = Vec2{0, size.y / -2};
  Mark(0);
}

void SizerMenu::Choose(int value) {
  Mark(value);
  onChosen_(value);
}

void SizerMenu::SetOpen(bool open) {
  m_list->Show(open);
  Input::ShowsOthers(object());
}

void SizerMenu::Mark(int value) {
  FillGrid(m_grid, m_sizerItem, entries_, [&](Object& item, const Entry& entry) {
    item.Child("Label")->Get<Label>()->text = entry.text;
    item.Child("bg")->Show(entry.value == value);
    item.GetBelow<ClickArea>()->click.Set(object(), "Choose", entry.value);
    if (entry.value == value) m_title->text = entry.text;
  });
}
