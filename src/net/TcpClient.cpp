/*
 * Runs one connection at a time and passes its messages to handlers by type. Process is to be
 * called each frame: it takes blocks of bytes from the connection, lets the FrameStream cut them
 * into frames and gives each to Handle. What the time does not allow for stays in received_ or in
 * the connection until the next call.
 */
#include "net/TcpClient.h"

#include <fmt/format.h>

#include <chrono>

#include "core/DebugLog.h"
#include "platform/system/Log.h"

namespace {
// No message begins later in a frame, so that a burst takes no more than a millisecond of it.
constexpr std::chrono::microseconds kMostTime{800};
}  // namespace

void TcpClient::RegisterMsg(std::uint16_t type, MsgHandler handler) {
  message_handler[type] = std::move(handler);
}

void TcpClient::Connect(const std::string& host, int port, Callback<bool> finished) {
  // Also drops the bytes left from the earlier connection, which would otherwise be read as the
  // start of the new one's.
  Close();
  const std::string address = fmt::format("{}:{}", host, port);
  DebugLog::Log("Try to Connect to " + address);
  auto listen = [this, address, finished](std::uint64_t, Tcp::Event event) {
    if (event == Tcp::Event::Connected) {
      DebugLog::Log("Connect to " + address + " Succeed.");
      finished(true);
    } else if (event == Tcp::Event::Failed) {
      DebugLog::LogError(connection_->error());
      DebugLog::Log("Connect to " + address + " Failed.");
      Close();
      finished(false);
    }
  };
  connection_ = std::make_unique<Tcp::Connection>(host, port, listen);
}

void TcpClient::Close() {
  connection_.reset();
  received_ = {};
  busy_ = false;
}

void TcpClient::Process() {
  if (!connection_) return;
  // A handler may call Connect, after which connection_ is set again but is another one. Comparing
  // numbers ends the loop then, and the old bytes are not mixed with the new connection's.
  const std::uint64_t number = connection_->number();
  const auto end = std::chrono::steady_clock::now() + kMostTime;
  FrameStream received = std::exchange(received_, {});  // a handler may close the connection
  auto open = [&] { return connection_ && connection_->number() == number; };
  try {
    // Stays true when the time runs out, so Connected() holds and Send still passes messages on
    // until the backlog is handled. It is cleared once neither a frame nor a block is left.
    busy_ = true;
    while (open() && std::chrono::steady_clock::now() < end) {
      // Whole frames go first; a new block is taken only when none is ready.
      if (std::string_view frame = received.Next(); !frame.empty()) {
        Handle(frame);
      } else if (std::string block = connection_->Take(); !block.empty()) {
        received.Add(std::move(block));
      } else {
        busy_ = false;
        break;
      }
    }
    // The rest goes back only if the same connection is still there.
    if (open()) received_ = std::move(received);
  } catch (const ProtocolBase::MessageError& problem) {
    DebugLog::LogError(problem.what());
    Close();
  }
}

// A handler that fails costs its message, not the connection.
void TcpClient::Handle(std::string_view frame) {
  Log::Guard("message", [&] {
    ProtocolBase::Message message(frame);
    auto handler = message_handler.find(message.type());
    if (handler != message_handler.end()) return handler->second(message);
    DebugLog::LogWarning(fmt::format("Unkown message type id:{}", message.type()));
  });
}
