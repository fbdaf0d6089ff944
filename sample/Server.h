#pragma once

#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "platform/values/Json.h"
#include "sample/Request.h"
#include "sample/Settings.h"

namespace sample {

class Chat;

// What can go wrong with an answer, for tests of the client.
enum class Fault {
  Late,       // the answer waits for Server::Release
  Twice,      // a second copy of the answer follows on the same connection
  Garbage,    // a body that is no JSON
  Status500,  // the request is not carried out
  HangUp,     // the connection ends in the middle of the answer
  Refusal,    // a failed answer of no special type
  Failure1,   // a failed answer of type 1 (sign in again) to 4 (lacks energy)
  Failure2,
  Failure3,
  Failure4,
};

// Decides about each answer in turn, for tests that want more trouble than they can name.
class Meddler {
 public:
  virtual ~Meddler() = default;
  virtual std::optional<Fault> FaultFor(const Request& request) = 0;
  virtual void Change(const Request& request,
                      Json answer) = 0;  // before it is sent; the game does not change
};

// The sample game: all services of the client on this machine, in a small form. One HTTP port serves the game
// server, the account, version, ad-trace and independent services and the content packages; the chat has a
// port of its own. Requests are checked as strictly as by a real server; a client that breaks the protocol
// gets a failure, and the error stream a line.
//
//   sample::Server server;
//   GameClient::Instance().host = server.address();
//   ...
//   EXPECT_EQ(server.Requests("friend.php?do=Apply").at(0).fields["Uid"], "1004");
//   EXPECT_TRUE(server.Complaints().empty());
//
// Every call may come from any thread.
class Server {
 public:
  explicit Server(Settings settings = {});
  ~Server();

  int port() const;
  std::string address() const;  // "http://127.0.0.1:PORT/", as the client keeps its game-server host
  Chat& chat();

  // A login that this server accepts, as the client saves it (JSON). With it a test enters the game without
  // the account service.
  std::string Passport();

  // Answers the operation with exactly this; the text has the form of the files in sample/answers.
  void SetAnswer(std::string_view operation, std::string_view json);
  // What a client would be told now. It counts as no request.
  Json Tell(const Request& request);
  void SetDataVersion(int version);
  void SetServerTime(std::string time);
  void SetDate(std::string date);  // the header of its answers, which have none otherwise

  // The next request (of that operation, when one is named) meets the fault. A download goes by its path:
  // "/content/android/poster_spring_1.patch9".
  void Next(Fault fault, std::string operation = {});
  void Release();                     // sends the late answers
  void SetMeddler(Meddler* meddler);  // null for none

  // For the tests' clock, about all servers of the program.
  struct Lateness {
    std::size_t answers = 0;  // that wait now
    int releases = 0;         // how often some were sent
  };
  static Lateness Late();
  // The operations by which clients have changed their games since the last call, for the tests' check that
  // none of them was meant as a look.
  static std::vector<std::string> TakeActs();

  std::vector<Request> Requests(std::string_view operation = {}) const;  // all so far, the oldest first
  std::vector<Request> TakeRequests();
  std::vector<std::string> Complaints() const;
  std::vector<std::string> TakeComplaints();

 private:
  struct State;
  std::unique_ptr<State> state_;
};

}  // namespace sample
