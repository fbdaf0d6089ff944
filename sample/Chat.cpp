/*
 * Serves chat connections on a thread that runs one asio io_context. A connection reads a head of
 * six bytes, then the content, lets the function registered for that type answer under the game's
 * lock, and only then reads on; what it sends waits in a queue and is written piece by piece.
 * SetManners, Tell and Later post their work to the same thread, so the list of connections and
 * the manners need no lock. Logins and lost connections are passed on to the registered Presence
 * functions.
 */
#include "sample/Chat.h"

#include <fmt/format.h>

#include <array>
#include <asio/io_context.hpp>
#include <asio/ip/tcp.hpp>
#include <asio/post.hpp>
#include <asio/read.hpp>
#include <asio/steady_timer.hpp>
#include <asio/write.hpp>
#include <atomic>
#include <deque>
#include <future>
#include <map>
#include <mutex>
#include <thread>

#include "sample/Request.h"
#include "sample/Settings.h"

namespace sample {
namespace {

using asio::ip::tcp;

constexpr std::uint32_t kLargestFrame = 65532;
constexpr int kFirstTypeAfterLogin = 100;
constexpr int kLogin = 100;
constexpr std::chrono::milliseconds kPauseInFrame{20};

// Built at the first call, so a FrameTypes object that is initialised before this file's globals
// can already register.
std::map<int, FrameTypes::Function>& Registry() {
  static std::map<int, FrameTypes::Function> registry;
  return registry;
}

std::vector<std::pair<Presence::Function, Presence::Function>>& Concerned() {
  static std::vector<std::pair<Presence::Function, Presence::Function>> concerned;
  return concerned;
}

// Guards the set below, which Drain goes through while chats come and go.
std::mutex runningLock;
std::set<asio::io_context*> running;
std::atomic<std::uint64_t> orders = 0;

}  // namespace

Presence::Presence(Function come, Function go) {
  Concerned().emplace_back(come, go);
}

// A type has one function. A second one throws, whichever file is initialised first.
FrameTypes::FrameTypes(std::initializer_list<std::pair<int, Function>> functions) {
  for (const auto& [type, function] : functions)
    if (!Registry().emplace(type, function).second)
      throw std::logic_error(fmt::format("frame type {} is registered twice", type));
}

FrameTypes::Function FrameTypes::Find(int type) {
  const auto found = Registry().find(type);
  return found == Registry().end() ? nullptr : found->second;
}

struct Chat::State {
  class Connection;

  State(Chat& owner, int port, const Settings& settings, Game& played, std::mutex& guard,
        std::function<void(const std::string&)> complaints)
      : chat(owner),
        key(settings.keys.chatKey),
        thinking(settings.thinking),
        game(played),
        gameLock(guard),
        complain(std::move(complaints)),
        acceptor(io, tcp::endpoint(asio::ip::address_v4::loopback(), static_cast<unsigned short>(port))) {}

  void Accept();
  void Count();

  Chat& chat;
  const std::string key;
  const std::chrono::milliseconds thinking;
  Game& game;
  std::mutex& gameLock;
  const std::function<void(const std::string&)> complain;
  // Declared before the acceptor and the connections, and so destroyed after them: their sockets
  // belong to it.
  asio::io_context io;
  tcp::acceptor acceptor;
  std::vector<std::shared_ptr<Connection>> connections;
  Manners manners = Manners::Good;
  // Written on the chat's thread by Count and read from others, hence atomic.
  std::atomic<std::size_t> guests = 0;
  std::thread thread;
};

// Each pending read, write or pause holds a shared pointer to its connection. Close can therefore
// drop it from the list while handlers are still to come; the last of them frees it.
class Chat::State::Connection : public Visitor, public std::enable_shared_from_this<Connection> {
 public:
  Connection(State& state, tcp::socket socket)
      : state_(state), socket_(std::move(socket)), pause_(state.io) {}

  void Start() { ReadHead(); }

  void Send(const Frame& frame) override {
    std::string bytes = frame.bytes();
    switch (state_.manners) {
      case Manners::Silent:
        return;
      case Manners::Garbage:
        return Queue(std::string(64, '\xee'), {});
      // A frame of 20 bytes goes out as 10 bytes at once and 10 more after the pause. An empty
      // pause is zero, which WriteNext takes as "now".
      case Manners::Cut:
        Queue(bytes.substr(0, bytes.size() / 2), {});
        return Queue(bytes.substr(bytes.size() / 2), kPauseInFrame);
      default:
        return Queue(std::move(bytes), {});
    }
  }

