#pragma once

#include <set>

#include "features/events/daily/DailytaskItem.h"
#include "ui/framework/UIWindow.h"

// The day's tasks, and the bar of the points that they bring. A gift on the bar is claimed as soon as it is
// reached.
class UIDailytasks : public UIWindow {
 public:
  void OnLoad(Navigation& navigation) override;
  void OnRefresh(Navigation&) override { Reload(); }

  Task<> ReceiveActive(std::string activityID);
  Task<> RefreshTask(std::string activityID, std::int64_t cash);  // exchanges it for another
  Task<> Reload();  // what is shown stays after a failure, but nobody acts by it
  void UpdateInterface(const Json& data);

  void OnClickAddCash();
  void OnClickReturn();
  void LoadAnew() { Reload(); }
  CALLS(UIDailytasks, OnClickAddCash, OnClickReturn, LoadAnew)

  SETTING(Vec2, giftPosRange, {0, 820});  // the ends of the bar
  FIELD(daily::PointDigits, mActivePoint);
  FIELD(SimpleProcessBar, mActiveProcess);
  FIELD(Object, mProcessGiftParent);
  FIELD(Grid, mTaskParent);
  FIELD(Template, processGiftPre, taskItemPre);

 private:
  Task<> Load();
  void ShowGifts(const Json& gifts, std::int64_t points);
  Task<> ReceiveGift(std::int64_t threshold, Json goods);

  std::set<std::int64_t> received_;  // an older answer may still call them unclaimed
};
