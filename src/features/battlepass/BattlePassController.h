#pragma once

#include "features/battlepass/UserBattlePassData.h"

namespace battlepass {

// What has changed, for the one part of the screen that shows it.
enum class eventName {
  updateTaskLevel,
  updateTasks,
  updateBonusLevel,
  updateCurrency,
  refreshShopProduct,
  updateBattlePassBonusPage,
  checkRedPointForFullServiceBonus,
  checkRedPointForBonus,
  checkRedPointForTask,
  checkRedPointForShop,
  checkRedPointForTaskPage,
  updateBuyBattlePassWindows,
};

enum class Track { Normal, Advanced };

// How an operation has gone. An answer that cannot be read is a failure.
struct Result {
  explicit operator bool() const { return success; }
  bool hasHttpError() const { return lost; }
  bool success = false;
  std::string error = {};  // for the player
  bool lost = false;       // no answer has come
};

// Asks the battle-pass service. What succeeds is in UserBattlePassData, and the screens have been told,
// before an operation ends, whether or not anybody still waits for it; so has the player of his awards. What
// he presses goes through Ask or Act:
//
//   const Result result = co_await Act(this, [] { return BattlePassController::ReceiveAllLevelAward(); });
//   BattlePassController::OpenMessageBox(result.error);
class BattlePassController {
 public:
  static Task<Result> GetAllBattlePassInfo(Asker = {});
  static Task<Result> GetParticipateServerGroup();
  static Task<Result> ReceiveLevelAward(std::int64_t level, Track track);
  static Task<Result> ReceiveAllLevelAward();
  static Task<Result> ReceiveFullServiceBonus(std::size_t stage);
  static Task<Result> ReceiveTaskBonus(Daily task);
  static Task<Result> BuyBattlePassLevel(std::int64_t levels);
  static Task<Result> ExchangeGoods(std::int64_t productId, std::int64_t amount);

  static void OpenMessageBox(const std::string& message);  // nothing for an empty one

  // An event has one listener, the first, for as long as that one's owner lives.
  static void AddListener(eventName event, Callback<> action);
  static void RemoveListener(eventName event);
  static void RemoveAllListener();
  static void Trigger(std::initializer_list<eventName> events);
};

}  // namespace battlepass
