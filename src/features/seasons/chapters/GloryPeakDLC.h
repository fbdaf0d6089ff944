#pragma once

#include "ui/framework/UIWindow.h"
#include "ui/kit/lists/ListCycle.h"
#include "ui/kit/rows/RankRow.h"
#include "ui/kit/widgets/TabPages.h"

// One seat on the glory peak.
class DLCGloryRankItem : public Component {
 public:
  void Show(const Json& holder);  // absent: the seat is empty
  CALLS(DLCGloryRankItem)

  FIELD(Widget, m_ItemBg);
  FIELD(Label, m_name, m_title, m_creattime);
  FIELD(Texture, m_head_icon);
};

// Who was first to master the chosen chapter, and who leads while it lasts.
class GloryPeakDLC : public UIWindow {
 public:
  static constexpr std::string_view kPath = "GUI/DLC/GloryPeakDLC";
  enum class Tabs { Both, Peak, TimeLimited };

  void OnLoad(Navigation& navigation) override { navigation.transparent = true; }
  void Init(Tabs tabs);
  void OnTab(int tab) { tab == 0 ? LoadPeak() : LoadRanks(); }
  CALLS(GloryPeakDLC, OnTab)

  FIELD(TabPages, m_tabs);
  FIELDS(DLCGloryRankItem, m_items);
  FIELD(ListCycle, m_list);
  FIELD(RankRow, m_MyRank);

 private:
  Task<> LoadPeak();
  Task<> LoadRanks();
};
