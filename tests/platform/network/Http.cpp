/*
 * Sends real requests over the loopback address and checks what is reported for each. Wait turns
 * the callback into a plain return value by stepping the stage until the answer comes. Where a
 * well-behaved server will do, Server answers; where the exact bytes or a broken connection
 * matter, a Listener is used and the test writes to the socket from a second thread. The main
 * concerns are that every failure gives an error with an empty body, that a POST is not repeated,
 * and that a dropped request stays silent.
 */
#include "platform/network/Http.h"

#include <gtest/gtest.h>
#include <httplib.h>
#include <unistd.h>

#include <asio.hpp>
#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <future>
#include <thread>

#include "Harness.h"
#include "platform/network/Connections.h"
#include "platform/system/MainThread.h"

namespace {
using asio::ip::tcp;
using namespace std::literals;

// Serves real requests at an address of its own. It closes each connection after one answer unless told
// otherwise, since it ends only when all are closed.
class Server : public httplib::Server {
 public:
  Server() { set_keep_alive_max_count(1); }
  ~Server() override {
    // Must come before the join, since the thread is inside the listening loop until it is told to
    // stop. A server that was never started has no thread to join.
    stop();
    if (thread_.joinable()) thread_.join();
  }
  std::string Start() {
    // The port is bound before the thread starts, so it is known here, and the address is handed
    // out only once the server is running.
    int port = bind_to_any_port("127.0.0.1");
    thread_ = std::thread([this] { listen_after_bind(); });
    while (!is_running()) std::this_thread::yield();
    return "http://127.0.0.1:" + std::to_string(port);
  }

 private:
  std::thread thread_;
};

// A port that takes connections; what happens on them is the test's affair.
struct Listener {
  asio::io_context io;
  // Port 0 lets the system choose a free one. The order of the members matters: the acceptor needs
  // io, and the address asks the acceptor for its port.
  tcp::acceptor acceptor{io, {asio::ip::make_address("127.0.0.1"), 0}};
  std::string address = "http://127.0.0.1:" + std::to_string(acceptor.local_endpoint().port()) + "/";
};

std::string ReadHead(tcp::socket& socket) {
  std::string head;
  asio::read_until(socket, asio::dynamic_buffer(head), "\r\n\r\n");
  return head;
}

class HttpTest : public Harness {
 protected:
  HttpTest() { LetTimeRun(); }

