#pragma once

#include "platform/widgets/Widgets.h"

// Tabs with one highlight, which slides under the chosen one:
//
//   <object class="SliderButtonGroup" onIndexChanged="ShowPage">
//     <sprite field="obj_block" sprite="tabSelected" size="104 44" depth="1"/>
//     <row gap="110">
//       <button field="buttons" sprite="tab" size="104 44" text="Cards"/>
class SliderButtonGroup : public Component {
 public:
  SETTING(int, defaultIndex, 0);  // chosen from the start; -1 is none
  SETTING(double, slideDuration, 0.12);
  EVENT(onIndexChanged);  // with the new index
  FIELDS(Button, buttons);
  OPTIONAL_FIELD(Object, obj_block);

  int CurrentIndex() const { return index_; }
  // Answers whether it has changed anything.
  bool SetSelectedIndex(int index, bool animate = true, bool notify = true);
  void RefreshButtons();  // after code has changed `buttons`

  void Created() override;
  CALLS(SliderButtonGroup)

 private:
  void HandleButtonClicked(const Button* button);
  int index_ = -1;
};
