/*
 * Drives the scene: Step runs one frame, and the component and object methods further down keep
 * the lists it walks. SetActive enters a component into `started` and the frame lists its kind
 * asks for, Every fills `delayed`, and Destroy fills `doomed`. Callbacks may change these lists
 * while they are worked off, so they are walked by index, copied or swapped out first, and entries
 * that have gone are nulled or marked and swept later. What was destroyed rests in the graves
 * until Bury, so plain pointers held by a running loop stay valid.
 */
#include "platform/scene/Stage.h"

#include <algorithm>
#include <array>

#include "platform/scene/AllTasks.h"
#include "platform/system/Log.h"
#include "platform/system/MainThread.h"
#include "platform/system/Time.h"

struct Stage::State {
  std::vector<std::unique_ptr<Object>> roots;
  std::vector<std::unique_ptr<Object>> graves;
  std::vector<std::unique_ptr<Component>> componentGraves;
  std::vector<Ref<Object>> doomed;             // to be destroyed when the frame is over
  std::vector<Ref<Component>> started;         // waiting for Started
  std::vector<Component*> frames, lateFrames;  // with gaps where one has gone
  struct Delayed {
    Ref<Component> owner;
    double due, interval;  // an interval below 0: once
    std::string name;
    std::function<void()> action;
    // Grows with each scheduled call, so that calls due at the same moment run in the order in
    // which they were made.
    std::uint64_t number;
    bool over = false;
  };
  std::vector<std::shared_ptr<Delayed>> delayed;
  std::uint64_t delayedCount = 0, changes = 0;
  std::array<std::function<void()>, 3> parts;
  bool quitting = false;

  void Play(Part part) const {
    // A part that was not set is an empty function and is skipped.
    if (const auto& action = parts[static_cast<std::size_t>(part)]) Log::Guard("frame", action);
  }
};

Stage::State& Stage::Get() {
  static State state;
  return state;
}

namespace {
// Calls one of a component's own operations; an exception ends only that.
template <class F>
void Tell(Component& component, const char* what, F&& call) {
  // Gone is a std::logic_error, so using an empty Ref inside a callback is logged here and the
  // frame goes on.
  try {
    call();
  } catch (const std::exception& problem) {
    Log::Error(fmt::format("{} of {} at {}: {}", what, component.kind().name, component.object().path(),
                           problem.what()));
  }
}
}  // namespace

// The order decides when a new component gets its first calls. Switched on by the input part, it
// has Started and Frame in this same frame. Switched on inside another's Frame, it has missed the
// first StartNew: LateFrame passes it over, the second StartNew starts it, and its first Frame
// comes in the next frame.
void Stage::Step(double seconds, double slept) {
  State& state = Get();
  Time::Advance(seconds, slept);
  MainThread::RunPosted();
  state.Play(Part::Input);
  StartNew();
  RunFrames(false);
  RunDelayed();
  Tasks::RunFrame();
  state.Play(Part::Tweens);
  RunFrames(true);
  StartNew();  // what was opened in this frame is ready when it is drawn
  state.Play(Part::Drawing);
  Tasks::RunEndOfFrame();
  // The list is swapped out first, so a Destroy called from these destructions waits for the next
  // frame. An object listed twice is destroyed once, because its second Ref is empty by then.
  for (Ref<Object>& object : std::exchange(state.doomed, {})) {
    if (object) object->DestroyNow();
  }
  Bury();
}

void Stage::StartNew() {
  auto& waiting = Get().started;
  for (std::size_t i = 0; i < waiting.size(); ++i) {  // it may grow meanwhile
    Component* component = waiting[i].get();
    // One switched off before its turn is dropped here, and SetActive lists it again later. One
    // switched off and on again stands here twice, and `started_` stops the second call.
    if (!component || component->started_ || !component->active_) continue;
    component->started_ = true;
    Tell(*component, "Started", [&] { component->Started(); });
  }
  waiting.clear();
}

