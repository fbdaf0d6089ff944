#pragma once

#include <condition_variable>
#include <mutex>
#include <queue>
#include <utility>

namespace ZFramework::Utilities {

// Hands things from thread to thread, first in, first out. Whoever takes one waits until there is one.
template <class T>
class Channel {
 public:
  void Push(T obj) {
    {
      std::scoped_lock hold(lock_);
      queue_.push(std::move(obj));
    }
    pushed_.notify_one();
  }

  T Pop() {
    std::unique_lock hold(lock_);
    pushed_.wait(hold, [this] { return !queue_.empty(); });
    T obj = std::move(queue_.front());
    queue_.pop();
    return obj;
  }

 private:
  std::mutex lock_;
  std::condition_variable pushed_;
  std::queue<T> queue_;
};

}  // namespace ZFramework::Utilities
