/*
 * Gathers actions from any thread in one vector under a lock, and RunPosted takes them all out
 * with a single swap. The first `inFront` of them came by Post, the rest by PostBehind.
 */
#include "platform/system/MainThread.h"

#include <chrono>
#include <condition_variable>
#include <mutex>
#include <utility>
#include <vector>

#include "platform/system/Log.h"

namespace MainThread {
namespace {
struct Queue {
  std::mutex lock;
  std::condition_variable posted;
  std::vector<std::function<void()>> actions;
  std::ptrdiff_t inFront = 0;  // how many of them Post has brought
};
Queue& TheQueue() {
  static Queue* queue = new Queue;  // never destroyed: threads may still post while the program ends
  return *queue;
}
}  // namespace

void Post(std::function<void()> action) {
  Queue& queue = TheQueue();
  {
    std::scoped_lock hold(queue.lock);
    // With A and B from Post and X from PostBehind, `inFront` is 2: C goes in at index 2, which
    // gives A, B, C, X, and `inFront` becomes 3.
    queue.actions.insert(queue.actions.begin() + queue.inFront++, std::move(action));
  }
  queue.posted.notify_one();
}

void PostBehind(std::function<void()> action) {
  Queue& queue = TheQueue();
  {
    std::scoped_lock hold(queue.lock);
    queue.actions.push_back(std::move(action));
  }
  queue.posted.notify_one();
}

void RunPosted() {
  std::vector<std::function<void()>> batch;
  {
    std::scoped_lock hold(TheQueue().lock);
    batch.swap(TheQueue().actions);
    // Goes back together with the swap, or the next Post would insert beyond the end of the empty
    // vector. The actions then run without the lock, so they can post themselves.
    TheQueue().inFront = 0;
  }
  for (auto& action : batch) Log::Guard("posted action", action);
}

bool WaitForPost(double seconds) {
  Queue& queue = TheQueue();
  std::unique_lock hold(queue.lock);
  return queue.posted.wait_for(hold, std::chrono::duration<double>(seconds),
                               [&] { return !queue.actions.empty(); });
}

}  // namespace MainThread
