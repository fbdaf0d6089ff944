/*
 * Checks how UserPassportData keeps the current passport and the list of earlier accounts, and
 * what it derives from them. Passports go in as JSON through writePassPort and come back through
 * the getters, while Init loads the stored state again as at a start. Language, channel and local
 * login type are changed along the way, because the answers depend on them. All of this is static
 * state, so the fixture deletes the passport after each test.
 */
#include "account/UserPassportData.h"

#include "Harness.h"
#include "account/PassportServer.h"
#include "core/GameClient.h"
#include "data/player/UserSettings.h"
#include "platform/files/Preferences.h"
#include "platform/files/ProtectedStore.h"

namespace {

class PassportTest : public Harness {
 protected:
  ~PassportTest() override { UserPassportData::deletePassPort(); }

  // more is pasted in behind GS_ID, so it has to begin with a comma. The key is there because a
  // passport without one is refused.
  static bool Write(std::string_view name, std::string_view more = "") {
    return UserPassportData::writePassPort(
        fmt::format(R"({{"key": "k", "GS_USER_NAME": "{}", "GS_ID": 7{}}})", name, more));
  }
  // Joins name and token without a gap and puts a space after each entry: "at bu " is a with token
  // t, then b with token u.
  static std::string Last() {
    std::string names;
    for (const Json& one : UserPassportData::getPassportArray())
      names += one["GS_USER_NAME"].text() + one["ppAccessToken"].text() + " ";
    return names;
  }
  GameClient& client = GameClient::Instance();
};

TEST_F(PassportTest, OpensTheNextStart) {
  EXPECT_FALSE(UserPassportData::hasLoginGameKey());
  ASSERT_TRUE(Write("S1-a", R"(, "pp_login_type": "phone", "telephone": "0123")"));
  EXPECT_EQ(UserSettings::CachedAccounts::GSID(), "7");
  EXPECT_FALSE(UserPassportData::hasLoginGameKey());  // English players have to have signed in by hand
  UserPassportData::writeLocalType(3);
  EXPECT_TRUE(UserPassportData::hasLoginGameKey());

  // Without a key the passport is refused. That drops the login held in memory but leaves the
  // store alone, which is why Init brings the first one back.
  EXPECT_FALSE(UserPassportData::writePassPort(R"({"userName": "b"})"));
  EXPECT_FALSE(UserPassportData::haveLoginCache());
  UserPassportData::Init();  // what is stored is still the first
  EXPECT_EQ(UserPassportData::UserDisplayName(), "0123");

  UserPassportData::deletePassPort();
  EXPECT_FALSE(UserPassportData::hasPassPort());
  EXPECT_EQ(UserPassportData::getLocalType(), 3);
}

TEST_F(PassportTest, RemembersTenAccounts) {
  // a to k are eleven names, so a drops out. Writing d again moves it to the front instead of
  // adding a second d, and the write after it pushes out b, which leaves ten.
  for (int i = 0; i < 11; ++i) Write(std::string(1, static_cast<char>('a' + i)));
  Write("d", R"(, "ppAccessToken": "!")");
  Write("");
  UserPassportData::writePassPort(R"({"key": "k"})");  // has no name to be chosen by
  EXPECT_EQ(Last(), " d! k j i h g f e c ");
  // With "chs" the list shows just d, the one entry that has a token.
  client.m_strLanguage = "chs";
  EXPECT_EQ(Last(), "d! ");
}

TEST_F(PassportTest, KeepsTheTokenWhereALoginBringsNone) {
  client.m_strLanguage = "chs";
  client.m_strGameName = "MIRVANE-ANDROID-CHS";
  Write("a", R"(, "ppAccessToken": "t")");
  Write("b", R"(, "ppAccessToken": "u")");
  // The entry keeps its earlier token t and moves to the front, ahead of b.
  Write("a");
  EXPECT_EQ(UserPassportData::ppAccessToken(), "t");
  EXPECT_EQ(Last(), "at bu ");
  // c has no token and no earlier entry to take one from, so it does not show in the list.
  Write("c");
  Write("b");
  Write("c");  // its namesake has none either: all stays as it was
  EXPECT_EQ(Last(), "bu at ");
  client.m_strLanguage = "en";
  EXPECT_EQ(UserPassportData::ppAccessToken(), "");
}

TEST_F(PassportTest, TakesOverOpenEntriesOfOlderVersions) {
  // Init moves both entries out of Preferences. ProtectedStore, written to directly below, holds
  // them under the same names.
  Preferences::SetText("PassPort", R"({"key": "k", "userName": "old"})");
  Preferences::SetText("PassPortArray", R"([{"GS_USER_NAME": "S1-old"}])");
  UserPassportData::Init();
  EXPECT_EQ(UserPassportData::UserName(), "old");
  EXPECT_EQ(Last(), "S1-old ");
  EXPECT_FALSE(Preferences::Has("PassPort") || Preferences::Has("PassPortArray"));

  // Neither broken JSON nor JSON of the wrong shape may count as a login or stop the next passport
  // from being written.
  for (const char* odd : {"{", "[1]", R"({"userName": "x"})", ""}) {
    ProtectedStore::SetText("PassPort", odd);
    ProtectedStore::SetText("PassPortArray", odd);
    UserPassportData::Init();
    EXPECT_FALSE(UserPassportData::haveLoginCache()) << odd;
    EXPECT_TRUE(Write("a")) << odd;
  }
}

TEST_F(PassportTest, KnowsWhoThePlayerIsToTheService) {
  PP::PassportServer::UDID = "device";
  PP::PassportServer::UDID_FOR_PP = "channel";
  struct Case {
    const char *language, *type;
    GameClient::AuthPlatform platform;
    int localType;
    const char *kind, *identifier;
  };
  using enum GameClient::AuthPlatform;
  // With "chs" the type chooses between phone number, user name and device id, and on UCGame the
  // device id is UDID_FOR_PP, even where no type is given. With "en" the identifier stays "ada",
  // and the local type stands in for a missing type: 0 gives "username", -1 gives "device".
  for (auto& [language, type, platform, localType, kind, identifier] : {
           Case{"chs", "phone", None, -1, "phone", "0123"},
           Case{"chs", "username", None, -1, "username", "ada"},
           Case{"chs", "device", None, -1, "device", "device"},
           Case{"chs", "device", UCGame, -1, "device", "channel"},
           Case{"chs", nullptr, UCGame, -1, "device", "channel"},
           Case{"chs", nullptr, None, 0, "", ""},
           Case{"en", "device", None, 3, "device", "ada"},
           Case{"en", nullptr, None, 0, "username", "ada"},
           Case{"en", nullptr, None, -1, "device", "ada"},
       }) {
    client.m_strLanguage = language;
    client.m_eAuthPlatforms = platform;
    UserPassportData::writeLocalType(localType);
    // telephone is there but null, so the number has to be found under phone.
    Json passport = Json::Parse(R"({"key": "k", "userName": "ada", "telephone": null, "phone": "0123"})");
    passport.set("pp_login_type", type ? Json(type) : nullptr);
    UserPassportData::writePassPort(passport.dump());
    EXPECT_EQ(UserPassportData::PP_Login_Type(), kind) << language << " " << localType;
    EXPECT_EQ(UserPassportData::User_Identifier(), identifier) << language << " " << kind;
  }
}

TEST_F(PassportTest, ListsWhatItIsBoundTo) {
  // The types may come as an array or as a string with the array written inside it. Both have to
  // end up stored as an array.
  for (const char* types : {R"("[\"vk\"]")", R"(["vk"])"}) {
    Write("a", fmt::format(R"(, "LOGIN_TYPE": {})", types));
    EXPECT_TRUE(UserPassportData::isBindType("vk"));
    UserPassportData::addLoginType("facebook");
    UserPassportData::addLoginType("facebook");
    UserPassportData::delLoginType("vk");
    UserPassportData::Init();
    EXPECT_EQ(UserPassportData::getPassportArray()[0]["LOGIN_TYPE"].dump(), R"(["facebook"])");
  }
  // A value that is no list at all must not stop either call, and adding starts a new list.
  Write("a", R"(, "LOGIN_TYPE": 5)");
  UserPassportData::delLoginType("vk");
  UserPassportData::addLoginType("vk");
  EXPECT_TRUE(UserPassportData::isBindType("vk"));
}

}  // namespace
