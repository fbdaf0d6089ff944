#pragma once

#include "ui/framework/UIMessageBox.h"
#include "ui/kit/text/StringIDLabel.h"

// The boxes that every feature uses to tell the player something or to ask:
//
//   if (!co_await AgreeCancelBox::Ask("friend_delete", {name})) co_return;
//   AlphaBox::Tell("friend_deleted", {name});
//
// Others are opened by their layout, filled, and report the button that was pressed.

// A message, a hint below it, and one button: reports 1.
class AlphaBox : public UIMessageBox {
 public:
  static constexpr std::string_view kPath = "GUI/CommonWindows/GeneralBox/AlphaBoxPrefab";
  // Ends when it has been read.
  static Task<> Tell(std::string id, std::vector<std::string> values = {},
                     ZOrder layer = Layer_MessageBox_Low);
  void Init(std::string_view strInfo_id, std::string_view strHints_id = {});
  void setFormatInfo(const std::vector<std::string>& format) { info->Format(format); }
  void setInfoText(std::string_view text) { info->SetText(text); }
  void setHintsID(std::string_view id) { hints->stringID = std::string(id); }
  void OnClick() { Confirm(); }
  CALLS(AlphaBox, OnClick)
  FIELD(StringIDLabel, hints);
  FIELD(StringIDLabel, info);
  FIELD(Object, hint_hd);  // the hint for players with a gamepad
};

// A question with two answers: reports 0 or 1.
class AgreeCancelBox : public UIMessageBox {
 public:
  static constexpr std::string_view kPath = "GUI/CommonWindows/GeneralBox/AgreeCancelBoxPrefab";
  // Whether the player agrees. Who asks the same while it is open ends at the `co_await`.
  static Task<bool> Ask(std::string id, std::vector<std::string> values = {});
  void Init(std::string_view strInfo_id) { info->stringID = std::string(strInfo_id); }
  void Format(const std::vector<std::string>& paramList) { info->Format(paramList); }
  void OnCancelButton() { CloseThenReport(0); }
  void OnSureButton() { CloseThenReport(1); }
  CALLS(AgreeCancelBox, OnCancelButton, OnSureButton)
  FIELD(StringIDLabel, info);
};

// A question that also offers to buy what is missing: 0, 1, and 2 for the recharge button.
class AgreeCancelRechargeBox : public UIMessageBox {
 public:
  static constexpr std::string_view kPath = "GUI/CommonWindows/GeneralBox/AgreeCancelRechargeBoxPrefab";
  void Init(std::string_view stringID, const std::vector<std::string>& paramList = {});
  void OnCancelButton() { CloseThenReport(0); }
  void OnSureButton() { CloseThenReport(1); }
  void OnClickReChargeButton() { CloseThenReport(2); }
  CALLS(AgreeCancelRechargeBox, OnCancelButton, OnSureButton, OnClickReChargeButton)
  FIELD(StringIDLabel, m_pobjLabel);
  FIELD(Texture, m_pobjIcon);  // callers place it and load its picture
  FIELD(Object, m_pobjRebate);
};

// Not enough money: 0, and 1 for the recharge button.
class CancelRechargeBox : public UIMessageBox {
 public:
  static constexpr std::string_view kPath = "GUI/CommonWindows/GeneralBox/CancelRechargeBoxPrefab";
  void Init(std::string_view stringID, const std::vector<std::string>& paramList = {});
  void OnCancelButton() { CloseThenReport(0); }
  void OnClickReChargeButton() { CloseThenReport(1); }
  CALLS(CancelRechargeBox, OnCancelButton, OnClickReChargeButton)
  FIELD(StringIDLabel, m_pobjLabel);
};

// A message in a frame, opened by one call.
class RectConfirmBox : public UIMessageBox {
 public:
  static constexpr std::string_view kPath = "GUI/CommonWindows/GeneralBox/RectConfirmBoxPrefab";
  static void Show(std::string_view infoStringID, std::string_view hintStringId,
                   const std::vector<std::string>& infoStringParam = {});
  void Init(std::string_view infoStringID, std::string_view hintStringId);
  void setFormatInfo(const std::vector<std::string>& format) { info->Format(format); }
  void setInfoText(std::string_view text);
  void setHintsID(std::string_view id);
  const std::string& CurrInfoText() { return info->text(); }
  void CloseSelf() { Confirm(); }
  std::string InfoStringID, HintStringID;  // empty once a plain text took the message's place
  CALLS(RectConfirmBox, CloseSelf)
  FIELD(StringIDLabel, hints);
  FIELD(StringIDLabel, info);
};

// A title, a text and two buttons that the caller names, and a cross if wanted: reports 1, 2 and 0, then
// closes.
class TwoOPTCloseableBox : public UIMessageBox {
 public:
  static constexpr std::string_view kPath = "GUI/CommonWindows/GeneralBox/TwoOPTCloseableBoxPrefab";
  static void ShowBox(std::string tiltle, std::string content, std::string btnLeft, std::string btnRight,
                      bool hasClose, ::Callback<int> callback);
  void Init(const std::string& tiltle, const std::string& content, const std::string& btnLeft,
            const std::string& btnRight, bool hasClose, ::Callback<int> callback);
  void OnClickLeft() { ReportThenClose(1); }
  void OnClickRight() { ReportThenClose(2); }
  void OnClickClose() { ReportThenClose(0); }
  ::Callback<int> Callback;  // not the one of all boxes: the back key closes without a report
  CALLS(TwoOPTCloseableBox, OnClickLeft, OnClickRight, OnClickClose)
  FIELD(Label, m_labTitle);
  FIELD(Label, m_labContent);
  FIELD(Label, m_btnLeft);
  FIELD(Label, m_btnRight);
  FIELD(Object, m_btnClose);

 private:
  void ReportThenClose(int result);
};
