#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <string>
#include <unordered_map>

#include "net/FrameStream.h"
#include "net/ProtocolBase.h"
#include "platform/network/Tcp.h"
#include "platform/scene/Callback.h"

// Sends messages over a connection and hands those that arrive to whoever has registered for their type:
//
//   client.RegisterMsg<ChatProtocol::Ban>({this, &ChatServer::OnBan});
//   client.Send(ChatProtocol::EnterChannel{"chat_world"});
//
// It is used for one connection after another, and the handlers stay. Main thread only.
class TcpClient {
 public:
  using MsgHandler = std::function<void(ProtocolBase::Message& message)>;

  // In place of an earlier handler of that type.
  template <class M>
  void RegisterMsg(Callback<M> handler) {
    RegisterMsg(M::id, [handler](ProtocolBase::Message& message) { handler(message.ReadObject<M>()); });
  }
  void RegisterMsg(std::uint16_t type, MsgHandler handler);  // for a message that no struct can describe

  // Closes the current connection and opens another. The callback is told once whether it came about, unless
  // the connection is closed before.
  void Connect(const std::string& host, int port, Callback<bool> finished);
  void Close();
  // Also while messages of a connection that has ended wait to be handled.
  bool Connected() const { return connection_ && (connection_->connected() || busy_); }

  template <class M>
  void Send(const M& message) {
    if (Connected()) connection_->Send(ProtocolBase::Pack(message));
  }

  // Once a frame: handles what has arrived, and leaves the rest for the next frame when that takes too long.
  void Process();
  void Handle(std::string_view frame);  // one message, as if it had just arrived

 private:
  std::unordered_map<std::uint16_t, MsgHandler> message_handler;
  std::unique_ptr<Tcp::Connection> connection_;
  FrameStream received_;
  bool busy_ = false;
};
