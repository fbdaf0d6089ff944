#include "platform/system/Ahead.h"

#include <SDL.h>
#include <malloc.h>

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

void WarmMemory(int megabytes) {
  constexpr int kMegabyte = 1 << 20, kPage = 4096;
  mallopt(M_ARENA_MAX, 1);
  mallopt(M_MMAP_THRESHOLD, 32 * kMegabyte);
  mallopt(M_TRIM_THRESHOLD, megabytes * kMegabyte);
  // All are taken before the first is given back, or it would be the same one each time.
  auto pieces = std::make_shared<std::vector<std::unique_ptr<char[]>>>(megabytes);
  for (auto& piece : *pieces) piece = std::make_unique_for_overwrite<char[]>(kMegabyte);
  Do([pieces] {
    for (auto& piece : *pieces) {
      volatile char* bytes = piece.get();
      for (int at = 0; at < kMegabyte; at += kPage) bytes[at] = 0;
      piece = nullptr;
    }
  });
}

}  // namespace Ahead