void Stage::RunFrames(bool late) {
  auto& list = late ? Get().lateFrames : Get().frames;
  // The count is fixed before the loop: components that are switched on meanwhile are appended
  // behind it and wait for the next pass.
  std::size_t count = list.size();
  for (std::size_t i = 0; i < count; ++i) {
    Component* component = list[i];
    if (!component || !component->started_) continue;
    Tell(*component, "Frame", [&] { late ? component->LateFrame() : component->Frame(); });
  }
  std::erase(list, nullptr);
}

void Stage::RunDelayed() {
  auto& all = Get().delayed;
  // The due calls are copied as shared pointers, so an action may schedule others, or empty the
  // list, without disturbing this loop or its own function object. What it schedules runs in the
  // next frame at the earliest, even with a delay of 0.
  std::vector<std::shared_ptr<State::Delayed>> due;
  std::copy_if(all.begin(), all.end(), std::back_inserter(due),
               [](auto& call) { return call->due <= Time::Now(); });
  std::sort(due.begin(), due.end(),
            [](auto& a, auto& b) { return std::pair(a->due, a->number) < std::pair(b->due, b->number); });
  for (auto& call : due) {
    if (call->over || !call->owner) continue;
    // Settled before the action runs: inside a single call IsPending no longer counts it, and the
    // action can cancel its own repetition. With an interval of 1, a call due at 10.5 but reached
    // at 12.8 runs once and is next due at max(11.5, 12.8) = 12.8, thus in the next frame, and
    // after that at 13.8.
    if (call->interval < 0)
      call->over = true;
    else
      call->due = std::max(call->due + call->interval, Time::Now());  // what was missed is not made up for
    Tell(*call->owner, "delayed call", call->action);
  }
  std::erase_if(all, [](auto& call) { return call->over || !call->owner; });
}

void Stage::Bury() {
  // Their destructors may destroy more; that waits for the next frame.
  auto objects = std::exchange(Get().graves, {});
  // Locals are destroyed in reverse order, so removed components go before the objects that they
  // may have belonged to.
  auto components = std::exchange(Get().componentGraves, {});
}

std::vector<Object*> Stage::Roots() {
  std::vector<Object*> roots;
  for (auto& root : Get().roots) roots.push_back(root.get());
  return roots;
}

// For "UIRoot/Camera", `end` is 6: the root must be named "UIRoot", and its Child looks for
// "Camera". The first root of that name decides; others of the same name are not tried.
Object* Stage::Find(std::string_view path) {
  std::size_t end = path.find('/');
  for (auto& root : Get().roots) {
    if (root->name() != path.substr(0, end)) continue;
    return end == path.npos ? root.get() : root->Child(path.substr(end + 1));
  }
  return nullptr;
}

namespace {
template <class F>
void TellAll(const char* what, F&& call) {
  for (Object* root : Stage::Roots()) {
    for (Component* component : root->AllBelow<Component>()) {
      // An earlier callback may have destroyed this one; its memory is still there, but it must
      // not be called any more.
      if (component->alive()) Tell(*component, what, [&] { call(*component); });
    }
  }
}
}  // namespace

void Stage::Pause(bool paused) {
  TellAll("Paused", [&](Component& component) { component.Paused(paused); });
}
void Stage::Focus(bool focused) {
  TellAll("Focused", [&](Component& component) { component.Focused(focused); });
}
void Stage::Quit() {
  // Only the first call tells the components; Clear makes the next one count again.
  if (std::exchange(Get().quitting, true)) return;
  TellAll("Quitting", [&](Component& component) { component.Quitting(); });
}
bool Stage::quitting() {
  return Get().quitting;
}

void Stage::Clear() {
  State& state = Get();
  // Ending a task can create objects, and destroying objects can begin tasks, so both are repeated
  // until a round finds no task left.
  do {
    while (!state.roots.empty()) state.roots.back()->DestroyNow();
  } while (EndAllTasks());  // a task that ends may make objects
  state.doomed.clear();
  state.started.clear();
  state.delayed.clear();
  while (!state.graves.empty() || !state.componentGraves.empty()) Bury();
  state.quitting = false;
  Changed();
}

std::uint64_t Stage::changes() {
  return Get().changes;
}
void Stage::Changed() {
  ++Get().changes;
}
void Stage::SetPart(Part part, std::function<void()> action) {
  Get().parts[static_cast<std::size_t>(part)] = std::move(action);
}

