/*
 * Measures what incoming chat lines cost the thread that handles them. ChatLine hands one packed
 * message straight to the client, while ChatBurst has a second thread send 10,000 of them over a
 * loopback connection and times the calls to Update that take them in. Both work on the one
 * ChatServer instance, so a listener added by a benchmark has to be removed again.
 */
#include <benchmark/benchmark.h>

#include <algorithm>
#include <asio.hpp>
#include <ctime>
#include <numeric>
#include <thread>
#include <vector>

#include "net/ChatServer.h"
#include "platform/system/Log.h"
#include "platform/system/MainThread.h"

// A busy chat: what a line costs the main thread, and whether many at once can make a frame late.
namespace {
using asio::ip::tcp;

// What this thread has worked. Other programs do not count.
double Milliseconds() {
  timespec time;
  clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
  return static_cast<double>(time.tv_sec) * 1e3 + static_cast<double>(time.tv_nsec) / 1e6;
}

std::string Line(int number) {
  return ProtocolBase::Pack(ChatProtocol::ServerToChannel{
      ChatProtocol::ChatMessageType_Channel, "1002", "Ben", "chat_world",
      "<a href=\"event:user_1002##Ben\"><u>Ben</u></a> : Who has seen my Ember Knight? " +
          std::to_string(number)});
}

ChatServer& Chat() {
  Log::Listen([](Log::Level, std::string_view) {});
  return ChatServer::Instance();
}

void ChatLine(benchmark::State& state) {
  ChatServer& chat = Chat();
  const std::string line = Line(7);
  for (auto _ : state) chat.Client().Handle(line);
  state.SetItemsProcessed(state.iterations());
}
BENCHMARK(ChatLine);

// 10,000 lines through a real connection; the argument is the length of what is sent at a time.
void ChatBurst(benchmark::State& state) {
  constexpr int kLines = 10'000;
  std::string burst;
  for (int i = 0; i < kLines; ++i) burst += Line(i);
  asio::io_context io;
  // Port 0 lets the system pick a free port, which StartWork reads back below. The acceptor
  // listens from here on, so the client may connect before the server thread reaches accept.
  tcp::acceptor acceptor(io, {asio::ip::make_address("127.0.0.1"), 0});
  ChatServer& chat = Chat();
  int heard = 0;
  chat.onServerToChannel.push_back([&](const auto&) { return ++heard, false; });
  std::vector<double> times;
  for (auto _ : state) {
    chat.ActiveClient::StartWork("127.0.0.1", acceptor.local_endpoint().port());
    tcp::socket peer(io);
    // The piece length is copied into the thread, while the socket, the acceptor and the text are
    // used by reference and must outlive it.
    std::thread server([&, piece = static_cast<std::size_t>(state.range(0))] {
      peer = acceptor.accept();
      // Without this, small pieces could be held back and merged before they are sent.
      peer.set_option(tcp::no_delay(true));
      for (std::size_t at = 0; at < burst.size(); at += piece) {
        asio::write(peer, asio::buffer(burst.data() + at, std::min(piece, burst.size() - at)));
      }
    });
    heard = 0;
    while (heard < kLines) {
      // Waiting and posted work stay outside the clock, which covers Update alone.
      MainThread::WaitForPost(0.01);
      MainThread::RunPosted();
      const double start = Milliseconds();
      chat.Update();
      times.push_back(Milliseconds() - start);
    }
    // The thread writes to `peer`, so it must have ended before that socket goes out of scope.
    server.join();
    chat.StopWork();
  }
  // The listener refers to the local `heard`, but the chat instance lives on after this function.
  chat.onServerToChannel.clear();
  std::ranges::sort(times);
  const double all = std::accumulate(times.begin(), times.end(), 0.0);
  const auto bursts = static_cast<double>(state.iterations());
  state.counters["main thread, ms"] = all / bursts;
  state.counters["frames"] = static_cast<double>(times.size()) / bursts;
  // For 250 frames this is element 247 of the sorted times. With 100 frames or fewer it is the
  // longest.
  state.counters["long frame (of 100), ms"] = times[times.size() * 99 / 100];
}
// Much of a burst is waiting and work on other threads, so real time decides how many iterations
// are run.
BENCHMARK(ChatBurst)->Arg(100)->Arg(65536)->UseRealTime()->Unit(benchmark::kMillisecond);

}  // namespace
