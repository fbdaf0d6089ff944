#pragma once

#include <functional>
#include <string>
#include <utility>
#include <vector>

#include "platform/network/Http.h"
#include "platform/scene/Task.h"
#include "platform/values/Json.h"

// JSON over HTTP, as the services beside the game server speak it: an object is posted, and the answer is
// {"status": 0, "message": "", "data": ...}.
//
//   auto answer = co_await client.PostJson(host + "/device/event", {}, event);
//
// There always is an answer. Addresses are logged, contents never.
class RestServiceClient {
 public:
  class Response;
  using Headers = std::vector<std::pair<std::string, std::string>>;

  explicit RestServiceClient(double timeout = 15) : Timeout(timeout) {}
  // Once `outdated`, the request is given up.
  Task<Response> PostJson(std::string address, Headers headers = {}, Json data = {},
                          std::function<bool()> outdated = {}) const;

  // A host as the services' addresses begin with it: with a scheme, and without a slash at its end.
  static std::string HostOf(std::string host);

  double Timeout;  // seconds
};

// One answer. It is true when the service has done what it was asked.
class RestServiceClient::Response {
 public:
  static Response Failed(std::string httpError);
  explicit Response(const Http::Answer& answer);

  explicit operator bool() const { return success(); }
  bool success() const { return status() == 0; }
  int status() const;         // -1 when the service has told none
  std::string error() const;  // what went wrong, for the player
  Json data() const { return body["data"]; }
  Json operator[](std::string_view key) const;  // a member of "data", else the one beside it
  bool hasHttpError() const { return !httpError.empty(); }
  // No answer has come, or none that can be read.
  bool NetError() const { return hasHttpError() || (httpResponseCode != 0 && !body); }

  std::string httpError;
  int httpResponseCode = 0;
  Json body;
};