// Component: what concerns the frame loop.

void Component::SetActive(bool active) {
  if (active == active_) return;
  active_ = active;
  Stage::Changed();
  auto& state = Stage::Get();
  auto list = [&](bool wanted, std::vector<Component*>& all) {
    // Switching off leaves a null and doesn't erase, because RunFrames may be walking this very
    // list by index.
    if (!wanted) return;
    if (active)
      all.push_back(this);
    else
      std::replace(all.begin(), all.end(), this, static_cast<Component*>(nullptr));
  };
  list(kind_->frame, state.frames);
  list(kind_->lateFrame, state.lateFrames);
  if (active && !started_) state.started.push_back(this);
  // Told last, when flag and lists are settled, so that the callback may itself call SetActive.
  Tell(*this, active ? "Enabled" : "Disabled", [&] { active ? Enabled() : Disabled(); });
}

void Component::After(double seconds, CallName operation) {
  Every(seconds, -1, operation);
}
void Component::After(double seconds, std::function<void()> action, std::string_view name) {
  Every(seconds, -1, std::move(action), name);
}
void Component::Every(double first, double interval, CallName operation) {
  // Looked up now, so an unknown operation throws at the place that schedules it and not when it
  // is due. Its text becomes the name by which IsPending and Cancel find the call.
  CallTable::Invoke invoke = FindCall(operation);
  if (!invoke)
    throw std::invalid_argument(fmt::format("{} has no operation {}", kind_->name, operation.text()));
  Every(first, interval, [this, invoke] { invoke(*this, {}); }, operation.text());
}
void Component::Every(double first, double interval, std::function<void()> action, std::string_view name) {
  auto& state = Stage::Get();
  state.delayed.push_back(std::make_shared<Stage::State::Delayed>(Stage::State::Delayed{
      this, Time::Now() + first, interval, std::string(name), std::move(action), ++state.delayedCount}));
}
bool Component::IsPending(std::string_view name) const {
  return std::ranges::any_of(Stage::Get().delayed, [&](auto& call) {
    return !call->over && call->owner == this && call->name == name;
  });
}
void Component::Cancel(std::string_view name) {
  for (auto& call : Stage::Get().delayed) {
    // Only marked: RunDelayed may hold a copy of this entry, and it checks the mark before it
    // calls.
    if (call->owner == this && call->name == name) call->over = true;
  }
}
void Component::CancelAll() {
  for (auto& call : Stage::Get().delayed) {
    if (call->owner == this) call->over = true;
  }
}

// Object: what concerns the scene's lists.

void Object::Attach(std::unique_ptr<Object> self, Object* parent) {
  parent_ = parent;
  (parent ? parent->children_ : Stage::Get().roots).push_back(std::move(self));
  Moved();
  UpdateShown();
  // A tree that a layout is still building stays silent here; Awaken tells the parent once it is
  // complete.
  if (parent && !asleep_) parent->ChildrenHaveChanged();
}

// The caller receives the ownership and must keep it, or the object is deleted at once. The parent
// is told last and already finds the child missing. Null if the object is in no list.
std::unique_ptr<Object> Object::Detach() {
  auto& siblings = parent_ ? parent_->children_ : Stage::Get().roots;
  auto at = std::ranges::find(siblings, this, &std::unique_ptr<Object>::get);
  if (at == siblings.end()) return nullptr;
  std::unique_ptr<Object> self = std::move(*at);
  siblings.erase(at);
  Object* parent = std::exchange(parent_, nullptr);
  Stage::Changed();
  if (parent) parent->ChildrenHaveChanged();
  return self;
}

void Object::Destroy() {
  Stage::Get().doomed.push_back(this);
}

void Object::DestroyNow() {
  // A Destroyed callback may ask for the same destruction again; that ends here.
  if (ending_) return;
  // The Destroyed calls come first, while the object is still in the tree and every Ref to it
  // holds. Then it leaves its parent, and only then do the Refs become empty.
  End();
  std::unique_ptr<Object> self = Detach();
  ExpireAll();
  Stage::Get().graves.push_back(std::move(self));
}

