/*
 * Shows the tiers of recharge gifts, and for the chosen tier what each day gives. One answer fills
 * giftInfo and the amount paid; Gear picks a tier from it into selectedTier and hands its days to
 * the day widgets. A day's button calls OnRecieve on the window above with the day's number, which
 * is claimed for selectedTier. After a claim init runs again, so all statuses come from the server
 * and are not changed here.
 */
#include "features/welfare/FirstAccrualRecharge.h"

#include <algorithm>

#include "features/seasons/Offers.h"
#include "features/store/Offers.h"
#include "net/Ask.h"
#include "platform/values/Numbers.h"
#include "ui/framework/UISystem.h"
#include "ui/kit/boxes/GeneralBoxes.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/rewards/TakeAwards.h"

namespace {

// What may become of a day's gift.
constexpr std::string_view kNextDay = "1", kLater = "2", kClaimable = "3", kClaimed = "4";

// Two awards stand below each other; of more, the first stands above pairs of the others.
Vec2 PlaceOf(std::size_t award, std::size_t count) {
  // Of five awards the first stands at (0, 0), the next two at -60 and 60 in the row at -115, and
  // the last two likewise at -230.
  if (count <= 2 || award == 0) return {0, -115 * static_cast<float>(award)};
  return {award % 2 == 1 ? -60.f : 60.f, -115 * static_cast<float>((award + 1) / 2)};
}

}  // namespace

Task<> FirstAccrualRecharge::init() {
  const auto answer = co_await Ask(this, "rechargeGiftByStone.php?do=GetUserRechargeGiftInfos");
  if (!answer) {
    OnClickClose();
    co_return;
  }
  const Json data = answer.Data();
  const std::int64_t paid = data["payAmount"].integer();
  m_labCurrentRecharge->text = paid;
  giftInfo = data["giftInfo"];
  // The goal of the tier before, and 0 for the first. A tier's bar is shown once that much has
  // been paid. With goals of 100 and 300 and 150 paid, the first bar is full, the second half
  // full, and a third stays hidden.
  std::int64_t begins = 0;
  for (std::size_t i = 0; i < m_tiers.size(); ++i) {
    const Json tier = giftInfo[i];
    m_tiers[i]->object().Show(static_cast<bool>(tier));
    m_tiers[i]->Init(tier, paid, begins);
    begins = tier["InoriStoneNum"].integer();
  }
  // This also replaces selectedTier, which would otherwise still hold the statuses of the former
  // answer.
  OnClickFirstGear();
}

void FirstAccrualRecharge::Gear(std::size_t index) {
  selectedTier = giftInfo[index];
  for (std::size_t i = 0; i < m_tiers.size(); ++i) m_tiers[i]->ShowSelected(i == index);
  for (std::size_t i = 0; i < m_days.size(); ++i) {
    const Json day = selectedTier["AwardByDay"][i];
    m_days[i]->object().Show(static_cast<bool>(day));
    m_days[i]->InterfaceShowStatus(day);
  }
}

Task<> FirstAccrualRecharge::OnRecieve(int day) {
  const auto answer = co_await Act(this, "rechargeGiftByStone.php?do=AwardByGift",
                                   {{"AccountId", selectedTier["AccountId"].integer()}, {"Days", day}},
                                   [] { FetchAwards(); });
  if (!answer) co_return;
  AlphaBox::Tell("award_success", {}, Layer_MessageBox_Medium);
  init();
}

void FirstAccrualRecharge::OnGoRecharge() {
  UISystem::Backward(this);
  TreasureShopWindow::Show(TreasureShopWindow::Module::InoriStone);
}

// A tier

void RechargeTier::Init(const Json& tier, std::int64_t paid, std::int64_t begins) {
  const std::int64_t goal = tier["InoriStoneNum"].integer();
  m_labRechargeCash->text = tier["Name"].text();
  // A goal that has been reached gives 1 without a division, so a tier without a goal does no
  // harm.
  mProcessBar->value = paid < goal ? static_cast<float>(paid) / static_cast<float>(goal) : 1;
  mProcessBar->object().Show(paid >= begins);
  OnAwardsTips(tier["AwardByDay"]);
}

// Its picture tells whether something can be claimed, or nothing is left.
void RechargeTier::OnAwardsTips(const Json& days) {
  const auto claimed = [&](std::size_t day) { return days[day]["dayStatus"].text() == kClaimed; };
  const std::size_t count = days.size();
  // The last two days decide this, or the only one. An earlier day that can still be claimed wins
  // all the same, since the loop returns at it.
  const bool done = count > 0 && claimed(count - 1) && (count == 1 || claimed(count - 2));
  m_sprAwardBtnBG->sprite = "weijihuo_anniu";
  // Later days overwrite the sprite set by earlier ones, except that a claimable day ends the
  // loop. Statuses 4, 4, 1 leave "yijihuo_anniu" on the button and "chakan_icon" as the tip; 4, 4,
  // 4 end with "yilingqu_anniu" and "yiwancheng".
  for (const Json& day : days) {
    const std::string status = day["dayStatus"].text();
    if (status == kClaimable || status == kClaimed) m_sprAwardBtnBG->sprite = "yijihuo_anniu";
    if (status == kClaimable) {
      m_sprTips->sprite = "hongdian";
      return;
    }
    const bool finished = status == kClaimed && done;
    m_sprTips->sprite = finished ? "yiwancheng" : "chakan_icon";
    if (finished) m_sprAwardBtnBG->sprite = "yilingqu_anniu";
  }
}

// A day

void RechargeDay::InterfaceShowStatus(const Json& day) {
  // OnClickRecieve sends this number up, so it has to follow the day on show.
  m_n32Days = Narrow(day["Days"].integer());
  m_labDays->stringID = "FirstAccrualRecharge_Days";
  m_labDays->Format({day["Days"].text()});
  m_sprAwardBG->sprite = "diban" + day["DayColor"].text();

  const std::string status = day["dayStatus"].text();
  m_texReceived->Show(status == kClaimed);
  m_sprAvailable->Show(status == kClaimable);
  m_sprNotCollectable->Show(status == kNextDay || status == kLater);
  m_labBtnTextStatus->object().Show(status != kClaimed);
  // A claimed day falls through to the last text too, but its label has just been hidden.
  m_labBtnTextStatus->stringID = status == kClaimable ? "firewar_getprice"
                                 : status == kNextDay ? "FirstAccrualRecharge_Available1"
                                                      : "FirstAccrualRecharge_Available2";

  // The same widget shows the days of other tiers in turn, so the cells of the former one go
  // first.
  uiGrids->DestroyChildren();
  const Json awards = day["Award"];
  for (std::size_t i = 0; i < awards.size(); ++i) {
    Object& cell = m_pobjRechargeAwards->Create(uiGrids);
    cell.SetName(std::to_string(i));
    cell.SetPosition(PlaceOf(i, awards.size()));
    cell.GetBelow<SeasonRewardsType>()->Init(awards[i]);
  }
}
