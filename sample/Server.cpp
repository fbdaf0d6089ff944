/*
 * Serves the client over HTTP on a pool of threads, while one mutex lets requests take turns at
 * the game. A POST becomes a Post, ProtocolOf picks who reads it, Answer carries it out and
 * settles on a fault, and Send gives the body the shape that fault asks for. A late answer waits
 * on a condition variable, which lets go of the mutex meanwhile, until Release or the destructor
 * wakes it. Lateness and acts are shared by all servers of the program and have their own lock;
 * code that needs both locks takes the server's mutex first, or both at once.
 */
#include "sample/Server.h"

#include <fmt/format.h>
#include <httplib.h>

#include <condition_variable>
#include <cstdio>
#include <list>
#include <mutex>
#include <optional>
#include <thread>

#include "sample/Chat.h"
#include "sample/Game.h"
#include "sample/GameProtocol.h"
#include "sample/JsonProtocols.h"
#include "sample/Now.h"
#include "sample/Packages.h"
#include "sample/Passport.h"
#include "sample/world/Keeping.h"
#include "sample/world/Lists.h"
#include "sample/world/Newcomer.h"

namespace sample {
namespace {

constexpr const char* kHost = "127.0.0.1";
constexpr const char* kJson =
    "application/json; charset=utf-8";  // httplib would spend long on packing the short form
// A late answer keeps its thread until it is released, so sixteen of them would leave none for
// other requests.
constexpr std::size_t kThreads = 16;
constexpr int kWaiting = 128;

std::mutex latenessLock;  // for these two
Server::Lateness lateness;
std::vector<std::string> acts;

std::string Lower(std::string text) {
  for (char& c : text)
    if (c >= 'A' && c <= 'Z') c += 'a' - 'A';
  return text;
}

Post ReadPost(const httplib::Request& request, const httplib::ContentReader& read) {
  Post post;
  post.host = request.get_header_value("Host");
  post.path = request.path;
  if (const std::size_t query = request.target.find('?'); query != std::string::npos)
    post.query = request.target.substr(query + 1);
  for (const auto& [name, value] : request.headers) post.headers.emplace(Lower(name), value);
  // By HTTP a request with neither header has no body, and reading one could wait for bytes that
  // never come.
  const bool hasBody = request.has_header("Content-Length") || request.has_header("Transfer-Encoding");
  if (hasBody) read([&](const char* data, std::size_t size) { return post.body.append(data, size), true; });
  return post;
}

// Relies on Failure1 to Failure4 standing last and in order in the enum: Failure3 is 8 there and
// Failure1 is 6, so 8 - 6 + 1 gives type 3. Refusal comes before them and gives 0.
int FailureType(Fault fault) {
  return fault < Fault::Failure1 ? 0 : static_cast<int>(fault) - static_cast<int>(Fault::Failure1) + 1;
}

// Promises the full length but ends after half: of 101 bytes 50 go out, and returning false makes
// httplib drop the connection. The lambda owns a copy of the body because it runs after the
// handler has returned.
void SendHalf(httplib::Response& response, const std::string& body) {
  response.set_content_provider(body.size(), kJson,
                                [body](std::size_t, std::size_t, httplib::DataSink& sink) {
                                  sink.write(body.data(), body.size() / 2);
                                  return false;
                                });
}

// The header gives the length of one copy only, so the client takes the first as a whole answer
// and finds the second, with a status line and headers of its own, behind it. A length for both
// would make them a single long body.
void SendTwice(httplib::Response& response, const std::string& body) {
  const std::string length = std::to_string(body.size());
  const std::string again =
      fmt::format("HTTP/1.1 200 OK\r\nContent-Type: {}\r\nContent-Length: {}\r\n\r\n{}", kJson, length, body);
  response.set_header("Content-Length", length);
  response.set_content_provider(kJson, [both = body + again](std::size_t, httplib::DataSink& sink) {
    sink.write(both.data(), both.size());
    sink.done();
    return true;
  });
}

}  // namespace

// The order of the members matters: the chat is handed the game and the mutex, so it is declared
// after them and destroyed before them. Handlers run on the library's threads and take the mutex
// themselves; Answer, TakeFault, Complain and the like expect it to be held.
struct Server::State {
  explicit State(Settings wanted);
  ~State();

  struct Reply {
    std::string body;
    std::optional<Fault> fault;
    std::optional<Request> answered;  // nothing when the request failed
  };

  void Handle(const Post& post, httplib::Response& response);
  void HandleDownload(const std::string& path, const std::string& file, httplib::Response& response);
  void WaitWhenLate(std::optional<Fault> fault, std::unique_lock<std::mutex>& lock);
  void Release();
  static void Send(std::string body, std::optional<Fault> fault, httplib::Response& response);
  Reply Answer(const Post& post);
  Game& GameOf(const Post& post);
  Protocol& ProtocolOf(const Post& post);
  std::optional<Fault> TakeFault(const std::string& operation);
  void Complain(const std::string& what);
  std::map<std::string, std::string> Places(const std::string& host = {}) const;

