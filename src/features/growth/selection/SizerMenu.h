#pragma once

#include "platform/widgets/Widgets.h"

// A button that names the chosen entry of a list, which drops down from it.
class SizerMenu : public Component {
 public:
  struct Entry {
    std::string text;
    int value;
  };
  // It begins at the value 0.
  void Init(std::vector<Entry> entries, Callback<int> onChosen);
  void Choose(int value);  // as a click on that entry does

  bool open() const { return m_list->shown(); }
  void SetOpen(bool open);
  void OnClickSizer() { onClicked(); }
  CALLS(SizerMenu, OnClickSizer, Choose)

  Callback<> onClicked;
  FIELD(Label, m_title);
  FIELD(Object, m_list);
  FIELD(Widget, m_background);
  FIELD(ScrollPanel, m_scroll);
  FIELD(Grid, m_grid);
  FIELD(Template, m_sizerItem);

 private:
  void Mark(int value);

  std::vector<Entry> entries_;
  Callback<int> onChosen_;
};
