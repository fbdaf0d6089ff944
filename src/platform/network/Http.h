#pragma once

#include <cstddef>
#include <cstdint>
#include <functional>
#include <set>
#include <string>
#include <utility>
#include <vector>

// HTTP for the whole client. Requests run side by side on a worker thread, which keeps connections open for
// the next request. Each one reports exactly once, on the main thread, in a later frame:
//
//   Http::Post({.address = host + "user.php", .headers = {{"token", token}}, .body = form, .timeout = 15},
//              [](Http::Answer answer) { if (answer.error.empty()) Read(answer.body); });
//
// Nothing is tried twice and nothing is logged: addresses, headers and bodies carry secrets.
namespace Http {

struct Request {
  std::string address = {};                                       // http or https; Get also reads `file:`
  std::vector<std::pair<std::string, std::string>> headers = {};  // sent in this order
  std::string body = {};                                          // any bytes; Get sends none
  double timeout = 0;                                             // seconds for the whole request, 0 for none
  int patience = 0;                                               // seconds without a byte, 0 for any number
  std::size_t limit = 256 << 20;                                  // bytes; a longer answer is an error
};

struct Answer {
  std::string body = {};   // also that of an error page; empty when the connection failed
  int status = 0;          // the HTTP status; 0 when there was none
  std::string error = {};  // empty on success; set when the connection failed and for status 400 and above
  std::int64_t date = 0;   // by the server's clock, in ms since 1970 (UTC); 0 when it does not tell
};

// A request under way. Letting go of it changes nothing.
class Pending {
 public:
  Pending() = default;
  explicit Pending(std::uint64_t number) : number_(number) {}
  void Drop();  // ends the request, which then never reports

 private:
  std::uint64_t number_ = 0;
};

// For the main thread.
using Done = std::function<void(Answer)>;
Pending Get(Request request, Done done);
Pending Post(Request request, Done done);
void DropAll();
std::set<std::uint64_t> UnderWay();  // the numbers of those that have no answer yet

// For tests, which want the same answers in the same order and frame however busy the machine is.
void SetMostAtOnce(
    std::size_t most);  // further requests leave in their order when others end; 0 for any number
void SetLag(std::function<int()> frames);  // each answer reports so many frames later; null for none
// Sleeps until all requests but so many have their answers ready for the next frame, or the seconds have
// passed.
bool WaitForAllBut(std::size_t count, double seconds);

}  // namespace Http