  // With pieces still waiting, Write closes the connection after the last one. Queue takes no more
  // from here on, so that end is reached.
  void Leave() override {
    leaving_ = true;
    if (pieces_.empty()) Close();
  }

  // This may run twice, as when a function calls Leave and the next read then fails. The second
  // time the list no longer has the connection and the id is empty, so nobody is told again.
  void Close() {
    asio::error_code ignored;
    socket_.close(ignored);
    pause_.cancel();
    std::erase_if(state_.connections, [this](const auto& each) { return each.get() == this; });
    state_.Count();
    if (id.empty()) return;
    // Close runs both with the game's lock held, inside Handle, and without it. Later takes the
    // lock in a task of its own, which suits both cases. If the player is back on another
    // connection by then, the go functions are not called.
    state_.chat.Later({}, [&chat = state_.chat, gone = std::exchange(id, {})] {
      if (chat.Find(gone)) return;
      for (const auto& [come, go] : Concerned()) go(chat, gone);
    });
  }

 private:
  struct Piece {
    std::string bytes;
    std::chrono::milliseconds pause;
  };

  void ReadHead() {
    asio::async_read(socket_, asio::buffer(head_),
                     [self = shared_from_this()](asio::error_code error, std::size_t) {
                       if (error) return self->Close();
                       const std::string_view head(self->head_.data(), self->head_.size());
                       const std::uint32_t size = LittleEndian(head.substr(0, 4));
                       // The size counts the two bytes of the type: 12 means 10 bytes of content.
                       // Below 2 the subtraction would wrap round to a huge number.
                       if (size < 2 || size > kLargestFrame)
                         return self->Complain(fmt::format("a frame of {} bytes", size));
                       self->ReadContent(static_cast<int>(LittleEndian(head.substr(4))), size - 2);
                     });
  }

  void ReadContent(int type, std::size_t size) {
    content_.resize(size);
    asio::async_read(socket_, asio::buffer(content_),
                     [self = shared_from_this(), type](asio::error_code error, std::size_t) {
                       // SetManners may have closed the socket after the read succeeded but before
                       // this handler ran, so the error alone does not tell.
                       if (error || !self->socket_.is_open()) return self->Close();
                       try {
                         self->Handle(type);
                       } catch (const std::exception& complaint) {
                         return self->Complain(fmt::format("frame type {}: {}", type, complaint.what()));
                       }
                       // The function may have logged the player in. Reading goes on only now, as
                       // content_ must stay untouched while the FrameReader looks at it; this also
                       // keeps the frames of a connection in order.
                       self->state_.Count();
                       self->ReadHead();
                     });
  }

  // A type that needs a login gets frame 5 with the number 2 and the connection stays open. An
  // unknown type or content that does not fit throws, and ReadContent then closes it.
  void Handle(int type) {
    if (id.empty() && type >= kFirstTypeAfterLogin && type != kLogin) return Send(Frame(5).Number(2));
    const FrameTypes::Function function = FrameTypes::Find(type);
    if (!function) throw Complaint("nothing answers it yet: write a function in sample/frames");
    FrameReader content(content_);
    const std::lock_guard lock(state_.gameLock);
    const std::string before = id;
    function(state_.chat, *this, content);
    // Checked after the function has run, so what it did to the game stays done even when bytes
    // are left over.
    content.End();
    // The come functions run when the id has changed to another one, still under the lock.
    if (!id.empty() && id != before)
      for (const auto& [come, go] : Concerned()) come(state_.chat, id);
  }

  void Complain(const std::string& what) {
    state_.complain(what);
    Close();
  }

  // The front piece is the one being written. A new piece starts a write just when it is alone;
  // otherwise the handler in Write gets to it. Two writes at once could mix their bytes.
  void Queue(std::string bytes, std::chrono::milliseconds pause) {
    if (leaving_) return;
    pieces_.push_back({std::move(bytes), pause});
    if (pieces_.size() == 1) WriteNext();
  }

  void WriteNext() {
    if (pieces_.front().pause.count() == 0)
      return asio::post(state_.io, [self = shared_from_this()] { self->Write(); });
    pause_.expires_after(pieces_.front().pause);
    // Close cancels the pause, which arrives here as an error, and the piece is not written.
    pause_.async_wait([self = shared_from_this()](asio::error_code stopped) {
      if (!stopped) self->Write();
    });
  }

  // The buffer merely points into the front piece, so that piece stays in the deque until the
  // write is over. Adding pieces at the back does not move it.
  void Write() {
    asio::async_write(socket_, asio::buffer(pieces_.front().bytes),
                      [self = shared_from_this()](asio::error_code error, std::size_t) {
                        if (error) return self->Close();
                        self->pieces_.pop_front();
                        if (!self->pieces_.empty()) return self->WriteNext();
                        if (self->leaving_) self->Close();
                      });
  }

