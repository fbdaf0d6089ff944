#pragma once

#include <memory>
#include <utility>

#include "platform/scene/Ref.h"

// Something that the server has told of the player, or not yet. It is null before; using it then throws Gone,
// which ends only the call that did so. A newer answer replaces it whole: who keeps a copy keeps what was
// known then.
template <class T>
class Known {
 public:
  Known() = default;
  Known(std::nullptr_t) {}
  Known(std::shared_ptr<T> what) : what_(std::move(what)) {}

  explicit operator bool() const { return what_ != nullptr; }
  T* get() const { return what_.get(); }
  T& operator*() const { return *operator->(); }
  T* operator->() const {
    if (!what_) throw Gone("the server has not told this of the player yet");
    return what_.get();
  }
  friend bool operator==(const Known&, const Known&) = default;

 private:
  std::shared_ptr<T> what_;
};
