/*
 * Fills the three award windows of the chosen chapter and claims what is ready. PointsAwardDLC and
 * AchievementAwardDLC turn an answer into goals with Add, then Show draws them; after a successful
 * claim, Claimed updates the list from memory. RankingAwardDLC has no goals: it fills its ranges
 * directly and has a single claim for the whole window. Points and ranks are claimed for the map
 * that DreamWarDLC holds as chosen, achievements for the map in their own data.
 */
#include "features/seasons/chapters/ChapterAwards.h"

#include "features/events/Offers.h"
#include "features/seasons/SeasonRules.h"
#include "features/seasons/chapters/DreamWarDLC.h"
#include "net/Ask.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/lists/FillGrid.h"
#include "ui/kit/rewards/FillAwards.h"
#include "ui/kit/rows/RangeAwardRow.h"

using State = ClaimRow::State;

namespace {

const AwardForm kSeasonRankAward{.type = "AwardType type",
                                 .amount = "AwardValue value",
                                 .id = "AwardValue value",
                                 .count = "AwardNum num",
                                 .anyCard = true};

// Nothing is booked here: the box that shows the awards asks for the profile.
void ShowClaimed(const GameServer::Response& answer) {
  rest::ShowReceived(answer.Data());
}

}  // namespace

void ChapterGoals::Add(Goal goal) {
  // Goals arriving as ready 10, ready 20 and waiting 30 end up as 20, 10, 30.
  const auto place = goal.state == State::Ready ? goals_.begin() : goals_.end();
  goals_.insert(place, std::move(goal));
}

void ChapterGoals::Show() {
  FillGrid(m_gridList, m_rowTemplate, goals_, [](DLCAwardItem& row, const Goal& goal) {
    row.m_labTitle->text = goal.title;
    // A goal that needs 0 gives 0 of 1, so the bar is not handed a total of 0.
    row.ShowProgress(goal.need > 0 ? goal.have : 0, std::max<std::int64_t>(goal.need, 1));
    row.m_labProgress->text = fmt::format("{}/{}", goal.have, goal.need);  // also beyond the goal
    FillAwards(row.m_gridAwards, row.m_awardCell, goal.awards);
    row.ShowState(goal.state, goal.key);
    row.m_obj_end = goal.ended;
    if (goal.ended) row.m_objWaiting = false;
  });
}

void ChapterGoals::Claimed(const std::string& key) {
  // The key has to be that of a listed goal, since its state is written at once.
  const auto goal = std::ranges::find(goals_, key, &Goal::key);
  goal->state = State::Claimed;
  std::rotate(goal, goal + 1, goals_.end());
  Show();
}

void PointsAwardDLC::Init(const Json& data) {
  const std::int64_t points = data["UserPoints"].integer();
  const Json thresholds = data["PointAward"];
  for (auto [threshold, awards] : thresholds.members()) {
    const std::int64_t need = Json(threshold).integer();
    // The key stays as the server wrote it, since IsReceived compares it as text and the claim
    // sends it back.
    Add({std::string(threshold), Common::FillByKey("seasons.reach", {std::to_string(need)}), points, need,
         awards, ClaimRow::StateOf(points >= need, seasons::IsReceived(data["Receive"], threshold))});
  }
  Show();
}

Task<> PointsAwardDLC::OnClickReceive(std::string threshold) {
  const auto answer = co_await Act(this, DreamWarDLC::Operation("ReceivePointAward"),
                                   DreamWarDLC::WithMap({{"ReceivePoint", threshold}}), ShowClaimed);
  if (answer) Claimed(threshold);
}

void AchievementAwardDLC::Init(const Json& data) {
  const Json mine = data["userMapAchieve"], all = data["AchieveAward"], statuses = data["UserAchieveStatus"];
  m_DaysRemaining->text = seasons::TimeRemaining(mine["NotOver"]);
  // Achievements and statuses belong together by index, so entries without a partner are left out.
  for (std::size_t i = 0; i < std::min(all.size(), statuses.size()); ++i) {
    const Json it = all[i];
    const std::string id = it["Id"].text(), type = it["Type"].text(), status = statuses[i].text();
    mapOf_[id] = it["MapStageId"].text();
    // For type "1", Cond1 says which star count is read, so the goal is in Cond2: Cond1 "2" with
    // Cond2 "30" compares Star2 with 30. Status "2" is ready, "3" claimed and "4" over.
    Add({id, it["Name"].text(), seasons::AchievementProgress(type, it["Cond1"].text(), mine),
         it[type == "1" ? "Cond2" : "Cond1"].integer(), it["AchieveAward"],
         ClaimRow::StateOf(status == "2", status == "3"), status == "4"});
  }
  Show();
}

Task<> AchievementAwardDLC::OnClickReceive(std::string id) {
  const auto answer = co_await Act(this, "seasonmapstagedlc.php?do=ReceiveAchieveAward",
                                   {{"AchieveId", id}, {"MapId", mapOf_[id]}}, ShowClaimed);
  if (answer) Claimed(id);
}

void RankingAwardDLC::Init(const Json& data) {
  const bool season = DreamWarDLC::IsSeason();
  m_ObjRecieve->Show(!season && data["ReceiveStatus"].text() == "1");
  m_DaysRemaining->text = data.has("NotOver") ? seasons::TimeRemaining(data["NotOver"]) : "";
  m_myrank_txt->text = Common::FillByKey("DLC_MyRank_Txt", {data["UserRank"].text()});
  FillGrid(m_gridList, m_rowTemplate, data["RankAward"], [&](RangeAwardRow& row, const Json& entry) {
    row.ShowRange(season ? entry["range"] : entry, data["UserRank"].integer());
    // A season's entry describes its award in its own fields; a chapter's holds its awards under
    // "RankAward", so there the single one is hidden and the grid filled.
    if (season) return row.ShowAwards(entry, kSeasonRankAward);
    row.m_single->object().Hide();
    FillAwards(row.m_gridAwards, row.m_awardCell, entry["RankAward"]);
  });
}

Task<> RankingAwardDLC::OnClickReceive() {
  const auto answer =
      co_await Act(this, "seasonmapstagedlc.php?do=ReceiveRankAward", DreamWarDLC::WithMap(), ShowClaimed);
  if (answer) m_ObjRecieve->Hide();
}
