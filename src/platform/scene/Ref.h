#pragma once

#include <stdexcept>
#include <string>
#include <type_traits>
#include <utility>

class TaskFrame;

// Thrown when something that was destroyed, or never bound, is used. It ends the call that did so.
class Gone : public std::logic_error {
 public:
  using std::logic_error::logic_error;
};

// Whatever can be pointed to by a Ref and can own callbacks, delayed calls and tasks: all of them end with
// it. Main thread only.
class Tracked {
 public:
  Tracked() = default;
  Tracked(const Tracked&) = delete;
  Tracked& operator=(const Tracked&) = delete;
  virtual ~Tracked() { Expire(); }

  bool alive() const { return !expired_; }

 protected:
  // From now on every Ref to this is empty, and its tasks are ended. Happens at the latest when it is
  // deleted.
  void Expire();

 private:
  friend class RefBase;
  friend class TaskFrame;
  struct Life {
    bool alive = true;
    unsigned refs = 0;
    TaskFrame* tasks = nullptr;
  };
  Life* life() const;

  mutable Life* life_ = nullptr;
  bool expired_ = false;
};

class RefBase {
 protected:
  RefBase() = default;
  explicit RefBase(const Tracked* target) : life_(target && target->alive() ? target->life() : nullptr) {
    Hold();
  }
  RefBase(const RefBase& other) : life_(other.life_) { Hold(); }
  RefBase(RefBase&& other) noexcept : life_(std::exchange(other.life_, nullptr)) {}
  RefBase& operator=(const RefBase& other) {
    if (life_ != other.life_) {
      Drop();
      life_ = other.life_;
      Hold();
    }
    return *this;
  }
  RefBase& operator=(RefBase&& other) noexcept {
    std::swap(life_, other.life_);
    return *this;
  }
  ~RefBase() { Drop(); }
  bool held() const { return life_ && life_->alive; }
  Tracked::Life* life() const { return life_; }

 private:
  void Hold() {
    if (life_) ++life_->refs;
  }
  void Drop() {
    if (life_ && --life_->refs == 0) delete life_;
  }
  Tracked::Life* life_ = nullptr;
};

// Points to a tracked object and knows when it was destroyed. It never dangles: `get()` is then null, and
// using it throws Gone.
template <class T>
class Ref : public RefBase {
 public:
  Ref() = default;
  Ref(std::nullptr_t) {}
  Ref(T* target) : RefBase(target), target_(target) {}
  template <class U>
    requires(std::is_convertible_v<U*, T*> && !std::is_same_v<U, T>)
  Ref(const Ref<U>& other) : Ref(other.get()) {}

  T* get() const { return held() ? target_ : nullptr; }
  explicit operator bool() const { return held(); }
  template <class U>
    requires std::is_convertible_v<T*, U*>
  operator U*() const {
    return get();
  }
  T& operator*() const { return *operator->(); }
  T* operator->() const {
    if (!held()) throw Gone("used a reference to something that has been destroyed");
    return target_;
  }
  friend bool operator==(const Ref& a, const Ref& b) { return a.get() == b.get(); }
  template <class U>
  friend bool operator==(const Ref& a, U* b) {
    return a.get() == b;
  }
  friend bool operator==(const Ref& a, std::nullptr_t) { return !a.held(); }

 private:
  T* target_ = nullptr;
};

// With this the standard algorithms find a pointer among references: std::ranges::find(m_tabs, &tab).
template <class T, class U>
struct std::common_type<Ref<T>, U*> : std::common_type<T*, U*> {};
template <class T, class U>
struct std::common_type<U*, Ref<T>> : std::common_type<U*, T*> {};
