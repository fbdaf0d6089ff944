#pragma once

#include <chrono>
#include <functional>

#include "platform/MainThread.h"

// Runs frames until `condition` holds. False when it still does not after a time that no healthy run needs.
inline bool RunUntil(const std::function<bool()>& condition) {
  auto deadline = std::chrono::steady_clock::now() + std::chrono::seconds(20);
  while (!condition()) {
    if (std::chrono::steady_clock::now() > deadline) return false;
    MainThread::WaitForPost(0.05);
    MainThread::RunPosted();
  }
  return true;
}
