#include "platform/system/Ahead.h"

#include <SDL.h>

#include <condition_variable>
#include <mutex>
#include <thread>

namespace Ahead {
namespace {

class Worker {
 public:
  void Add(std::function<void()> work) {
    const std::scoped_lock hold(lock_);
    waiting_.push_back(std::move(work));
    added_.notify_one();
  }

 private:
  void Run(const std::stop_token& stop) {
    std::unique_lock hold(lock_);
    while (added_.wait(hold, stop, [&] { return !waiting_.empty(); }) && !stop.stop_requested()) {
      const auto work = std::move(waiting_.front());
      waiting_.pop_front();
      hold.unlock();
      try {
        work();
      } catch (const std::exception&) {  // who needs it will meet the same problem, and tell of it
      }
      hold.lock();
    }
    SDL_TLSCleanup();  // the library keeps its last error for each thread, and frees it only for its own
  }

  std::mutex lock_;
  std::condition_variable_any added_;
  std::deque<std::function<void()>> waiting_;
  std::jthread thread_{[this](const std::stop_token& stop) { Run(stop); }};
};

}  // namespace

void Do(std::function<void()> work) {
  static Worker worker;
  worker.Add(std::move(work));
}

}  // namespace Ahead
