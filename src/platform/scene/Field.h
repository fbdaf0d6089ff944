#pragma once

#include <concepts>
#include <cstdint>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

#include "platform/drawing/Geometry.h"
#include "platform/scene/Arg.h"
#include "platform/scene/Callback.h"
#include "platform/scene/Ref.h"

class Object;
class Component;

// What a layout fills in for a class, each in one line:
//
//   FIELD(Label, m_labPlayerName);             the widget (or Object) that the layout names so
//   FIELD(Label, m_labRank, m_labRate);        the same for up to eight of a kind
//   OPTIONAL_FIELD(UIPanel, m_background);     the same, and the layout may do without
//   FIELDS(DisplayCardItem, m_cards);          all that it names so, in their order
//   SETTING(float, springStrength, 8.f);       a value that the layout may change
//   EVENT(click);                              whom to tell, and what, when something happens
//
// A field is used like a pointer. One that is not bound, or whose widget was destroyed, is false, and using
// it throws Gone with the field's name.
#define FIELD(Type, ...) Field<Type> FIELD_1(__VA_ARGS__)
#define OPTIONAL_FIELD(Type, ...) Field<Type, true> FIELD_1(__VA_ARGS__)
#define FIELDS(Type, name) \
  FieldList<Type> name {   \
    this, #name            \
  }
#define EVENT(name) \
  Event name {      \
    this, #name     \
  }
#define SETTING(Type, name, ...) \
  Setting<Type> name {           \
    this, #name, __VA_ARGS__     \
  }

#define FIELD_1(name, ...) name{this, #name} __VA_OPT__(, FIELD_2(__VA_ARGS__))
#define FIELD_2(name, ...) name{this, #name} __VA_OPT__(, FIELD_3(__VA_ARGS__))
#define FIELD_3(name, ...) name{this, #name} __VA_OPT__(, FIELD_4(__VA_ARGS__))
#define FIELD_4(name, ...) name{this, #name} __VA_OPT__(, FIELD_5(__VA_ARGS__))
#define FIELD_5(name, ...) name{this, #name} __VA_OPT__(, FIELD_6(__VA_ARGS__))
#define FIELD_6(name, ...) name{this, #name} __VA_OPT__(, FIELD_7(__VA_ARGS__))
#define FIELD_7(name, ...) name{this, #name} __VA_OPT__(, FIELD_8(__VA_ARGS__))
#define FIELD_8(name) \
  name {              \
    this, #name       \
  }

class FieldBase {
 public:
  FieldBase(Component* owner, const char* fieldName);
  FieldBase(const FieldBase&) = delete;
  FieldBase& operator=(const FieldBase&) = delete;

  Component& owner;
  const char* const name;
  FieldBase* const next;  // of the same owner

  // What the layout can do for it. Each answers false when that is not for this kind of field, the element
  // (or text) is none that it can take, or it has its element already.
  virtual bool Bind(Object& element) { return false; }
  virtual bool Read(std::string_view text) { return false; }
  virtual bool holdsElement() const { return false; }  // filled by Bind, not by Read
  virtual bool complete() const { return true; }       // the layout has left nothing out

 protected:
  ~FieldBase() = default;
  [[noreturn]] void Missing() const;
  void Written();
};

