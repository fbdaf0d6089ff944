/*
 * Lets the player go on with another account known on this device, or leave the current one. Init
 * sets the current account apart and fills the grid with the rest; a click on a row comes back to
 * OnClickAccountElement, which sets the selection that OnClickOk reads.
 */
#include "account/profile/ChageAccount.h"

#include "account/Edition.h"
#include "account/PassportServer.h"
#include "account/PluginConnect.h"
#include "account/UserPassportData.h"
#include "data/player/UserSettings.h"
#include "ui/kit/boxes/GeneralBoxes.h"
#include "ui/kit/lists/FillGrid.h"

using AuthPlatform = GameClient::AuthPlatform;

namespace {

std::string IdOf(const Json& passport) {
  return passport["GS_USER_NAME"].text();
}

bool SignsInThroughAggregator() {
  const GameClient& client = GameClient::Instance();
  return client.hasPlatform(AuthPlatform::ANDROID_QUICK) ||
         client.hasPlatform(AuthPlatform::ANDROID_QUICK_Mi);
}

// Nothing changes unless the player agrees in the box.
Task<> SignOut() {
  if (!co_await AgreeCancelBox::Ask("exitLogin")) co_return;
  UserPassportData::SetAbnormalIDCard(false);
  GameClient::Instance().Logout();
}

}  // namespace

void AccountElement::setAccount(std::string id) {
  id_ = std::move(id);
  m_labName->text = id_;
}

void ChageAccount::Init(const std::vector<Json>& passports) {
  const std::string current = UserPassportData::PP_GS_USER_NAME();
  m_labCurrent->text = current;
  others_ = passports;
  // With A, B and C known and B current, A and C remain to choose from.
  std::erase_if(others_, [&](const Json& passport) { return IdOf(passport) == current; });
  FillGrid(m_gridAccounts, m_row, others_, [this](AccountElement& row, const Json& passport) {
    row.setAccount(IdOf(passport));
    selected_.Show(row, IdOf(passport));
  });
  m_objTarget->Show(!others_.empty());
  m_objNone->Show(others_.empty());
  m_btnSwitch->interactable = !others_.empty();
  // The first row is chosen in advance, so OK has a target before any click.
  if (!others_.empty()) OnClickAccountElement(IdOf(others_.front()));
}

void ChageAccount::OnClickAccountElement(const std::string& id) {
  SetSelect(id);
  m_labTarget->text = id;
}

void ChageAccount::OnClickOk() {
  const std::string chosen = selected_.key().value_or("");
  if (chosen == UserPassportData::PP_GS_USER_NAME()) {
    return PP::PassportServer::ShowPassportError("ui_ChangeAccount_Cuurent");
  }
  const auto passport = std::ranges::find(others_, chosen, IdOf);
  if (passport == others_.end()) return;
  // The passport is copied before the box closes, because others_ belongs to the box.
  const std::string text = passport->dump();
  Cancel();
  // With an aggregator QuitGame is tried first, and Logout follows only if that returns false.
  // Logout can delete the stored passport, so the chosen one must be written after it.
  if (!SignsInThroughAggregator() || !PluginConnect::Instance().QuitGame()) GameClient::Instance().Logout();
  // The login window goes on with it, whatever way in the last player has chosen.
  UserPassportData::writePassPort(text);
  GameClient& client = GameClient::Instance();
  if (client.hasPlatform(AuthPlatform::Facebook) || client.hasPlatform(AuthPlatform::AppleID))
    client.m_eAuthPlatforms = AuthPlatform::None;
}

void ChageAccount::OnClickExitGame() {
  Cancel();
  if (!Edition::HasChannel()) {
    // Not awaited: the question goes on by itself after this box has closed. The return leaves the
    // saved GSID alone on this path.
    SignOut();
    return;
  }
  PluginConnect& channel = PluginConnect::Instance();
  if (channel.isNativeTest)
    GameClient::Instance().Logout();
  else
    SignsInThroughAggregator() ? channel.LoginOut() : static_cast<void>(channel.QuitGame());
  UserSettings::CachedAccounts::SaveGSID("");
}