  State& state_;
  tcp::socket socket_;
  asio::steady_timer pause_;
  std::array<char, 6> head_;
  std::string content_;
  std::deque<Piece> pieces_;
  bool leaving_ = false;
};

// Each accepted connection asks for the next. Under HangUp the socket is dropped at the end of the
// handler, which closes it.
void Chat::State::Accept() {
  acceptor.async_accept([this](asio::error_code error, tcp::socket socket) {
    if (error) return;
    if (manners != Manners::HangUp) {
      socket.set_option(tcp::no_delay(true), error);
      connections.push_back(std::make_shared<Connection>(*this, std::move(socket)));
      connections.back()->Start();
    }
    Accept();
  });
}

void Chat::State::Count() {
  guests = chat.visitors().size();
}

Chat::Chat(int port, const Settings& settings, Game& game, std::mutex& guard,
           std::function<void(const std::string&)> complain)
    : state_(std::make_unique<State>(*this, port, settings, game, guard, std::move(complain))) {
  // The accept must be pending before the thread starts: run() returns at once when there is
  // nothing to wait for.
  state_->Accept();
  state_->thread = std::thread([this] { state_->io.run(); });
  const std::lock_guard lock(runningLock);
  running.insert(&state_->io);
}

Chat::~Chat() {
  {
    // Drain holds this lock while it waits. Once the context is out of the set, no Drain can wait
    // for a task that a stopped context would not run.
    const std::lock_guard lock(runningLock);
    running.erase(&state_->io);
  }
  state_->io.stop();
  state_->thread.join();
}

int Chat::port() const {
  // For port 0 the system picks a free port, and this tells which.
  return state_->acceptor.local_endpoint().port();
}
std::size_t Chat::guests() const {
  return state_->guests;
}
const std::string& Chat::key() const {
  return state_->key;
}

std::uint64_t Chat::Orders() {
  return orders;
}

// The task runs on each chat's thread and handles whatever is ready, including what that work
// posts in turn, until nothing is. Calling this on a chat's thread would wait for itself, and
// calling it with the game's lock held would block the handlers that need the lock.
void Chat::Drain() {
  const std::lock_guard lock(runningLock);
  for (asio::io_context* io : running) {
    std::packaged_task<void()> drain([io] { io->poll(); });
    const std::future<void> drained = drain.get_future();
    asio::post(*io, [drain = std::move(drain)]() mutable { drain(); });
    drained.wait();
  }
}

void Chat::SetManners(Manners manners) {
  ++orders;
  asio::post(state_->io, [this, manners] {
    state_->manners = manners;
    if (manners != Manners::HangUp) return;
    // Close removes its connection from the list, so the loop goes over a copy, which also keeps
    // each one alive during the call.
    for (const auto& connection : std::vector(state_->connections)) connection->Close();
  });
}

void Chat::Tell(const Frame& frame) {
  ++orders;
  asio::post(state_->io, [this, frame] {
    for (Visitor* visitor : visitors()) visitor->Send(frame);
  });
}

Game& Chat::game() const {
  return state_->game;
}
std::chrono::milliseconds Chat::thinking() const {
  return state_->thinking;
}

// The function runs on the chat's thread with the lock held, even for a delay of zero, so callers
// may already hold the lock. What it throws becomes a complaint; let out of run(), it would end
// the program. Each call also raises the count that Orders returns.
void Chat::Later(std::chrono::milliseconds delay, std::function<void()> function) {
  auto guarded = [this, function = std::move(function)] {
    try {
      const std::lock_guard lock(state_->gameLock);
      function();
    } catch (const std::exception& problem) {
      state_->complain(problem.what());
    }
  };
  ++orders;
  if (delay.count() == 0) return asio::post(state_->io, std::move(guarded));
  const auto timer = std::make_shared<asio::steady_timer>(state_->io, delay);
  // The handler owns the timer, which would otherwise be destroyed, and so cancelled, when Later
  // returns.
  timer->async_wait([timer, guarded](asio::error_code) { guarded(); });
}

// The pointers own nothing. They are good on the chat's thread until the connection closes.
std::vector<Visitor*> Chat::visitors() const {
  std::vector<Visitor*> visitors;
  for (const auto& connection : state_->connections)
    if (!connection->id.empty()) visitors.push_back(connection.get());
  return visitors;
}

Visitor* Chat::Find(const std::string& id) const {
  for (Visitor* visitor : visitors())
    if (visitor->id == id) return visitor;
  return nullptr;
}

}  // namespace sample
