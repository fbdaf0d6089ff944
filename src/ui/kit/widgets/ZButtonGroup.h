#pragma once

#include "platform/widgets/Widgets.h"

class ZButton;

// Turns the ZButtons below it into a choice: of one, as a row of options, or of several. Buttons elsewhere
// name it as their `groupOverride`. How a chosen button looks is up to whoever hears of it:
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

  Buttons buttons() const;                          // as they stand in the tree, then those from elsewhere
  int GetButtonIndex(const ZButton* button) const;  // -1: none of them
  Buttons GetSelected() const;                      // in the order in which they were chosen
  int FirstSelectedIndex() const;                   // -1: none
  bool IsSelected(const ZButton* button) const;
  bool IsSelected(int index) const { return IsSelected(At(index)); }

  // These answer whether the choice has changed.
  bool SetSelected(ZButton* button, bool value = true);
  bool SetSelected(int index, bool value = true) { return SetSelected(At(index), value); }
  bool Toggle(ZButton* button) { return SetSelected(button, !IsSelected(button)); }
  bool Toggle(int index) { return Toggle(At(index)); }
  void ClearSelection() { Choose({}); }

  // By the button itself.
  void Join(ZButton& button);
  void NotifyButtonClicked(ZButton& button);
  void Created() override;
  CALLS(ZButtonGroup, ClearSelection)

 private:
  ZButton* At(int index) const;  // null: none of them
  void Choose(const Buttons& chosen);
  std::vector<Ref<ZButton>> chosen_, joined_;
};
constexpr std::string_view NamesOf(ZButtonGroup::SelectionMode) {
  return "single multiple";
}
