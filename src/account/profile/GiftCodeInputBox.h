#pragma once

#include <string>
#include <vector>

#include "ui/framework/UIMessageBox.h"
#include "ui/kit/text/StringIDLabel.h"

// Asks for a code, such as one for a gift. Whoever opens it redeems the code.
class GiftCodeInputBox : public UIMessageBox {
 public:
  static constexpr std::string_view kPath = "GUI/PlayerInfo/GiftCode/GiftCodeInputBoxPrefab";
  // 1 with the code, 2 when none was typed, 0 when the player does not want to.
  using MessageBoxCallback2 = ::Callback<int, const std::string&>;

  void Init(std::string_view prompt) { m_labPrompt->stringID = std::string(prompt); }
  void Format(const std::vector<std::string>& values) { m_labPrompt->Format(values); }
  void SetCallback2(MessageBoxCallback2 callback) { callback_ = std::move(callback); }

  void OnSureButton();
  void OnCancelButton() { Close(0, {}); }
  void Cancel() override { OnCancelButton(); }
  CALLS(GiftCodeInputBox, OnSureButton, OnCancelButton)

  FIELD(StringIDLabel, m_labPrompt);
  FIELD(TextInput, m_inputCode);

 private:
  void Close(int result, const std::string& code);
  MessageBoxCallback2 callback_;
};
