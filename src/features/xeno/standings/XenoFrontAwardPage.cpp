/*
 * Turns either kind of season award into one list of tiers, which a single routine draws as rows
 * with progress, state and rewards. An Init method fills the tiers and passes the points they are
 * measured against. A row's index leads back to its tier when the player claims it.
 */
#include "features/xeno/standings/XenoFrontAwardPage.h"

#include "net/Ask.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/lists/FillGrid.h"
#include "ui/kit/rewards/FillAwards.h"
#include "ui/kit/rows/ClaimRow.h"

void XenoFrontAwardPage::InitDaily() {
  // A daily tier has no id of its own here: the one for 3 fights is claimed as 3 and needs 3.
  for (const auto& tier : season().DailyAwards())
    tiers_.push_back({tier.FightTimes(), tier.FightTimes(), tier.Received(), tier.Awards()});
  Show("XenoFront_DailyFirstWin", "XenoFront_atkScoreCondition", season().FightDailyTimes());
}

void XenoFrontAwardPage::InitSeason() {
  // Chooses the service that a later claim goes to, so it must match the tiers loaded below.
  isSeason = true;
  for (const auto& tier : season().SeasonAwards())
    tiers_.push_back({tier.Id(), tier.TotalScore(), tier.Received(), tier.ScoreAward()});
  Show("DLC_IntegralAward", "XenoFront_allScoreCondition", season().RoleHighestScore());
}

void XenoFrontAwardPage::Show(std::string_view titleId, std::string_view conditionId, int points) {
  m_title->text = Common::FillByKey(titleId);
  FillGrid(m_gridList, m_row, tiers_, [&](ClaimRow& row, const Tier& tier, int index) {
    row.m_labTitle->text = Common::FillByKey(conditionId);
    row.ShowProgress(points, tier.needed);
    row.m_labProgress->text = abyss::OutOf(points, tier.needed);  // also beyond the goal
    row.ShowState(ClaimRow::StateOf(points >= tier.needed, tier.received), index);
    FillAwards(row.m_gridAwards, row.m_awardCell, rest::UiRecords(tier.awards));
  });
}

Task<> XenoFrontAwardPage::OnClickReceive(int index) {
  const int id = tiers_.at(index).id;
  // Capturing by reference works because the call is made while this coroutine, which owns id, is
  // waiting.
  const auto claim = [&] { return isSeason ? Service::GetSeasonaward(id) : Service::GetDaliyaward(id); };
  const auto book = [](const RestServiceClient::Response& told) {
    rest::ShowReceived(xeno::XenoFrontAward(told.data()).awards());  // which asks for the profile
  };
  if (!co_await Act(this, claim, book)) co_return;
  // Finds the row by position, so rows must stay in the order of the tiers.
  m_gridList->object().AllBelow<ClaimRow>().at(index)->ShowState(ClaimRow::State::Claimed, index);
}
