/*
 * Checks what stays on the device between sessions: accounts, phone number, auto battle and the
 * blacklist. Accounts and the blacklist live in shared objects, and calling Reload or Load after a
 * change shows what was really stored. Auto battle and the blacklist are kept under keys that
 * begin or end with the server id from the passport, so signing in to another server switches to
 * other data.
 */
#include "data/player/UserSettings.h"

#include <filesystem>
#include <fstream>

#include "Harness.h"
#include "account/UserPassportData.h"
#include "core/GameClient.h"
#include "data/player/BlackList.h"
#include "data/player/MasterInfo.h"
#include "data/player/UserData.h"
#include "platform/files/Files.h"
#include "platform/files/Preferences.h"
#include "platform/files/ProtectedStore.h"
#include "platform/values/Json.h"

// What this device remembers for its players.

namespace {

// The cached accounts and the blacklist outlive a single test, so the constructor resets both
// after signing in to server "5". The destructor removes the passport again.
class Settings : public Harness {
 protected:
  Settings() {
    SignInTo("5");
    accounts.Reload();
    BlackList::Instance().black_list.clear();
  }
  ~Settings() override { UserPassportData::deletePassPort(); }
  static void SignInTo(std::string_view server) {
    UserPassportData::writePassPort(Json::Object({{"key", "k"}, {"GS_ID", server}}).dump());
  }
  std::string Names() {
    std::string names;
    for (const auto& account : accounts.accounts()) names += account.uname + ":" + account.pwd + " ";
    return names;
  }
  UserSettings::CachedAccounts& accounts = UserSettings::cachedAccounts;
};

TEST_F(Settings, RememberTenAccountsTheNewestFirst) {
  // Eleven accounts go in and the oldest, "a", falls off the end.
  for (int i = 0; i < 11; ++i) accounts.Add(std::string(1, static_cast<char>('a' + i)), "p");
  EXPECT_EQ(Names(), "k:p j:p i:p h:p g:p f:p e:p d:p c:p b:p ");
  // Adding a known name replaces its password and moves it to the front. Removal needs the
  // matching password, so "e" stays and "f" goes.
  accounts.Add("d", "q");
  accounts.Remove("e", "wrong");
  accounts.Remove("f", "p");
  accounts.Reload();
  EXPECT_EQ(Names(), "d:q k:p j:p i:p h:p g:p e:p c:p b:p ");
  EXPECT_EQ(accounts.Get("d")->pwd, "q");
  EXPECT_FALSE(accounts.Get("f"));

  // SavePhone writes to the store only; the cached number changes at the next Reload.
  accounts.SavePhone("0123");
  EXPECT_EQ(accounts.phone(), "");
  accounts.Reload();
  EXPECT_EQ(accounts.phone(), "0123");
}

TEST_F(Settings, TakeOverTheAccountOfOlderVersions) {
  accounts.Add("b", "2");
  // The old form holds a single account. Init puts it before the known ones, stores the list and
  // deletes the old key.
  ProtectedStore::SetText("AccountLoginName", R"({"LoginName": "a", "LoginPassword": "1"})");
  UserSettings::Init();  // the client has only begun to start
  EXPECT_EQ(Names(), "a:1 b:2 ");
  EXPECT_FALSE(ProtectedStore::Has("AccountLoginName"));
  accounts.Reload();
  EXPECT_EQ(Names(), "a:1 b:2 ");
}

TEST_F(Settings, KeepSecretsOutOfThePreferences) {
  accounts.Add("a@b.c", "hunter2");
  accounts.SavePhone("0123456789");
  // Without uin and access_token there is nothing to sign in with, and saveMaster declines.
  EXPECT_FALSE(MasterInfo(Json::Object({{"nick", "a"}}), Json::Object({{"GS_IP", "x"}})).saveMaster());
  EXPECT_TRUE(
      MasterInfo(Json::Object({{"uin", "a"}, {"access_token", "t0ken"}}), Json::Object({{"GS_IP", "x"}}))
          .saveMaster());
  EXPECT_EQ(Json::Parse(ProtectedStore::Text("Master_User"))["access_token"].text(), "t0ken");
  // Every file under the folder is searched for the plain text of the secrets, whichever class
  // wrote it.
  for (const auto& file : std::filesystem::recursive_directory_iterator(Files::Folder())) {
    std::ifstream stream(file.path());
    const std::string text(std::istreambuf_iterator<char>(stream), {});
    for (const char* secret : {"a@b.c", "hunter2", "0123456789", "t0ken"})
      EXPECT_EQ(text.find(secret), text.npos);
  }
}

TEST_F(Settings, AutoBattleBelongsToThePlayerOfAServer) {
  UserSettings::SetAutoBattle(true);
  EXPECT_FALSE(UserSettings::AutoBattle());  // nobody is here
  // The setting is keyed by server and player id, as in "5_7_AutoBattle", so both must be known
  // before it can be kept. On server "6" that key has no value and reads as false.
  GameClient::Instance().InitFinished = true;
  UserData::Instance().OnAckUserinfo(Json::Object({{"Uid", "7"}}));
  UserSettings::SetAutoBattle(true);
  EXPECT_TRUE(UserSettings::AutoBattle());
  EXPECT_EQ(Preferences::Whole("5_7_AutoBattle"), 1);
  SignInTo("6");
  EXPECT_FALSE(UserSettings::AutoBattle());
}

TEST_F(Settings, TheBlackListHasItsOldForm) {
  BlackList& list = BlackList::Instance();
  // An entry is a two-digit hexadecimal length, then uid, underscore and name. The length counts
  // UTF-16 units: "45_a_ü😀" has 8, the emoji taking two. The second Add for "123" changes nothing,
  // and only the first underscore separates, so names may contain more.
  list.Add("123", "Bob");
  list.Add("123", "Rob");
  list.Add("45", "a_ü😀");
  EXPECT_EQ(Preferences::Text("blacklist_5"), "07123_Bob0845_a_ü😀");
  list.Load();
  EXPECT_EQ(list.black_list.at("45"), "a_ü😀");
  EXPECT_TRUE(list.Contains("123"));
  EXPECT_FALSE(list.Contains(""));
  // The player's own id never counts as blacklisted, even while it is in the list.
  UserData::Instance().OnAckUserinfo(Json::Object({{"Uid", "123"}}));
  EXPECT_FALSE(list.Contains("123"));

  SignInTo("6");
  list.Load();
  EXPECT_TRUE(list.black_list.empty());
  list.Add("1", std::string(300, 'x'));  // longer than its length can tell
  list.Load();
  // Two hexadecimal digits reach 255, and "1_" takes two of those, which leaves 253 for the name.
  EXPECT_EQ(list.black_list.at("1").size(), 253u);
  list.Remove("1");
  EXPECT_EQ(Preferences::Text("blacklist_6"), "");
}

TEST_F(Settings, ADamagedBlackListIsReadUpToTheDamage) {
  // Reading stops at a length that is no number, one that runs past the end (09 with four
  // characters left), a uid seen before, or a lone digit. Entries read up to there are kept.
  for (auto [stored, uids] : {
           std::pair{"041_ab03xyz042_cd", "1 2 "},  // one without a name is passed over
           std::pair{"041_ab?!2_cd", "1 "},
           std::pair{"041_ab092_cd", "1 "},
           std::pair{"041_ab041_cd042_ef", "1 "},
           std::pair{"041_ab0", "1 "},
       }) {
    Preferences::SetText("blacklist_5", stored);
    BlackList::Instance().Load();
    std::string found;
    for (const auto& [uid, name] : BlackList::Instance().black_list) found += uid + " ";
    EXPECT_EQ(found, uids) << stored;
  }
}

}  // namespace
