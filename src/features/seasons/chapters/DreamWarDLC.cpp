/*
 * Runs the window of the chapters: a tab for the season and one for each DLC map, with a group
 * that offers the chosen one's map, rules, awards and ranks. Init asks the server for both kinds,
 * InitMainData fills the tabs, and SelectChapter stores the choice and hands the tab to the
 * season's or the chapter's group. The choice lives in the static m_DLC_Map_Id and m_DLC_Type,
 * which later requests and the windows opened from here read, so it has to be set before a group's
 * buttons are used.
 */
#include "features/seasons/chapters/DreamWarDLC.h"

#include "core/GameClient.h"
#include "data/player/UserData.h"
#include "data/static/SeasonData.h"
#include "features/campaign/Offers.h"
#include "features/seasons/Offers.h"
#include "features/seasons/SeasonRules.h"
#include "features/seasons/chapters/ChapterAwards.h"
#include "features/seasons/chapters/GloryPeakDLC.h"
#include "net/Ask.h"
#include "ui/framework/AskToOpen.h"
#include "ui/kit/boxes/CommonRole.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/common/ImgLoader.h"
#include "ui/kit/lists/FillGrid.h"
#include "ui/kit/navigation/OpenWindow.h"

namespace {

// The choice is static and outlives the window, so it is cleared for whoever signs in next.
const AtSignOut kForget([] { DreamWarDLC::m_DLC_Map_Id = DreamWarDLC::m_DLC_Type = ""; });

std::string NameOf(const DLChapterTarget& chapter) {
  if (chapter.m_DLC_Type == SeasonMapUI::kSeason) return Common::FillByKey("seasons.season");
  const auto& maps = SeasonData::Instance().DLC_MapStageData;
  const auto map = maps.find(chapter.m_DLC_Map_Id);
  // A map that is unknown or has no name is numbered by its tab's place, from 1: the tab at index
  // 0 becomes chapter 1.
  const std::string name = map == maps.end() ? "" : map->second["Name"].text();
  return name.empty() ? Common::FillByKey("seasons.chapter", {std::to_string(chapter.object().index() + 1)})
                      : name;
}

}  // namespace

void seasons::ShowChapters(const std::string& mapId, const std::string& kind) {
  OpenWindow(&DreamWarDLC::Init, mapId, kind);
}

std::string DreamWarDLC::Operation(std::string_view name) {
  // In the season "PointAward" gives "seasonmapstage.php?do=PointAward", in a chapter
  // "seasonmapstagedlc.php?do=PointAward".
  return fmt::format("seasonmapstage{}.php?do={}", IsSeason() ? "" : "dlc", name);
}

Form DreamWarDLC::WithMap(Form form) {
  if (!IsSeason()) form.Add("MapId", m_DLC_Map_Id);
  return form;
}

Task<> DreamWarDLC::Init(std::string map_Id, std::string Type) {
  // Stored before the request, since InitMainData looks for the wanted tab by this id.
  m_DLC_Map_Id = map_Id;
  m_DLC_Type = Type;
  const auto answer = co_await AskToShow(this, "seasonmapstagedlc.php?do=GetMapDefault");
  if (answer) InitMainData(answer["Old"], answer["Dlc"]);
}

