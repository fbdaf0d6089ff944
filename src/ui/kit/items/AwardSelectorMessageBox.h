#pragma once

#include "ui/framework/UIWindow.h"
#include "ui/kit/items/TreasureTowerAwardGroup.h"

// Lets the player take one of the two awards that a layer of the treasure tower has, or the only one. An
// award for a single time cannot be taken again.
class AwardSelectorMessageBox : public UIWindow {
 public:
  // Told the button, 2 for a yes, 1 for a no and 0 for the cross, and the award: 0 is the left one.
  using Report = ::Callback<int, int>;

  static void ShowBox(int layer, const Json& awards, Report callback);  // each has "award" and "single_use"
  void Init(const Json& awards, bool isSingleUsedReceived, Report callback);

  void OnLoad(Navigation& navigation) override;
  void OnClickLeftAward() { Select(0); }
  void OnClickRightAward() { Select(1); }
  void OnClickLeft() { ReportThenClose(1); }
  void OnClickRight() { ReportThenClose(2); }
  void OnClickClose() override { ReportThenClose(0); }
  CALLS(AwardSelectorMessageBox, OnClickLeftAward, OnClickRightAward, OnClickLeft, OnClickRight)

  int CurrSelectedIndex = 0;
  Report Callback;
  FIELD(Label, m_labContent, m_btnLeft, m_btnRight);
  FIELD(TreasureTowerAwardGroup, treasureTowerAwardGroup);
  FIELD(Object, tex_left_hook, tex_right_hook);

 private:
  bool IsGone(int index) const { return IsSingleUsedReceived && Awards[index]["single_use"].flag(); }
  void Select(int index);

  Json Awards;
  bool IsSingleUsedReceived = false;
  void ReportThenClose(int button);
};