  struct Expected {
    Fault fault;
    std::string operation;
  };

  Settings settings;
  mutable std::mutex mutex;  // guards all that follows, up to the connections
  Game game;
  // One protocol for each player's game, made at the first request to it. The key is the address,
  // so a Game must stay where it is.
  std::map<Game*, GameProtocol> gameServers;
  AccountProtocol accounts;
  ServiceProtocol services;
  BattleServiceProtocol battleService;
  std::list<Expected> faults;
  // Not owned: whoever set it must take it back with SetMeddler(nullptr) before it dies.
  Meddler* meddler = nullptr;
  std::vector<Request> requests;
  std::vector<std::string> complaints;
  std::string date;
  int releases = 0;
  // This server's share of lateness.answers, so that Release subtracts no other server's.
  std::size_t late = 0;
  bool stopping = false;
  std::condition_variable released;

  httplib::Server http;
  int listener = -1;
  int port = 0;
  std::unique_ptr<Chat> chat;
  std::thread thread;
};

Server::State::State(Settings wanted)
    : settings(std::move(wanted)),
      game(settings.answers),
      services([this] { return game.Data("login.php?do=PassportLogin")["aacrole_token"].text(); }) {
  // A player restored from the file comes first; newPlayer counts only when there was none to
  // restore.
  if (!RestorePlayer(game, settings.playerFile) && settings.newPlayer) MakeNewcomer(game);
  // One request a connection: a client never finds a connection of its pool closed, and stopping never waits.
  http.set_keep_alive_max_count(1);
  http.new_task_queue = [] { return new httplib::ThreadPool(kThreads); };
  // Remembers the socket on its way through, because the call to listen below needs it.
  http.set_socket_options([this](int socket) { httplib::default_socket_options(listener = socket); });
  http.set_mount_point("/", settings.files);
  http.set_file_request_handler([](const httplib::Request& request, httplib::Response& response) {
    response.body = AsSent(request.path, response.body);
  });
  http.Get("/(?:public/wp8|content/android)/([^/]+)",
           [this](const httplib::Request& request, httplib::Response& response) {
             HandleDownload(request.path, request.matches[1], response);
           });
  // With a content reader httplib hands over the raw body, without first making form parameters of
  // it.
  http.Post(".*", [this](const httplib::Request& request, httplib::Response& response,
                         const httplib::ContentReader& read) { Handle(ReadPost(request, read), response); });

  // A wanted port is bound as it is; for 0 the system picks one, and bind_to_any_port returns its
  // number, or a negative one on failure.
  const bool bound =
      settings.port ? http.bind_to_port(kHost, settings.port) : (port = http.bind_to_any_port(kHost)) > 0;
  if (!bound) throw std::runtime_error(fmt::format("port {} is taken", settings.port));
  if (settings.port) port = settings.port;
  // The library lets only five connections wait. The client signs in with more, and would try again after a
  // second.
  listen(listener, kWaiting);
  // With port 8080 the chat gets 8081; with 0 it gets 0 and so any free one.
  chat = std::make_unique<Chat>(settings.port ? port + 1 : 0, settings, game, mutex,
                                [this](const std::string& what) {
                                  // The mutex is not recursive, so the chat must not hold it when
                                  // it reports a complaint.
                                  const std::lock_guard lock(mutex);
                                  Complain("the chat: " + what);
                                });
  // The thread starts last: answers need the chat's port, and an exception from the steps above
  // would otherwise meet a running thread, whose destruction ends the program.
  thread = std::thread([this] { http.listen_after_bind(); });
}

// Late answers must be let go before the join, which waits for the handlers still at work. Since
// stopping is set under the mutex, a handler either sees it before it waits or is woken by
// Release.
Server::State::~State() {
  {
    const std::lock_guard lock(mutex);
    stopping = true;
  }
  Release();
  while (!http.is_running())
    std::this_thread::yield();  // a server that is only about to run cannot be stopped
  http.stop();
  thread.join();
}

void Server::State::Handle(const Post& post, httplib::Response& response) {
  std::unique_lock lock(mutex);
  auto [body, fault, answered] = Answer(post);
  // Read before the wait, so a late answer carries the date that held when it was worked out.
  if (!date.empty()) response.set_header("Date", date);
  WaitWhenLate(fault, lock);
  // The protocol hears of a delivery only if the client can read the answer. Refused and failed
  // requests have no answered request, so they are left out as well.
  const bool arrives = !fault || fault == Fault::Late || fault == Fault::Twice;
  if (arrives && answered) ProtocolOf(post).Delivered(*answered);
  lock.unlock();
  Send(std::move(body), fault, response);
}

// The path is recorded as the operation, which lets Next and Requests name a download. The meddler
// is not asked here, and the refusing faults change nothing, since Send has no case for them.
void Server::State::HandleDownload(const std::string& path, const std::string& file,
                                   httplib::Response& response) {
  std::unique_lock lock(mutex);
  requests.push_back({path, {}});
  const std::optional<Fault> fault = TakeFault(path);
  const std::optional<std::string> packed = PackedFile(settings.packages, file);
  WaitWhenLate(fault, lock);
  lock.unlock();
  if (!packed) response.status = 404;
  Send(packed.value_or(""), fault, response);
}

void Server::State::WaitWhenLate(std::optional<Fault> fault, std::unique_lock<std::mutex>& lock) {
  if (fault != Fault::Late || stopping) return;
  ++late;
  {
    const std::lock_guard all(latenessLock);
    ++lateness.answers;
  }
  // Comparing with the count from before the wait ignores chance wakeups and lets one Release free
  // all who wait now, but none who come later.
  released.wait(lock, [this, before = releases] { return stopping || releases != before; });
}

// If two answers wait here and one at another server, lateness.answers falls from 3 to 1. A call
// with nothing waiting leaves lateness.releases as it is.
void Server::State::Release() {
  const std::scoped_lock lock(mutex, latenessLock);
  ++releases;
  if (late > 0) ++lateness.releases;
  lateness.answers -= std::exchange(late, 0);
  released.notify_all();
}

void Server::State::Send(std::string body, std::optional<Fault> fault, httplib::Response& response) {
  if (fault == Fault::HangUp) return SendHalf(response, body);
  if (fault == Fault::Twice) return SendTwice(response, body);
  if (fault == Fault::Garbage) body = "\x1f<html>" + body.substr(0, body.size() / 2);
  if (fault == Fault::Status500) response.status = 500;
  response.set_content(body, kJson);
}

// Until Read succeeds only the path is known, so a complaint about an unreadable request names
// that, and the request is not listed. From Perform on the game may have changed, even if the
// fault then spoils the answer.
Server::State::Reply Server::State::Answer(const Post& post) {
  Protocol& protocol = ProtocolOf(post);
  std::string asked = post.path;
  std::optional<Fault> fault;
  try {
    const Request request = protocol.Read(post);
    asked = request.operation;
    requests.push_back(request);
    fault = TakeFault(request.operation);
    // Faults queued with Next go first; the meddler is asked only when none of them fits.
    if (!fault && meddler) fault = meddler->FaultFor(request);
    if (fault == Fault::Status500) return {"The server is out of order.", fault, {}};
    // An empty optional is less than any value, so a request without a fault passes this test.
    if (fault >= Fault::Refusal) throw Refusal("This request was told to fail.", FailureType(*fault));
    if (!settings.playerFile.empty()) RegainEnergy(game, Now());
    Json answer = GameOf(post).Perform(request);
    // Guests' games and the account service are left out: only the main player's acts count.
    if (game.acted() && &GameOf(post) == &game && &protocol != &accounts) {
      const std::lock_guard all(latenessLock);
      acts.push_back(request.operation);
    }
    // Saved before anything is sent, so the file also has the deeds whose answer gets lost. A
    // refusal skips this line.
    if (!settings.playerFile.empty()) KeepPlayer(game, settings.playerFile);
    protocol.Complete(answer);
    // The meddler works on a clone, and that clone is what goes out.
    if (meddler) meddler->Change(request, answer = answer.clone());
    // A guest gets addresses with the host it called, such as "player1002.localhost:8080", so that
    // its next requests reach the same game. The main player gets 127.0.0.1.
    return {FillIn(game, answer.dump(), Places(&GameOf(post) == &game ? "" : post.host), request.fields),
            fault, request};
  } catch (const Refusal& refusal) {
    // Refusal is a runtime_error too, so it must be caught before the general case, or the rules'
    // refusals would be remembered as complaints.
    return {protocol.Failure(refusal.what(), refusal.type).dump(), fault, {}};
  } catch (const std::exception& problem) {
    Complain(fmt::format("{}: {}", asked, problem.what()));
    // The mutex is still held, so the last complaint is the one just added.
    return {protocol.Failure(complaints.back(), 0).dump(), fault, {}};
  }
}

// What "${server...}" stands for in an answer.
std::map<std::string, std::string> Server::State::Places(const std::string& host) const {
  const std::string place = host.empty() ? fmt::format("{}:{}", kHost, port) : host;
  return {{"server.http", "http://" + place},
          {"server.host", place},
          {"server.chatHost", kHost},
          {"server.chatPort", std::to_string(chat->port())}};
}

// Who calls the server "player1002.localhost" plays that player.
Game& Server::State::GameOf(const Post& post) {
  constexpr std::string_view kGuest = "player";
  if (!post.host.starts_with(kGuest)) return game;
  // In "player1002.localhost" the dot stands at 10 and the prefix takes 6, which leaves the four
  // characters "1002". An id that is not among the players falls back to the main game.
  const std::string uid = post.host.substr(kGuest.size(), post.host.find('.') - kGuest.size());
  return Find(game.Data("players"), "Uid", uid) ? game.Guest(uid) : game;
}

Protocol& Server::State::ProtocolOf(const Post& post) {
  const std::string& path = post.path;
  if (path == "/battle" || path == "/continue") return battleService;
  if (path == "/httpService.do") return accounts;
  if (!path.ends_with(".php")) return services;
  Game* played = &GameOf(post);
  return gameServers.try_emplace(played, settings, [played] { return played->player().id(); }).first->second;
}

// Takes the oldest fault that fits. With Late queued for one operation and then Garbage for any, a
// request for another operation gets Garbage, and Late stays for its own.
std::optional<Fault> Server::State::TakeFault(const std::string& operation) {
  for (auto each = faults.begin(); each != faults.end(); ++each) {
    if (!each->operation.empty() && each->operation != operation) continue;
    const Fault fault = each->fault;
    faults.erase(each);
    return fault;
  }
  return {};
}

// The caller holds the mutex.
void Server::State::Complain(const std::string& what) {
  complaints.push_back(what);
  if (!settings.quiet) fmt::print(stderr, "sample server: {}\n", what);
}

Server::Server(Settings settings) : state_(std::make_unique<State>(std::move(settings))) {}
// Stands here because State must be complete where the unique_ptr deletes it.
Server::~Server() = default;

// Needs no lock, as the port is settled in the constructor and stays the same.
int Server::port() const {
  return state_->port;
}
std::string Server::address() const {
  return fmt::format("http://{}:{}/", kHost, port());
}
Chat& Server::chat() {
  return *state_->chat;
}

std::string Server::Passport() {
  const std::lock_guard lock(state_->mutex);
  return FillIn(state_->game, SavedPassport(state_->game).dump(), state_->Places(), {});
}

void Server::SetAnswer(std::string_view operation, std::string_view json) {
  const std::lock_guard lock(state_->mutex);
  state_->game.Replace(operation, Json::Parse(json));
}

// Really performs the request, so one that changes the game does so here too, and a refusal
// reaches the caller as an exception. No fault applies, and places such as "${server.http}" are
// not filled in by this call.
Json Server::Tell(const Request& request) {
  const std::lock_guard lock(state_->mutex);
  return state_->game.Perform(request).clone();
}

void Server::SetDataVersion(int version) {
  const std::lock_guard lock(state_->mutex);
  state_->settings.dataVersion = version;
}

void Server::SetServerTime(std::string time) {
  const std::lock_guard lock(state_->mutex);
  state_->settings.serverTime = std::move(time);
}

void Server::SetDate(std::string date) {
  const std::lock_guard lock(state_->mutex);
  state_->date = std::move(date);
}

void Server::Next(Fault fault, std::string operation) {
  const std::lock_guard lock(state_->mutex);
  state_->faults.push_back({fault, std::move(operation)});
}

void Server::Release() {
  state_->Release();
}

// FaultFor and Change run under this mutex. Once this returns, the old meddler is no longer in use
// and may be destroyed; but a meddler that called a locking method of the server from there would
// block itself.
void Server::SetMeddler(Meddler* meddler) {
  const std::lock_guard lock(state_->mutex);
  state_->meddler = meddler;
}

Server::Lateness Server::Late() {
  const std::lock_guard lock(latenessLock);
  return lateness;
}

std::vector<std::string> Server::TakeActs() {
  const std::lock_guard lock(latenessLock);
  return std::exchange(acts, {});
}

std::vector<Request> Server::Requests(std::string_view operation) const {
  const std::lock_guard lock(state_->mutex);
  std::vector<Request> found;
  for (const Request& request : state_->requests)
    if (operation.empty() || request.operation == operation) found.push_back(request);
  return found;
}

// Empties the list, so Requests afterwards knows only what came later.
std::vector<Request> Server::TakeRequests() {
  const std::lock_guard lock(state_->mutex);
  return std::exchange(state_->requests, {});
}

std::vector<std::string> Server::Complaints() const {
  const std::lock_guard lock(state_->mutex);
  return state_->complaints;
}

std::vector<std::string> Server::TakeComplaints() {
  const std::lock_guard lock(state_->mutex);
  return std::exchange(state_->complaints, {});
}

}  // namespace sample
