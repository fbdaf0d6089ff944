/*
 * Keeps the tree of objects: who stands in whom, where each one is, and which components answer an
 * operation. A change of place runs down through Moved, which only marks the world transforms as
 * stale; world() works them out again, from the ancestors down, when somebody asks. Calls gather
 * their receivers from the object, from below or from above, and only then run them one after the
 * other.
 */
#include "platform/scene/Object.h"

#include <algorithm>

#include "platform/scene/Stage.h"
#include "platform/system/Log.h"

Object& Object::Create(std::string name, Object* parent) {
  std::unique_ptr<Object> self(new Object);
  Object& object = *self;
  object.name_ = std::move(name);
  // In a tree that is still being built the new object sleeps like its parent; without a parent it
  // is awake from the start.
  object.asleep_ = parent && parent->asleep_;
  object.Attach(std::move(self), parent);
  return object;
}

Object::~Object() = default;

std::string Object::path() const {
  return parent_ ? parent_->path() + "/" + name_ : name_;
}

void Object::SetParent(Object* parent) {
  if (parent == parent_ || !alive()) return;
  // IsInside counts the object itself, so it cannot become its own parent either. A circle would
  // own itself and be cut off from the rest of the tree.
  if (parent && parent->IsInside(*this)) throw std::invalid_argument(path() + " cannot be put inside itself");
  Attach(Detach(), parent);
  ParentHasChanged();
}

void Object::MoveTo(Object* parent) {
  // Place and size must be taken before SetParent, after which world() speaks of the new parent.
  Vec3 place = world().origin();
  // The scale that keeps its size; turned ancestors of uneven scale have no such thing.
  auto size = [](const Transform& t) {
    return Vec3(t.axis(0).length(), t.axis(1).length(), t.axis(2).length());
  };
  Vec3 before = size(world());
  SetParent(parent);
  Vec3 above = parent ? size(parent->world()) : Vec3(1, 1, 1);
  // An object of size 100 under a parent of world scale 2 gets a scale of 50. Under a parent
  // flattened to 0 no scale would do, and 0 avoids the division.
  auto ratio = [](float a, float b) { return b == 0 ? 0 : a / b; };
  SetScale({ratio(before.x, above.x), ratio(before.y, above.y), ratio(before.z, above.z)});
  SetPosition(parent ? parent->FromWorld(place) : place);
}

// A list of its own, so the caller can go through it while children come and go.
std::vector<Object*> Object::children() const {
  std::vector<Object*> out;
  out.reserve(children_.size());
  for (auto& child : children_) out.push_back(child.get());
  return out;
}

std::vector<Component*> Object::components() const {
  std::vector<Component*> out;
  out.reserve(components_.size());
  for (auto& component : components_) out.push_back(component.get());
  return out;
}

std::size_t Object::index() const {
  if (!parent_) return 0;
  auto& siblings = parent_->children_;
  return static_cast<std::size_t>(std::ranges::find(siblings, this, &std::unique_ptr<Object>::get) -
                                  siblings.begin());
}

void Object::SetIndex(std::size_t index) {
  if (!parent_) return;
  auto& siblings = parent_->children_;
  auto from = siblings.begin() + static_cast<std::ptrdiff_t>(this->index());
  auto to = siblings.begin() + static_cast<std::ptrdiff_t>(std::min(index, siblings.size() - 1));
  // Moves one object and keeps the order of the others: in a b c d, moving a to 3 gives b c d a,
  // and moving d to 0 gives d a b c. An index past the end means the last place.
  if (from < to)
    std::rotate(from, from + 1, to + 1);
  else
    std::rotate(to, from, from + 1);
  Stage::Changed();
  parent_->ChildrenHaveChanged();
}

Object* Object::Child(std::string_view path) const {
  std::size_t end = path.find('/');
  for (auto& child : children_) {
    if (child->name_ != path.substr(0, end)) continue;
    // The first child of that name decides. For "a/b", if the first a has no b, the answer is null
    // even if a second a has one.
    return end == path.npos ? child.get() : child->Child(path.substr(end + 1));
  }
  return nullptr;
}

// Goes through one child's whole branch before the next child, so a deep match in the first branch
// comes before a direct child further on.
Object* Object::Descendant(std::string_view name) const {
  for (auto& child : children_) {
    if (child->name_ == name) return child.get();
    if (Object* found = child->Descendant(name)) return found;
  }
  return nullptr;
}

