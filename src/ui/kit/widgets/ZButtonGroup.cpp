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
    auto named = std::ranges::find(all, name, [](ZButton* button) { return button->object().name(); });
    if (named != all.end()) chosen_.push_back(*named);
  }
  if (selectionMode == SelectionMode::Single && chosen_.size() > 1) chosen_.resize(1);
}

ZButtonGroup::Buttons ZButtonGroup::buttons() const {
  Buttons buttons = object().AllBelow<ZButton>();
  std::erase_if(buttons,
                [this](ZButton* button) { return button->object().GetAbove<ZButtonGroup>() != this; });
  return buttons;
}

int ZButtonGroup::GetButtonIndex(const ZButton* button) const {
  const Buttons all = buttons();
  auto found = std::ranges::find(all, button);
  return found == all.end() ? -1 : static_cast<int>(found - all.begin());
}

ZButtonGroup::Buttons ZButtonGroup::GetSelected() const {
  Buttons chosen(chosen_.begin(), chosen_.end());
  std::erase(chosen, nullptr);  // destroyed since
  return chosen;
}

int ZButtonGroup::FirstSelectedIndex() const {
  const Buttons chosen = GetSelected();
  return chosen.empty() ? -1 : GetButtonIndex(chosen.front());
}

bool ZButtonGroup::IsSelected(const ZButton* button) const {
  return button && Holds(GetSelected(), button);
}

bool ZButtonGroup::SetSelected(int index, bool value) {
  const Buttons all = buttons();
  return index >= 0 && index < std::ssize(all) && SetSelected(all[static_cast<std::size_t>(index)], value);
}

bool ZButtonGroup::SetSelected(ZButton* button, bool value) {
  if (GetButtonIndex(button) < 0 || IsSelected(button) == value) return false;
  Buttons chosen = GetSelected();
  if (selectionMode == SelectionMode::Single) {
    if (!value && !allowDeselectSelectedInSingle) return false;
    chosen.clear();
  } else if (value && maxMultipleSelection > 0 && std::ssize(chosen) >= maxMultipleSelection) {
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
  if (selectOnButtonClick) Toggle(&button);
}

void ZButtonGroup::Choose(const Buttons& chosen) {
  const Buttons before = GetSelected();
  if (before == chosen) return;
  chosen_.assign(chosen.begin(), chosen.end());
  for (ZButton* button : before) {
    if (!Holds(chosen, button)) onButtonUnselected.Send(button);
  }
  for (ZButton* button : chosen) {
    if (!Holds(before, button)) onButtonSelected.Send(button);
  }
  onSelectionChanged.Send();
}
