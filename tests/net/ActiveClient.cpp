/*
 * Holds ActiveClient to its timing and its handling of messages, against a real listening socket
 * on 127.0.0.1. Beating notes its heartbeats and connection events with their times, and the
 * fixture notes attempts from the log. The tests then compare these times, with a margin for the
 * steps of a tenth of a second in which Live passes time.
 */
#include "net/ActiveClient.h"

#include <asio.hpp>

#include "Harness.h"
#include "platform/system/Time.h"

namespace {
using asio::ip::tcp;

// Answers its own heartbeats, so that a port that only listens will do for a server.
class Beating : public ActiveClient {
 public:
  void Init() override {
    heartbeatInterval = 5;
    timeout = 15;
  }
  // With answering off no acknowledgement follows, which to the client looks like a dead server.
  void SendHeartbeat() override {
    beats.push_back(Time::Real());
    if (answering) OnHeartbeatAck();
  }
  void OnConnect(bool success) override {
    events.emplace_back(success ? "connected" : "failed", Time::Real());
  }
  void OnConnectionLost() override { events.emplace_back("lost", Time::Real()); }
  void Frame() override { Update(); }
  using ActiveClient::StartWork;
  CALLS(Beating)

  std::string Story() const {
    // Each event is followed by a space, so expected stories end with one, and "" means that
    // nothing has happened.
    std::string story;
    for (auto& [event, when] : events) story += event + " ";
    return story;
  }

  bool answering = true;
  std::vector<double> beats;
  std::vector<std::pair<std::string, double>> events;
};

class ActiveClientTest : public Harness {
 protected:
  // Log::Listen returns the listener it replaces. The new one passes lines on to it, and the
  // destructor puts it back, since the lambda holds this.
  ActiveClientTest() {
    client.Init();
    log = Log::Listen([this](Log::Level level, std::string_view line) {
      if (line.find("Try to Connect") != line.npos) attempts.push_back(Time::Real());
      log(level, line);
    });
  }
  ~ActiveClientTest() override { Log::Listen(log); }

  void Live(double seconds) {
    for (const double end = Time::Real() + seconds; Time::Real() < end;) Step(0.1);
  }
  void Connect() {
    client.StartWork("127.0.0.1", port);
    ASSERT_TRUE(StepUntil([&] { return client.Client().Connected(); }));
  }