void DreamWarDLC::InitMainData(const Json& season, const Json& chapters) {
  const bool seasonOpen = season["OpenStatus"].text() == "1";
  if (season) {
    m_SeansonTab->object().Show(seasonOpen);
    m_SeansonTabClose = !seasonOpen;
  }
  if (seasonOpen) {
    m_SeansonGroup->m_DaysRemaining->text = seasons::TimeRemaining(season["LeftTime"]);
    // Only the points are passed on, so the season's tab gets no red dot for achievements or
    // ranks.
    m_SeansonTab->Init(season, season["MapId"].text(), SeasonMapUI::kSeason,
                       Json::Object({{"PointNoReceive", season["PointNoReceive"]}}));
  }

  const Json status = chapters["mapStatus"], maps = status["mapDate"];
  // Map "0" leaves the choice open: the first chapter is taken if the season is closed and AllOver
  // is not "0". If no tab turns out to be wanted, the season's is chosen below.
  const bool any = m_DLC_Map_Id == "0" && status["AllOver"].text() != "0" && !seasonOpen;
  std::vector<std::string> ids;
  for (auto [id, record] : maps.members()) ids.emplace_back(id);
  DLChapterTarget* wanted = nullptr;
  FillGrid(m_objGrids, m_tabsTemplate, ids, [&](DLChapterTarget& tab, const std::string& id, int index) {
    tab.Init(maps[id], id, SeasonMapUI::kChapter, chapters["NoReceive"][id]);
    if (id == m_DLC_Map_Id || (any && index == 0)) wanted = &tab;
  });
  // Only the first fill scrolls to the start; a refresh leaves the player's place.
  if (!m_objSelectChapter) m_objDraggablePanel->ResetPosition();
  // SelectChapter returns at once for the tab that is already chosen, so without this a refresh
  // would not reach the group.
  m_objSelectChapter = nullptr;  // what waits in it may have changed
  SelectChapter(wanted ? *wanted : *m_SeansonTab);
}

void DreamWarDLC::SelectChapter(DLChapterTarget& tab) {
  if (m_objSelectChapter == &tab) return;
  m_objSelectChapter = &tab;
  for (DLChapterTarget* each : object().AllBelow<DLChapterTarget>()) each->m_objHighlight = each == &tab;
  // Before the groups below: IsSeason reads the type, and it decides which group is shown and
  // filled.
  m_DLC_Type = tab.m_DLC_Type;
  m_DLC_Map_Id = tab.m_DLC_Map_Id;
  m_SeansonGroup->object().Show(IsSeason());
  m_ChapterGroup->object().Show(!IsSeason());
  IsSeason() ? m_SeansonGroup->Init(tab) : m_ChapterGroup->Init(tab);
}

// Tries the client's localized picture, then the remote one if an address is set, then the
// client's general one. The ending is needed for the remote address only. It is a view read after
// a wait, so its text has to outlive the call, as the callers' literals do.
Task<> DreamWarDLC::ShowPicture(Ref<Texture> texture, std::string name, std::string_view ending) {
  const bool chinese = *GameClient::Instance().m_strLanguage == "chs";
  const std::string own = fmt::format("Localization/{}/textures/DLC/{}", chinese ? "chs" : "en", name);
  const std::string base = chinese ? *m_strPicturesChs : *m_strPictures;
  if (co_await BoardWindow::PaintedPicture(own)) {
    ImgLoader::Show(texture.get(), own);
  } else if (!base.empty()) {
    ImgLoader::ShowRemote(texture.get(), fmt::format("{}{}{}", base, name, ending));
  } else {
    std::string path = "Imgs/DLCMap/" + name;
    if (name.starts_with("MainBanner") && !co_await BoardWindow::PaintedPicture(path))
      path = "Imgs/DLCMap/Map_default";  // the chart that any chapter may have
    ImgLoader::Show(texture.get(), path);
  }
}

void DreamWarDLC::DLCRule() {
  CommonRole::Show(11);
}

void DreamWarDLC::OnClickClose() {
  UserData::RequestUserInfo();
  UISystem::Backward(this);
}

// A tab

void DLChapterTarget::Init(const Json& data, const std::string& id, const std::string& type,
                           const Json& no_receive) {
  const bool season = type == SeasonMapUI::kSeason;
  m_DLC_Map_Id = id;
  m_DLC_Type = type;
  m_NoReceiveData = no_receive;
  m_LeftTime = data["LeftTime"];
  m_Status = data[season ? "OpenStatus" : "Status"].text();
  // A chapter that is open without an end is open for good. The marks below rely on this: with "1"
  // and no LeftTime the status becomes "2", and m_limited_awaed stays off.
  if (!season && m_Status == "1" && !data.has("LeftTime")) m_Status = "2";

  m_name->text = NameOf(*this);
  Common::setGrayColor(m_tab_bg->object(), m_Status == "0");
  m_limited_awaed = !season && m_Status == "1";
  m_limited_activities = season;
  m_red_dot = seasons::IsSet(no_receive["PointNoReceive"]) ||
              seasons::IsSet(no_receive["AchieveNoReceive"]) || seasons::IsSet(no_receive["RankNoReceive"]);
  object().GetAbove<DreamWarDLC>()->ShowPicture(m_tab_bg.get(), "MainTab_" + id, ".png");
}

