// Logins as a guest and through the channels that the game is sold by.

#include "account/NewAccount.h"
#include "account/PassportAccount.h"
#include "account/PassportCodes.h"
#include "account/UserPassportData.h"
#include "account/channels/HonorSDKPlugin.h"
#include "core/DebugLog.h"

namespace PP {
namespace {

using S = PassportServer;
using Answer = PassportAccount::Answer;

// Read anew for each question, so a server chosen between two attempts counts for the next one.
std::string ChosenServer() {
  return PassportAccount::m_DefaultServer.gsId();
}

// A login by the identity that a channel or this device gives the player.
struct Channel {
  // The logins below name these members in their initialisers, and C++ wants them there in the
  // order of declaration. Moving a member breaks those logins.
  std::function<Answer()> ask;
  std::string_view kind = "device";
  int localType = -1;                     // none to be remembered
  S::Codes other = {};                    // codes whose answers are the caller's alone
  std::string_view identity = {};         // the answer's field that tells who the player is to the service
  std::string prefix = {};                // which is put before it
  std::function<Answer()> askAgain = {};  // by that identity
  bool tellsOnce = false;                 // later answers do not repeat the identity
  bool keepIdentity = false;              // in the passport, too
};

// Reads from an answer who the player is with the channel. False when it does not tell.
bool LearnIdentity(const Channel& channel, const CallbackData& answer) {
  // The field is looked for beside returnObjs, not inside it. Quotes are dropped and the prefix is
  // put in front: with the channelCode "12" and a uid of 7, LoginByQuick leaves "dashi_12@7" in
  // UDID_FOR_PP. When the answer tells nothing, the former value stays.
  const Json told = answer.data[channel.identity];
  if (channel.identity.empty() || !told) return false;
  std::string identity = told.text();
  std::erase(identity, '"');
  S::UDID_FOR_PP = channel.prefix + identity;
  return true;
}

// WritePassPort gets the answer, not the passport changed here. This relies on the two sharing one
// Json value, and on every field being set before the call; one set later would not be stored.
void KeepPassport(const Channel& channel, const CallbackData& answer) {
  Json passport = answer.returnObjs();
  passport.set("pp_login_type", channel.kind);
  PassportAccount::AddServer(passport, PassportAccount::m_DefaultServer);
  if (channel.keepIdentity) passport.set("UDID_FOR_PP", S::UDID_FOR_PP);
  PassportAccount::WritePassPort(answer);
  if (channel.localType >= 0) UserPassportData::writeLocalType(channel.localType);
}

// The channel is taken by value, because it has to outlast the waits and its question may change
// on the way.
Answer Enter(Channel channel) {
  // Made before the first question and kept across the attempts, as the time that a login may take
  // is counted over all of them.
  const NewAccount account;
  for (;;) {
    CallbackData answer = co_await channel.ask();
    // An answer with a code from other may count as a success, so it needs a test of its own. It
    // goes back without touching the passport.
    if (!answer || std::ranges::find(channel.other, answer.ReturnCode()) != channel.other.end())
      co_return answer;
    const bool identified = LearnIdentity(channel, answer);
    if (account.IsMade(answer)) {
      KeepPassport(channel, answer);
      co_return answer;
    }
    // An answer with a passport has been kept by now, whether it tells an identity or not. Without
    // a passport, a channel with askAgain needs the identity for its next question, so it ends
    // here if it was told none, unless it tells only once.
    if (channel.askAgain && !identified && !channel.tellsOnce) co_return answer;
    if (account.GivesUp(answer)) co_return answer;
    if (!channel.askAgain) DebugLog::Log("登陆新UDID, 等待三秒后再次登陆");
    co_await Seconds(NewAccount::kPause);
    // For LoginByX7 a guid of 5 turns the next question into StartKnown with "xiao7_5", in place
    // of the token. That answer has to tell the guid again, or the check above ends the login.
    if (channel.askAgain && identified) channel.ask = channel.askAgain;
  }
}

Answer StartGame(const std::string& identity, S::Fields more = {}) {
  Json fields = Json::Object({{"udid", identity}, {"gameName", S::GameName}, {"selGsId", ChosenServer()}});
  // These come last, so a field in more replaces the one of the same name above.
  for (const auto& [name, value] : more) fields.set(name, value);
  return S::AskForObject("startGameJson", fields);
}
Answer StartKnown() {
  return StartGame(S::UDID_FOR_PP);
}
Answer ByToken(std::string_view service, const std::string& token) {
  return S::AskForObject(service,
                         {{"accessToken", token}, {"gameName", S::GameName}, {"selGsId", ChosenServer()}});
}

// MessageFilter keeps silent about kBanned, so the player would learn nothing of a ban without
// this. The answer itself is passed on unchanged.
Answer Explained(Answer login) {
  CallbackData answer = co_await login;
  if (!answer) PassportAccount::ExplainBan(answer);
  co_return answer;
}

}  // namespace

Answer PassportAccount::LoginByUdid() {
  // Both codes are needed in two places. Accepted by the question, they show no message and count
  // as a success; listed in other, they make Enter hand the answer over instead of waiting for a
  // passport.
  return Enter({.ask =
                    [] {
                      return S::AskForObject("startGuestJson", {{"udid", S::UDID}, {"gameName", S::GameName}},
                                             {Code::kNeedsPhone, Code::kOtherRegion});
                    },
                .localType = 3,
                .other = {Code::kNeedsPhone, Code::kOtherRegion}});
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
                      return S::AskForObject(
                          "startGameJson",
                          {{"udid", identity}, {"selGsId", ChosenServer()}, {"gameName", S::GameName}});
                    },
                .localType = 2});
}
Answer PassportAccount::LoginHuaWei(std::string identity, bool enter) {
  // Without enter the null replaces the server that StartGame has filled in. KeepPassport still
  // adds the chosen one to the passport.
  return Explained(Enter(
      {.ask = [=] { return enter ? StartGame(identity) : StartGame(identity, {{"selGsId", nullptr}}); }}));
}
Answer PassportAccount::LoginByHonor(std::string identity) {
  // The token is read from the plugin at every attempt and not captured, so a newer one is used as
  // soon as it is there.
  return Explained(Enter({.ask = [identity] {
    return S::AskForObject("honorloginJson",
                           {{"udid", identity},
                            {"gameName", S::GameName},
                            {"selGsId", ChosenServer()},
                            {"accessToken", HonorSDKPlugin::Instance().userPlatformInfo["token"]}});
  }}));
}

