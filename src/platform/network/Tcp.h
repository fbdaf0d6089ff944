#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <string>

namespace Tcp {

enum class Event {
  Connected,
  Failed,    // no connection came about
  Received,  // one more block of bytes can be taken
  Closed,    // by the other side, or because the line broke
};

// One TCP connection. It begins to connect when it is made and closes when it is destroyed, and then says
// nothing more, whatever was still on its way. Nothing here waits: the work is done on a thread of its own,
// and events reach the main thread in a later frame, each with the connection's number.
//
// Received bytes wait in blocks. Who has no time for all of them in one frame takes the rest in the next;
// when many are waiting, the other side has to wait as well.
class Connection {
 public:
  using Listener = std::function<void(std::uint64_t number, Event event)>;

  Connection(std::string host, int port, Listener listener);  // a name or an IPv4 address
  ~Connection();
  Connection(const Connection&) = delete;
  Connection& operator=(const Connection&) = delete;

  std::uint64_t number() const;  // no other connection ever has the same
  bool connected() const;
  const std::string& error() const;  // why it failed or closed

  void Send(std::string bytes);  // in the order of the calls; nothing unless connected
  std::string Take();            // the next block; empty when none waits. Works after Closed, too

 private:
  struct MainSide;
  class Link;
  std::shared_ptr<MainSide> main_;
  std::shared_ptr<Link> link_;
};

// For tests with a peer on this machine.
std::uint64_t Orders();  // counts what connections were told to do: connect, send, close
void Drain();  // sleeps until all that can be done by now is done, and its events wait for the next frame

}  // namespace Tcp
