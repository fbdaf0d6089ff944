#pragma once

#include <set>

#include "core/Session.h"
#include "features/battlepass/Records.h"
#include "features/store/Offers.h"

namespace battlepass {

// The player's pass: the last whole answer, patched by those that came after it, and where something waits to
// be claimed. It asks nothing and draws nothing.
class UserBattlePassData : public PerPlayer<UserBattlePassData> {
 public:
  static const BattlePassAllInfo* Pass() { return Instance().pass_ ? &*Instance().pass_ : nullptr; }

  void Replace(BattlePassAllInfo pass);
  // These do nothing while there is no pass.
  void Apply(const Change& change);
  void MarkTaskClaimed(std::int64_t questId);
  void AddCoins(std::int64_t coins);

  // All are false while there is no pass.
  static bool CheckRedPointForDailyTask() { return HasFinished(&Quests::Daily); }
  static bool CheckRedPointForWeeklyTask() { return HasFinished(&Quests::Weekly); }
  static bool CheckRedPointForSeaonlyTask() { return HasFinished(&Quests::Seaonly); }
  static bool CheckRedPointForVipCheckTask() { return HasFinished(&Quests::VipCheck); }
  static bool CheckRedPointForTask();
  static bool CheckRedPointForShop();
  static bool CheckRedPointForBonus();
  static bool CheckRedPointForFullServiceBonus();
  static bool CheckRedPoint();

  std::vector<GoodsData> BattlePassGiftList;  // the grades that are for sale
  std::vector<ParticipateServerData> ParticipateServer;
  std::set<std::int64_t> recNormal, recAdvanced;  // the levels that are claimed; they follow the pass

 private:
  static bool HasFinished(std::vector<Daily> Quests::* list);
  void InitReceivedRewardList();

  std::optional<BattlePassAllInfo> pass_;
};

}  // namespace battlepass
