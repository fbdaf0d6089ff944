/*
 * Holds the player's pass and answers whether something in it waits to be claimed or looked at.
 * Replace stores a whole answer and Apply lays a partial one over it; both then rebuild the
 * claimed sets, which StateOf and the bonus check read. The red point checks are static, reach the
 * data through Pass() and Instance(), and change nothing.
 */
#include "features/battlepass/UserBattlePassData.h"

#include <algorithm>

#include "platform/values/Numbers.h"

namespace battlepass {
namespace {

constexpr std::int64_t kServerBonusNewsLevel = 20;  // whatever level the service asks for a claim

// Counts the claimed levels from 1 to level, ignoring entries outside: with 1 and 3 claimed at
// level 3, 2 < 3 means one is missing. The test for level >= 1 comes first because a negative
// level could put the end of the range before its start.
bool LacksOneUpTo(const std::set<std::int64_t>& claimed, std::int64_t level) {
  return level >= 1 && std::distance(claimed.lower_bound(1), claimed.upper_bound(level)) < level;
}

}  // namespace

void UserBattlePassData::Replace(BattlePassAllInfo pass) {
  pass_ = std::move(pass);
  InitReceivedRewardList();
}

void UserBattlePassData::Apply(const Change& change) {
  if (!pass_) return;
  if (change.Roleinfo) pass_->Roleinfo = *change.Roleinfo;
  if (change.LevelAward) pass_->LevelAward = *change.LevelAward;
  // Has to follow LevelAward, which contains a MaxInfo of its own and would overwrite this one.
  if (change.MaxInfo) pass_->LevelAward.MaxInfo = *change.MaxInfo;
  if (change.GlobalAward) pass_->GlobalAward = *change.GlobalAward;
  if (change.Store) pass_->Stores = *change.Store;
  // A Roleinfo that was sent already sets the level, so levelAdd counts only without one: level 12
  // and 3 added give 15.
  if (!change.Roleinfo) pass_->Roleinfo.Level = SaturatedSum(pass_->Roleinfo.Level, change.levelAdd);
  InitReceivedRewardList();
}

// Needs a pass; both callers make sure of it. The sets drop duplicates, which LacksOneUpTo relies
// on when it counts.
void UserBattlePassData::InitReceivedRewardList() {
  const LevelAward& levels = pass_->LevelAward;
  recNormal = {levels.RecNormal.begin(), levels.RecNormal.end()};
  recAdvanced = {levels.RecAdvanced.begin(), levels.RecAdvanced.end()};
}

void UserBattlePassData::MarkTaskClaimed(std::int64_t questId) {
  if (!pass_) return;
  Quests& quests = pass_->Quests;
  for (std::vector<Daily>* list : {&quests.Daily, &quests.Weekly, &quests.Seaonly, &quests.VipCheck}) {
    for (Daily& task : *list) task.Rewared |= task.QuestId == questId;
  }
}

void UserBattlePassData::AddCoins(std::int64_t coins) {
  if (pass_) pass_->Roleinfo.Bpcoins = SaturatedSum(pass_->Roleinfo.Bpcoins, coins);
}

// Red points

bool UserBattlePassData::HasFinished(std::vector<Daily> Quests::* list) {
  return Pass() && std::ranges::any_of(Pass()->Quests.*list,
                                       [](const Daily& task) { return task.Finished && !task.Rewared; });
}

bool UserBattlePassData::CheckRedPointForTask() {
  return CheckRedPointForDailyTask() || CheckRedPointForWeeklyTask() || CheckRedPointForSeaonlyTask() ||
         CheckRedPointForVipCheckTask();
}

bool UserBattlePassData::CheckRedPointForShop() {
  return Pass() && std::ranges::any_of(Pass()->Stores, &Product::Newquantity);
}

bool UserBattlePassData::CheckRedPointForBonus() {
  if (!Pass()) return false;
  const Roleinfo& player = Pass()->Roleinfo;
  return Pass()->LevelAward.MaxInfo.RecNum > 0 || LacksOneUpTo(Instance().recNormal, player.Level) ||
         (player.Vip != 0 && LacksOneUpTo(Instance().recAdvanced, player.Level));
}

bool UserBattlePassData::CheckRedPointForFullServiceBonus() {
  if (!Pass() || Pass()->Roleinfo.Level < kServerBonusNewsLevel) return false;
  const GlobalAward& bonus = Pass()->GlobalAward;
  for (std::size_t i = 0; i < bonus.AwardStages.size(); ++i) {
    // Relies on stages that ascend in UpgCum: the first one out of reach ends the search. With
    // stages at 100, 500 and 1000, 600 bought and stage 0 received, stage 1 gives true.
    if (bonus.AwardStages[i].UpgCum > bonus.VipPurchased) return false;
    if (!bonus.isClaimed(i)) return true;
  }
  return false;
}

bool UserBattlePassData::CheckRedPoint() {
  return CheckRedPointForTask() || CheckRedPointForShop() || CheckRedPointForBonus() ||
         CheckRedPointForFullServiceBonus();
}

}  // namespace battlepass