  // Takes Http::Get or Http::Post as send. The callback must not run inside the call itself, only
  // in a later step. If no answer comes in time, the test fails and an empty answer is returned.
  static Http::Answer Wait(Http::Pending (*send)(Http::Request, Http::Done), Http::Request request) {
    std::optional<Http::Answer> got;
    send(std::move(request), [&](Http::Answer answer) { got = std::move(answer); });
    EXPECT_FALSE(got) << "reported inside the call";
    EXPECT_TRUE(StepUntil([&] { return got.has_value(); }));
    return got.value_or(Http::Answer{});
  }
};
using HttpDeathTest = HttpTest;

TEST_F(HttpTest, PostSendsBytesAndHeadersAsGiven) {
  Listener server;
  auto peer = std::async([&] {
    tcp::socket socket = server.acceptor.accept();
    std::string request;
    // Reads up to the end of the body, which holds a zero byte. The sv and s endings keep what
    // follows it; a plain C string would stop there.
    asio::read_until(socket, asio::dynamic_buffer(request), "\r\n\r\na\0b\xff"sv);
    asio::write(socket, asio::buffer("HTTP/1.1 200 OK\r\nContent-Length: 4\r\n\r\nyes\0"sv));
    return request;
  });
  auto answer = Wait(Http::Post, {.address = server.address + "do?x=1",
                                  .headers = {{"token", "t: 1"}, {"Content-Type", "a/b"}, {"empty", ""}},
                                  .body = "a\0b\xff"s});
  EXPECT_EQ(answer.status, 200);
  EXPECT_EQ(answer.error, "");
  EXPECT_EQ(answer.body, "yes\0"s);
  std::string request = peer.get();
  EXPECT_TRUE(request.starts_with("POST /do?x=1 HTTP/1.1\r\n")) << request;
  // Headers must arrive in the order given and in the case written, and one with an empty value
  // must be sent and not left out.
  EXPECT_NE(request.find("\r\ntoken: t: 1\r\nContent-Type: a/b\r\nempty:\r\n"), std::string::npos) << request;
}

TEST_F(HttpTest, ErrorPageStaysReadable) {
  Server server;
  server.Post("/", [](const auto&, auto& answer) {
    answer.status = 500;
    answer.set_content("sorry", "text/plain");
  });
  auto answer = Wait(Http::Post, {.address = server.Start()});
  EXPECT_EQ(answer.status, 500);
  EXPECT_EQ(answer.body, "sorry");
  // A status of 500 counts as an error, but the page that came with it is kept for the caller.
  EXPECT_NE(answer.error, "");
}

TEST_F(HttpTest, ConnectionIsUsedAgain) {
  Server server;
  server.set_keep_alive_max_count(2);
  server.Get("/", [](const auto& request, auto& answer) {
    // The client's port tells connections apart: the same number twice means the same connection.
    answer.set_content(std::to_string(request.remote_port), "text/plain");
  });
  std::string address = server.Start();
  std::string first = Wait(Http::Get, {.address = address}).body;
  EXPECT_NE(first, "");
  EXPECT_EQ(Wait(Http::Get, {.address = address}).body, first);
}

TEST_F(HttpTest, AConnectionThatHasSleptIsNotUsedAgain) {
  Server server;
  server.set_keep_alive_max_count(2);
  // The server itself closes a connection that has been idle for a second.
  server.set_keep_alive_timeout(1);
  server.Post("/", [](const auto& request, auto& answer) {
    answer.set_content(std::to_string(request.remote_port), "text/plain");
  });
  const std::string address = server.Start();
  const std::string first = Wait(Http::Post, {.address = address}).body;
  EXPECT_NE(first, "");
  Http::OnlyNewConnections();
  EXPECT_NE(Wait(Http::Post, {.address = address}).body, first);
  Http::OnlyNewConnections(0);
}

TEST_F(HttpTest, FailuresAreReported) {
  Listener silent;
  // The listener is gone at the end of this statement, so nobody listens on its port any more and
  // a connection is refused.
  std::string refused = Listener().address;
  Server server;
  server.Get("/long", [](const auto&, auto& answer) { answer.set_content(std::string(1001, 'x'), "a/b"); });
  server.Get("/file", [](const auto&, auto& answer) { answer.set_redirect("file:///etc/hostname"); });
  server.Get("/loop", [](const auto&, auto& answer) { answer.set_redirect("/loop"); });
  std::string address = server.Start();

  // In turn: nobody listening, two servers that never answer, a body one byte over its limit,
  // redirects to a file and in a circle, a missing file, an unsupported scheme, no address, and
  // line breaks in a header's value and name, which could otherwise add lines to the request.
  for (const Http::Request& request : std::initializer_list<Http::Request>{
           {.address = refused},
           {.address = silent.address, .timeout = 0.05},
           {.address = silent.address, .patience = 1},
           {.address = address + "/long", .limit = 1000},
           {.address = address + "/file"},
           {.address = address + "/loop"},
           {.address = "file:///no/such/file"},
           {.address = "ftp://127.0.0.1/"},
           {.address = ""},
           {.address = address, .headers = {{"a", "b\r\nc: d"}}},
           {.address = address, .headers = {{"a\nb", "c"}}},
       }) {
    auto answer = Wait(Http::Get, request);
    EXPECT_NE(answer.error, "") << request.address;
    EXPECT_EQ(answer.body, "") << request.address;
  }
}

TEST_F(HttpTest, HalfAnAnswerIsAnError) {
  Listener server;
  auto peer = std::async([&] {
    tcp::socket socket = server.acceptor.accept();
    ReadHead(socket);
    // Promises nine bytes and sends four; the socket then closes as the function returns. What did
    // arrive must not be passed off as the answer.
    asio::write(socket, asio::buffer("HTTP/1.1 200 OK\r\nContent-Length: 9\r\n\r\nhalf"sv));
  });
  auto answer = Wait(Http::Get, {.address = server.address});
  EXPECT_NE(answer.error, "");
  EXPECT_EQ(answer.body, "");
}

// The server has read the second order and dies before it answers.
TEST_F(HttpTest, PostIsNeverSentTwice) {
  Listener server;
  auto peer = std::async([&] {
    {
      tcp::socket socket = server.acceptor.accept();
      ReadHead(socket);
      asio::write(socket, asio::buffer("HTTP/1.1 200 OK\r\nContent-Length: 0\r\n\r\n"sv));
      // Takes the second request on the same connection, and the end of the block closes it
      // unanswered. A client cannot know then whether the order was carried out, so it must report
      // an error and not send it again.
      ReadHead(socket);
    }
    // Lets the accept below return at once when nobody has connected, instead of waiting for ever.
    server.acceptor.non_blocking(true);
  });
  EXPECT_EQ(Wait(Http::Post, {.address = server.address, .body = "buy"}).error, "");
  EXPECT_NE(Wait(Http::Post, {.address = server.address, .body = "buy"}).error, "");
  // The other thread has to be finished with the acceptor before this one uses it.
  peer.get();
  asio::error_code nobody;
  tcp::socket again = server.acceptor.accept(nobody);
  // A new connection alone is no failure; bytes sent over it are.
  if (!nobody) {
    std::string sent;
    asio::read(again, asio::dynamic_buffer(sent), nobody);
    EXPECT_EQ(sent, "");
  }
}

TEST_F(HttpTest, PostIsNotSentElsewhere) {
  Server server;
  // Status 307 asks for the same method and body at the new address, which is just what must not
  // happen to a POST.
  server.Post("/old", [](const auto&, auto& answer) { answer.set_redirect("/new", 307); });
  server.Post("/new", [](const auto&, auto&) { ADD_FAILURE() << "it was"; });
  EXPECT_EQ(Wait(Http::Post, {.address = server.Start() + "/old", .body = "news"}).error, "HTTP status 307");
}

TEST_F(HttpTest, DroppedRequestNeverReports) {
  Server server;
  server.Get("/", [](const auto&, auto& answer) { answer.set_content("late", "text/plain"); });
  std::string address = server.Start();
  int reports = 0;
  auto count = [&](const Http::Answer&) { ++reports; };

  Http::Get({.address = address}, count).Drop();
  Http::Pending answered = Http::Get({.address = address}, count);
  ASSERT_TRUE(MainThread::WaitForPost(20));  // the answer is here, and the frame has not seen it
  // Dropped after the answer has come but before a step has handed it over. Doing it twice must be
  // harmless.
  answered.Drop();
  answered.Drop();
  // A later request is seen through to its end, which gives the dropped ones every chance to
  // report.
  Wait(Http::Get, {.address = address});
  EXPECT_EQ(reports, 0);
}

TEST_F(HttpTest, ReadsLocalFiles) {
  // The process number keeps runs at the same time apart. The spaces in the name have to be
  // written as %20 in the address and read back from it.
  auto path = std::filesystem::temp_directory_path() / ("http test " + std::to_string(getpid()));
  std::ofstream(path) << "local";
  std::string address =
      "file://" + path.parent_path().string() + "/http%20test%20" + std::to_string(getpid());
  EXPECT_EQ(Wait(Http::Get, {.address = address}).body, "local");
  auto posted = Wait(Http::Post, {.address = address, .body = "x"});
  EXPECT_NE(posted.error, "");
  EXPECT_EQ(posted.body, "");
  std::filesystem::remove(path);
}

TEST_F(HttpDeathTest, ProgramEndsWhileRequestsRun) {
  // Starts the test program anew for the child instead of only forking, since a fork takes along
  // just the calling thread.
  GTEST_FLAG_SET(death_test_style, "threadsafe");
  Listener silent;
  // The program exits with five requests still waiting. It has to end with code 0, and the empty
  // pattern demands that nothing was written to the error output.
  EXPECT_EXIT(
      {
        for (int i = 0; i < 5; ++i) Http::Get({.address = silent.address}, [](const Http::Answer&) {});
        std::exit(0);
      },
      testing::ExitedWithCode(0), "^$");
}
}  // namespace
