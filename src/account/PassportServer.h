#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "net/Asker.h"
#include "platform/scene/Task.h"
#include "platform/values/Json.h"

// The account service: who players are, on which game servers they have a role, what they are bound to.
namespace PP {

// One answer. It is true when the operation has succeeded, or ended with a code that its caller knows to
// read.
struct CallbackData {
  int res = -1;     // 0: there is an answer, -1: the exchange has failed, -2: the answer was empty or no JSON
  std::string err;  // why there is none
  Json data;
  std::vector<std::string> ErrorFilter;  // codes that count as a success
  bool MuteNoneHttpErrors = false;       // every code does

  void Filter(std::string_view code);  // "*": every code
  std::string ReturnCode() const;      // "0" is a success, "-1" and "-2" are failures of the exchange
  bool Success() const;
  bool NetError() const { return res < 0; }
  explicit operator bool() const { return Success(); }
  Json returnObjs() const { return data["returnObjs"]; }  // what a successful operation brings
  void WantObject();  // a success that brings something else becomes a failure of the exchange
};

// Sends requests to the account service. They and their answers carry secrets, so neither is ever logged.
class PassportServer {
 public:
  using Codes = std::vector<std::string>;

  static void Init(std::string_view url, std::string_view udid, std::string_view clientType,
                   std::string_view releaseChannel, std::string_view gameName, std::string_view locale);
  static void Init();  // with the build's settings, once the player has agreed

  static inline std::string Url, UDID, ClientType, ReleaseChannel, GameName, Locale;
  static inline std::string UDID_FOR_PP;  // who the player is to a channel, as the service knows it

  // Asks a service by its name, and tells it these fields in this order.
  using Fields = std::initializer_list<std::pair<std::string_view, Json>>;
  static Task<CallbackData> Ask(std::string_view service, Json fields, Codes accepted = {},
                                Asker asker = Asker::Player);
  static Task<CallbackData> Ask(std::string_view service, Fields fields, Codes accepted = {},
                                Asker asker = Asker::Player) {
    return Ask(service, Json::Object(fields), std::move(accepted), asker);
  }

  // For operations that answer with an object, such as a passport: any other result is a failure.
  static Task<CallbackData> AskForObject(std::string_view service, Json fields, Codes accepted = {},
                                         Asker asker = Asker::Player);
  static Task<CallbackData> AskForObject(std::string_view service, Fields fields, Codes accepted = {},
                                         Asker asker = Asker::Player) {
    return AskForObject(service, Json::Object(fields), std::move(accepted), asker);
  }

  // The same for a whole envelope, without a word to the player.
  static Task<CallbackData> RequestAgain(Json envelope, Codes accepted = {});
  static Task<CallbackData> RequestAgain(std::string address, Json envelope, Codes accepted = {});

  // Tells the player of a failure, but for the few that callers explain themselves.
  static void MessageFilter(const CallbackData& answer);
  // A box in the next frame; "passport_svrerror" when there is no text of that id.
  static void ShowPassportError(std::string id, std::vector<std::string> values = {});
};

}  // namespace PP
