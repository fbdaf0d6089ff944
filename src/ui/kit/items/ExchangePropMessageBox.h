#pragma once

#include "ui/framework/UIMessageBox.h"
#include "ui/kit/text/PriceLabel.h"

// Offers to buy items that the player lacks for Inori stones. The callback gets 2 for a yes, 1 for a no and 0
// from the cross.
class ExchangePropMessageBox : public UIMessageBox {
 public:
  static void ShowBox(int currency, int propId, int propCount, ::Callback<int> callback);
  void Init(int currency, int propId, int propCount, ::Callback<int> callback);
  void OnClickLeft() { ReportThenClose(1); }
  void OnClickRight() { ReportThenClose(2); }
  void OnClickClose() { ReportThenClose(0); }
  CALLS(ExchangePropMessageBox, OnClickLeft, OnClickRight, OnClickClose)

  ::Callback<int> Callback;  // not the one of all boxes: the back key closes without a report
  FIELD(PriceLabel, txt_currency);
  FIELD(Label, txt_prop_count, m_btnLeft, m_btnRight);
  FIELD(Texture, tex_prop_icon);

 private:
  void ReportThenClose(int result);
};