void DLChapterTarget::OnClickSelef() {
  object().GetAbove<DreamWarDLC>()->SelectChapter(*this);
}

// The chosen chapter

void DLCGroup::Init(const DLChapterTarget& chapter) {
  m_Status = chapter.m_Status;
  m_name->text = NameOf(chapter);
  m_Btn_IntegralAward_Red = seasons::IsSet(chapter.m_NoReceiveData["PointNoReceive"]);
  object().GetAbove<DreamWarDLC>()->ShowPicture(m_DLC_Bannerr_BG.get(), "MainBanner_" + chapter.m_DLC_Map_Id,
                                                ".jpg");
}

void DLCChapterGroup::Init(const DLChapterTarget& chapter) {
  DLCGroup::Init(chapter);
  m_Obj_ChapterOpen = m_Status != "0";
  m_Obj_ChapterClose = m_Status == "0";
  const bool achieved = seasons::IsSet(chapter.m_NoReceiveData["AchieveNoReceive"]);
  const bool ranked = seasons::IsSet(chapter.m_NoReceiveData["RankNoReceive"]);
  m_Btn_AchievementAward_Red = achieved;
  // An award button stays while its awards wait to be claimed, even if the chapter is closed;
  // otherwise it shows only while the status is "1".
  m_Btn_AchievementAward = achieved || m_Status == "1";
  m_Btn_RankingAward_Red = ranked;
  m_Btn_RankingAward = ranked || m_Status == "1";
  m_Grid->Reposition();
  m_LabelRankingAwardLeftTime->text = m_LabelAchieveAwardLeftTime->text =
      seasons::TimeLeft(chapter.m_LeftTime);
}

void DLCGroup::OnBtnEnterLevelClick() {
  OpenWindow(&SeasonMapUI::LoadMap, DreamWarDLC::m_DLC_Map_Id, DreamWarDLC::m_DLC_Type);
}

Task<> DLCGroup::OnBtnRuleClick() {
  const auto answer =
      co_await Ask(this, "seasonmapstagedlc.php?do=GetMapDesc", {{"MapId", DreamWarDLC::m_DLC_Map_Id}});
  if (answer) (co_await UISystem::OpenBox<CommonRole>())->DLCRule(answer.Data().text());
}

Task<> DLCGroup::OnBtnIntegralAwardClick() {
  const auto answer = co_await Ask(this, DreamWarDLC::Operation("PointAward"), DreamWarDLC::WithMap());
  if (answer) OpenWindow(&PointsAwardDLC::Init, answer.Data());
}

Task<> DLCGroup::OnBtnRankingAwardClick() {
  const auto answer = co_await Ask(this, DreamWarDLC::Operation("RankAward"), DreamWarDLC::WithMap());
  if (answer) OpenWindow(&RankingAwardDLC::Init, answer.Data());
}

Task<> DLCChapterGroup::OnBtnAchievementAwardClick() {
  const auto answer = co_await Ask(this, "seasonmapstagedlc.php?do=GetAchieveAward", DreamWarDLC::WithMap());
  if (answer) OpenWindow(&AchievementAwardDLC::Init, answer.Data());
}

void DLCGroup::OnBtnGloryClick() {
  using enum GloryPeakDLC::Tabs;
  // A chapter that is closed or open for good has the peak alone.
  OpenWindow(&GloryPeakDLC::Init, DreamWarDLC::IsSeason() ? TimeLimited : m_Status == "1" ? Both : Peak);
}
