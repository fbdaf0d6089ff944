#pragma once

#include "platform/Widgets.h"

class ZButton;

// Turns the ZButtons below it into a choice: of one, as a row of options, or of several. How a chosen button
// looks is up to whoever hears of it:
//
//   <object class="ZButtonGroup" selected="small" onSelectionChanged="ShowSize">
class ZButtonGroup : public Component {
 public:
  enum class SelectionMode { Single, Multiple };
  using Buttons = std::vector<ZButton*>;

  SETTING(SelectionMode, selectionMode, SelectionMode::Single);
  SETTING(int, maxMultipleSelection, 0);                // 0: any number
  SETTING(bool, allowDeselectSelectedInSingle, false);  // by a click on the chosen one
  SETTING(bool, selectOnButtonClick, true);
  SETTING(std::vector<std::string>, selected, {});  // the names of those that are chosen from the start
  EVENT(onButtonUnselected);                        // with the button
  EVENT(onButtonSelected);                          // with the button
  EVENT(onSelectionChanged);                        // after these, once

  Buttons buttons() const;                          // as they stand in the tree
  int GetButtonIndex(const ZButton* button) const;  // -1: none of them
  Buttons GetSelected() const;                      // in the order in which they were chosen
  int FirstSelectedIndex() const;                   // -1: none
  bool IsSelected(const ZButton* button) const;

  // These answer whether the choice has changed.
  bool SetSelected(ZButton* button, bool value = true);
  bool SetSelected(int index, bool value = true);
  bool Toggle(ZButton* button) { return SetSelected(button, !IsSelected(button)); }
  void ClearSelection() { Choose({}); }

  void NotifyButtonClicked(ZButton& button);  // by the button itself
  void Created() override;
  CALLS(ZButtonGroup, ClearSelection)

 private:
  void Choose(const Buttons& chosen);
  std::vector<Ref<ZButton>> chosen_;
};
constexpr std::string_view NamesOf(ZButtonGroup::SelectionMode) {
  return "single multiple";
}
