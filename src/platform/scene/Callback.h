#pragma once

#include <functional>
#include <memory>
#include <type_traits>
#include <utility>

#include "platform/scene/Ref.h"
#include "platform/system/Log.h"

// Says that a callback needs no owner, because nothing it uses can go away.
struct ForeverTag {};
inline constexpr ForeverTag Forever;

// What to do when something has happened: a function that ends with its owner.
//
//   box->SetCallback({this, &GiftBag::OnAgree});
//   box->SetCallback({this, [=, this](int result) { if (result == 1) Buy(id); }});
//
// When the owner has gone, calling it does nothing. A function that holds nothing needs no owner; any other
// says so: `{Forever, [list] { ... }}`. An empty callback may be called, too.
template <class... Args>
class Callback {
 public:
  Callback() = default;
  Callback(std::nullptr_t) {}
  template <class Owner, class F>
    requires std::is_base_of_v<Tracked, Owner>
  Callback(Owner* owner, F&& action) : owner_(owner), owned_(true) {
    if constexpr (std::is_member_function_pointer_v<std::decay_t<F>>) {
      action_ = [owner, action](Args... args) {
        if constexpr (std::is_invocable_v<F, Owner*, Args...>) {
          std::invoke(action, owner, std::forward<Args>(args)...);
        } else {
          std::invoke(action, owner);
        }
      };
    } else {
      action_ = std::forward<F>(action);
    }
  }
  template <class F>
  Callback(ForeverTag, F&& action) : action_(std::forward<F>(action)) {}
  template <class F>
    requires(std::is_empty_v<std::decay_t<F>> && std::is_invocable_v<F, Args...>)
  Callback(F&& action) : action_(std::forward<F>(action)) {}

  void operator()(Args... args) const {
    if (*this) action_(std::forward<Args>(args)...);
  }
  explicit operator bool() const { return action_ && (!owned_ || owner_); }  // calling it would do something

 private:
  Ref<Tracked> owner_;
  bool owned_ = false;
  std::function<void(Args...)> action_;
};

// A report that is made exactly once: with the result, or with the one for "nobody ever did" when it is
// dropped.
template <class T>
class Completion {
 public:
  Completion() = default;
  Completion(Callback<T> report, T whenDropped)
      : report_(std::move(report)), dropped_(std::move(whenDropped)) {}
  Completion(Completion&& other) noexcept
      : report_(std::exchange(other.report_, nullptr)), dropped_(std::move(other.dropped_)) {}
  Completion& operator=(Completion&& other) noexcept {
    if (this != &other) {
      Drop();
      report_ = std::exchange(other.report_, nullptr);
      dropped_ = std::move(other.dropped_);
    }
    return *this;
  }
  ~Completion() { Drop(); }

  void operator()(T result) { std::exchange(report_, nullptr)(std::move(result)); }

 private:
  void Drop() {
    if (report_) Log::Guard("dropped report", [this] { (*this)(std::move(dropped_)); });
  }
  Callback<T> report_;
  T dropped_{};
};
