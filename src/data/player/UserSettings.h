#pragma once

#include <string>
#include <string_view>
#include <vector>

// What this device remembers for its players, and no server does. It is there as long as the program runs.
class UserSettings {
 public:
  struct Account {
    std::string uname, pwd;
  };

  // Who has signed in here, the newest first. All of it is secret and lies in the protected store.
  class CachedAccounts {
   public:
    static constexpr std::size_t kMost = 10;

    void Reload();
    const std::vector<Account>& accounts() const { return accounts_; }
    bool hasCached() const { return !accounts_.empty(); }
    const Account* Get(std::string_view uname) const;           // null for an unknown one
    void Add(std::string_view uname, std::string_view pwd);     // to the front, also a known one
    void Remove(std::string_view uname, std::string_view pwd);  // only with its right password
    void Save() const;
    void Clear();  // nobody has ever signed in here

    const std::string& phone() const { return phone_; }  // the last one, as of the last Reload
    static void SavePhone(std::string_view phone);
    static std::string GSID();  // the game server that was chosen last; empty for none
    static void SaveGSID(std::string_view id);

   private:
    std::vector<Account> accounts_;
    std::string phone_;
  };
  static inline CachedAccounts cachedAccounts;

  static void Init() { cachedAccounts.Reload(); }

  // Battles play the player's turns, too. For each player by itself; off, and not to be changed, without one.
  static bool AutoBattle();
  static void SetAutoBattle(bool on);
  static bool EnvAnimation();  // weather and the like in the hub
  static void SetEnvAnimation(bool on);
  static bool Agreement(
      std::string_view id);  // this device, phone number or account has accepted the terms of use
  static void SetAgreement(std::string_view id, bool accepted);
};
