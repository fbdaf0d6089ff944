#pragma once

#include <functional>
#include <string>
#include <vector>

#include "platform/widgets/Widgets.h"
#include "ui/kit/widgets/Mark.h"

// A tab of the nearest TabPages around it. An empty one draws itself as buttons do.
class TabButton : public Button {
 public:
  OPTIONAL_FIELD(Object, page);       // shown while it is chosen
  SETTING(std::string, content, {});  // a layout that is made in the page when that is first shown
  SETTING(std::string, restSprite, "tab");
  SETTING(std::string, chosenSprite, "tabSelected");
  MARK(chosenMark, redPoint);

  void OnClick() override;
  void Created() override { ShowChosen(false); }
  CALLS(TabButton)

 private:
  friend class TabPages;
  void ShowChosen(bool chosen);
};

// Tabs of which one is chosen, each with its page or without:
//
//   <object class="TabPages" field="m_tabs" change="OnTab">
//     <row gap="210">
//       <object class="TabButton" size="200 52" id="ui_cards" page="cards"/>
//       <object class="TabButton" size="200 52" id="ui_runes" page="runes"/>
//
// Tabs may come from a template, too: FillGrid them, then call Reset and Choose. Hidden ones keep their
// index.
class TabPages : public Component {
 public:
  SETTING(int, first, 0);                 // chosen in the first frame unless code has chosen; -1 is none
  EVENT(change);                          // with the index, when its page is shown
  std::function<bool(int index)> allows;  // may refuse a tab, and tells the player why

  int chosen() const { return chosen_; }  // -1 is none
  std::vector<TabButton*> tabs() const;
  bool Choose(int index);  // false when it is chosen already, hidden, refused, or there is none
  void Reset();            // none is chosen
  void AskAgain() { isMissing_ = true; }  // the page has not come: choosing its tab once more counts

  void Started() override;
  CALLS(TabPages, Choose)

 private:
  int chosen_ = -1;
  bool isMissing_ = false;
};
