#pragma once

#include <functional>

// The queue to the main thread, where all of the program's state lives. Any thread hands in an action; it
// runs in the next frame, or after some seconds of the game's time.
class Loom {
 public:
  static void QueueOnMainThread(std::function<void()> action, double delay = 0);
};
