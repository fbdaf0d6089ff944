#pragma once

#include "ui/framework/UIWindow.h"
#include "ui/kit/rows/RankRow.h"

// The tab of one list.
class RankType : public Component {
 public:
  void Init(int index, std::string title);
  void ShowSelected(bool selected);
  void OnClickTab();
  CALLS(RankType, OnClickTab)

  FIELD(Label, m_labTitle);
  MARK(m_objSelected, m_objUnselected);

 private:
  int ID = 0;
  std::string nameTxt;
};

// One of the three on the podium.
class RankList_Item_head : public RankRow {
 public:
  void Init(const Json& entry);  // it hides for none
  CALLS(RankList_Item_head)

  FIELD(Sprite, m_frame);
};

// A place of the list: the podium, a player, or room for the podium.
class RankList_Item : public Component {
 public:
  void ShowPodium(const Json& entries);
  void Show(const Json& entry);
  CALLS(RankList_Item)

  FIELD(Object, m_objHead);
  FIELD(Template, head);
  FIELD(RankRow, m_objList);
};

// The ranking lists. The server says which there are, and sorts them.
class RankMain : public UIWindow {
 public:
  static constexpr std::string_view kPath = "GUI/RankList/RankMain";
  void OnLoad(Navigation& navigation) override;
  Task<> OnSelectTab(RankType& tab, int index);
  Task<> OnClickTips();
  CALLS(RankMain, OnClickTips)

  FIELD(Grid, m_tabGrid, m_rowGrid);
  FIELD(Template, m_tab, m_row);
  FIELD(ScrollPanel, m_scroll);
  FIELD(Label, m_labNote, m_labUnderline);
  FIELD(RankRow, m_mine);

 private:
  Task<> LoadLists();
  void ShowEntries(const Json& entries);

  Json ListPropType;  // the lists
  Ref<RankType> m_curTab;
};
