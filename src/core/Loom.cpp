#include "core/Loom.h"

#include "core/GameClient.h"
#include "platform/system/MainThread.h"

void Loom::QueueOnMainThread(std::function<void()> action, double delay) {
  if (delay != 0) {
    // The game's clock is the main thread's, too, so the delay counts from there.
    action = [action = std::move(action), delay] { GameClient::NextTick({Forever, action}, delay); };
  }
  MainThread::Post(std::move(action));
}
