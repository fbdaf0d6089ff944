/*
 * Drives a TCP connection from a per-frame update as a small state machine: connecting, connected,
 * or waiting to try again. One timestamp of the last sign of life serves both as the limit for
 * connecting and as the test for a silent server.
 */
#include "net/ActiveClient.h"

#include <algorithm>

#include "platform/system/Time.h"

namespace {
constexpr double kFirstPause = 0.5, kLongestPause = 8;  // seconds
}

void ActiveClient::StartWork(std::string toHost, int toPort) {
  host = std::move(toHost);
  port = toPort;
  working = true;
  Connect();
}

void ActiveClient::StopWork() {
  Close();
  working = false;
}

void ActiveClient::Connect() {
  if (client.Connected()) return;
  const double now = Time::Real();
  // Attempts less than 16 s apart count as quick. Their pauses run 0, 0.5, 1, 2, 4, then 8 s; a
  // longer gap starts again at 0. The initial minus infinity makes the first attempt immediate.
  const bool quick = now - lastAttempt_ < 2 * kLongestPause;
  pause_ = quick ? std::clamp(2 * pause_, kFirstPause, kLongestPause) : 0;
  lastAttempt_ = heartbeatTimer = lastHeartbeat = now;
  Connecting = true;
  client.Connect(host, port, {this, &ActiveClient::OnConnectFinished});
}

void ActiveClient::OnConnectFinished(bool success) {
  Connecting = false;
  if (success) {
    heartbeatTimer = lastHeartbeat = Time::Real();
    SendHeartbeat();
  }
  OnConnect(success);
}

void ActiveClient::OnHeartbeatAck() {
  lastHeartbeat = Time::Real();
}

void ActiveClient::Close() {
  client.Close();
  Connecting = false;
}

void ActiveClient::Update() {
  client.Process();
  if (!working) return;
  const double now = Time::Real();
  const bool silent = now - lastHeartbeat > timeout;
  if (Connecting) {
    if (!silent) return;
    Close();
    OnConnect(false);
  } else if (client.Connected() && !silent) {
    if (now - heartbeatTimer <= heartbeatInterval) return;
    heartbeatTimer = now;
    return SendHeartbeat();
  } else {
    if (now - lastAttempt_ < pause_) return;
    Close();
    OnConnectionLost();
  }
  // Asked again because a handler above may have called StopWork.
  if (working) Connect();
}
