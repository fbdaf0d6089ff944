/*
 * Sends the requests of a service one at a time, through a queue that it keeps. Acts and players'
 * requests go ahead of looks; a look that loses its place is given up and sent again when its turn
 * returns. Each request also counts as a Deed if it acts, as those to the game server do.
 */
#include "net/IndepServices.h"

#include <algorithm>

#include "core/Session.h"
#include "net/Deed.h"
#include "net/GameServer.h"
#include "net/Patiently.h"
#include "net/Seams.h"

// A place in the queue, which is given up on every road.
class IndepService::Turn {
 public:
  Turn(IndepService& service, Asker asker) : queue_(service.queue_), asker_(asker) {
    const auto isLook = [](const Turn* other) { return other->asker_ == Asker::Client; };
    // Goes before the first look but behind earlier requests of its own kind: with an act and two
    // looks waiting, a new act becomes second. If a look is in front, it is overtaken even while
    // it is under way.
    queue_.insert(asker == Asker::Client ? queue_.end() : std::ranges::find_if(queue_, isLook), this);
  }
  Turn(const Turn&) = delete;
  Turn& operator=(const Turn&) = delete;
  ~Turn() { queue_.erase(std::ranges::find(queue_, this)); }
  bool hasCome() const { return queue_.front() == this; }

 private:
  // Refers to the service's own queue, so the service must outlive the turn.
  std::vector<const Turn*>& queue_;
  const Asker asker_;
};

Task<RestServiceClient::Response> IndepService::Post(std::string api, Json data, Asker asker) {
  if (asker != Asker::Player) return PostOnce(std::move(api), std::move(data), asker);
  // Each try queues anew, still as Player, and so keeps its precedence over looks.
  return Patiently<RestServiceClient::Response>(
      Session::Current(), asker, [=, this] { return PostOnce(api, data, Asker::Player); },
      &RestServiceClient::Response::NetError);
}

Task<RestServiceClient::Response> IndepService::PostOnce(std::string api, Json data, Asker asker) {
  if (ServerHost.empty()) {
    co_await NextFrame();  // a window that asks as it opens can be closed only then
    co_return RestServiceClient::Response({});
  }
  const Ref<Session> session = &Session::Current();
  co_await Until([asker] { return Deed::MayBegin(asker); });
  if (!session) co_return RestServiceClient::Response::Failed(GameServer::kSignedOut);
  const Deed deed(asker);
  std::string address = ServerHost + (api.starts_with('/') ? "" : "/") + api;
  RestServiceClient::Headers headers;
  if (const std::string& token = GameServer::Instance().aacrole_token; !token.empty()) {
    headers.emplace_back("token", token);
  }

  Turn turn(*this, asker);
  for (;;) {
    if (!turn.hasCome()) {
      co_await Until([&] { return turn.hasCome(); });
      co_await NextFrame();
    }
    // Address, headers and data are not moved away, since an overtaken look needs them again. The
    // last argument gives the request up once another stands in front.
    auto answer =
        co_await RestServiceClient(30).PostJson(address, headers, data, [&] { return !turn.hasCome(); });
    if (!session) co_return RestServiceClient::Response::Failed(GameServer::kSignedOut);
    // Drops even an answer that has arrived, if the turn was lost meanwhile.
    if (!turn.hasCome()) continue;
    if (asker != Asker::Actor && answer.hasHttpError())  // nothing that would have to be looked up
      answer.body = Json::Object({{"message", seams::FillByKey("http_io")}});
    co_return answer;
  }
}
