#pragma once

#include <deque>
#include <optional>

#include "net/Form.h"
#include "platform/values/Json.h"
#include "sample/Frame.h"
#include "sample/Server.h"
#include "tests/sample/Wire.h"

// Somebody else in the sample game, on sockets of their own: a test says what that client would.
class SecondPlayer {
 public:
  SecondPlayer(sample::Server& server, std::string id);

  void Connect();
  void HangUp() { wire_.reset(); }
  void Send(const sample::Frame& frame);         // the server has handled it when this returns
  bool Heard(const sample::Frame& frame);        // by now; each time that it came counts once
  std::optional<std::string> HeardOf(int type);  // the content of the oldest such frame

  Json Ask(const std::string& operation, Form form);  // the answer's data

  const std::string uid;

 private:
  void Write(const sample::Frame& frame);
  void CatchUp();

  sample::Server& server_;
  std::optional<Wire> wire_;
  std::deque<std::string> heard_;
  int number_ = 1000;
};
