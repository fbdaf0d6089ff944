/*
 * Fills the pages of tiered events from a TierSheet and sends the player's claims. A sheet comes
 * in through setData or Show, stays in sheet_, and showGrid draws the rows from it, so switching
 * between one tier and all of them needs no new data. Claim asks for the entry in sheet_.claimed;
 * the page that called it then builds its sheet again from UserActivity. ContinuityInterface
 * stands apart: it has no sheet and fills two grids of awards straight from its record.
 */
#include "features/events/activities/tiers/TierPages.h"

#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "features/events/activities/UserActivity.h"
#include "features/events/activities/cells/AwardCells.h"
#include "features/welfare/Offers.h"
#include "net/Ask.h"
#include "platform/scene/Input.h"
#include "platform/values/Numbers.h"
#include "platform/values/Text.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/lists/FillGrid.h"
#include "ui/kit/rewards/BonusShow.h"

using events::Tier;
using events::TierSheet;

namespace {

constexpr int kPayWelfare = 1, kLevelWelfare = 2;  // what a claim is for

// The old cells go at once, before new ones are added, so that Reposition lays out the new ones
// alone.
void ShowAwards(Object& grid, const std::vector<Tier::Award>& awards) {
  for (Object* cell : grid.children()) cell->DestroyNow();
  for (const auto& [cell, record] : awards) {
    if (cell == Tier::Cell::Plain) {
      AddAwardCell<CardAwardPrefab>(grid).Init(record);
    } else if (cell == Tier::Cell::BesideNewSkills) {
      AddAwardCell<CardAwardPrefabSkillNew>(grid).Init(record);
    } else {
      // This cell is not given the record. Its values are picked out under the keys that Keyed and
      // LevelTier write, so a key renamed there must be renamed here too.
      auto& card = AddAwardCell<SmallCardAwardSkillNew>(grid);
      card.skillId = record["SkillNew"].text();
      card.m_superWashtime = Narrow(record["WashTime"].integer());
      card.Init(record["AwardValue"].text(), record["ContractCondition"].text());
    }
  }
  grid.Call("Reposition");
}

void ShowDaysAwards(Grid& grid, const std::vector<Json>& lists) {
  std::vector<Tier::Award> awards;
  for (const Json& list : lists) {
    for (const Json& award : list) {
      const bool lowTier = award["Level"].integer() == AwardFace::kLowTier;
      awards.push_back({lowTier ? Tier::Cell::Plain : Tier::Cell::BesideNewSkills, award});
    }
  }
  ShowAwards(grid.object(), awards);
  grid.object().GetAbove<ScrollPanel>()->ResetPosition();
}

}  // namespace

void TierRow::Show(const Tier& tier) {
  cardId = tier.cardId;
  m_leftLabel->text = tier.caption;
  m_countLabel->text = tier.count;
  m_rightLabel->text = tier.times;
  m_objDemon->Show(tier.currency == Tier::Currency::Diamond);
  m_objStone->Show(tier.currency == Tier::Currency::Stone);
  // Has to follow the two Show calls, since it asks for the state they have just set.
  if (m_objStone->shown()) Common::LoadPropImg("00", m_texIcon);
  ShowAwards(*m_parentTransform, tier.awards);
}

void TierRow::OnClickCard() {
  // Only LevelTier sets a cardId, and only for a tier with a card. On other rows a click does
  // nothing.
  if (!cardId.empty()) CardRuneDetailsWindow::ShowBaseCard(cardId);
}

void TierPage::setData(TierSheet sheet) {
  listsAll_ = false;
  Show(std::move(sheet));
}

void TierPage::Show(TierSheet sheet) {
  sheet_ = std::move(sheet);
  m_timeLabel->text = sheet_.period;
  ProgressBar->object().Show(sheet_.goal.has_value());
  if (sheet_.goal) ProgressBar->ReflashBar(sheet_.goal->now, sheet_.goal->total);
  showGrid();
}

void TierPage::OnClickLevelBtn() {
  listsAll_ = !listsAll_;
  Input::ShowsOthers(object());
  showGrid();
}

