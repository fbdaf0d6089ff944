/*
 * Posts JSON and wraps whatever comes back in a Response, so that callers ask one object whether
 * the request failed on its way, was refused or succeeded. PostJson does the sending, and the
 * Response derives status and text from the HTTP error and the parsed body.
 */
#include "net/RestServiceClient.h"

#include "core/DebugLog.h"
#include "net/HttpUtility.h"
#include "net/Seams.h"

Task<RestServiceClient::Response> RestServiceClient::PostJson(std::string address, Headers headers, Json data,
                                                              std::function<bool()> outdated) const {
  DebugLog::Log("请求(POST) " + address);
  // The services read JSON under a form's content type.
  headers.insert(headers.begin(), {"Content-Type", "application/x-www-form-urlencoded"});
  // Without data an empty object is sent, so the body is JSON in either case.
  Response response(co_await HttpUtility::Send(Http::Post,
                                               {.address = address,
                                                .headers = std::move(headers),
                                                .body = data ? data.dump() : "{}",
                                                .timeout = Timeout},
                                               std::move(outdated)));
  DebugLog::Log(
      fmt::format("应答 {} 返回: HTTP {} {}", address, response.httpResponseCode, response.httpError));
  co_return response;
}

// Plain http is kept if the host names it; a host without a scheme gets https.
std::string RestServiceClient::HostOf(std::string host) {
  if (!host.starts_with("http://") && !host.starts_with("https://")) host.insert(0, "https://");
  while (host.ends_with('/')) host.pop_back();
  return host;
}

// Puts the text into the body as well, where error() looks first. With an empty text NetError() is
// false, yet the status is still -1, so it counts as a failure.
RestServiceClient::Response RestServiceClient::Response::Failed(std::string error) {
  Response response({.error = error});
  response.body = Json::Object({{"message", error}});
  return response;
}

RestServiceClient::Response::Response(const Http::Answer& answer)
    : httpError(answer.error), httpResponseCode(answer.status) {
  if (!hasHttpError()) body = Json::TryParse(answer.body);
}

int RestServiceClient::Response::status() const {
  std::int64_t status = hasHttpError() ? -1 : body["status"].integer(-1);
  // A number that does not fit counts as -1. Cut to 32 bits, 4294967296 would become 0 and pass
  // for success.
  return std::in_range<int>(status) ? static_cast<int>(status) : -1;
}

std::string RestServiceClient::Response::error() const {
  const std::string told = body["message"].text();
  if (success() || !told.empty()) return told;
  return seams::FillByKey(hasHttpError() ? "net.lost" : "net.refused");
}

// When both places have the key, the one inside "data" wins.
Json RestServiceClient::Response::operator[](std::string_view key) const {
  const Json inside = data()[key];
  return inside ? inside : body[key];
}
