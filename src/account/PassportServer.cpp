/*
 * Sends the account service its questions and turns what comes back into a CallbackData. Ask wraps
 * the fields in an envelope, WithIdentity adds the access token and the idfa, Post sends it and
 * reads the body, and MessageFilter tells the player of a failure unless the client itself is
 * asking. AskForObject also checks the shape of the result before anyone is told. Init has to run
 * first, because the address and many of the fields that operations send come from the statics it
 * fills.
 */
#include "account/PassportServer.h"

#include <algorithm>
#include <array>

#include "account/PassportCodes.h"
#include "account/UserPassportData.h"
#include "core/DebugLog.h"
#include "core/GameClient.h"
#include "core/LanguageSystem.h"
#include "net/DevicePlugin.h"
#include "net/HttpUtility.h"
#include "ui/kit/boxes/GeneralMessageBoxController.h"

namespace PP {
namespace {

constexpr double kPatience = 30;  // seconds for an answer

// Failures that the operations concerned explain themselves.
constexpr std::array<std::string_view, 7> kSilent = {
    Code::kWrongPassword, Code::kInvalidPassword, Code::kPhoneTaken, Code::kWrongOldPassword, "90112",
    Code::kBanned,        Code::kDeleted};

// Fields that the caller has set win over those added here. With alwaysToken even an empty token
// is sent; otherwise an empty one is left out. The additions reach the envelope only because the
// Json read from it shares its value.
Json WithIdentity(Json envelope, bool alwaysToken) {
  if (Json fields = envelope["callPara"]; fields.isObject()) {
    const std::string token = UserPassportData::ppAccessToken();
    if (!fields.has("idfa")) fields.set("idfa", DevicePlugin::IDFA());
    if (!fields.has("ppAccessToken") && (alwaysToken || !token.empty())) fields.set("ppAccessToken", token);
  }
  return envelope;
}

Task<CallbackData> Post(std::string address, Json envelope, PassportServer::Codes accepted) {
  Http::Request request{.address = address,
                        .headers = {{"Content-Type", "Application/json"}},
                        .body = envelope ? envelope.dump() : "",
                        .timeout = kPatience};
  if (std::string token = UserPassportData::ppAccessToken(); !token.empty()) {
    request.headers.emplace_back("ppAccessToken", std::move(token));
  }
  const Http::Answer answer = co_await HttpUtility::Post(std::move(request));

  CallbackData result;
  for (const std::string& code : accepted) result.Filter(code);
  if (!answer.error.empty()) {
    result.err = answer.error;
  } else if (Json data = Json::TryParse(answer.body); data.isObject()) {
    result.res = 0;
    result.data = data;
  } else {
    // An empty body and one that is no JSON object both end here, and ReturnCode() then gives
    // "-2".
    result.res = -2;
    result.err = fmt::format("Request to {} response body is empty.", address);
  }
  co_return result;
}

Task<> PopNextFrame(std::string id, std::vector<std::string> values) {
  co_await NextFrame();
  if (values.empty()) co_return GeneralMessageBoxController::PopOnce(std::move(id));
  GeneralMessageBoxController::Pop(std::move(id), std::move(values));
}

// Nothing is put between the two, so Url must end with its slash.
std::string ServiceAddress() {
  return PassportServer::Url + "httpService.do";
}

}  // namespace

// After "*" every code counts as a success and the list has no more use: "90401" and then "*"
// leave it empty, and later codes are ignored.
void CallbackData::Filter(std::string_view code) {
  if (MuteNoneHttpErrors) return;
  if (code == "*") {
    MuteNoneHttpErrors = true;
    ErrorFilter.clear();
  } else if (std::ranges::find(ErrorFilter, code) == ErrorFilter.end()) {
    ErrorFilter.emplace_back(code);
  }
}

std::string CallbackData::ReturnCode() const {
  // A res other than 0 hides the service's own code.
  return res ? std::to_string(res) : data["returnCode"].text("0");
}

bool CallbackData::Success() const {
  // Tested first, so that not even "*" turns a network error into a success.
  if (NetError()) return false;
  const std::string code = ReturnCode();
  return code == "0" || MuteNoneHttpErrors || std::ranges::find(ErrorFilter, code) != ErrorFilter.end();
}

// Null is a valid result, and [] or "" is turned into it. Anything else that is no object, such as
// [1], makes the answer fail with the code "-2".
void CallbackData::WantObject() {
  const Json brought = returnObjs();
  if (!Success() || !brought || brought.isObject()) return;
  if (brought == Json::Array() || brought == "") return data.set("returnObjs", nullptr);  // for nothing
  res = -2;
  err = "The account service has answered with a result that is no object";
}

void PassportServer::Init(std::string_view url, std::string_view udid, std::string_view clientType,
                          std::string_view releaseChannel, std::string_view gameName,
                          std::string_view locale) {
  Url = url;
  UDID = udid;
  ClientType = clientType;
  ReleaseChannel = releaseChannel;
  GameName = gameName;
  Locale = locale;
}

void PassportServer::Init() {
  const GameClient& client = GameClient::Instance();
  Init(*client.m_strPassPortLoginURL, client.UDID(), *client.m_strClientType, *client.m_strReleaseChannel,
       *client.m_strGameName, client.RequestLocale());
}

Task<CallbackData> PassportServer::Ask(std::string_view service, Json fields, Codes accepted, Asker asker) {
  const Json envelope = Json::Object({{"callPara", fields}, {"serviceName", service}});
  CallbackData answer = co_await Post(ServiceAddress(), WithIdentity(envelope, true), std::move(accepted));
  if (asker == Asker::Player) MessageFilter(answer);
  co_return answer;
}

Task<CallbackData> PassportServer::AskForObject(std::string_view service, Json fields, Codes accepted,
                                                Asker asker) {
  // Asked as the client, so that the player hears of a failure only once, and after WantObject has
  // had its say.
  CallbackData answer = co_await Ask(service, fields, std::move(accepted), Asker::Client);
  answer.WantObject();
  if (asker == Asker::Player) MessageFilter(answer);
  co_return answer;
}

// Neither RequestAgain shows a message. This one completes the envelope; the other sends it as it
// is.
Task<CallbackData> PassportServer::RequestAgain(Json envelope, Codes accepted) {
  return Post(ServiceAddress(), WithIdentity(std::move(envelope), false), std::move(accepted));
}
Task<CallbackData> PassportServer::RequestAgain(std::string address, Json envelope, Codes accepted) {
  return Post(std::move(address), std::move(envelope), std::move(accepted));
}

void PassportServer::MessageFilter(const CallbackData& answer) {
  if (answer.NetError()) {
    GeneralMessageBoxController::PopOnce("passport_unreachable");
    DebugLog::Log(answer.err);
  } else if (!answer && std::ranges::find(kSilent, answer.ReturnCode()) == kSilent.end()) {
    ShowPassportError("passport_" + answer.ReturnCode());
  }
}

// An id without a text is logged and replaced by the general one, so a new code such as "90999"
// still shows something.
void PassportServer::ShowPassportError(std::string id, std::vector<std::string> values) {
  if (!LanguageSystem::Instance().IDTable().GetUIString(id)) {
    DebugLog::LogWarning("passport_svrerror id:" + id);
    id = "passport_svrerror";
  }
  PopNextFrame(std::move(id), std::move(values));
}

}  // namespace PP
