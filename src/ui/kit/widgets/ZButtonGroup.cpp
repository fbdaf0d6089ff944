/*
 * Keeps the chosen buttons in the order of their choice and gathers the group's members anew
 * whenever asked. A click goes by Toggle to SetSelected, which checks the limits, and on to
 * Choose, which stores the list and tells listeners what differs. ClearSelection goes straight to
 * Choose, and Created fills the first choice without events.
 */
#include "ui/kit/widgets/ZButtonGroup.h"

#include <algorithm>

#include "ui/kit/widgets/ZButton.h"

namespace {
bool Holds(const ZButtonGroup::Buttons& buttons, const ZButton* button) {
  return std::ranges::find(buttons, button) != buttons.end();
}
}  // namespace

void ZButtonGroup::Created() {
  const Buttons all = buttons();
  for (const std::string& name : *selected) {
    // A name that no button has is skipped; of several buttons with one name the first is taken.
    auto named = std::ranges::find(all, name, [](ZButton* button) { return button->object().name(); });
    if (named != all.end() && !Holds(GetSelected(), *named)) chosen_.push_back(*named);
  }
  // Zero means no limit here, and a negative setting counts as zero. In single mode only the first
  // name found stays.
  const auto most = static_cast<std::size_t>(
      selectionMode == SelectionMode::Single ? 1 : std::max(*maxMultipleSelection, 0));
  if (most > 0 && chosen_.size() > most) chosen_.resize(most);
}

ZButtonGroup::Buttons ZButtonGroup::buttons() const {
  Buttons buttons = object().AllBelow<ZButton>();
  for (const Ref<ZButton>& button : joined_) {
    if (button && !Holds(buttons, button.get())) buttons.push_back(button.get());
  }
  // Drops buttons below that belong to a nested group or name another one as their override.
  std::erase_if(buttons, [this](const ZButton* button) { return button->Group() != this; });
  return buttons;
}

void ZButtonGroup::Join(ZButton& button) {
  if (std::ranges::find(joined_, &button) == joined_.end()) joined_.push_back(&button);
}

ZButton* ZButtonGroup::At(int index) const {
  const Buttons all = buttons();
  return index >= 0 && index < std::ssize(all) ? all[static_cast<std::size_t>(index)] : nullptr;
}

int ZButtonGroup::GetButtonIndex(const ZButton* button) const {
  const Buttons all = buttons();
  auto found = std::ranges::find(all, button);
  return found == all.end() ? -1 : static_cast<int>(found - all.begin());
}

ZButtonGroup::Buttons ZButtonGroup::GetSelected() const {
  const Buttons all = buttons();
  Buttons chosen(chosen_.begin(), chosen_.end());
  std::erase_if(chosen, [&](const ZButton* button) { return !Holds(all, button); });  // it has gone since
  return chosen;
}

int ZButtonGroup::FirstSelectedIndex() const {
  const Buttons chosen = GetSelected();
  return chosen.empty() ? -1 : GetButtonIndex(chosen.front());
}

bool ZButtonGroup::IsSelected(const ZButton* button) const {
  return button && Holds(GetSelected(), button);
}

bool ZButtonGroup::SetSelected(ZButton* button, bool value) {
  // Null is no member and has index -1, so an index out of range, which At turns into null, ends
  // here too.
  if (GetButtonIndex(button) < 0 || IsSelected(button) == value) return false;
  Buttons chosen = GetSelected();
  if (selectionMode == SelectionMode::Single) {
    if (!value && !allowDeselectSelectedInSingle) return false;
    // The new button replaces the old one. When the chosen one is deselected, the list is already
    // empty and the erase below finds nothing.
    chosen.clear();
  } else if (value && maxMultipleSelection > 0 && std::ssize(chosen) >= maxMultipleSelection) {
    // A full choice refuses one more and does not drop the oldest: with a limit of 2, a third
    // button changes nothing.
    return false;
  }
  if (value) {
    chosen.push_back(button);
  } else {
    std::erase(chosen, button);
  }
  Choose(chosen);
  return true;
}

void ZButtonGroup::NotifyButtonClicked(ZButton& button) {
  if (!selectOnButtonClick) return;
  Join(button);
  Toggle(&button);
}

void ZButtonGroup::Choose(const Buttons& chosen) {
  const Buttons before = GetSelected();
  if (before == chosen) return;
  // Stored before the events, so that their listeners already find the new choice in GetSelected.
  chosen_.assign(chosen.begin(), chosen.end());
  for (ZButton* button : before) {
    if (!Holds(chosen, button)) onButtonUnselected.Send(button);
  }
  for (ZButton* button : chosen) {
    if (!Holds(before, button)) onButtonSelected.Send(button);
  }
  onSelectionChanged.Send();
}
