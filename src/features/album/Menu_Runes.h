#pragma once

#include "platform/widgets/Widgets.h"
#include "ui/kit/lists/UIVirtualScrollView.h"

class RuneData;

// The album's page of runes.
class Menu_Runes : public Component {
 public:
  void Show(bool show);
  void Outdate() { m_bInited = false; }  // it asks again when it is shown
  Task<> OnClickProperty();
  CALLS(Menu_Runes, OnClickProperty)

  FIELD(UIVirtualScrollView, m_virtualList);
  FIELD(Label, m_labCount);

 private:
  struct RuneShowItem {
    const RuneData* info;
    bool show;  // the player has had it
  };
  Task<> LoadRunesData();
  void RefreshRuneList();

  std::vector<RuneShowItem> m_allRuneItems, m_displayRuneItems;
  int m_SelectRaceID = 0;  // an element; 0 is all
  bool m_bInited = false;
};