bool Object::IsInside(const Object& other) const {
  for (const Object* at = this; at; at = at->parent_) {
    if (at == &other) return true;
  }
  return false;
}

void Object::Show(bool shown) {
  if (shown_ == shown) return;
  shown_ = shown;
  UpdateShown();
}

void Object::DestroyChildren() {
  for (Object* child : children()) child->DestroyNow();
}

// An object's transform is fresh only if all those above it are, because world() refreshes the
// parent first. So below a stale one there is nothing left to mark, and many moves in a row cost
// one walk. The Stage is told before that, as the picture changes in either case.
void Object::Moved() {
  if (shownInTree_) Stage::Changed();
  if (!worldFresh_) return;  // nor is anything below
  worldFresh_ = false;
  for (auto& child : children_) child->Moved();
}

void Object::SetPosition(Vec3 position) {
  if (position_ == position) return;
  position_ = position;
  Moved();
}
void Object::SetRotation(Vec3 degrees) {
  if (rotation_ == degrees) return;
  rotation_ = degrees;
  Moved();
}
void Object::SetScale(Vec3 scale) {
  if (scale_ == scale) return;
  scale_ = scale;
  Moved();
}

const Transform& Object::world() const {
  if (!worldFresh_) {
    Transform own(position_, rotation_, scale_);
    // The object's own transform applies first, then the parent's: 10 inside a parent at 100 with
    // scale 2 lies at 120.
    world_ = parent_ ? parent_->world() * own : own;
    worldFresh_ = true;
  }
  return world_;
}

namespace {
// Calls the operation on each of these that has it. They were chosen before the first one ran: what a
// receiver opens is not called, and what it destroys is passed over.
bool CallEach(std::span<Component* const> receivers, CallName operation, const Arg& arg) {
  bool answered = false;
  for (Component* receiver : receivers) {
    CallTable::Invoke invoke = receiver->alive() ? receiver->FindCall(operation) : nullptr;
    if (!invoke) continue;
    // An operation that throws was still answered; the error is logged and the remaining receivers
    // get their call.
    answered = true;
    try {
      invoke(*receiver, arg);
    } catch (const std::exception& problem) {
      Log::Error(fmt::format("{}.{} at {}: {}", receiver->kind().name, operation.text(),
                             receiver->object().path(), problem.what()));
    }
  }
  return answered;
}

bool Answered(bool answered, const Object& object, CallName operation, Object::Receiver receiver) {
  // Silence is an error only for callers that need a receiver; the answer is passed on unchanged.
  if (!answered && receiver == Object::Receiver::Needed) {
    Log::Error(fmt::format("nobody at {} has an operation {}", object.path(), operation.text()));
  }
  return answered;
}
}  // namespace

bool Object::Call(CallName operation, const Arg& arg, Receiver receiver) {
  std::vector<Component*> receivers;
  Collect(operation, receivers);
  return Answered(CallEach(receivers, operation, arg), *this, operation, receiver);
}

bool Object::CallBelow(CallName operation, const Arg& arg, Receiver receiver) {
  std::vector<Component*> receivers;
  // The object comes first, then each child with its whole branch. All are gathered before any
  // runs, so operations may change the tree without upsetting this walk.
  auto collect = [&](auto& self, const Object& at) -> void {
    at.Collect(operation, receivers);
    for (auto& child : at.children_) self(self, *child);
  };
  collect(collect, *this);
  return Answered(CallEach(receivers, operation, arg), *this, operation, receiver);
}

bool Object::CallAbove(CallName operation, const Arg& arg, Receiver receiver) {
  std::vector<Component*> receivers;
  // From the object itself up to the root, so the nearest are called first; one that answers does
  // not stop those above.
  for (const Object* at = this; at; at = at->parent_) at->Collect(operation, receivers);
  return Answered(CallEach(receivers, operation, arg), *this, operation, receiver);
}

// Adds to the end of the list, so callers can gather from many objects and keep the order in which
// they visited them.
void Object::Collect(CallName operation, std::vector<Component*>& out) const {
  for (auto& component : components_) {
    if (component->FindCall(operation)) out.push_back(component.get());
  }
}
