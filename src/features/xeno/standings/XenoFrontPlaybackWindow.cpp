/*
 * Lists recorded attacks and defences in two grids built from the same row template. Each row
 * keeps its report and its side, "Atk" or "Def", because both are needed again when the player
 * replays the battle. The line-up button hands the same report to the detail window.
 */
#include "features/xeno/standings/XenoFrontPlaybackWindow.h"

#include "battle/Battle.h"
#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "features/xeno/squad/XenoFrontBattleDetail.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/common/ImgLoader.h"
#include "ui/kit/lists/FillGrid.h"
#include "ui/kit/navigation/OpenWindow.h"

using namespace xeno;

void XenoFrontPlaybackWindow::Init(const BattleFieldReport& report) {
  RefreshList(m_gridFrontRank, report.AtkBattleReport(), "Atk");
  RefreshList(m_gridDefenceRank, report.DefBattleReport(), "Def");
}

void XenoFrontPlaybackWindow::RefreshList(Grid* grid, std::vector<BattleReport> reports,
                                          const std::string& type) {
  // Works on the copy taken as a parameter, so the caller's report keeps its order.
  std::ranges::reverse(reports);
  FillGrid(grid, m_rankItem, reports,
           [&](XenoFrontPlaybackItem& row, const BattleReport& report) { row.Init(report, type); });
}

void XenoFrontPlaybackItem::Init(const BattleReport& report, const std::string& type) {
  m_battleReport = report;
  m_type = type;
  const UserInfo& me = *UserData::Info();
  const RoleDesk desk = report.Desk();
  // Falls back field by field: a record with a nickname but no avatar shows that nickname with the
  // player's own picture.
  const auto either = [](const std::string& told, const std::string& own) {
    return told.empty() ? own : told;
  };
  m_win->Show(report.Win());
  m_lose->Show(!report.Win());
  ImgLoader::Show(m_headIcon, Common::GetCardHeadPath(either(desk.Avatar(), me.Avatar()),
                                                      either(desk.Sex(), std::to_string(me.Sex()))));
  m_name->text = either(report.Nickname(), me.NickName());
  m_title->text = desk.Glory();
  m_time->text = report.BattleTime();
  m_score->text = std::to_string(report.Score());
}

// After a failure the battle window closes by itself.
Task<> XenoFrontPlaybackItem::Playback() {
  // Opened before the request, so the battle window is already there while the record loads.
  const Ref<BattleGroundBase> window = battle::Open();
  if (!window) co_return;
  const auto answer = co_await XenoFrontController::PlayBattleReport(m_battleReport.BattleId(), m_type);
  // Tested again, since the window may have closed during the wait; the weak reference is then
  // empty.
  if (window) window->StartXenoFrontRecord(answer);
}

void XenoFrontPlaybackItem::BattleArray() {
  OpenWindow(&XenoFrontBattleDetail::InitRecord, m_battleReport);
}
