/*
 * Draws a row for each level but the last, and a frame for the milestone, from the current pass.
 * InitPage redraws all of it and also runs on updateBattlePassBonusPage, while updateBonusLevel
 * redraws the header alone. StateOf tells for a level and track whether the award is claimed,
 * ready or locked. A click on a row goes up to the page's Claim, which sends the request and shows
 * the resulting text.
 */
#include "features/battlepass/pages/bonusPage.h"

#include "net/Ask.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/lists/FillGrid.h"

namespace battlepass {
namespace {

std::string LevelText(std::int64_t level) {
  return std::to_string(level) + Common::FillByKey("BattlePass_level");
}

Track TrackOf(std::size_t column) {
  return column == 0 ? Track::Normal : Track::Advanced;
}

// Column 0 is the first award of the free track, and later columns count through the advanced one:
// column 2 reads Vip1Awards[1]. A missing level or a column past the end gives null, which the
// callers show as an empty record.
const Award* AwardIn(const Awardscfg* level, std::size_t column) {
  if (!level) return nullptr;
  const Awards& track = column == 0 ? level->Vip0Awards : level->Vip1Awards;
  const std::size_t index = column == 0 ? 0 : column - 1;
  return index < track.size() ? &track[index] : nullptr;
}

}  // namespace

void bonusPage::Created() {
  BattlePassController::AddListener(eventName::updateBonusLevel, {m_header.get(), &PassHeader::InitInfo});
  BattlePassController::AddListener(eventName::updateBattlePassBonusPage, {this, &bonusPage::InitPage});
}

void bonusPage::InitPage() {
  const BattlePassAllInfo* pass = UserBattlePassData::Pass();
  if (!pass) return;
  m_header->InitInfo();
  m_header->InitTime();
  m_lock->Show(pass->Roleinfo.Vip == 0);
  m_receiveAllBtnRedPoint->Show(pass->LevelAward.MaxInfo.RecNum > 0);
  InitAwardList(*pass);
  InitRewardFrame(*pass);
}

void bonusPage::InitAwardList(const BattlePassAllInfo& pass) {
  const auto& levels = pass.LevelAward.Awardscfg;
  const int rows = static_cast<int>(levels.size()) - 1;
  m_cycle->Refill(rows, &rewardItem::InitItem);
  // Scrolls on the first fill only, so a later redraw does not pull the list away from where the
  // player has moved it.
  if (!std::exchange(firstEntry, false)) return;
  // An unclaimed free award stops the search even while it is locked. An advanced one stops it
  // only when ready, so locked ones do not hold the list back.
  const auto next = std::ranges::find_if(levels, [](const Awardscfg& level) {
    return StateOf(level.Level, Track::Normal) != AwardState::Claimed ||
           StateOf(level.Level, Track::Advanced) == AwardState::Ready;
  });
  // If nothing is left to claim, next is the end: with 51 levels that is 51, cut to 49, the last
  // of the 50 rows.
  m_cycle->ScrollTo(std::min(static_cast<int>(next - levels.begin()), rows - 1));
}

void bonusPage::InitRewardFrame(const BattlePassAllInfo& pass) {
  const Awardscfg* milestone = Milestone(pass);
  const MaxInfo& top = pass.LevelAward.MaxInfo;
  // A milestone at Maxlevel or beyond shows the player's own level in place of its number.
  m_rewardFrameLevel->text =
      !milestone ? "" : LevelText(milestone->Level < top.Maxlevel ? milestone->Level : pass.Roleinfo.Level);
  for (std::size_t column = 0; column < m_rewardFrameAwardItems.size(); ++column) {
    events::AwardSlot& slot = *m_rewardFrameAwardItems[column];
    const Award* award = AwardIn(milestone, column);
    // While Vip is 0, three waiting advanced awards show as locked and not as ready.
    const bool free = TrackOf(column) == Track::Normal, locked = !free && pass.Roleinfo.Vip == 0;
    const std::int64_t waiting = free ? top.RecNum : top.RecAdvanceNum;
    slot.Show(award ? Times(*award, waiting).UiRecord() : Json(),
              {.ready = waiting >= 1 && !locked, .locked = locked});
  }
}

Task<> bonusPage::Claim(std::int64_t level, Track track) {
  const Result result =
      co_await Act(this, [&] { return BattlePassController::ReceiveLevelAward(level, track); });
  BattlePassController::OpenMessageBox(result.error);
}

Task<> bonusPage::OnClickReceiveAllBtn() {
  const Result result = co_await Act(this, [] { return BattlePassController::ReceiveAllLevelAward(); });
  BattlePassController::OpenMessageBox(result.error);
}

// A level

void rewardItem::InitItem(int index) {
  const BattlePassAllInfo* pass = UserBattlePassData::Pass();
  if (!pass || index >= std::ssize(pass->LevelAward.Awardscfg)) return object().Hide();
  const Awardscfg& awardscfg = pass->LevelAward.Awardscfg[static_cast<std::size_t>(index)];
  level_ = awardscfg.Level;
  object().SetName(fmt::format("Level_{}", level_));
  m_level->text = LevelText(level_);
  const auto stateOf = [this](Track track) -> events::AwardSlot::State {
    const AwardState state = StateOf(level_, track);
    return {.received = state == AwardState::Claimed,
            .ready = state == AwardState::Ready,
            .locked = state == AwardState::Locked};
  };
  const Award* free = AwardIn(&awardscfg, 0);
  m_free->Show(free ? free->UiRecord() : Json(), stateOf(Track::Normal));
  FillGrid(m_gridAdvanced, m_advanced, awardscfg.Vip1Awards,
           [state = stateOf(Track::Advanced)](events::AwardSlot& slot, const Award& award) {
             slot.Show(award.UiRecord(), state);
           });
}

// The page runs the request with a copy of the level, because the list can give this row another
// level in the meantime.
void rewardItem::OnClickReceiveAwardNormal() {
  object().GetAbove<bonusPage>()->Claim(level_, Track::Normal);
}
void rewardItem::OnClickReceiveAwardAdvanced() {
  object().GetAbove<bonusPage>()->Claim(level_, Track::Advanced);
}

}  // namespace battlepass
