/*
 * Keeps one tab of a group chosen and shows its page. A click looks up the tab's index in the
 * nearest TabPages and hands it to Choose, which resets all tabs and then shows the new one.
 * Indices come from a list gathered anew at each call, so they shift when tabs are added or
 * removed.
 */
#include "ui/kit/widgets/TabPages.h"

#include <algorithm>

#include "core/ResourceSystem.h"
#include "platform/look/Look.h"

void TabButton::OnClick() {
  Button::OnClick();
  TabPages* pages = object().GetAbove<TabPages>();
  if (!pages || !CanInteract()) return;
  const std::vector<TabButton*> tabs = pages->tabs();
  pages->Choose(static_cast<int>(std::ranges::find(tabs, this) - tabs.begin()));
}

void TabButton::ShowChosen(bool chosen) {
  if (Sprite* back = background()) back->sprite = chosen ? *chosenSprite : *restSprite;
  if (Label* title = label()) title->color = chosen ? Look::kTitle : Look::kMuted;
  chosenMark = chosen;
  if (!page) return;
  // A page that has children already is left as it is, so the layout is not made a second time.
  if (chosen && !content->empty() && page->childCount() == 0)
    ResourceSystem::Load<Layout>(*content)->Create(page.get());
  page->Show(chosen);
}

std::vector<TabButton*> TabPages::tabs() const {
  std::vector<TabButton*> tabs = object().AllBelow<TabButton>();
  // Tabs of a TabPages nested in a page are found as well, but belong to that inner one.
  std::erase_if(tabs, [this](const TabButton* tab) { return tab->object().GetAbove<TabPages>() != this; });
  return tabs;
}

bool TabPages::Choose(int index) {
  const std::vector<TabButton*> all = tabs();
  if ((index == chosen_ && !isMissing_) || index < 0 || index >= std::ssize(all)) return false;
  TabButton& tab = *all[static_cast<std::size_t>(index)];
  if (!tab.object().shown() || (allows && !allows(index))) return false;
  Reset();  // first, for tabs that share a page
  chosen_ = index;
  tab.ShowChosen(true);
  change.Send(index);
  return true;
}

void TabPages::Reset() {
  chosen_ = -1;
  isMissing_ = false;
  for (TabButton* tab : tabs()) tab->ShowChosen(false);
}

void TabPages::Started() {
  if (chosen_ < 0) Choose(first);
}