void TierPage::showGrid() {
  // Without a current tier all are listed, whatever listsAll_ says. That also keeps the
  // dereference of sheet_.current below from meeting an empty optional.
  const bool one = sheet_.current && !listsAll_;
  reward->text = Common::FillByKey(one ? "activities.currentReward" : "activities.allRewards");
  m_btnSwitch->object().Show(sheet_.current.has_value());
  m_btnSwitch->SetText(Common::FillByKey(one ? "text_quanbujiangli" : "text_dangqianjiangli"));
  // Locked shows the button but does not let it be pressed; None hides it.
  m_btn->object().Show(!listsAll_ && sheet_.claim != TierSheet::Claim::None);
  m_btn->interactable = sheet_.claim == TierSheet::Claim::Open;
  FillGrid(m_grid, m_row, one ? std::vector{*sheet_.current} : sheet_.all, &TierRow::Show);
  m_list->ResetPosition();
}

Task<bool> TierPage::Claim(int type) {
  Once once(this, "claim");
  // Held in a local, so that the answer marks the entry that was asked about even if sheet_ has
  // been replaced in the meantime.
  const Json entry = sheet_.claimed;
  const auto answer = co_await Act(this, "shop.php?do=RecieveAward",
                                   {{"type", type}, {"id", entry["Id"].text()}}, [entry](const auto& told) {
                                     // With a Get of "2" FirstUnclaimed passes over an entry, and
                                     // PayAwardWaits does not count it.
                                     Json(entry).set("Get", "2");
                                     AddWelfareBonuses(told.Data());
                                     UserActivity::OnExchanged();
                                   });
  if (!answer) co_return false;
  if (answer.Data()) {
    BonusShow::Show();
    // Awaited before returning, because the callers read UserActivity as soon as they get true. An
    // accepted claim that brings no data also returns true, but skips the reload.
    co_await UserActivity::Instance().OnReflash();
  }
  co_return true;
}

void LevelRewardInterface::Enter() {
  // Without user info the level counts as 0, so an award for level 1 or above stays locked.
  setData(events::LevelSheet(UserActivity::Instance().m_levelWelfare,
                             UserData::Info() ? UserData::Info()->Level() : 0));
}

Task<> LevelRewardInterface::Receive() {
  if (co_await Claim(kLevelWelfare)) Enter();
}

void PaymentInterface::Init() {
  Show(events::PaymentSheet(UserActivity::Instance().m_payWelfare));
}

Task<> PaymentInterface::Receive() {
  // The whole tab is listed again, since the note on its button depends on the same record; that
  // also fills this page anew. Relist is called by its name as text, so the two must change
  // together.
  if (co_await Claim(kPayWelfare)) object().CallAbove("Relist");
}

void ThiefContent::init() {
  const Json activity = UserActivity::Instance().m_thief;
  const Json normal = activity["Award"]["normal"], elite = activity["Award"]["elite"];
  m_btnNormal->interactable = static_cast<bool>(normal);
  // When both kinds exist, the elite button needs a level in each of them. Without normal ones, an
  // elite record is enough.
  m_btnElite->interactable = normal ? normal.has("level") && elite.has("level") : static_cast<bool>(elite);
  m_kinds->Reset();
  if (normal || elite) {
    m_kinds->Choose(normal ? 0 : 1);
  } else {
    // With neither kind there is no tab to choose, so the page is filled directly and shows an
    // empty list.
    OnKind(0);
  }
}

void ThiefContent::OnKind(int index) {
  const bool elite = index == 1;
  const Json activity = UserActivity::Instance().m_thief;
  const std::string level =
      Text::Replace(activity["Award"][elite ? "elite" : "normal"]["level"].text(), "\"", "");
  m_ThiefLevel->text = level.empty() ? "" : Common::FillByKey("activities.thiefLevel", {level});
  Thief_img->sprite = elite ? "demon" : "sword";
  Show(events::ThiefSheet(activity, elite));
}

void ContinuityInterface::Init(const Json& activity) {
  activityTime->text = events::Period(activity);
  const Json byDays = events::Inner(activity["Award"]);
  std::int64_t needed = 0;
  std::vector<Json> lists;
  for (auto [days, awards] : byDays.members()) {
    // The last member decides the length of the bar: with the keys 3, 5 and 7 in that order it
    // runs to 7. A last key that is no whole number makes it 0.
    needed = Text::Whole(days).value_or(0);
    lists.push_back(awards);
  }
  ShowDaysAwards(*m_upGrid, lists);
  m_topBarProcess->ReflashBarContinuity(activity["days"].integer(), needed);
  ShowDaysAwards(*m_downGrid, {activity["TodayPayAward"]});
  m_downBarProcess->isDiamon = true;
  m_downBarProcess->ReflashBar(activity["TodayPay"].integer(), activity["Value"].integer());
}
