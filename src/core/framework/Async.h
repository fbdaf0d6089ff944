#pragma once

#include <memory>
#include <stdexcept>
#include <utility>

#include "platform/scene/Task.h"

namespace ZFramework::Utilities {

// Turns an operation that takes some texts and a callback into a task:
//
//   std::string token = co_await Async::Run<std::string>(&FetchToken, "player", "password");
//
// The operation starts at once. Its callback may be called one time; what the operation throws, the task
// throws.
class Async {
 public:
  template <class T = void, class Target, class... Texts>
  static Task<T> Run(Target target, Texts... texts) {
    co_return co_await Reply<T>([&](auto report) { target(texts..., Once(std::move(report))); });
  }

 private:
  template <class... Result>
  static Callback<Result...> Once(Callback<Result...> report) {
    return {Forever, [report, called = std::make_shared<bool>(false)](Result... result) {
              if (std::exchange(*called, true)) throw std::logic_error("the task has its result already");
              report(std::move(result)...);
            }};
  }
};

}  // namespace ZFramework::Utilities
