/*
 * Shows the awards of a finished season and settles it when the player receives them. One of the
 * two Init methods must come first: the xeno front's stores settleXenoFront_, the abyss one leaves
 * it empty, and OnClickReceive takes its path by that.
 */
#include "features/abyss/ranks/CrystalAbyssReceiveReward.h"

#include "net/Ask.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/rewards/CommonReward.h"
#include "ui/kit/rewards/TakeAwards.h"
#include "ui/kit/text/Verbatim.h"

void CrystalAbyssReceiveReward::Init(const abyss::AbyssSettleData& settle, Callback<> settled) {
  m_funCall = std::move(settled);
  const abyss::RankData rank = settle.rank();
  m_tips->text = Common::FillByKey(
      "CrystalAbyss_EffectTips",
      {std::to_string(rank.level()), Verbatim(rank.group_name()), std::to_string(rank.rank())});
  AddAwards(settle.awards());
}

void CrystalAbyssReceiveReward::Init(const XenoFrontSettle& settle,
                                     std::function<Service::Answer()> settlement) {
  settleXenoFront_ = std::move(settlement);
  // The order of the values is that of the text's places: the ID, then score and rank of defence,
  // attack and total, seven in all.
  std::vector<std::string> values{std::to_string(settle.ID)};
  for (const auto& standing : {settle.defence, settle.attack, settle.total}) {
    values.push_back(std::to_string(standing.score));
    values.push_back(std::to_string(standing.rank));
    AddAwards(standing.awards);
  }
  m_tips->text = Common::FillByKey("XenoFront_Settlement", values);
}

// Cells are added to those already in the grid, so the three calls for the xeno front build one
// common list.
void CrystalAbyssReceiveReward::AddAwards(const abyss::AbyssSettleAwardsData& range) {
  for (const auto& award : range.awards())
    m_awardPrefab->Create(&m_awardGrid->object())
        .GetBelow<CommonReward>()
        ->SetData(award.OriginalData(), true);
}

Task<> CrystalAbyssReceiveReward::OnClickReceive() {
  Once once(this, "receive");
  if (settleXenoFront_) {
    co_await Act(this, settleXenoFront_, [] { FetchAwards(); });
  } else {
    Loading loading(this);
    const auto settled = co_await Act(this, Service::Settlement, UserAbyssData::BookSettlement);
    // When the settlement fails the window stays open, and neither the data nor the caller is
    // touched.
    if (!settled) co_return;
    const auto next = co_await Service::GetAbyss();
    // The data is replaced before m_funCall is handed on, so the caller finds the new state.
    // Without an answer an empty record is set.
    UserAbyssData::ResetAbyssData(next ? next["abyss"] : Json());
  }
  UISystem::Backward(this, m_funCall);
}
