/*
 * Plays Tcp::Connection against a local acceptor and checks which events come, how often and in
 * what order. The connection works beside the test, but its events wait as posts until a frame is
 * stepped, so the tests step through Saw or StepUntil before they look at what the callback wrote
 * down. Accept gives both ends of one link, so that a test can write, read or hang up on either
 * side.
 */
#include "platform/network/Tcp.h"

#include <asio.hpp>
#include <cstdlib>
#include <future>

#include "Harness.h"
#include "platform/system/MainThread.h"

namespace {
using asio::ip::tcp;
using Tcp::Event;
using Events = std::vector<Event>;

class TcpTest : public Harness {
 protected:
  TcpTest() { LetTimeRun(); }

  std::unique_ptr<Tcp::Connection> Connect() {
    return std::make_unique<Tcp::Connection>("localhost", port, [this](std::uint64_t number, Event event) {
      events.push_back(event);
      numbers.insert(number);
    });
  }
  // Looks through all events noted so far, so an old one of the same kind satisfies it at once;
  // clear events before waiting for a fresh one.
  bool Saw(Event event) {
    return StepUntil([&] { return std::ranges::find(events, event) != events.end(); });
  }
  // Connects and gives the other end.
  tcp::socket Accept(std::unique_ptr<Tcp::Connection>& connection) {
    // The new connection is built before the assignment destroys the one held until now.
    connection = Connect();
    tcp::socket peer = acceptor.accept();
    EXPECT_TRUE(Saw(Event::Connected));
    return peer;
  }

  asio::io_context io;
  // Port 0 lets the system choose a free port, which the next member reads back; the order of
  // these three declarations matters.
  tcp::acceptor acceptor{io, {asio::ip::make_address("127.0.0.1"), 0}};
  int port = acceptor.local_endpoint().port();
  Events events;
  std::set<std::uint64_t> numbers;
};

std::string Pattern(std::size_t size) {
  std::string bytes(size, '\0');
  // The value grows at uneven steps: 0 for i below 16, 1 from 16 to 22, 2 from 23 to 27.
  for (std::size_t i = 0; i < size; ++i) bytes[i] = static_cast<char>(i * i >> 8);
  return bytes;
}

TEST_F(TcpTest, MuchArrivesWholeInBothDirections) {
  std::unique_ptr<Tcp::Connection> connection;
  tcp::socket peer = Accept(connection);
  const std::string all = Pattern(4 << 20);
  // The peer reads all 4 MiB before it answers, so it needs its own thread, and everything sent
  // has to go out while nobody calls Take.
  auto echo = std::async(std::launch::async, [&] {
    std::string got(all.size(), '\0');
    asio::read(peer, asio::buffer(got));
    asio::write(peer, asio::buffer(got));
  });
  for (std::size_t at = 0; at < all.size(); at += 99'999) connection->Send(all.substr(at, 99'999));

  // Nobody takes anything for a while: what waits stays small.
  ASSERT_TRUE(StepUntil([&] { return events.size() > 16; }));
  // One of the 17 events is Connected; after the others nothing more may be posted until Take
  // makes room.
  EXPECT_FALSE(MainThread::WaitForPost(0.05));
  EXPECT_EQ(events.size(), 17);

  std::string got;
  EXPECT_TRUE(StepUntil([&] {
    got += connection->Take();  // one block a frame
    return got.size() >= all.size();
  }));
  // Compared as a bool, because EXPECT_EQ would print megabytes on a failure.
  EXPECT_TRUE(got == all);
  echo.get();
}

TEST_F(TcpTest, FailureIsReportedOnce) {
  acceptor.close();
  // A closed port, a name that cannot resolve, port 0, and a number that would turn into the
  // closed port again if it were cut to 16 bits.
  for (auto [host, to] : std::initializer_list<std::pair<const char*, int>>{{"127.0.0.1", port},
                                                                            {"no-such-host.invalid", 80},
                                                                            {"127.0.0.1", 0},
                                                                            {"127.0.0.1", 65536 + port}}) {
    events.clear();
    Tcp::Connection connection(host, to, [&](std::uint64_t, Event event) { events.push_back(event); });
    EXPECT_TRUE(Saw(Event::Failed)) << host << to;
    StepFor(0.1);
    EXPECT_EQ(events, Events{Event::Failed}) << host << to;
    EXPECT_FALSE(connection.connected());
    EXPECT_NE(connection.error(), "");
  }
}

TEST_F(TcpTest, LastWordsCanBeReadAfterThePeerHasGone) {
  std::unique_ptr<Tcp::Connection> connection;
  {
    tcp::socket peer = Accept(connection);
    EXPECT_TRUE(connection->connected());
    asio::write(peer, asio::buffer("bye", 3));
  }
  EXPECT_TRUE(Saw(Event::Closed));
  EXPECT_EQ(events, (Events{Event::Connected, Event::Received, Event::Closed}));
  EXPECT_FALSE(connection->connected());
  connection->Send("nobody hears this");
  EXPECT_EQ(connection->Take(), "bye");
  EXPECT_EQ(connection->Take(), "");
}

TEST_F(TcpTest, ClosedConnectionSaysNothingMore) {
  std::unique_ptr<Tcp::Connection> connection;
  tcp::socket peer = Accept(connection);
  std::uint64_t first = connection->number();
  asio::write(peer, asio::buffer("late", 4));
  ASSERT_TRUE(MainThread::WaitForPost(20));  // it is here, and the frame has not seen it
  // The arrival is posted but not handled; the frames stepped inside Accept would deliver it if
  // closing did not drop it.
  events.clear();
  numbers.clear();

  tcp::socket next = Accept(connection);  // closes the first
  asio::error_code gone;
  char byte = 0;
  EXPECT_EQ(asio::read(peer, asio::buffer(&byte, 1), gone), 0);
  EXPECT_TRUE(gone);
  EXPECT_EQ(events, Events{Event::Connected});
  EXPECT_EQ(numbers, std::set{connection->number()});
  EXPECT_NE(connection->number(), first);
}

TEST_F(TcpTest, MayCloseInItsOwnEvent) {
  std::unique_ptr<Tcp::Connection> connection;
  int calls = 0;
  connection =
      std::make_unique<Tcp::Connection>("127.0.0.1", port, [&, text = std::string(99, 'x')](auto, auto) {
        // This destroys the owner of the running callback, yet text is read afterwards, so the
        // callable has to outlive its call. A sum of 99 means exactly one call.
        connection.reset();
        calls += static_cast<int>(text.size());
      });
  EXPECT_TRUE(StepUntil([&] { return !connection; }));
  StepFor(0.1);
  EXPECT_EQ(calls, 99);
}

using TcpDeathTest = TcpTest;
TEST_F(TcpDeathTest, ProgramEndsWhileConnected) {
  GTEST_FLAG_SET(death_test_style, "threadsafe");
  // std::exit destroys the static connection, with megabytes still unsent, but not the local one.
  EXPECT_EXIT(
      {
        static std::unique_ptr<Tcp::Connection> open;  // lives longer than the worker
        open = Connect();
        Tcp::Connection connecting("no-such-host.invalid", 80, [](auto, auto) {});
        Saw(Event::Connected);
        open->Send(std::string(50 << 20, 'x'));
        std::exit(0);
      },
      testing::ExitedWithCode(0), "^$");
}
}  // namespace
