#pragma once

#include <string>
#include <vector>

#include "platform/values/Json.h"
#include "platform/widgets/Widgets.h"
#include "ui/framework/UIMessageBox.h"
#include "ui/kit/lists/SelectedRow.h"

class AccountElement : public Component {
 public:
  void setAccount(std::string id);
  void ShowSelected(bool selected) { m_objSelected->Show(selected); }
  void OnClick() { object().CallAbove("OnClickAccountElement", id_, Object::Receiver::Needed); }
  CALLS(AccountElement, OnClick)

  FIELD(Label, m_labName);
  FIELD(Object, m_objSelected);

 private:
  std::string id_;
};

// Lists the accounts that have signed in on this device, to go on with another one, or with none. An account
// is known by its game server and its name: "GS_USER_NAME".
class ChageAccount : public UIMessageBox {
 public:
  static constexpr std::string_view kPath = "GUI/PlayerInfo/ChangeAccount/ChangeAccountBox";

  void Init(const std::vector<Json>& passports);  // of which one is the current
  void SetSelect(const std::string& id) { selected_.Select(id); }

  void OnClickAccountElement(const std::string& id);
  void OnClickOk();
  void OnClickExitGame();
  void OnClickCancel() { Cancel(); }
  CALLS(ChageAccount, OnClickAccountElement, OnClickOk, OnClickExitGame, OnClickCancel)

  FIELD(Grid, m_gridAccounts);
  FIELD(Template, m_row);
  FIELD(Label, m_labCurrent, m_labTarget);
  FIELD(Button, m_btnSwitch);
  FIELD(Object, m_objTarget, m_objNone);  // with and without rows

 private:
  std::vector<Json> others_;
  SelectedRow<AccountElement, std::string> selected_;
};
