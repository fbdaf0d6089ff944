#include "net/HttpUtility.h"

#include "core/DebugLog.h"
#include "core/GameClient.h"
#include "platform/system/Time.h"
#include "platform/values/Text.h"

namespace {

// For requests that set no time of their own. Long enough for the largest answer over a slow line; without an
// end, a server that has fallen silent would keep the player behind the loading box.
constexpr double kPatience = 120;

constexpr std::size_t kLongest = 32 << 20;  // bytes unpacked: tables and pictures are far shorter

Task<Http::Answer> Transfer(const GameClient& owner, HttpUtility::Method method, Http::Request request,
                            std::function<bool()> outdated) {
  if (Text::Lower(request.address.substr(0, 5)) == "file:")
    co_return Http::Answer{.error = "Servers name no files of this device"};
  request.limit = std::min(request.limit, kLongest);
  double limit = std::exchange(request.timeout, 0);
  double deadline = Time::Real() + (limit > 0 ? limit : kPatience);
  auto answer = std::make_shared<std::optional<Http::Answer>>();
  Http::Pending pending = method(std::move(request), [answer](Http::Answer it) { *answer = std::move(it); });
  co_await Until([=] { return *answer || Time::Real() >= deadline || (outdated && outdated()); });
  if (*answer) co_return std::move(**answer);
  pending.Drop();
  co_return Http::Answer{.error = "The server did not answer in time"};
}

}  // namespace

bool HttpUtility::IsWebAddress(std::string_view address) {
  std::string start = Text::Lower(address.substr(0, 8));
  return start.starts_with("http://") || start.starts_with("https://");
}

Task<Http::Answer> HttpUtility::Send(Method method, Http::Request request, std::function<bool()> outdated) {
  return Transfer(GameClient::Instance(), method, std::move(request), std::move(outdated));
}

Task<Http::Answer> HttpUtility::Post(Http::Request request) {
  std::string address = request.address;
  DebugLog::Log(address);
  Http::Answer answer = co_await Send(Http::Post, std::move(request));
  if (answer.error.empty()) {
    DebugLog::Log(address);
  } else {
    DebugLog::LogError(fmt::format("收到来自:{}  错误:{}", address, answer.error));
  }
  co_return answer;
}
