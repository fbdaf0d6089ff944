/*
 * Reads and writes what the device remembers: accounts, phone and game server in the
 * ProtectedStore, flags and agreements in the Preferences. The accounts are worked on in memory,
 * and each change writes the whole list back as one JSON text. Reload is what brings memory in
 * line with the store, so it has to run before the list is used.
 */
#include "data/player/UserSettings.h"

#include <fmt/format.h>

#include <algorithm>

#include "core/GameClient.h"
#include "data/player/Seams.h"
#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "platform/files/Preferences.h"
#include "platform/files/ProtectedStore.h"
#include "platform/values/Json.h"

namespace {

void SaveSecret(std::string_view key, std::string_view value) {
  ProtectedStore::SetText(key, value);
  ProtectedStore::Save();
}
void SaveFlag(std::string_view key, bool on) {
  Preferences::SetWhole(key, on ? 1 : 0);
  Preferences::Save();
}

std::string AutoBattleKey() {  // empty while nobody is signed in
  const std::string server = seams::GameServerID();
  if (!UserData::Info() || !GameClient::Instance().InitFinished || server.empty()) return {};
  // Server "3" and player "42" give "3_42_AutoBattle", so players who share a device keep their
  // own setting.
  return fmt::format("{}_{}_AutoBattle", server, UserData::Info()->UID());
}

}  // namespace

void UserSettings::CachedAccounts::Reload() {
  accounts_.clear();
  for (Json account : Json::TryParse(ProtectedStore::Text("CachedAccounts"))) {
    accounts_.push_back({account["uname"].text(), account["pwd"].text()});
  }
  // Older versions remembered one account. It is in the list, and stored with it, before it goes.
  constexpr std::string_view kOldAccount = "AccountLoginName";
  // Add drops an entry of the same name first, so an account that is already in the list is not
  // doubled.
  if (const Json old = Json::TryParse(ProtectedStore::Text(kOldAccount))) {
    if (old.has("LoginName") && old.has("LoginPassword"))
      Add(old["LoginName"].text(), old["LoginPassword"].text());
  }
  // This stands outside the check above, so an old entry that cannot be read or lacks a field goes
  // as well.
  if (ProtectedStore::Has(kOldAccount)) {
    ProtectedStore::Delete(kOldAccount);
    ProtectedStore::Save();
  }
  phone_ = ProtectedStore::Text("AccountPhone");
}

// The pointer leads into accounts_, so do not keep it across Add, Remove, Clear or Reload.
const UserSettings::Account* UserSettings::CachedAccounts::Get(std::string_view uname) const {
  auto account = std::ranges::find(accounts_, uname, &Account::uname);
  return account == accounts_.end() ? nullptr : &*account;
}

void UserSettings::CachedAccounts::Add(std::string_view uname, std::string_view pwd) {
  // The copy comes first because uname and pwd may point into accounts_ itself, whose strings the
  // next line moves or destroys.
  Account account{std::string(uname), std::string(pwd)};
  std::erase_if(accounts_, [&](const Account& known) { return known.uname == account.uname; });
  accounts_.insert(accounts_.begin(), std::move(account));
  // With ten accounts known, an eleventh goes to the front and the last one, the oldest, drops
  // out.
  if (accounts_.size() > kMost) accounts_.resize(kMost);
  Save();
}

void UserSettings::CachedAccounts::Remove(std::string_view uname, std::string_view pwd) {
  std::erase_if(accounts_, [&](const Account& known) { return known.uname == uname && known.pwd == pwd; });
  Save();
}

void UserSettings::CachedAccounts::Save() const {
  Json all = Json::Array();
  for (const Account& account : accounts_)
    all.push(Json::Object({{"uname", account.uname}, {"pwd", account.pwd}}));
  SaveSecret("CachedAccounts", all.dump());
}

void UserSettings::CachedAccounts::Clear() {
  for (std::string_view key : {"CachedAccounts", "AccountPhone", "AccountGSID"}) ProtectedStore::Delete(key);
  ProtectedStore::Save();
  // With the keys gone, this empties the list and the phone number in memory, too.
  Reload();
}

void UserSettings::CachedAccounts::SavePhone(std::string_view phone) {
  SaveSecret("AccountPhone", phone);
}
std::string UserSettings::CachedAccounts::GSID() {
  return ProtectedStore::Text("AccountGSID");
}
void UserSettings::CachedAccounts::SaveGSID(std::string_view id) {
  SaveSecret("AccountGSID", id);
}

bool UserSettings::AutoBattle() {
  const std::string key = AutoBattleKey();
  // Without a key the answer is off, and nothing is looked up.
  return !key.empty() && Preferences::Whole(key) == 1;
}
void UserSettings::SetAutoBattle(bool on) {
  if (const std::string key = AutoBattleKey(); !key.empty()) SaveFlag(key, on);
}

bool UserSettings::EnvAnimation() {
  // The default of 1 means on until somebody turns it off. Before the client has finished its
  // start the answer is off, whatever is stored.
  return GameClient::Instance().InitFinished && Preferences::Whole("EnvAnimation", 1) == 1;
}
void UserSettings::SetEnvAnimation(bool on) {
  if (GameClient::Instance().InitFinished) SaveFlag("EnvAnimation", on);
}

bool UserSettings::Agreement(std::string_view id) {
  // The mere presence of the key means yes; its text is not looked at. That is why taking back an
  // agreement deletes the key instead of storing a 0.
  return Preferences::Has(fmt::format("SureAgreemet_{}", id));
}
void UserSettings::SetAgreement(std::string_view id, bool accepted) {
  const std::string key = fmt::format("SureAgreemet_{}", id);
  accepted ? Preferences::SetText(key, "1") : Preferences::Delete(key);
}
