/*
 * Works out what the screens show from the records and the stored pass: texts, orders, states,
 * amounts and offers. Most functions here depend on their arguments alone; StateOf also reads the
 * player's UserBattlePassData, whose claimed sets have to match the pass. Nothing here changes
 * that stored state, and PutFirst changes only the list it is given. Several functions accept
 * missing or odd data and answer with a plain fallback, such as null, zero or an empty offer.
 */
#include "features/battlepass/Rules.h"

#include <algorithm>

#include "platform/values/Numbers.h"
#include "platform/values/Text.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/common/Ratio.h"
#include "ui/kit/rewards/AwardKind.h"
#include "ui/kit/rewards/AwardTypes.h"

namespace battlepass {

std::string TimeLeftText(std::string_view seconds) {
  using std::to_string;
  // Each unit is rounded down: 93784 seconds are 1563 minutes, 26 hours and 1 day, shown as 1 day
  // and 2 hours. Text that gives no number counts as 0 and ends at the last line, like anything
  // under a minute.
  const std::int64_t minutes = Text::Whole(seconds).value_or(0) / 60, hours = minutes / 60, days = hours / 24;
  if (days >= 1) return Common::FillByKey("BattlePass_dh", {to_string(days), to_string(hours % 24)});
  if (hours >= 1) return Common::FillByKey("BattlePass_hs", {to_string(hours), to_string(minutes % 60)});
  if (minutes >= 1) return Common::FillByKey("BattlePass_s", {to_string(minutes)});
  return Common::FillByKey("BattlePass_moribund");
}

std::vector<Daily> InShownOrder(const std::vector<Daily>& tasks) {
  std::vector<Daily> shown;
  // One pass for each state keeps the received order within a group. Rewared outweighs Finished,
  // so a claimed task goes last whatever its other flag says.
  for (const int state : {0, 1, 2}) {
    std::ranges::copy_if(tasks, std::back_inserter(shown), [state](const Daily& task) {
      return (task.Rewared ? 2 : task.Finished ? 1 : 0) == state;
    });
  }
  return shown;
}

std::pair<std::int64_t, std::int64_t> ProgressOf(const Daily& task) {
  const bool isDoneOrNot = task.QuestId == 30011 || task.QuestId == 30007;  // their numbers are no counts
  if (isDoneOrNot) return {task.Finished ? 1 : 0, 1};
  return {task.Progress, task.Value};
}

std::int64_t Affordable(std::int64_t money, std::int64_t price) {
  return money > 0 && price > 0 ? money / price : 0;
}

AwardState StateOf(std::int64_t level, Track track) {
  const UserBattlePassData& mine = UserBattlePassData::Instance();
  const BattlePassAllInfo* pass = UserBattlePassData::Pass();
  const bool free = track == Track::Normal;
  // The lock is tested before the claimed sets, so a level that isn't reached is Locked even if it
  // is listed as claimed. A paid track also needs a grade other than 0.
  if (!pass || pass->Roleinfo.Level < level || (!free && pass->Roleinfo.Vip == 0)) return AwardState::Locked;
  return (free ? mine.recNormal : mine.recAdvanced).contains(level) ? AwardState::Claimed : AwardState::Ready;
}

const Awardscfg* Milestone(const BattlePassAllInfo& pass) {
  const std::vector<Awardscfg>& levels = pass.LevelAward.Awardscfg;
  if (levels.empty()) return nullptr;
  const auto tens = static_cast<std::size_t>(std::max<std::int64_t>(pass.Roleinfo.Level, 0) / 10);
  // Index tens * 10 + 9 is the entry that ends the current ten. With 45 entries, level 23 gives
  // index 29, level 30 gives 39, and level 41 gives the last one, 44, as no full ten is left.
  return &levels[tens < levels.size() / 10 ? tens * 10 + 9 : levels.size() - 1];
}

Award Times(Award award, std::int64_t count) {
  using enum award::Type;
  if (count <= 1) return award;
  const auto times = [count](std::int64_t one) {
    return Truncate(static_cast<double>(one) * static_cast<double>(count));
  };
  // Kinds found among the icons carry their amount in AwardValue, the three below in AwardNum,
  // where a missing number counts as 1. Anything else comes back unchanged.
  if (AwardKind::Find(std::to_string(award.AwardType), AwardKind::kIcon)) {
    award.AwardValue = times(award.AwardValue);
  } else if (award.AwardType == kChips || award.AwardType == kItem || award.AwardType == kWaveCoins) {
    award.AwardNum = times(award.AwardNum.value_or(1));
  }
  return award;
}

// The stage must exist, else at() throws. With stages at 100 and 300 and 150 buyers, stage 1 is a
// quarter full and lacks 150. Past the two early returns, from <= buyers < to holds, so the span
// given to Ratio is above zero.
Segment SegmentOf(const GlobalAward& bonus, std::size_t stage) {
  const auto atLeastNone = [](std::int64_t count) { return std::max<std::int64_t>(count, 0); };
  const std::int64_t buyers = atLeastNone(bonus.VipPurchased), to = bonus.AwardStages.at(stage).UpgCum;
  const std::int64_t from = stage == 0 ? 0 : atLeastNone(bonus.AwardStages[stage - 1].UpgCum);
  if (buyers >= to) return {Common::FillByKey("HD_dungeon_completed"), 1, true};
  if (buyers < from) return {Common::FillByKey("BattlePass_notYetOpen"), 0, false};
  return {Common::FillByKey("BattlePass_peopleBonus", {std::to_string(to - buyers)}),
          Ratio(buyers - from, to - from), false};
}

bool PutFirst(std::vector<ParticipateServerData>& servers, std::string_view address) {
  const auto mine =
      std::ranges::find(servers, address, [](const auto& server) { return "http://" + server.realm + "/"; });
  if (mine == servers.end()) return false;
  // Swaps instead of shifting: the former first server takes the vacated place and the others stay
  // where they are.
  std::iter_swap(mine, servers.begin());
  return true;
}

GradeOffer OfferFor(std::int64_t grade, const std::vector<GoodsData>& gifts) {
  constexpr int kFirstGrade = 90, kTopGrade = 91, kUpgrade = 92;  // what such a gift holds
  // Looks for a gift by the code it holds, and falls back to the one at a position. If several
  // match, the last wins.
  const auto holding = [&](int code, std::size_t otherwise) {
    std::optional<GoodsData> found;
    if (otherwise < gifts.size()) found = gifts[otherwise];
    for (const GoodsData& gift : gifts) {
      if (Text::Replace(gift.giftType, "\"", "") == "{fixed:{" + std::to_string(code) + ":1}}\n")
        found = gift;
    }
    return found;
  };
  if (grade == 0) return {holding(kFirstGrade, 0), holding(kTopGrade, 1)};
  // The position gifts.size() is out of range on purpose: without a matching upgrade nothing is
  // offered, rather than some other gift.
  if (grade == 1) return {{}, holding(kUpgrade, gifts.size())};
  return {};
}

}  // namespace battlepass
