/*
 * Runs tasks in step with the frame loop and ends them when their owner expires. A task that
 * suspends leaves its wait in one of the lists of All(): RunFrame resumes those in `soon` and
 * polls those in `frame` with Due, and RunEndOfFrame resumes the rest. Each owned task is also
 * linked into its owner's Life, where Expire finds and cancels it. A wait that is destroyed nulls
 * its own entry, so the loops can go on past it.
 */
#include "platform/scene/Task.h"

#include <algorithm>
#include <unordered_map>
#include <vector>

#include "platform/scene/AllTasks.h"
#include "platform/system/Log.h"
#include "platform/system/Time.h"

namespace {
struct Lists {
  std::vector<FrameWait*> frame;  // with gaps where a wait has gone
  std::vector<Wait*> soon, endOfFrame;
  std::unordered_map<TaskFrame*, std::function<void()>> ends;  // of every task
};
Lists& All() {
  static Lists* lists = new Lists;  // tasks of static objects may end after the program's last line
  return *lists;
}
}  // namespace

TaskFrame::TaskFrame(const Tracked* owner) : owner_(const_cast<Tracked*>(owner)) {
  All().ends.emplace(this, [this] { Cancel(); });
  if (!owner) return;
  // An owner was given but has already expired: the task begins cancelled and is destroyed at the
  // first wait it reaches.
  if (!owner_) {
    cancelled_ = true;
    return;
  }
  TaskFrame*& first = owner_->life()->tasks;
  next_ = first;
  // Points to whichever pointer leads to this task, the list's head or the `next_` of the one
  // before, so unlinking needs no search.
  link_ = &first;
  if (next_) next_->link_ = &next_;
  first = this;
}

TaskFrame::~TaskFrame() {
  All().ends.erase(this);
  if (!link_) return;
  *link_ = next_;
  if (next_) next_->link_ = link_;
}

void TaskFrame::Cancel() {
  if (link_) {
    *link_ = next_;
    if (next_) next_->link_ = link_;
  }
  link_ = nullptr;
  cancelled_ = true;
  // A running coroutine can't be destroyed from within; it is only marked, and its next wait
  // destroys it.
  if (!running_) self_.destroy();
}

bool Wait::await_ready() {
  return !frame_->cancelled_ && Ready();
}

void Wait::await_suspend(std::coroutine_handle<> self) {
  if (frame_->cancelled_) return self.destroy();  // and this with it
  frame_->running_ = false;
  Begin();
}

void Wait::Resume() {
  frame_->running_ = true;
  frame_->self_.resume();
}

void Wait::ResumeSoon() {
  queued_ = true;
  All().soon.push_back(this);
}

void Wait::ResumeAtEndOfFrame() {
  queued_ = true;
  All().endOfFrame.push_back(this);
}

Wait::~Wait() {
  if (!queued_) return;
  std::replace(All().soon.begin(), All().soon.end(), this, static_cast<Wait*>(nullptr));
  std::replace(All().endOfFrame.begin(), All().endOfFrame.end(), this, static_cast<Wait*>(nullptr));
}

void FrameWait::Begin() {
  All().frame.push_back(this);
  // The place plus one, so that 0 means not listed: the third wait has 3 and clears entry 2.
  slot_ = All().frame.size();
}

FrameWait::~FrameWait() {
  if (slot_) All().frame[slot_ - 1] = nullptr;
}

// Asked in frame 7, it is due in frame 8, even if it is still polled in frame 7.
NextFrame::NextFrame() : asked_(Time::Frame()) {}
bool NextFrame::Due() {
  return Time::Frame() > asked_;
}
Seconds::Seconds(double seconds) : until_(Time::Now() + seconds) {}
bool Seconds::Due() {
  return Time::Now() >= until_;
}
RealSeconds::RealSeconds(double seconds) : until_(Time::Real() + seconds) {}
bool RealSeconds::Due() {
  return Time::Real() >= until_;
}

void OutcomeBase::End(State how) {
  if (state_ == State::Running) state_ = how;
  // Taken out before the call, so it runs once and may replace or destroy this object.
  if (auto then = std::exchange(whenOver, nullptr)) then();
}

void OutcomeBase::Fail(std::exception_ptr why) {
  try {
    std::rethrow_exception(why);
  } catch (const Cancelled&) {
    state_ = State::Cancelled;
  } catch (...) {
    state_ = State::Failed;
    problem_ = std::move(why);
  }
}

void OutcomeBase::Check() {
  if (state_ == State::Cancelled) throw Cancelled();
  if (state_ == State::Running) throw std::logic_error("asked for the result of a task that still runs");
  // Handed over once; a problem that nobody has asked for is logged by the destructor.
  if (problem_) std::rethrow_exception(std::exchange(problem_, nullptr));
}

OutcomeBase::~OutcomeBase() {
  if (problem_) Log::Guard("task", [this] { std::rethrow_exception(problem_); });
}

namespace {
// Resumes what stands in the list now; what is added meanwhile waits for the next time. A task that ends may
// take other entries with it, which then read as null.
void ResumeAll(std::vector<Wait*>& list, const std::function<void(Wait&)>& resume) {
  std::size_t count = list.size();
  for (std::size_t i = 0; i < count; ++i) {
    if (Wait* wait = std::exchange(list[i], nullptr)) resume(*wait);
  }
  // Only the entries walked are removed: with 3 at the start and 2 added meanwhile, those 2 move
  // to the front.
  list.erase(list.begin(), list.begin() + static_cast<std::ptrdiff_t>(count));
}
}  // namespace

void Tasks::RunFrame() {
  auto resume = [](Wait& wait) {
    wait.queued_ = false;
    wait.Resume();
  };
  ResumeAll(All().soon, resume);

  auto& waits = All().frame;
  std::size_t count = waits.size();
  for (std::size_t i = 0; i < count; ++i) {
    FrameWait* wait = waits[i];
    if (!wait) continue;
    try {
      if (!wait->Due()) continue;
    } catch (...) {
      // A condition that throws counts as due: the task is resumed with the exception kept in its
      // wait.
      wait->problem_ = std::current_exception();
    }
    if (waits[i] != wait) continue;  // its condition has ended the task
    waits[i] = nullptr;
    wait->slot_ = 0;
    wait->Resume();
  }
  std::erase(waits, nullptr);
  // Closing the gaps has moved the waits, and their destructors need the new places.
  for (std::size_t i = 0; i < waits.size(); ++i) waits[i]->slot_ = i + 1;
}

void Tasks::RunEndOfFrame() {
  ResumeAll(All().endOfFrame, [](Wait& wait) {
    wait.queued_ = false;
    wait.Resume();
  });
}

// Each entry is taken out before its function runs, so the loop also gets past a running task,
// which Cancel only marks.
bool EndAllTasks() {
  const bool any = !All().ends.empty();
  // The end of one may end others, or begin some.
  while (!All().ends.empty()) All().ends.extract(All().ends.begin()).mapped()();
  return any;
}
