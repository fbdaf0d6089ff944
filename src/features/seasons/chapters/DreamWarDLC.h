#pragma once

#include "net/Form.h"
#include "platform/widgets/Widgets.h"
#include "ui/framework/UIWindow.h"
#include "ui/kit/widgets/Mark.h"

// The tab of one chapter: a DLC map, or the season's.
class DLChapterTarget : public Component {
 public:
  void Init(const Json& data, const std::string& id, const std::string& type, const Json& no_receive);
  void OnClickSelef();
  CALLS(DLChapterTarget, OnClickSelef)

  std::string m_DLC_Map_Id = "1000", m_DLC_Type = "2";
  std::string m_Status;  // "0": closed, "1": open for a time, "2": open for good
  Json m_NoReceiveData, m_LeftTime;

  FIELD(Texture, m_tab_bg);
  FIELD(Label, m_name);
  MARK(m_limited_activities, m_limited_awaed, m_red_dot, m_objHighlight);
};

// What can be done in the chosen chapter.
class DLCGroup : public Component {
 public:
  virtual void Init(const DLChapterTarget& chapter);

  void OnBtnEnterLevelClick();
  Task<> OnBtnRuleClick();
  Task<> OnBtnIntegralAwardClick();
  Task<> OnBtnRankingAwardClick();
  void OnBtnGloryClick();
  CALLS(DLCGroup, OnBtnEnterLevelClick, OnBtnRuleClick, OnBtnIntegralAwardClick, OnBtnRankingAwardClick,
        OnBtnGloryClick)

  FIELD(Texture, m_DLC_Bannerr_BG);
  FIELD(Label, m_name);
  MARK(m_Btn_IntegralAward_Red);

 protected:
  std::string m_Status;
};

class DLCSeasonGroup : public DLCGroup {
 public:
  CALLS(DLCSeasonGroup)
  FIELD(Label, m_DaysRemaining);
};

class DLCChapterGroup : public DLCGroup {
 public:
  void Init(const DLChapterTarget& chapter) override;
  Task<> OnBtnAchievementAwardClick();
  CALLS(DLCChapterGroup, OnBtnAchievementAwardClick)

  FIELD(Grid, m_Grid);
  FIELD(Label, m_LabelRankingAwardLeftTime, m_LabelAchieveAwardLeftTime);
  MARK(m_Obj_ChapterOpen, m_Obj_ChapterClose, m_Btn_RankingAward, m_Btn_RankingAward_Red,
       m_Btn_AchievementAward, m_Btn_AchievementAward_Red);
};

// The chapters: each leads to its map, its awards and its ranks.
class DreamWarDLC : public UIWindow {
 public:
  static constexpr std::string_view kPath = "GUI/DLC/DreamWarDLC";

  // The chosen chapter, which the windows above this one are about. The map "0" is any.
  inline static std::string m_DLC_Map_Id, m_DLC_Type;
  static bool IsSeason() { return m_DLC_Type == "2"; }
  static std::string Operation(std::string_view name);  // of the module that serves it
  static Form WithMap(Form form = {});                  // the season's module needs no map

  void OnLoad(Navigation& navigation) override { navigation.startLoading = true; }
  void OnRefresh(Navigation&) override { Init(m_DLC_Map_Id, m_DLC_Type); }
  Task<> Init(std::string map_Id, std::string Type);
  void SelectChapter(DLChapterTarget& tab);
  Task<> ShowPicture(Ref<Texture> texture, std::string name, std::string_view ending);

  void DLCRule();
  void OnClickClose() override;
  CALLS(DreamWarDLC, DLCRule)

  FIELD(Template, m_tabsTemplate);
  FIELD(DLChapterTarget, m_SeansonTab);
  FIELD(Grid, m_objGrids);
  FIELD(ScrollPanel, m_objDraggablePanel);
  FIELD(DLCSeasonGroup, m_SeansonGroup);
  FIELD(DLCChapterGroup, m_ChapterGroup);
  MARK(m_SeansonTabClose);
  // Where pictures come from that the client lacks: in Chinese, and in all other languages.
  SETTING(std::string, m_strPicturesChs, {});
  SETTING(std::string, m_strPictures, {});

 private:
  void InitMainData(const Json& season, const Json& chapters);
  Ref<DLChapterTarget> m_objSelectChapter;
};