void Object::End() {
  ending_ = true;
  for (Component* component : components()) {
    component->SetActive(false);
    Tell(*component, "Destroyed", [&] { component->Destroyed(); });
  }
  for (Object* child : children()) {
    if (!child->ending_) child->End();
  }
}

void Object::ExpireAll() {
  // Add reads this flag, so a component added by one of the last calls is not switched on.
  shownInTree_ = false;
  for (Component* component : components()) {
    component->SetActive(false);  // the last calls of others may have made it, or switched it on again
    component->Expire();
  }
  for (Object* child : children()) child->ExpireAll();
  Expire();
}

void Object::Remove(Component& component) {
  auto at = std::ranges::find(components_, &component, &std::unique_ptr<Component>::get);
  if (at == components_.end() || !component.alive()) return;
  component.SetActive(false);
  Tell(component, "Destroyed", [&] { component.Destroyed(); });
  component.Expire();
  // The calls above may have added or removed components, so the earlier iterator can't be relied
  // on.
  at = std::ranges::find(components_, &component, &std::unique_ptr<Component>::get);
  Stage::Get().componentGraves.push_back(std::move(*at));
  components_.erase(at);
  Stage::Changed();
}

void Object::Awaken() {
  // Only the outermost object that wakes does the work, for its whole tree.
  if (parent_ && parent_->asleep_) return;  // with that
  // Created first for all of them, so that each finds the whole tree at work.
  std::vector<Component*> sleepers;
  auto collect = [&](auto& self, Object& at) -> void {
    at.asleep_ = false;
    for (auto& component : at.components_) {
      if (!component->created_) sleepers.push_back(component.get());
    }
    for (auto& child : at.children_) self(self, *child);
  };
  collect(collect, *this);
  for (Component* component : sleepers) {
    component->created_ = true;
    if (component->alive()) Tell(*component, "SettingChanged", [&] { component->SettingChanged(); });
  }
  for (Component* component : sleepers) {
    if (component->alive()) Tell(*component, "Created", [&] { component->Created(); });
  }
  // A Created call may have destroyed this object; then nothing is switched on.
  if (!alive()) return;
  UpdateShown();
  if (parent_) parent_->ChildrenHaveChanged();
}

Component& Object::AddAsleep(const ComponentKind& kind) {
  if (!kind.make) throw std::invalid_argument(fmt::format("{} cannot be made", kind.name));
  components_.push_back(kind.make());
  Component& component = *components_.back();
  // Set after `make` has returned, so a component's constructor can't reach its object through
  // this field yet.
  component.object_ = this;
  component.kind_ = &kind;
  Stage::Changed();
  return component;
}

Component& Object::Add(const ComponentKind& kind) {
  Component& component = AddAsleep(kind);
  // Created and Enabled then wait for Awaken.
  if (asleep_) return component;
  component.created_ = true;
  Tell(component, "Created", [&] { component.Created(); });
  if (component.alive()) component.SetActive(component.enabled_ && shownInTree_);
  return component;
}

void Object::UpdateShown() {
  if (asleep_) return;
  bool now = shown_ && (!parent_ || parent_->shownInTree_);
  // Unchanged here means unchanged below: if a parent is shown but this object's own flag is off,
  // its children were hidden before and stay so.
  if (now == shownInTree_) return;
  shownInTree_ = now;
  Stage::Changed();
  for (Component* component : components()) {
    // The flag is read anew for each component, since an Enabled call may hide the object halfway.
    if (component->alive()) component->SetActive(component->enabled_ && shownInTree_);
  }
  for (Object* child : children()) {
    if (child->alive()) child->UpdateShown();
  }
}

void Object::ParentHasChanged() {
  for (Component* component : components()) {
    Tell(*component, "ParentChanged", [&] { component->ParentChanged(); });
  }
  for (Object* child : children()) child->ParentHasChanged();
}

void Object::ChildrenHaveChanged() {
  // An object being destroyed is not told that its children leave.
  if (asleep_ || ending_) return;
  for (Component* component : components()) {
    Tell(*component, "ChildrenChanged", [&] { component->ChildrenChanged(); });
  }
}