Answer PassportAccount::LoginByQuick(std::string userToken, std::string userId, std::string channelCode) {
  // Having no askAgain, this repeats the same token until there is a passport. The identity is
  // learnt on the way but is not needed for the next attempt.
  return Enter({.ask =
                    [=] {
                      return S::AskForObject("dashiLoginJson", {{"accessToken", userToken},
                                                                {"uid", userId},
                                                                {"channelCode", channelCode},
                                                                {"gameName", S::GameName},
                                                                {"selGsId", ChosenServer()}});
                    },
                .identity = "uid",
                .prefix = "dashi_" + channelCode + "@"});
}

Answer PassportAccount::LoginByYYB(std::string openId, std::string pf, std::string pfKey) {
  return Enter({.ask = [=] { return StartGame(openId, {{"pf", pf}, {"pfKey", pfKey}}); }});
}
Answer PassportAccount::LoginByGuaiMao(std::string userId) {
  return Enter({.ask = [userId] { return StartGame(userId); }});
}
Answer PassportAccount::LoginByXiaoMi(std::string userId) {
  return Enter({.ask = [userId] { return StartGame(userId); }});
}
Answer PassportAccount::LoginByDownJoy(std::string token, std::string umid) {
  return Enter({.ask = [=] {
    return S::AskForObject(
        "dangleloginJson",
        {{"accessToken", token}, {"umid", umid}, {"gameName", S::GameName}, {"selGsId", ChosenServer()}});
  }});
}
Answer PassportAccount::LoginByX7(std::string token) {
  return Enter({.ask = [token] { return ByToken("xiao7loginJson", token); },
                .identity = "guid",
                .prefix = "xiao7_",
                .askAgain = StartKnown});
}
Answer PassportAccount::LoginBySteam(std::string token) {
  // The passport gets "username" as its pp_login_type, where the other channels have "device".
  return Enter({.ask = [token] { return ByToken("steamLoginJson", token); },
                .kind = "username",
                .identity = "steamid",
                .prefix = "steam_",
                .askAgain = StartKnown});
}
Answer PassportAccount::LoginByWanMe(std::string userId, std::string token) {
  // Both questions carry the token; only the uid changes, from the one given to the one that the
  // service has told.
  auto ask = [token](const std::string& id) {
    return S::AskForObject("wmloginJson", {{"udid", S::UDID},
                                           {"gameName", S::GameName},
                                           {"uid", id},
                                           {"accessToken", token},
                                           {"selGsId", ChosenServer()}});
  };
  return Enter({.ask = [=] { return ask(userId); },
                .identity = "uid",
                .askAgain = [=] { return ask(S::UDID_FOR_PP); }});
}
Answer PassportAccount::LoginBy360(std::string userId, std::string token) {
  // This stays outside Enter: it asks once, never waits for an account to be made, and stores the
  // passport as the service sent it, without a login type or the chosen server.
  CallbackData answer = co_await S::AskForObject("startGameJson", {{"udid", S::UDID},
                                                                   {"gameName", S::GameName},
                                                                   {"userId", userId},
                                                                   {"loginType", "qihoo360"},
                                                                   {"accessToken", token}});
  if (answer) WritePassPort(answer);
  co_return answer;
}
Answer PassportAccount::fetch360Token(std::string authorizationCode) {
  return S::Ask("fetch360Token", {{"gameName", S::GameName}, {"authorizationCode", authorizationCode}});
}

Answer PassportAccount::LoginUGame(std::string sid, bool enter) {
  auto ask = [sid] {
    return S::AskForObject("ucLoginJson",
                           {{"sid", sid}, {"gameName", S::GameName}, {"selGsId", ChosenServer()}});
  };
  // Answers to StartKnown need not repeat the accountId. Without tellsOnce the first of them that
  // lacks both it and a passport would end the login.
  Channel channel{.ask = ask, .identity = "accountId", .prefix = "aligame_", .tellsOnce = true};
  if (enter) {
    channel.askAgain = StartKnown;
    co_return co_await Enter(channel);
  }
  CallbackData answer = co_await ask();  // only to learn who the player is
  // There is no waiting on this path. UDID_FOR_PP is learnt even if the account has no passport
  // yet, and the caller gets the answer either way.
  if (answer) {
    LearnIdentity(channel, answer);
    if (answer.returnObjs()) KeepPassport(channel, answer);
  }
  co_return answer;
}

}  // namespace PP
