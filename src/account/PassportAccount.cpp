#include "account/PassportAccount.h"

#include "account/PluginConnect.h"
#include "account/UserPassportData.h"
#include "core/DebugLog.h"
#include "core/GameClient.h"
#include "platform/Time.h"
#include "ui/kit/Common.h"

namespace PP {
namespace {

using S = PassportServer;
using Answer = PassportAccount::Answer;
using AuthPlatform = GameClient::AuthPlatform;

std::string ChosenServer() {
  return PassportAccount::m_DefaultServer.gsId();
}

// The service takes its time to make a new account: until then it answers without a passport.
class NewAccount {
 public:
  static constexpr double kPause = 3, kLongest = 60;  // seconds of the game's time

  bool IsMade(const CallbackData& answer) const { return static_cast<bool>(answer.returnObjs()); }
  // Gives up by making a failure of the last answer, which is told like any other.
  bool GivesUp(CallbackData& answer) const {
    if (Time::Now() < until_) return false;
    answer.res = -2;
    answer.err = "The account service has made no passport";
    S::MessageFilter(answer);
    return true;
  }

 private:
  double until_ = Time::Now() + kLongest;
};

// A login by the identity that a channel or this device gives the player.
struct Channel {
  std::function<Answer()> ask;
  std::string_view kind = "device";
  int localType = -1;                     // none to be remembered
  S::Codes other = {};                    // codes whose answers are the caller's alone
  std::string_view identity = {};         // the answer's field that tells who the player is to the service
  std::string prefix = {};                // which is put before it
  std::function<Answer()> askAgain = {};  // by that identity
  bool keepIdentity = false;              // in the passport, too
};

// True when the answer tells it.
bool LearnIdentity(const Channel& channel, const CallbackData& answer) {
  const Json told = answer.data[channel.identity];
  if (channel.identity.empty() || !told) return false;
  std::string identity = told.text();
  std::erase(identity, '"');
  S::UDID_FOR_PP = channel.prefix + identity;
  return true;
}

void KeepPassport(const Channel& channel, const CallbackData& answer) {
  Json passport = answer.returnObjs();
  passport.set("pp_login_type", channel.kind);
  PassportAccount::AddServer(passport, PassportAccount::m_DefaultServer);
  if (channel.keepIdentity) passport.set("UDID_FOR_PP", S::UDID_FOR_PP);
  PassportAccount::WritePassPort(answer);
  if (channel.localType >= 0) UserPassportData::writeLocalType(channel.localType);
}

Answer Enter(Channel channel) {
  const NewAccount account;
  for (;;) {
    CallbackData answer = co_await channel.ask();
    if (!answer || std::ranges::find(channel.other, answer.ReturnCode()) != channel.other.end())
      co_return answer;
    const bool identified = LearnIdentity(channel, answer);
    if (account.IsMade(answer)) {
      KeepPassport(channel, answer);
      co_return answer;
    }
    if (channel.askAgain && !identified) co_return answer;
    if (account.GivesUp(answer)) co_return answer;
    DebugLog::Log("登陆新UDID, 等待三秒后再次登陆");
    co_await Seconds(NewAccount::kPause);
    if (channel.askAgain) channel.ask = channel.askAgain;
  }
}

Answer StartGame(std::string identity) {
  return S::Ask("startGameJson",
                {{"udid", identity}, {"gameName", S::GameName}, {"selGsId", ChosenServer()}});
}

Answer Explained(Answer login) {
  CallbackData answer = co_await login;
  if (!answer) PassportAccount::ExplainBan(answer);
  co_return answer;
}

// The identity of the account that the passport belongs to.
Json Player() {
  return Json::Object({{"gameName", S::GameName},
                       {"regtype", UserPassportData::PP_Login_Type()},
                       {"identifier", UserPassportData::User_Identifier()}});
}

std::string BanEnd(const Json& milliseconds) {
  const Clock::Date end = Common::GetTime_New(milliseconds.integer(), true);
  const std::string time = fmt::format("{:02}:{:02}:{:02}", end.hour, end.minute, end.second);
  return *GameClient::Instance().m_strLanguage == "chs"
             ? fmt::format("{}年{}月{}日{}", end.year, end.month, end.day, time)
             : fmt::format("{}-{:02}-{:02} {}", end.year, end.month, end.day, time);
}

}  // namespace

void PassportAccount::ExplainBan(const CallbackData& answer) {
  const std::string code = answer.ReturnCode();
  if (code == "90438") S::ShowPassportError("passport_90404");
  if (code != "90439") return;
  const Json end = answer.returnObjs()["BAN_TIME"];
  end ? S::ShowPassportError("passport_9043901", {BanEnd(end)}) : S::ShowPassportError("passport_9043902");
}

void PassportAccount::WritePassPort(const CallbackData& answer) {
  if (answer.returnObjs()) UserPassportData::writePassPort(answer.returnObjs().dump());
}

void PassportAccount::AddServer(Json passport, const GameServerItem& server) {
  passport.set("GS_CHAT_PORT", server.gsChatPort());
  passport.set("GS_CHAT_IP", server.gsChatIp());
  passport.set("GS_NAME", server.gsName());
  passport.set("GS_PORT", server.gsPort());
  passport.set("GS_DESC", server.gsDesc());
  passport.set("GS_IP", server.gsIp());
  passport.set("GS_TYPE", server.gsServiceType());
  passport.set("GS_ID", server.gsId());
  passport.set("GS_USER_NAME", server.gsName() + "-" + passport["userName"].text());
}

// Game servers.

Answer PassportAccount::GetServerList() {
  return S::Ask("getLoginGameServers", {{"udid", S::UDID}, {"gameName", S::GameName}, {"locale", S::Locale}});
}

Answer PassportAccount::GetUsedGameServers() {
  const GameClient& client = GameClient::Instance();
  const bool isPhoneMaker =
      client.hasPlatform(AuthPlatform::ANDROID_HUAWEI) || client.hasPlatform(AuthPlatform::Honor);
  Json fields = Player();
  if (client.hasPlatform(AuthPlatform::AppleID)) fields.set("identifier", *client.m_strAppleId);
  // The channel has yet to say who the player is.
  if (client.hasPlatform(AuthPlatform::UCGame) && !fields["identifier"].text().starts_with("aligame_")) {
    co_return CallbackData{};
  }
  fields.set("locale", S::Locale);
  co_return co_await S::Ask("getUsedGameServers", fields,
                            isPhoneMaker ? S::Codes{"90002", "90401"} : S::Codes{"90002"});
}

Answer PassportAccount::SwitchServer(std::string gsId) {
  const GameClient& client = GameClient::Instance();
  Json fields = Player();
  if (client.hasPlatform(AuthPlatform::AppleID)) fields.set("identifier", *client.m_strAppleId);
  fields.set("selGsId", gsId);
  fields.set("locale", S::Locale);
  return S::Ask("changeGameServer", fields);
}

// Logins by name and by phone.

Answer PassportAccount::LoginByUserName(std::string name, std::string password) {
  const NewAccount account;
  for (bool asked = false;; asked = true) {
    CallbackData answer = co_await S::Ask("checkUserActivedJson",
                                          {{"userPassword", password},
                                           {"userName", name},
                                           {"gameName", S::GameName},
                                           {"clientType", S::ClientType},
                                           {"releaseChannel", S::ReleaseChannel},
                                           {"locale", S::Locale}},
                                          {"90204", "60020", "90234", "90235"});
    const std::string code = answer.ReturnCode();
    if (code == "90204") co_return co_await ActiveUserWithGameServer(name, password);
    if (!answer || code == "60020" || code == "90235") co_return answer;
    if (account.IsMade(answer)) {
      answer.returnObjs().set("pp_login_type", "username");
      UserPassportData::writeLocalType(0);
      co_return answer;
    }
    if (account.GivesUp(answer)) co_return answer;
    if (asked) co_await Seconds(NewAccount::kPause);
  }
}

Answer PassportAccount::ActiveUserWithGameServer(std::string name, std::string password,
                                                 Json captchaChallenge, Json captchaResponse) {
  const NewAccount account;
  CallbackData answer = co_await S::Ask("activeGame", {{"userPassword", password},
                                                       {"userName", name},
                                                       {"gameName", S::GameName},
                                                       {"udid", S::UDID},
                                                       {"clientType", S::ClientType},
                                                       {"releaseChannel", S::ReleaseChannel},
                                                       {"locale", S::Locale},
                                                       {"captchaChallenge", captchaChallenge},
                                                       {"captchaResponse", captchaResponse}});
  while (answer && answer.ReturnCode() != "60020" && !account.IsMade(answer) && !account.GivesUp(answer)) {
    co_await Seconds(NewAccount::kPause);
    // "90401": not yet.
    answer = co_await S::Ask(
        "checkUserActiveResult",
        {{"userName", name}, {"userPassword", password}, {"gameName", S::GameName}, {"udid", S::UDID}},
        {"90401", "60020"});
  }
  co_return answer;
}

Answer PassportAccount::CheckPhoneActivited(std::string phone, bool autoLogin) {
  CallbackData answer =
      co_await S::Ask("checkUserActivedWithUdidJson",
                      {{"udid", autoLogin ? phone : S::UDID + phone}, {"gameName", S::GameName}});
  if (Json passport = answer.returnObjs(); answer && passport) {
    passport.set("pp_login_type", "phone");
    passport.set("telephone", phone);
  }
  co_return answer;
}

Answer PassportAccount::GetPhoneMessage(std::string phone) {
  return S::Ask("getTelephoneLoginCode", {{"gameName", S::GameName}, {"telephone", phone}}, {"90401"});
}

Answer PassportAccount::PhoneMessageLogin(std::string phone, std::string code) {
  return S::Ask("telephoneLogin",
                {{"udid", S::UDID},
                 {"gameName", S::GameName},
                 {"clientType", S::ClientType},
                 {"locale", S::Locale},
                 {"releaseChannel", S::ReleaseChannel},
                 {"telephone", phone},
                 {"telephoneCode", code}},
                {"90234"});
}

Answer PassportAccount::AutoNumberLogin(std::string token) {
  return S::Ask("quickPhoneLogin",
                {{"udid", S::UDID},
                 {"gameName", S::GameName},
                 {"clientType", S::ClientType},
                 {"locale", S::Locale},
                 {"releaseChannel", S::ReleaseChannel},
                 {"phoneToken", token}},
                {"90234"});
}

// Logins as a guest and through a channel.

Answer PassportAccount::LoginByUdid() {
  return Enter({.ask =
                    [] {
                      return S::Ask("startGuestJson", {{"udid", S::UDID}, {"gameName", S::GameName}},
                                    {"60020", "90235"});
                    },
                .localType = 3,
                .other = {"60020", "90235"}});
}

Answer PassportAccount::LoginByOppoSDK(std::string identity) {
  return Enter({.ask = [identity] { return StartGame(identity); }, .keepIdentity = true});
}
Answer PassportAccount::LoginByFaceBook(std::string identity) {
  return Enter({.ask = [identity] { return StartGame(identity); }, .localType = 1});
}
Answer PassportAccount::LoginByAppleID(std::string identity) {
  return Enter({.ask =
                    [identity] {
                      return S::Ask(
                          "startGameJson",
                          {{"udid", identity}, {"selGsId", ChosenServer()}, {"gameName", S::GameName}});
                    },
                .localType = 2});
}
Answer PassportAccount::LoginHuaWei(std::string identity) {
  return Explained(Enter({.ask = [identity] { return StartGame(identity); }}));
}
Answer PassportAccount::LoginByHonor(std::string identity) {
  return Explained(Enter({.ask = [identity] {
    return S::Ask("honorloginJson", {{"udid", identity},
                                     {"gameName", S::GameName},
                                     {"selGsId", ChosenServer()},
                                     {"accessToken", PluginConnect::userPlatformInfo["token"]}});
  }}));
}

Answer PassportAccount::LoginByQuick(std::string userToken, std::string userId, std::string channelCode) {
  return Enter({.ask =
                    [=] {
                      return S::Ask("dashiLoginJson", {{"accessToken", userToken},
                                                       {"uid", userId},
                                                       {"channelCode", channelCode},
                                                       {"gameName", S::GameName},
                                                       {"selGsId", ChosenServer()}});
                    },
                .identity = "uid",
                .prefix = "dashi_" + channelCode + "@"});
}

Answer PassportAccount::LoginUGame(std::string sid, bool enter) {
  auto ask = [sid] {
    return S::Ask("ucLoginJson", {{"sid", sid}, {"gameName", S::GameName}, {"selGsId", ChosenServer()}});
  };
  Channel channel{.ask = ask, .identity = "accountId", .prefix = "aligame_"};
  if (enter) {
    channel.askAgain = [] { return StartGame(S::UDID_FOR_PP); };
    co_return co_await Enter(channel);
  }
  CallbackData answer = co_await ask();  // only to learn who the player is
  if (answer) {
    LearnIdentity(channel, answer);
    if (answer.returnObjs()) KeepPassport(channel, answer);
  }
  co_return answer;
}

// The time of play.

Answer PassportAccount::CheckPPGameTime(int seconds) {
  return S::Ask("gameTime", {{"gameName", S::GameName},
                             {"gameTime", std::to_string(seconds)},
                             {"userName", UserPassportData::UserName()}});
}
Answer PassportAccount::CheckPPGuestGameTime(int seconds) {
  return S::Ask("guestGameTime",
                {{"udid", S::UDID}, {"gameName", S::GameName}, {"gameTime", std::to_string(seconds)}});
}

}  // namespace PP
