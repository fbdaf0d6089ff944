#pragma once

#include <coroutine>
#include <exception>
#include <functional>
#include <memory>
#include <optional>
#include <type_traits>
#include <utility>

#include "platform/scene/Callback.h"
#include "platform/scene/Ref.h"

// Tasks: operations that go on over several frames, written as they are told.
//
//   Task<> GiftBag::Open(int choice) {
//     auto answer = co_await Act(this, "prop.php?do=Open", {{"PropId", id}, {"Index", choice}});
//     if (!answer) co_return;
//     co_await Seconds(0.5);
//     UISystem::Backward(this);
//   }
//
// A task starts when it is called, runs on the main thread alone, and need not be kept. As a member of a
// component (or with a component as its first parameter) it belongs to that component: when the component is
// destroyed, the task ends at its next `co_await`, and whoever waits for it gets the exception Cancelled,
// which ends a task without a word. Any other exception reaches the waiting task, or the log when nobody
// waits. Never write a task as a lambda with captures: they die before it does.

class Cancelled : public std::exception {
 public:
  const char* what() const noexcept override { return "the task's owner has been destroyed"; }
};

class Wait;

// One running coroutine. It deletes itself when it is over.
class TaskFrame {
 public:
  explicit TaskFrame(const Tracked* owner);
  TaskFrame(const TaskFrame&) = delete;
  TaskFrame& operator=(const TaskFrame&) = delete;
  bool cancelled() const { return cancelled_; }

 protected:
  ~TaskFrame();
  std::coroutine_handle<> self_;

 private:
  friend class Tracked;
  friend class Wait;
  void Cancel();  // the owner has gone

  Ref<Tracked> owner_;
  TaskFrame* next_ = nullptr;
  TaskFrame** link_ = nullptr;
  bool running_ = true, cancelled_ = false;
};

// What a suspended task waits for; the kinds below derive from it.
class Wait {
 public:
  Wait() = default;
  Wait(const Wait&) = delete;
  Wait& operator=(const Wait&) = delete;
  virtual ~Wait();

  void Attach(TaskFrame& frame) { frame_ = &frame; }
  bool await_ready();
  void await_suspend(std::coroutine_handle<> self);

 protected:
  virtual bool Ready() { return false; }  // there is nothing to wait for
  virtual void Begin() = 0;               // the task sleeps now; Resume wakes it, once
  void Resume();
  void ResumeSoon();  // when tasks run next, if they are still there then
  void ResumeAtEndOfFrame();

 private:
  friend class Tasks;
  TaskFrame* frame_ = nullptr;
  bool queued_ = false;
};

// Waits that are looked at once a frame.
class FrameWait : public Wait {
 public:
  ~FrameWait() override;
  void await_resume() const {
    if (problem_) std::rethrow_exception(problem_);
  }
  virtual bool Due() = 0;

 protected:
  void Begin() override;

 private:
  friend class Tasks;
  std::exception_ptr problem_;
  std::size_t slot_ = 0;  // counted from 1; 0 is none
};

class NextFrame : public FrameWait {  // also when it is asked for early in a frame
 public:
  NextFrame();
  bool Due() override;

 private:
  int asked_;
};
class EndOfFrame : public Wait {  // everything has been drawn, nothing is destroyed yet
 public:
  void await_resume() {}

 protected:
  void Begin() override { ResumeAtEndOfFrame(); }
};
class Seconds : public FrameWait {  // of the game's time
 public:
  explicit Seconds(double seconds);
  bool Due() override;

 private:
  double until_;
};
class RealSeconds : public FrameWait {
 public:
  explicit RealSeconds(double seconds);
  bool Due() override;

 private:
  double until_;
};
class Until : public FrameWait {
 public:
  explicit Until(std::function<bool()> condition) : condition_(std::move(condition)) {}
  bool Due() override { return condition_(); }

 protected:
  bool Ready() override { return condition_(); }

 private:
  std::function<bool()> condition_;
};

// The result of something that takes time, shared by who brings it about and who waits for it.
class OutcomeBase {
 public:
  enum class State { Running, Done, Failed, Cancelled };

  ~OutcomeBase();
  State state() const { return state_; }
  void Fail(std::exception_ptr why);
  void End(State how);  // a failure that was reported stays one
  void Check();         // throws what went wrong
  std::function<void()> whenOver;

 private:
  State state_ = State::Running;
  std::exception_ptr problem_;
};
template <class T>
struct Outcome : OutcomeBase {
  std::optional<T> value;
  T Take() {
    Check();
    return std::move(*value);
  }
};
template <>
struct Outcome<void> : OutcomeBase {
  void Take() { Check(); }
};

