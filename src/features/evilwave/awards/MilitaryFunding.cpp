/*
 * Shows what passing the map brings on each day of its limit, with today's awards and chest beside
 * the grid of days. One answer from the server fills everything: each day is matched to a tier and
 * handed to its marker, which keeps that tier. A click on a marker passes the tier on to the
 * details panel, so the panel needs no request of its own.
 */
#include "features/evilwave/awards/MilitaryFunding.h"

#include "features/seasons/Offers.h"
#include "platform/values/Text.h"
#include "ui/framework/AskToOpen.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/common/ImgLoader.h"
#include "ui/kit/lists/FillGrid.h"

namespace {

constexpr std::string_view kColours[] = {"[3ad1cc]", "[3ad19a]", "[6dc94c]", "[c7e550]", "[f2f179]",
                                         "[efb859]", "[da8a3c]", "[da5d2c]", "[da402c]", "[a61f1f]"};
// Bounds the number of markers, whatever limit the server sends.
constexpr std::int64_t kMostDays = 366;

enum Look { kColour, kChest };
// The text "3_2" means colour 3 and chest 2. A part that is missing or is no whole number gives 0,
// which the callers treat as no special look.
std::int64_t LookOf(const Json& tier, Look part) {
  const auto parts = Text::Split(tier["DaysColorAndIcon"].text(), "_");
  return std::cmp_less(+part, parts.size()) ? Text::Whole(parts[part]).value_or(0) : 0;
}

}  // namespace

void RewardDetails::Init(const Json& tier, int day) {
  object().Show();
  // While the panel is open, the window's way of closing leads here; CloseSelf must clear it
  // again, or the window would go on closing a hidden panel.
  object().GetAbove<UIWindow>()->closesPanel = {this, &RewardDetails::CloseSelf};
  ImgLoader::Show(m_texDay, fmt::format("UIAtlas/EvilWave/tianshu_{}", day));
  m_labDay->text = Common::FillByKey("evilwave.day", {std::to_string(day)});
  FillGrid(m_gridAwards, m_cell, tier["DaysAwardInfo"], &SeasonRewardsType::Init);
}

void RewardDetails::CloseSelf() {
  object().Hide();
  object().GetAbove<UIWindow>()->closesPanel = nullptr;
}

void MilitaryFundingDay::Init(int day, std::int64_t today, const Json& tier) {
  day_ = day;
  tier_ = tier;
  m_available = day == today;
  m_received = day < today;
  m_sprChest->sprite = day < today ? "baoxiang_2" : "baoxiang_1";
  m_sprChest->grey = day < today;
  const std::int64_t colour = LookOf(tier, kColour);
  // Colours count from 1, so colour 1 takes the first entry and colour 10 the last; beyond that
  // the day is written without a colour code.
  m_labDay->text =
      fmt::format("{}{}", colour >= 1 && colour <= std::ssize(kColours) ? kColours[colour - 1] : "", day);
}

void MilitaryFundingDay::OnClickRewardDetails() {
  if (tier_) object().GetAbove<MilitaryFunding>()->m_details->Init(tier_, day_);
}

Json MilitaryFunding::TierOf(const Json& tiers, std::int64_t day) {
  for (Json tier : tiers) {
    // Needs the tiers in ascending order of "Days". With tiers 3, 7 and 14, day 5 finds the tier
    // of 7, and day 15 finds none.
    if (tier["Days"].integer() >= day) return tier;
  }
  return {};
}

void MilitaryFunding::OnLoad(Navigation& navigation) {
  navigation.startLoading = true;
  Fill();
}

Task<> MilitaryFunding::Fill() {
  const auto answer = co_await AskToOpen(this, "evilWave.php?do=GetMapAwardByDay");
  const std::int64_t today = answer["CurDays"].integer();
  std::vector<Json> days;  // one beyond all tiers stays in that of the day before
  for (std::int64_t day = 1; day <= std::min(answer["DaysLimit"].integer(), kMostDays); ++day) {
    const Json tier = TierOf(answer["MapAward"], day);
    // With 14 as the last tier, day 15 takes over what day 14 had, and day 16 the same from day
    // 15. The first day has nobody to copy from and stays absent if no tier reaches it.
    days.push_back(tier || days.empty() ? tier : days.back());
  }
  FillGrid(m_gridDays, m_day, days, [today](MilitaryFundingDay& marker, const Json& tier, int index) {
    marker.Init(index + 1, today, tier);
  });

  const Json tier = TierOf(answer["MapAward"], today);
  FillGrid(m_gridAwards, m_cell, tier["DaysAwardInfo"], &SeasonRewardsType::Init);
  const std::int64_t chest = LookOf(tier, kChest);
  m_sprChest->sprite = chest == 1 ? "jinbaoxiang" : chest == 2 ? "yinbaoxiang" : "mubaoxiang";
}
