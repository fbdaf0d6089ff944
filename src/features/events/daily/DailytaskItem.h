#pragma once

#include "platform/values/Json.h"
#include "platform/widgets/Arrange.h"
#include "platform/widgets/Widgets.h"
#include "ui/framework/UIMessageBox.h"
#include "ui/kit/widgets/SimpleProcessBar.h"

namespace daily {

// Activity points, written in pictures. It has a display for each number of digits, and shows none for a
// longer number.
class PointDigits : public Component {
 public:
  void SetActivePoint(std::int64_t points);
  CALLS(PointDigits)
  FIELDS(Object, mActivePoint);  // their children are "num0" for the ones, "num1" for the tens and so on
};

}  // namespace daily

// One of the day's tasks.
class DailytaskItem : public Component {
 public:
  void Init(bool receivable, const Json& task);
  Task<> OnClickGO();
  Task<> OnClickReset();
  void OnClickReceive();
  CALLS(DailytaskItem, OnClickGO, OnClickReset, OnClickReceive)

  FIELD(Label, mLabTitle, mLabProcessNow, mLabProcessMax, mLabDes);
  FIELD(SimpleProcessBar, mProcessBar);
  FIELD(daily::PointDigits, mActivePoint);
  FIELDS(Object, mBtns);  // those of a task that is under way, and the one that receives its points

 private:
  Json Data;
  bool canReceive = false;
};

// A gift on the bar of the day's points.
class DailyGiftItem : public Component {
 public:
  void Init(std::int64_t threshold, bool reached, const Json& gift);
  Task<> OnClickGift();
  CALLS(DailyGiftItem, OnClickGift)

  FIELDS(Object, mCircle);  // ahead, and reached
  FIELD(Object, mMask, mGou);
  FIELD(Label, mLabPoint);

 private:
  Json Data;
};

// What is in such a gift.
class DailytasksAward : public UIMessageBox {
 public:
  static constexpr std::string_view kPath = "GUI/Dailytasks/DailytaskAward";
  void Init(const Json& goods);
  void OnConfirm() { Cancel(); }
  CALLS(DailytasksAward, OnConfirm)

  FIELD(Grid, mItemParent);

 private:
  void SetItemParentPos(std::size_t count);
};
