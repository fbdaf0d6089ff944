#pragma once

#include "features/album/Shelves.h"
#include "ui/kit/lists/UIVirtualScrollView.h"
#include "ui/kit/widgets/TabPages.h"

// A page of the album that lists items under tabs of its own.
class ItemPage : public Component {
 public:
  void Show(bool show);  // the first time it makes the tabs, and chooses the first of them
  void OnSelectTab(int tab);
  CALLS(ItemPage, OnSelectTab)

  FIELD(TabPages, m_tabs);
  FIELD(Grid, m_gridTabs);
  FIELD(Template, tabPre);
  FIELD(UIVirtualScrollView, m_virtualList);
  FIELD(Object, m_empty);

 protected:
  void ShowShelf(bool keepPosition);
  const Json& ItemAt(int index) const { return m_displayItems.at(static_cast<std::size_t>(index)); }
  virtual std::string TabName(int key) const { return {}; }

  std::vector<album::Shelf> shelves_;

 private:
  std::vector<int> tabKeys_;  // the tabs stay as they are when the shelves change
  int curTab = 0;
  std::vector<Json> m_displayItems;
  bool m_bInited = false;
};
