#pragma once

#include <limits>
#include <string>

#include "net/TcpClient.h"
#include "platform/scene/Component.h"

// A connection that stays up by itself. From StartWork to StopWork it connects, sends heartbeats, takes a
// server that no longer answers them for lost, and connects again: at once the first time, then after growing
// pauses as long as the attempts fail quickly. It runs on real time, so a paused game stays connected.
//
// A subclass sets the intervals and registers its handlers in Init, says how a heartbeat is sent, and calls
// OnHeartbeatAck when one is answered. The owner calls Update once a frame.
class ActiveClient : public Component {
 public:
  TcpClient& Client() { return client; }
  void StartWork(std::string toHost, int toPort);  // a connection that stands is kept
  void StopWork();
  void Update();

 protected:
  virtual void Init() {}
  virtual void SendHeartbeat() = 0;
  virtual void OnConnect(bool success) {}
  virtual void OnConnectionLost() {}
  void OnHeartbeatAck();

  std::string host;
  int port = 0;
  double heartbeatInterval = 0;  // seconds
  double timeout = 0;            // seconds without an answer, or without a connection

 private:
  void Connect();
  void OnConnectFinished(bool success);
  void Close();

  TcpClient client;
  bool working = false, Connecting = false;
  double heartbeatTimer = 0;  // when the last heartbeat was sent
  double lastHeartbeat = 0;   // the last sign of life
  double lastAttempt_ = -std::numeric_limits<double>::infinity();
  double pause_ = 0;  // from the last attempt to the next
};