template <class T>
class OutcomeWait : public Wait {
 public:
  explicit OutcomeWait(std::shared_ptr<Outcome<T>> outcome) : outcome_(std::move(outcome)) {}
  OutcomeWait(TaskFrame& frame, std::shared_ptr<Outcome<T>> outcome) : outcome_(std::move(outcome)) {
    Attach(frame);
  }
  ~OutcomeWait() override {
    if (waiting_) outcome_->whenOver = nullptr;
  }
  T await_resume() { return outcome_->Take(); }

 protected:
  bool Ready() override { return outcome_->state() != OutcomeBase::State::Running; }
  void Begin() override {
    waiting_ = true;
    outcome_->whenOver = [this] {
      waiting_ = false;
      // Somebody's end must not run other people's code in its middle.
      outcome_->state() == OutcomeBase::State::Cancelled ? ResumeSoon() : Resume();
    };
  }

 private:
  std::shared_ptr<Outcome<T>> outcome_;
  bool waiting_ = false;
};

namespace task {

template <class T>
struct Result {
  std::shared_ptr<Outcome<T>> outcome = std::make_shared<Outcome<T>>();
  template <class U>
  void return_value(U&& value) {
    outcome->value.emplace(std::forward<U>(value));
  }
};
template <>
struct Result<void> {
  std::shared_ptr<Outcome<void>> outcome = std::make_shared<Outcome<void>>();
  void return_void() {}
};

inline const Tracked* OwnerIn() {
  return nullptr;
}
template <class First, class... Rest>
const Tracked* OwnerIn(const First& first, const Rest&...) {
  if constexpr (std::is_base_of_v<Tracked, First>) {
    return &first;
  } else {
    return nullptr;
  }
}

}  // namespace task

template <class T = void>
class Task {
 public:
  struct promise_type : TaskFrame, task::Result<T> {
    template <class... Args>
    promise_type(Args&... args) : TaskFrame(task::OwnerIn(args...)) {
      self_ = std::coroutine_handle<promise_type>::from_promise(*this);
    }
    Task get_return_object() { return Task(this->outcome); }
    std::suspend_never initial_suspend() noexcept { return {}; }
    void unhandled_exception() { this->outcome->Fail(std::current_exception()); }
    // The frame goes away first, then whoever waited goes on.
    struct Last {
      bool await_ready() noexcept { return false; }
      void await_suspend(std::coroutine_handle<promise_type> self) noexcept {
        auto outcome = std::move(self.promise().outcome);
        self.destroy();
        outcome->End(OutcomeBase::State::Done);
      }
      void await_resume() noexcept {}
    };
    Last final_suspend() noexcept { return {}; }
    ~promise_type() {
      if (this->outcome) this->outcome->End(OutcomeBase::State::Cancelled);
    }

    template <class W>
      requires std::is_base_of_v<Wait, std::remove_reference_t<W>>
    W&& await_transform(W&& wait) {
      wait.Attach(*this);
      return std::forward<W>(wait);
    }
    // Another task, or whatever else ends some day.
    template <class U>
      requires requires(const U& other) { other.outcome(); }
    auto await_transform(const U& other) {
      return OutcomeWait(*this, other.outcome());
    }
  };

  Task() = default;
  bool running() const { return outcome_ && outcome_->state() == OutcomeBase::State::Running; }
  bool done() const { return outcome_ && outcome_->state() == OutcomeBase::State::Done; }

  // For callers that are no tasks themselves: the result, once done() is true.
  T result() const { return outcome_->Take(); }
  const std::shared_ptr<Outcome<T>>& outcome() const { return outcome_; }

 private:
  explicit Task(std::shared_ptr<Outcome<T>> outcome) : outcome_(std::move(outcome)) {}
  std::shared_ptr<Outcome<T>> outcome_;
};

// Waits for something that reports through a callback:
//
//   int result = co_await Reply<int>([&](Callback<int> report) { box->SetCallback(report); });
//
// When the callback is thrown away without having been called, the task ends as if its owner had gone.
template <class T = void, class Start>
OutcomeWait<T> Reply(Start&& start) {
  struct Reporter {
    std::shared_ptr<Outcome<T>> outcome = std::make_shared<Outcome<T>>();
    ~Reporter() { outcome->End(OutcomeBase::State::Cancelled); }
  };
  auto reporter = std::make_shared<Reporter>();
  auto outcome = reporter->outcome;
  if constexpr (std::is_void_v<T>) {
    start(Callback<>(Forever, [reporter] { reporter->outcome->End(OutcomeBase::State::Done); }));
  } else {
    start(Callback<T>(Forever, [reporter](T value) {
      if (reporter->outcome->state() != OutcomeBase::State::Running) return;
      reporter->outcome->value.emplace(std::move(value));
      reporter->outcome->End(OutcomeBase::State::Done);
    }));
  }
  return OutcomeWait<T>(std::move(outcome));
}

// What the frame loop runs.
class Tasks {
 public:
  static void RunFrame();
  static void RunEndOfFrame();
};
