#pragma once

#include <functional>
#include <future>

// Work on a thread of its own, for the main thread. Its end is waited for when it is destroyed.
//
//   const Background reading([&] { cards = Json::TryParse(text); });
//   do co_await NextFrame(); while (!reading.done());
class Background {
 public:
  explicit Background(std::function<void()> work);
  Background(const Background&) = delete;
  ~Background();

  bool done() const;
  static void WaitForAll();  // tests, in which work takes no time

 private:
  std::future<void> end_;
};