  asio::io_context io;
  // Port 0 lets the system pick a free one, which port then reads; the order of these members
  // matters.
  tcp::acceptor acceptor{io, {asio::ip::make_address("127.0.0.1"), 0}};
  int port = acceptor.local_endpoint().port();
  Beating& client = Object::Create("client").Add<Beating>();
  std::vector<double> attempts;
  Log::Listener log;
};

TEST_F(ActiveClientTest, BeatsAndConnectsAgainWhenNobodyAnswers) {
  Connect();
  Live(60);
  ASSERT_GT(client.beats.size(), 10u);
  for (std::size_t i = 1; i < client.beats.size(); ++i) {
    EXPECT_GT(client.beats[i] - client.beats[i - 1], 5);
    EXPECT_LT(client.beats[i] - client.beats[i - 1], 5.2);
  }
  EXPECT_EQ(client.Story(), "connected ");

  const double answered = client.beats.back();
  client.answering = false;
  Live(20);
  EXPECT_EQ(client.Story(), "connected lost connected ");
  // The timeout of 15 counts from the last answered beat and is noticed at a step after it.
  EXPECT_NEAR(client.events[1].second, answered + 15.1, 0.11);

  client.StopWork();
  Live(30);
  EXPECT_EQ(client.Story(), "connected lost connected ");
}

TEST_F(ActiveClientTest, AttemptsThatFailAtOnceGrowApart) {
  acceptor.close();
  for (int i = 0; i < 9; ++i) ExpectLogged("refused");
  StepFor(0.01);
  client.StartWork("127.0.0.1", port);
  // The pauses add up to 31.6 seconds. After another 8 a tenth attempt would come at 39.6, so 39
  // seconds hold nine attempts, as many as the refusals expected above.
  Live(39);
  const std::vector<double> pauses = {0.1, 0.5, 1, 2, 4, 8, 8, 8};
  ASSERT_EQ(attempts.size(), pauses.size() + 1);
  for (std::size_t i = 0; i < pauses.size(); ++i)
    EXPECT_NEAR(attempts[i + 1] - attempts[i], pauses[i], 0.11) << i;
}

TEST_F(ActiveClientTest, GivesUpAConnectThatNeverEnds) {
  acceptor.listen(0);  // room for one, who never leaves
  tcp::socket other(io);
  other.connect(acceptor.local_endpoint());
  client.StartWork("127.0.0.1", port);
  // The timeout is 15 seconds: nothing may be told at 14.9, and the failure must be there by 15.3.
  Live(14.9);
  EXPECT_EQ(client.Story(), "");
  Live(0.4);
  EXPECT_EQ(client.Story(), "failed ");
  LetTimeRun();
  acceptor.accept();
  EXPECT_TRUE(StepUntil([&] { return client.Client().Connected(); }));
}

TEST_F(ActiveClientTest, ABurstIsSpreadOverFrames) {
  using Clock = std::chrono::steady_clock;
  int handled = 0, most = 0;
  // Each message takes a millisecond, and most keeps the highest count between two checks. The
  // burst must come out one message at a time.
  client.Client().RegisterMsg(9, [&](ProtocolBase::Message&) {
    ++handled;
    for (auto start = Clock::now(); Clock::now() - start < std::chrono::milliseconds(1);) continue;
  });
  LetTimeRun();
  Connect();
  tcp::socket peer = acceptor.accept();
  std::string burst;
  // A frame is a length of four bytes, low byte first, that counts the type and content after it,
  // then a type of two bytes. The explicit 6 keeps the zeros in the string.
  for (int i = 0; i < 20; ++i) burst += std::string("\x02\0\0\0\x09\0", 6);
  asio::write(peer, asio::buffer(burst));
  peer.close();  // what it has said is heard all the same
  EXPECT_TRUE(StepUntil([&] {
    most = std::max(most, std::exchange(handled, 0));
    return client.Story() == "connected lost connected ";
  }));
  EXPECT_EQ(most, 1);
}

TEST_F(ActiveClientTest, AMessageThatFailsCostsNoMore) {
  std::string heard;
  client.Client().RegisterMsg(
      8, [&](ProtocolBase::Message& message) { heard += message.ReadObject<std::string>(); });
  // Closes and reconnects from inside a handler, while the old connection may still have bytes
  // waiting.
  client.Client().RegisterMsg(9, [&](ProtocolBase::Message&) {
    client.Client().Close();
    client.StartWork("127.0.0.1", port);
  });
  LetTimeRun();
  Connect();
  tcp::socket peer = acceptor.accept();
  ExpectLogged("buff too short");
  ExpectLogged("Unkown message type id:10");
  using namespace std::string_literals;
  // Three frames: a type 8 whose string claims 0x0fffffff bytes, an unknown type 10, and a sound
  // type 8 with "a". The first two are logged, and the third must still be heard.
  asio::write(peer,
              asio::buffer("\x06\0\0\0\x08\0\xff\xff\xff\x0f\x02\0\0\0\x0a\0\x07\0\0\0\x08\0\x01\0\0\0a"s));
  EXPECT_TRUE(StepUntil([&] { return heard == "a"; }));

  // Half a message of one connection is no beginning of the next one's.
  asio::write(peer, asio::buffer("\x02\0\0\0\x09\0\x07\0\0\0\x08\0"s));
  ASSERT_TRUE(StepUntil([&] { return client.Story() == "connected connected "; }));
  tcp::socket next = acceptor.accept();
  // The old connection left 2 of the 7 bytes its last frame announced. Were they kept, this frame
  // would be taken for the missing ones and "b" never heard.
  asio::write(next, asio::buffer("\x07\0\0\0\x08\0\x01\0\0\0b"s));
  EXPECT_TRUE(StepUntil([&] { return heard == "ab"; }));
}

}  // namespace
