/*
 * Puts the account service's requests together: game servers, logins, activation and time of play.
 * They go out through PassportServer with their fields and, where needed, the return codes that
 * the caller accepts. Some answers are handed on as they come; logins by name and activations may
 * have to be asked for again until a passport is there, with NewAccount setting the pause and the
 * limit. Passports are changed in place, inside the answer that carries them.
 */
#include "account/PassportAccount.h"

#include "account/NewAccount.h"
#include "account/PassportCodes.h"
#include "account/UserPassportData.h"
#include "core/GameClient.h"
#include "core/framework/TimeUtil.h"
#include "platform/system/Time.h"
#include "ui/kit/common/Common.h"

namespace TimeUtil = ZFramework::Utilities::TimeUtil;

namespace PP {
namespace {

using S = PassportServer;
using Answer = PassportAccount::Answer;
using AuthPlatform = GameClient::AuthPlatform;

// The identity of the account that the passport belongs to.
Json Player() {
  // Made anew for each call, so callers may replace the identifier and add fields of their own.
  return Json::Object({{"gameName", S::GameName},
                       {"regtype", UserPassportData::PP_Login_Type()},
                       {"identifier", UserPassportData::User_Identifier()}});
}

Answer Activate(const std::string& name, const std::string& password, const Json& captchaChallenge,
                const Json& captchaResponse, S::Codes accepted = {}) {
  // A single request that does not wait for the account to be made. ActiveUserWithGameServer adds
  // the waiting; ActiveUserWithMultiGameServer hands this first answer on.
  return S::AskForObject("activeGame",
                         {{"userPassword", password},
                          {"userName", name},
                          {"gameName", S::GameName},
                          {"udid", S::UDID},
                          {"clientType", S::ClientType},
                          {"releaseChannel", S::ReleaseChannel},
                          {"locale", S::Locale},
                          {"captchaChallenge", captchaChallenge},
                          {"captchaResponse", captchaResponse}},
                         std::move(accepted));
}

// The time of play. There is a report every few seconds, so failures open no boxes; the hub has a mark.
Answer Report(std::string_view service, S::Fields fields) {
  return S::AskForObject(service, fields, {}, Asker::Client);
}

std::string BanEnd(const Json& milliseconds) {
  const bool chinese = *GameClient::Instance().m_strLanguage == "chs";
  return TimeUtil::Format(Common::GetTime_New(milliseconds.integer(), true),
                          chinese ? "y年M月d日HH:mm:ss" : "y-MM-dd HH:mm:ss");
}

}  // namespace

// Can be called with any answer: codes other than these two show nothing.
void PassportAccount::ExplainBan(const CallbackData& answer) {
  const std::string code = answer.ReturnCode();
  if (code == Code::kDeleted) S::ShowPassportError("passport_90404");
  if (code != Code::kBanned) return;
  // A ban without BAN_TIME has no end to name and gets the message that takes no date.
  const Json end = answer.returnObjs()["BAN_TIME"];
  end ? S::ShowPassportError("passport_9043901", {BanEnd(end)}) : S::ShowPassportError("passport_9043902");
}

void PassportAccount::WritePassPort(const CallbackData& answer) {
  // An answer without an object leaves the stored passport as it is.
  if (answer.returnObjs()) UserPassportData::writePassPort(answer.returnObjs().dump());
}

// The passport is a handle on the caller's object, so what is set here shows up there. It must
// already hold "userName".
void PassportAccount::AddServer(Json passport, const GameServerItem& server) {
  passport.set("GS_CHAT_PORT", server.gsChatPort());
  passport.set("GS_CHAT_IP", server.gsChatIp());
  passport.set("GS_NAME", server.gsName());
  passport.set("GS_PORT", server.gsPort());
  passport.set("GS_DESC", server.gsDesc());
  passport.set("GS_IP", server.gsIp());
  passport.set("GS_TYPE", server.gsServiceType());
  passport.set("GS_ID", server.gsId());
  // Server "Oak" and user "ann" give "Oak-ann".
  passport.set("GS_USER_NAME", server.gsName() + "-" + passport["userName"].text());
}

// Game servers.

Answer PassportAccount::GetServerList() {
  return S::AskForObject("getLoginGameServers",
                         {{"udid", S::UDID}, {"gameName", S::GameName}, {"locale", S::Locale}});
}

Answer PassportAccount::GetUsedGameServers(Asker asker) {
  const GameClient& client = GameClient::Instance();
  // On these two channels kUnknown is accepted too, beside kNoHero.
  const bool isPhoneMaker =
      client.hasPlatform(AuthPlatform::ANDROID_HUAWEI) || client.hasPlatform(AuthPlatform::Honor);
  Json fields = Player();
  // The Apple id takes the place of the identifier from the stored passport data.
  if (client.hasPlatform(AuthPlatform::AppleID)) fields.set("identifier", *client.m_strAppleId);
  // The channel has yet to say who the player is.
  if (client.hasPlatform(AuthPlatform::UCGame) && !fields["identifier"].text().starts_with("aligame_")) {
    // Nothing is sent; the caller gets an empty answer.
    co_return CallbackData{};
  }
  fields.set("locale", S::Locale);
  co_return co_await S::AskForObject(
      "getUsedGameServers", fields,
      isPhoneMaker ? S::Codes{Code::kNoHero, Code::kUnknown} : S::Codes{Code::kNoHero}, asker);
}

Answer PassportAccount::SwitchServer(std::string gsId) {
  const GameClient& client = GameClient::Instance();
  // The player is identified as in GetUsedGameServers, with the Apple id where that is the
  // platform.
  Json fields = Player();
  if (client.hasPlatform(AuthPlatform::AppleID)) fields.set("identifier", *client.m_strAppleId);
  fields.set("selGsId", gsId);
  fields.set("locale", S::Locale);
  return S::AskForObject("changeGameServer", fields);
}

// Logins by name and by phone.

Answer PassportAccount::LoginByUserName(std::string name, std::string password) {
  // The 60 seconds start here and run on through all rounds. An activation within the loop has a
  // limit of its own besides.
  const NewAccount account;
  for (bool asked = false;; asked = true) {
    CallbackData answer = co_await S::AskForObject(
        "checkUserActivedJson",
        {{"userPassword", password},
         {"userName", name},
         {"gameName", S::GameName},
         {"clientType", S::ClientType},
         {"releaseChannel", S::ReleaseChannel},
         {"locale", S::Locale}},
        {Code::kNotActivated, Code::kNeedsPhone, Code::kOddCard, Code::kOtherRegion});
    // The activation's answer replaces this one and goes through the same checks, which is why the
    // code is read again below.
    if (answer.ReturnCode() == Code::kNotActivated)
      answer = co_await ActiveUserWithGameServer(name, password);
    const std::string code = answer.ReturnCode();
    // Failures end the login, among them an activation that has given up. The two codes go back to
    // the caller, since asking again would not settle them.
    if (!answer || code == Code::kNeedsPhone || code == Code::kOtherRegion) co_return answer;
    if (account.IsMade(answer)) {
      // Written into the answer's own object, so the caller finds the login type in the passport.
      answer.returnObjs().set("pp_login_type", "username");
      UserPassportData::writeLocalType(0);
      co_return answer;
    }
    // Asked only after IsMade, so a passport that arrives late still counts and is not turned into
    // a failure.
    if (account.GivesUp(answer)) co_return answer;
    // The first round does not pause: the second question follows at once, and later ones come 3
    // seconds apart.
    if (asked) co_await Seconds(NewAccount::kPause);
  }
}

Answer PassportAccount::ActiveUserWithGameServer(std::string name, std::string password,
                                                 Json captchaChallenge, Json captchaResponse,
                                                 S::Codes accepted) {
  const NewAccount account;
  // The codes are passed as a copy, because underWay needs them afterwards.
  CallbackData answer = co_await Activate(name, password, captchaChallenge, captchaResponse, accepted);
  // Holds answer by reference and so judges the newest one. A failure, a needed phone or an
  // accepted code ends the wait; kUnknown keeps it going even when an object came along.
  const auto underWay = [&] {
    const std::string code = answer.ReturnCode();
    return answer && code != Code::kNeedsPhone && std::ranges::count(accepted, code) == 0 &&
           (code == Code::kUnknown || !account.IsMade(answer));
  };
  // The order matters: GivesUp makes a failure of the answer once the time is over, so it may only
  // see one that is still under way.
  while (underWay() && !account.GivesUp(answer)) {
    co_await Seconds(NewAccount::kPause);
    // Asks for the result and does not activate again. kUnknown is accepted here because underWay
    // takes it as a sign to go on waiting.
    answer = co_await S::AskForObject(
        "checkUserActiveResult",
        {{"userName", name}, {"userPassword", password}, {"gameName", S::GameName}, {"udid", S::UDID}},
        {Code::kUnknown, Code::kNeedsPhone});
  }
  co_return answer;
}

Answer PassportAccount::ActiveUserWithMultiGameServer(std::string name, std::string password,
                                                      Json captchaChallenge, Json captchaResponse) {
  // A taken name is accepted, so the caller can deal with it.
  return Activate(name, password, captchaChallenge, captchaResponse, {Code::kNameTaken});
}
Answer PassportAccount::CheckGameActivatedByUdid(std::string name) {
  return S::Ask("checkGameActivatedByUdid",
                {{"userName", name}, {"gameName", S::GameName}, {"udid", S::UDID}},
                {Code::kNotActivated, "90405"});
}

Answer PassportAccount::CheckPhoneActivited(std::string phone, bool autoLogin) {
  // An automatic login sends the phone alone as the "udid", any other the device's id with the
  // phone behind it: "abc" and "123" give "abc123".
  CallbackData answer =
      co_await S::AskForObject("checkUserActivedWithUdidJson",
                               {{"udid", autoLogin ? phone : S::UDID + phone}, {"gameName", S::GameName}});
  // The passport shares its members with the answer, so both additions are in what is returned.
  if (Json passport = answer.returnObjs(); answer && passport) {
    passport.set("pp_login_type", "phone");
    passport.set("telephone", phone);
  }
  co_return answer;
}

Answer PassportAccount::GetPhoneMessage(std::string phone) {
  return S::Ask("getTelephoneLoginCode", {{"gameName", S::GameName}, {"telephone", phone}}, {Code::kUnknown});
}

Answer PassportAccount::PhoneMessageLogin(std::string phone, std::string code) {
  // The answer goes back as it came: unlike LoginByUserName, this neither waits for a passport nor
  // writes the login type into it.
  return S::AskForObject("telephoneLogin",
                         {{"udid", S::UDID},
                          {"gameName", S::GameName},
                          {"clientType", S::ClientType},
                          {"locale", S::Locale},
                          {"releaseChannel", S::ReleaseChannel},
                          {"telephone", phone},
                          {"telephoneCode", code}},
                         {Code::kOddCard});
}

Answer PassportAccount::AutoNumberLogin(std::string token) {
  // The same fields as in PhoneMessageLogin, except that one token stands for both the number and
  // the code.
  return S::AskForObject("quickPhoneLogin",
                         {{"udid", S::UDID},
                          {"gameName", S::GameName},
                          {"clientType", S::ClientType},
                          {"locale", S::Locale},
                          {"releaseChannel", S::ReleaseChannel},
                          {"phoneToken", token}},
                         {Code::kOddCard});
}

// The time of play.

Answer PassportAccount::CheckPPGameTime(int seconds) {
  return Report("gameTime", {{"gameName", S::GameName},
                             {"gameTime", std::to_string(seconds)},
                             {"userName", UserPassportData::UserName()}});
}
Answer PassportAccount::CheckPPGuestGameTime(int seconds) {
  // A guest's time is reported by the device's id, without a user name.
  return Report("guestGameTime",
                {{"udid", S::UDID}, {"gameName", S::GameName}, {"gameTime", std::to_string(seconds)}});
}

}  // namespace PP
