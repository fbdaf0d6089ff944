/*
 * Sends the typed card number and name for one account, then updates the passport and closes. The
 * account's name has to be in BindCardUserName before the box loads, because OnLoad is where it is
 * picked up.
 */
#include "account/binding/UserBindingIDBox.h"

#include "account/PassportAccount.h"
#include "account/PassportCodes.h"
#include "account/UserAntindulgence.h"
#include "account/UserPassportData.h"
#include "net/Ask.h"
#include "ui/kit/boxes/GeneralBoxes.h"

using PP::CallbackData;
using PP::Code;
using PP::PassportAccount;
using PP::PassportServer;

// Taking the name also empties the static; otherwise a box opened later without a name would bind
// the card to the earlier account.
void UserBindingIDBox::OnLoad(Navigation& navigation) {
  UIMessageBox::OnLoad(navigation);
  // A login that asks for an identity card leaves the account's name here, for this box only.
  account_ = std::exchange(UserPassportData::BindCardUserName, {});
}

Task<> UserBindingIDBox::OnSureButton() {
  const auto book = [](const CallbackData& bound) {
    if (bound.ReturnCode() != "0") return;
    UserPassportData::SetAbnormalIDCard(false);
    UserPassportData::SetIDCardBound(true);
    UISystem::BroadcastMessage("BindInformation");
    UserAntindulgence::checkedBindIDStart({});
  };
  const CallbackData answer = co_await Act(
      this, [this] { return PassportAccount::BindIDCard(account_, m_inputID->text, m_inputName->text); },
      book);
  if (answer.ReturnCode() == Code::kHasCard) AlphaBox::Tell("AntiDulgenrence_14", {}, Layer_Dialogue);
  if (answer.ReturnCode() != "0") co_return;
  // Minors are told what that means for them.
  if (const Json teen = answer.returnObjs()["isTeen"]; teen && teen.text() != "true") {
    // Reached when isTeen is present and not "true", as with "false". Without that field no
    // success text appears, though the box still confirms.
    PassportServer::ShowPassportError("bindIDSuccess");
  }
  Confirm();
}
