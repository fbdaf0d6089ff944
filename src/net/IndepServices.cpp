#include "net/IndepServices.h"

#include <algorithm>

#include "core/GameClient.h"
#include "net/GameServer.h"

// A place in the queue, which is given up on every road.
class IndepService::Turn {
 public:
  explicit Turn(IndepService& service) : queue_(service.queue_) { queue_.push_back(this); }
  Turn(const Turn&) = delete;
  Turn& operator=(const Turn&) = delete;
  ~Turn() { queue_.erase(std::ranges::find(queue_, this)); }
  bool hasCome() const { return queue_.front() == this; }

 private:
  std::deque<const Turn*>& queue_;
};

Task<RestServiceClient::Response> IndepService::Post(std::string api, Json data) {
  if (ServerHost.empty()) co_return RestServiceClient::Response({});
  int signIn = GameClient::Instance().SignIn;
  std::string address = ServerHost + (api.starts_with('/') ? "" : "/") + api;
  RestServiceClient::Headers headers;
  if (const std::string& token = GameServer::Instance().aacrole_token; !token.empty()) {
    headers.emplace_back("token", token);
  }

  Turn turn(*this);
  if (!turn.hasCome()) {
    co_await Until([&] { return turn.hasCome(); });
    co_await NextFrame();
  }
  auto answer =
      co_await RestServiceClient(30).PostJson(std::move(address), std::move(headers), std::move(data));
  if (signIn != GameClient::Instance().SignIn) {
    co_return RestServiceClient::Response::Failed(GameServer::kSignedOut);
  }
  co_return answer;
}