namespace field {
template <class T>
T* Find(Object& element);  // defined in Object.h
bool Parse(std::string_view text, bool& out);
bool Parse(std::string_view text, double& out);
bool Parse(std::string_view text, std::int64_t& out);
bool Parse(std::string_view text, std::string& out);
bool Parse(std::string_view text, Vec2& out);
bool Parse(std::string_view text, Vec3& out);
bool Parse(std::string_view text, Color& out);
bool Parse(std::string_view text, Rect& out);                      // left, bottom, right, top
bool Parse(std::string_view text, std::vector<std::string>& out);  // separated by blanks
bool Parse(std::string_view text, std::vector<float>& out);
bool Parse(std::string_view text, std::vector<Vec2>& out);  // x and y of each in turn
bool ParseName(std::string_view text, std::string_view names, int& out);

// An enumeration is read by the names that a function beside it gives, in order of value:
//   constexpr std::string_view NamesOf(Pivot) { return "topLeft top topRight"; }
template <class T>
  requires(std::is_arithmetic_v<T> || std::is_enum_v<T>)
bool Parse(std::string_view text, T& out) {
  if constexpr (requires { NamesOf(T()); }) {
    int value = 0;
    if (!ParseName(text, NamesOf(T()), value)) return false;
    out = static_cast<T>(value);
  } else if constexpr (std::is_floating_point_v<T>) {
    double number = 0;
    if (!Parse(text, number)) return false;
    out = static_cast<T>(number);
  } else {
    std::int64_t number = 0;
    if (!Parse(text, number)) return false;
    out = static_cast<T>(number);
    return static_cast<std::int64_t>(out) == number;
  }
  return true;
}

// What may be written into a setting of type T. Texts also take views and whole numbers: `m_labLevel->text =
// level;`
template <class T, class U>
concept IsNumberFor = std::is_same_v<T, std::string> && std::integral<std::remove_cvref_t<U>> &&
                      (sizeof(std::remove_cvref_t<U>) > 1);  // no flags, no characters
template <class T, class U>
concept Suits = std::is_convertible_v<U, T> || IsNumberFor<T, U> ||
                (std::is_same_v<T, std::string> && std::is_convertible_v<U, std::string_view>);
template <class T, class U>
decltype(auto) As(U&& value) {
  if constexpr (IsNumberFor<T, U>) {
    return std::to_string(value);
  } else {
    return std::forward<U>(value);
  }
}
}  // namespace field

template <class T, bool optional = false>
class Field final : public FieldBase {
 public:
  using FieldBase::FieldBase;
  Field& operator=(T* target) {
    target_ = target;
    return *this;
  }
  T* get() const { return target_.get(); }
  T* operator->() const { return Use(); }
  T& operator*() const { return *Use(); }
  operator T*() const { return get(); }
  explicit operator bool() const { return static_cast<bool>(target_); }

  bool Bind(Object& element) override {
    T* found = field::Find<T>(element);
    if (!found || laidOut_) return false;
    target_ = found;
    return laidOut_ = true;
  }
  bool holdsElement() const override { return true; }
  bool complete() const override { return optional || target_; }

 private:
  T* Use() const {
    if (!target_) Missing();
    return target_.get();
  }
  Ref<T> target_;
  bool laidOut_ = false;  // one element is all that it takes
};

template <class T>
class FieldList final : public FieldBase, public std::vector<Ref<T>> {
 public:
  using FieldBase::FieldBase;
  using std::vector<Ref<T>>::operator=;
  bool Bind(Object& element) override {
    T* found = field::Find<T>(element);
    if (found) this->push_back(found);
    return found;
  }
  bool holdsElement() const override { return true; }
  bool complete() const override { return !this->empty(); }
};

// A write tells the component (Component::SettingChanged), so that a label whose text changes is drawn anew.
template <class T>
class Setting final : public FieldBase {
 public:
  Setting(Component* owner, const char* fieldName, T value)
      : FieldBase(owner, fieldName), value_(std::move(value)) {}
  template <class U>
    requires field::Suits<T, U>
  Setting& operator=(U&& value) {
    T now(field::As<T>(std::forward<U>(value)));
    if (value_ == now) return *this;
    value_ = std::move(now);
    Written();
    return *this;
  }
  operator const T&() const { return value_; }
  const T& operator*() const { return value_; }
  const T* operator->() const { return &value_; }
  bool Read(std::string_view text) override {
    using field::Parse;  // or one that stands beside T
    T value{};
    if (!Parse(text, value)) return false;
    *this = std::move(value);
    return true;
  }

 private:
  T value_;
};

// What a control tells when it is used: an operation, by name, of a target object. The layout names the
// operation and its target is the nearest class around that has it; code may change either, or give an
// argument.
class Event final : public FieldBase {
 public:
  using FieldBase::FieldBase;
  Ref<Object> target;
  std::string operation;
  Arg arg;          // when set, it is sent in place of the control's own
  Callback<> also;  // for code that listens without a name

  void Set(Object& to, std::string_view call, Arg with = {});
  void Clear();
  void Send(const Arg& own = {}) const;
  bool Read(std::string_view text) override;
};
