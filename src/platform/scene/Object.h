#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "platform/drawing/Geometry.h"
#include "platform/scene/Component.h"

class Layout;

// An object of the scene: a place in the tree, with a name, and the components that make it something.
//
// Destroying it is safe at any time, also from inside its own click: it leaves its parent at once and every
// Ref to it, its children and components becomes empty, while the memory stays until the frame is over.
class Object final : public Tracked {
 public:
  static Object& Create(std::string name, Object* parent = nullptr);  // without a parent: a root of the scene
  ~Object() override;

  const std::string& name() const { return name_; }
  void SetName(std::string name) { name_ = std::move(name); }
  std::string path() const;  // "UIRoot/Camera/PlayerInfo", for logs
  std::string tag;
  std::string renderLayer = "Default";

  // The tree. Hidden children count everywhere unless a name says otherwise.
  Object* parent() const { return parent_; }
  void SetParent(Object* parent);         // keeps the local position, rotation and scale
  void MoveTo(Object* parent);            // keeps its place on the screen
  std::vector<Object*> children() const;  // a copy: whatever happens to them, the loop over it is sound
  std::size_t childCount() const { return children_.size(); }
  std::size_t index() const;  // among its parent's children
  void SetIndex(std::size_t index);
  Object* Child(std::string_view path) const;       // a direct child, or further down: "Left/Button"
  Object* Descendant(std::string_view name) const;  // the first of that name anywhere below
  bool IsInside(const Object& other) const;         // below it, or the same

  bool shown() const { return shown_; }  // its own flag
  bool shownInTree() const { return shownInTree_; }
  void Show(bool shown = true);
  void Hide() { Show(false); }
  void Destroy();  // at the end of this frame
  void DestroyNow();
  void DestroyChildren();

  // Its place in its parent's space. x grows to the right, y upward, and a smaller z lies in front.
  Vec3 position() const { return position_; }
  Vec3 rotation() const { return rotation_; }  // degrees about each axis; about z: counter-clockwise
  Vec3 scale() const { return scale_; }
  void SetPosition(Vec3 position);
  void SetRotation(Vec3 degrees);
  void SetScale(Vec3 scale);
  void SetScale(float factor) { SetScale({factor, factor, factor}); }
  const Transform& world() const;
  Vec3 ToWorld(Vec3 local) const { return world()(local); }
  Vec3 FromWorld(Vec3 point) const { return world().inverse()(point); }
  Vec3 PointIn(const Object& other, Vec3 local = {}) const { return other.FromWorld(ToWorld(local)); }

  // Components, heirs of T included.
  template <class T>
  T& Add() {
    return static_cast<T&>(Add(ComponentKind::Of<T>()));
  }
  Component& Add(const ComponentKind& kind);
  void Remove(Component& component);
  std::vector<Component*> components() const;
  template <class T>
  T* Get() const;  // on this object
  template <class T>
  T& Need() {
    return Get<T>() ? *Get<T>() : Add<T>();
  }
  template <class T>
  T* GetAbove() const;  // on it or its nearest ancestor
  template <class T>
  T* GetBelow() const;  // on it or the first below
  template <class T>
  std::vector<T*> AllBelow(bool shownOnly = false) const;  // on it and all below, from the top down

  // Calls by name. Answers whether anybody had the operation; with Receiver::Needed, nobody is a logged
  // error.
  enum class Receiver { Optional, Needed };
  bool Call(CallName operation, const Arg& arg = {}, Receiver receiver = Receiver::Optional);
  bool CallBelow(CallName operation, const Arg& arg = {},
                 Receiver receiver = Receiver::Optional);  // it, then below
  bool CallAbove(CallName operation, const Arg& arg = {},
                 Receiver receiver = Receiver::Optional);  // it, then up

  // Another one, as the layout has made this one: what has happened to it since is not copied. Its fields
  // point into the new tree. Throws for an object that no layout has made.
  Object& Clone(Object* parent) const;

 private:
  friend class Layout;
  friend class Stage;
  friend class Component;
  friend class DrawOrder;  // walks the whole tree in every frame, without copies
  Object() = default;
  std::unique_ptr<Object> Detach();
  void Attach(std::unique_ptr<Object> self, Object* parent);
  void Moved();  // its place has changed, and that of all below
  void UpdateShown();
  void ChildrenHaveChanged();
  void ParentHasChanged();
  void Collect(CallName operation, std::vector<Component*>& receivers) const;
  Component& AddAsleep(const ComponentKind& kind);
  void Awaken();  // what a layout has built: Created for all, then Enabled
  void End();     // the calls that precede destruction, for it and all below
  void ExpireAll();

  std::string name_;
  Object* parent_ = nullptr;
  std::vector<std::unique_ptr<Object>> children_;
  std::vector<std::unique_ptr<Component>> components_;
  Vec3 position_, rotation_, scale_{1, 1, 1};
  mutable Transform world_;
  mutable bool worldFresh_ = false;  // then its ancestors' are, too
  bool shown_ = true, shownInTree_ = false;
  bool asleep_ = false;  // a layout is still building it
  bool ending_ = false;
  std::shared_ptr<const void> origin_;  // the layout element that it was made from
};

template <class T>
T* Object::Get() const {
  for (const auto& component : components_) {
    if (T* found = dynamic_cast<T*>(component.get())) return found;
  }
  return nullptr;
}

template <class T>
T* Object::GetAbove() const {
  for (const Object* at = this; at; at = at->parent_) {
    if (T* found = at->Get<T>()) return found;
  }
  return nullptr;
}

template <class T>
T* Object::GetBelow() const {
  if (T* found = Get<T>()) return found;
  for (const auto& child : children_) {
    if (T* found = child->GetBelow<T>()) return found;
  }
  return nullptr;
}

template <class T>
std::vector<T*> Object::AllBelow(bool shownOnly) const {
  std::vector<T*> found;
  auto visit = [&](auto& self, const Object& at) -> void {
    if (shownOnly && !at.shownInTree_) return;
    for (const auto& component : at.components_) {
      if (T* match = dynamic_cast<T*>(component.get())) found.push_back(match);
    }
    for (const auto& child : at.children_) self(self, *child);
  };
  visit(visit, *this);
  return found;
}

template <class T>
T* field::Find(Object& element) {
  if constexpr (std::is_same_v<T, Object>) {
    return &element;
  } else {
    return element.Get<T>();
  }
}
