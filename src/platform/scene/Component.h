#pragma once

#include <functional>
#include <string_view>

#include "platform/scene/Callback.h"
#include "platform/scene/Calls.h"
#include "platform/scene/Field.h"
#include "platform/scene/Ref.h"
#include "platform/scene/Task.h"

class Attributes;
class Object;
class Widget;

// A piece of behaviour on a scene object: every widget, window and list item is one. It is made by
// `object.Add<T>()` or by a layout, never by hand, and lives until its object is destroyed.
//
//   class DisplayCardItem : public Component {
//    public:
//     void Created() override { Clear(); }
//     void OnClick();
//     CALLS(DisplayCardItem, OnClick)
//     FIELD(Sprite, m_sprLock);
//   };
//
// An exception that leaves one of the operations below, or one that was called by name, ends only that call:
// it is logged and the frame goes on.
class Component : public Tracked {
 public:
  ~Component() override;

  // What may be overridden, in the order of a life. All of it is public, so that the frame loop can see which
  // classes want to be called each frame.
  virtual void Configure(const Attributes& attributes) {}  // a layout's element, before fields are bound
  virtual void Created() {}    // the whole tree stands, fields are bound; hidden objects too
  virtual void Enabled() {}    // from now on it is at work: switched on, and its object shown
  virtual void Started() {}    // once, before its first frame at work
  virtual void Frame() {}      // each frame at work
  virtual void LateFrame() {}  // after every Frame of this frame
  virtual void Disabled() {}
  virtual void Destroyed() {}          // last call; the object still stands
  virtual void ChildrenChanged() {}    // the object's own list of children
  virtual void ParentChanged() {}      // the object, or one above it, has another parent now
  virtual void Paused(bool paused) {}  // the application left the screen or returned
  virtual void Focused(bool focused) {}
  virtual void Quitting() {}
  virtual void SettingChanged() {}  // after a write to a SETTING; for all of a layout's once, before Created

  Object& object() const { return *object_; }
  bool enabled() const { return enabled_; }
  void Enable(bool enabled);               // off: no frames and no touches, though the object is shown
  bool active() const { return active_; }  // enabled, and shown in the tree
  const ComponentKind& kind() const { return *kind_; }
  FieldBase* fields() const { return fields_; }
  CallTable::Invoke FindCall(CallName name) const;

  // Delayed calls on the game's time, in the order they fall due. They end with this component and can be
  // found by their name; the first form calls one of the component's own operations by that name.
  void After(double seconds, CallName operation);
  void After(double seconds, std::function<void()> action, std::string_view name = {});
  void Every(double first, double interval, CallName operation);
  void Every(double first, double interval, std::function<void()> action, std::string_view name = {});
  bool IsPending(std::string_view name) const;
  void Cancel(std::string_view name);
  void CancelAll();

 protected:
  Component() = default;

 private:
  friend class Object;
  friend class FieldBase;
  friend class CallsOfClass;
  friend class Stage;
  void SetActive(bool active);

  Object* object_ = nullptr;
  const ComponentKind* kind_ = nullptr;
  const CallsOfClass* calls_ = nullptr;
  FieldBase* fields_ = nullptr;
  bool enabled_ = true, active_ = false, started_ = false, created_ = false;
};

template <class T>
const ComponentKind& ComponentKind::Of() {
  static const ComponentKind kind = [] {
    ComponentKind it;
    it.name = NameOf(typeid(T));
    it.make = nullptr;
    if constexpr (std::is_default_constructible_v<T>) {
      it.make = [] { return std::unique_ptr<Component>(new T()); };
    }
    it.widget = std::is_base_of_v<Widget, T>;
    it.frame = !std::is_same_v<decltype(&T::Frame), void (Component::*)()>;
    it.lateFrame = !std::is_same_v<decltype(&T::LateFrame), void (Component::*)()>;
    return it;
  }();
  return kind;
}
