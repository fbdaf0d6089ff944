#include "platform/network/Tcp.h"

#include <array>
#include <asio/buffer.hpp>
#include <asio/connect.hpp>
#include <asio/executor_work_guard.hpp>
#include <asio/io_context.hpp>
#include <asio/ip/tcp.hpp>
#include <asio/post.hpp>
#include <asio/write.hpp>
#include <deque>
#include <future>
#include <thread>
#include <utility>

#include "platform/system/MainThread.h"

namespace Tcp {
namespace {
using asio::ip::tcp;

constexpr std::size_t kBlockSize = 64 * 1024;
constexpr int kMostWaiting = 16;  // blocks that the main thread has not taken

// The thread on which all sockets live.
class Worker {
 public:
  static asio::io_context& Io() {
    static auto* worker = new Worker;  // never destroyed: others may close connections while the program ends
    static struct AtExit {
      ~AtExit() {
        worker->io_.stop();
        worker->thread_.join();
      }
    } atExit;
    return worker->io_;
  }

 private:
  asio::io_context io_{1};
  asio::executor_work_guard<asio::io_context::executor_type> work_{io_.get_executor()};
  std::thread thread_{[this] { io_.run(); }};
};

std::uint64_t orders = 0;  // the main thread's
int lookUps = 0;           // the worker's: names whose address is not known yet

void Order(auto work) {
  ++orders;
  asio::post(Worker::Io(), std::move(work));
}
}  // namespace

// What the main thread knows of a connection. The worker only holds it weakly, so it ends with the
// connection.
struct Connection::MainSide {
  std::uint64_t number;
  Listener listener;
  bool connected = false;
  std::string error = {};
  std::deque<std::string> blocks = {};
};

// The worker's side: all but the constructor runs on its thread. Each step under way keeps the link alive.
class Connection::Link : public std::enable_shared_from_this<Link> {
 public:
  explicit Link(std::weak_ptr<MainSide> main) : main_(std::move(main)) {}

  void Connect(const std::string& host, int port) {
    if (port < 1 || port > 65535) return End(Event::Failed, "There is no port " + std::to_string(port));
    ++lookUps;
    resolver_.async_resolve(
        tcp::v4(), host, std::to_string(port), tcp::resolver::numeric_service,
        [this, self = shared_from_this()](asio::error_code problem,
                                          const tcp::resolver::results_type& found) {
          --lookUps;
          if (problem || ended_) return End(Event::Failed, problem.message());
          asio::async_connect(socket_, found, [this, self](asio::error_code refused, const tcp::endpoint&) {
            if (refused || ended_) return End(Event::Failed, refused.message());
            socket_.set_option(tcp::no_delay(true), refused);  // small messages leave at once
            Tell([](MainSide& main) {
              main.connected = true;
              return Event::Connected;
            });
            Receive();
          });
        });
  }

  void Send(std::string bytes) {
    if (ended_) return;
    outgoing_.push_back(std::move(bytes));
    if (outgoing_.size() == 1) SendFirst();
  }

  // The main thread has taken a block.
  void Taken() {
    if (waiting_-- == kMostWaiting) Receive();
  }

  void Close() {
    ended_ = true;
    resolver_.cancel();
    asio::error_code ignored;
    socket_.close(ignored);
  }

 private:
  void Receive() {
    if (ended_) return;
    socket_.async_read_some(asio::buffer(space_),
                            [this, self = shared_from_this()](asio::error_code problem, std::size_t count) {
                              if (problem) return End(Event::Closed, problem.message());
                              Tell([block = std::string(space_.data(), count)](MainSide& main) mutable {
                                main.blocks.push_back(std::move(block));
                                return Event::Received;
                              });
                              if (++waiting_ < kMostWaiting) Receive();
                            });
  }

  void SendFirst() {
    asio::async_write(socket_, asio::buffer(outgoing_.front()),
                      [this, self = shared_from_this()](asio::error_code problem, std::size_t) {
                        if (problem) return End(Event::Closed, problem.message());
                        outgoing_.pop_front();
                        if (!outgoing_.empty()) SendFirst();
                      });
  }

  void End(Event event, std::string why) {
    if (ended_) return;
    Close();
    Tell([event, why = std::move(why)](MainSide& main) {
      main.connected = false;
      main.error = why;
      return event;
    });
  }

  // Runs `change` on the main thread and then calls the listener with the event that it answers.
  void Tell(auto change) {
    MainThread::PostBehind([main = main_, change = std::move(change)]() mutable {
      auto alive = main.lock();
      if (alive) alive->listener(alive->number, change(*alive));
    });
  }

  const std::weak_ptr<MainSide> main_;
  tcp::resolver resolver_{Worker::Io()};
  tcp::socket socket_{Worker::Io()};
  std::deque<std::string> outgoing_;    // the first one is being sent
  std::array<char, kBlockSize> space_;  // for what is being received
  int waiting_ = 0;
  bool ended_ = false;
};

Connection::Connection(std::string host, int port, Listener listener) {
  static std::uint64_t last = 0;
  main_ = std::make_shared<MainSide>(MainSide{.number = ++last, .listener = std::move(listener)});
  link_ = std::make_shared<Link>(main_);
  Order([link = link_, host = std::move(host), port] { link->Connect(host, port); });
}

Connection::~Connection() {
  Order([link = std::move(link_)] { link->Close(); });
}

std::uint64_t Connection::number() const {
  return main_->number;
}
bool Connection::connected() const {
  return main_->connected;
}
const std::string& Connection::error() const {
  return main_->error;
}

void Connection::Send(std::string bytes) {
  if (!main_->connected || bytes.empty()) return;
  Order([link = link_, bytes = std::move(bytes)]() mutable { link->Send(std::move(bytes)); });
}

std::string Connection::Take() {
  if (main_->blocks.empty()) return {};
  std::string block = std::move(main_->blocks.front());
  main_->blocks.pop_front();
  Order([link = link_] { link->Taken(); });
  return block;
}

std::uint64_t Orders() {
  return orders;
}

void Drain() {
  for (bool done = false; !done;) {
    std::packaged_task<bool()> drain([] {
      Worker::Io().poll();
      return lookUps == 0;
    });
    std::future<bool> drained = drain.get_future();
    asio::post(Worker::Io(), [drain = std::move(drain)]() mutable { drain(); });
    done = drained.get();
    if (!done) std::this_thread::sleep_for(std::chrono::microseconds(200));
  }
}

}  // namespace Tcp
