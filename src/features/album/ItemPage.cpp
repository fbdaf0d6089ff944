/*
 * Shows shelves under tabs: a chosen tab sets curTab, and ShowShelf copies the matching shelf into
 * m_displayItems, where ItemAt reads. shelves_ has to be filled before the first Show, which takes
 * the tab keys from it once.
 */
#include "features/album/ItemPage.h"

#include "ui/kit/lists/FillGrid.h"

void ItemPage::Show(bool show) {
  object().Show(show);
  if (!show) return;
  if (std::exchange(m_bInited, true)) return ShowShelf(true);  // another page can have used items up
  for (const album::Shelf& shelf : shelves_) tabKeys_.push_back(shelf.key);
  FillGrid(m_gridTabs, tabPre, tabKeys_, [this](TabButton& tab, int key) {
    tab.object().SetName(std::to_string(key));
    tab.label()->text = TabName(key);
  });
  m_tabs->Choose(0);
}

void ItemPage::OnSelectTab(int tab) {
  curTab = tabKeys_.at(static_cast<std::size_t>(tab));
  ShowShelf(false);
}

void ItemPage::ShowShelf(bool keepPosition) {
  // A tab outlives its shelf; a key without one gives an empty list.
  const auto shelf = std::ranges::find(shelves_, curTab, &album::Shelf::key);
  m_displayItems = shelf == shelves_.end() ? std::vector<Json>() : shelf->items;
  m_virtualList->SetItemCount(static_cast<int>(m_displayItems.size()), keepPosition);
  m_empty->Show(m_displayItems.empty());
}
