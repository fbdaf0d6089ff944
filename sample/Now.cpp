/*
 * Tells the time, or the held time if there is one.
 */
#include "sample/Now.h"

#include <atomic>

namespace sample {

static std::atomic<std::time_t> held = 0;

std::time_t Now() {
  // Read once, so that letting go in between cannot return 0.
  const std::time_t now = held;
  return now ? now : std::time(nullptr);
}

void HoldNow(std::time_t now) {
  held = now;
}

}  // namespace sample
