#pragma once

#include <cstdint>
#include <initializer_list>
#include <memory>
#include <string>
#include <string_view>
#include <type_traits>
#include <typeinfo>
#include <vector>

#include "platform/scene/Arg.h"

// Calls by name. A class lists the operations that others may call:
//
//   CALLS(PlayerInfo, OnClickClose, OnGetUserFriends)
//
// once, at its end (what follows is public). Layouts find the class by its name, and
// `object.Call("OnClickClose")` finds the operation. An operation takes one argument or none; the list of a
// base class holds for its heirs too, and a class may list none: CALLS(Plain).
//
// A class in Name.h is made known to layouts by Name.cpp, which must exist. One in a namespace has its full
// name there: class="arena::RankItem".

// The name of an operation, turned into a number once, so that a call through a whole tree compares no texts.
class CallName {
 public:
  CallName(std::string_view text);
  CallName(const char* text) : CallName(std::string_view(text)) {}
  CallName(const std::string& text) : CallName(std::string_view(text)) {}
  std::string_view text() const;
  std::uint32_t id() const { return id_; }
  std::uint64_t bit() const { return std::uint64_t{1} << (id_ * 0x9e3779b9u >> 26); }

 private:
  std::uint32_t id_;
};

class CallTable {
 public:
  using Invoke = void (*)(Component& receiver, const Arg& arg);
  struct Operation {
    std::string_view name;
    Invoke invoke;
  };
  CallTable(std::initializer_list<Operation> operations);
  Invoke Find(CallName name) const {
    if (!(bits_ & name.bit())) return nullptr;
    for (const Entry& entry : entries_) {
      if (entry.id == name.id()) return entry.invoke;
    }
    return nullptr;
  }

 private:
  struct Entry {
    std::uint32_t id;
    Invoke invoke;
  };
  std::uint64_t bits_ = 0;
  std::vector<Entry> entries_;
};

// A class of components, as layouts and the frame loop know it.
struct ComponentKind {
  std::string_view name;
  std::unique_ptr<Component> (*make)();   // null for an abstract class
  bool widget = false;                    // it is drawn, and its object's scale is its size
  bool frame = false, lateFrame = false;  // the class does something each frame

  template <class T>
  static const ComponentKind& Of();
  static const ComponentKind* Find(std::string_view name);
  static std::vector<std::string_view> Names();
  static bool Register(const ComponentKind& kind);
  static std::string_view NameOf(const std::type_info& type);  // with its namespaces
};

// One link for each class in a component's line of ancestors that lists operations.
class CallsOfClass {
 public:
  CallsOfClass(Component* owner, const CallTable& table);
  const CallTable& table;
  const CallsOfClass* const base;
};

namespace calls {
template <auto Method>
struct Invoker;
template <class C, class R, R (C::*Method)()>
struct Invoker<Method> {
  static void Invoke(Component& receiver, const Arg&) { (static_cast<C&>(receiver).*Method)(); }
};
template <class C, class R, class P, R (C::*Method)(P)>
struct Invoker<Method> {
  static void Invoke(Component& receiver, const Arg& arg) {
    (static_cast<C&>(receiver).*Method)(arg.as<P>());
  }
};
template <class C, class R, R (C::*Method)() const>
struct Invoker<Method> {
  static void Invoke(Component& receiver, const Arg&) { (static_cast<C&>(receiver).*Method)(); }
};
template <class C, class R, class P, R (C::*Method)(P) const>
struct Invoker<Method> {
  static void Invoke(Component& receiver, const Arg& arg) {
    (static_cast<C&>(receiver).*Method)(arg.as<P>());
  }
};

// To register a class is to compile its constructor and all that hangs on it. Only its own source does that.
constexpr bool IsOwnSource(std::string_view file, std::string_view source) {
  return file.substr(0, file.rfind('.')) == source.substr(0, source.rfind('.'));
}
template <class T>
inline bool registered = ComponentKind::Register(ComponentKind::Of<T>());
template <class T, bool here>
constexpr bool Register() {
  if constexpr (here) static_cast<void>(&registered<T>);
  return true;
}
}  // namespace calls

#define CALLS_PARENS ()
#define CALLS_EXPAND(...) CALLS_EXPAND3(CALLS_EXPAND3(CALLS_EXPAND3(CALLS_EXPAND3(__VA_ARGS__))))
#define CALLS_EXPAND3(...) CALLS_EXPAND2(CALLS_EXPAND2(CALLS_EXPAND2(CALLS_EXPAND2(__VA_ARGS__))))
#define CALLS_EXPAND2(...) CALLS_EXPAND1(CALLS_EXPAND1(CALLS_EXPAND1(CALLS_EXPAND1(__VA_ARGS__))))
#define CALLS_EXPAND1(...) __VA_ARGS__
#define CALLS_EACH(Class, ...) __VA_OPT__(CALLS_EXPAND(CALLS_STEP(Class, __VA_ARGS__)))
#define CALLS_STEP(Class, method, ...)                                    \
  CallTable::Operation{#method, &calls::Invoker<&Class::method>::Invoke}, \
      __VA_OPT__(CALLS_AGAIN CALLS_PARENS(Class, __VA_ARGS__))
#define CALLS_AGAIN() CALLS_STEP

#define CALLS(Class, ...)                                         \
 private:                                                         \
  static const CallTable& CallsOf##Class() {                      \
    static const CallTable table{CALLS_EACH(Class, __VA_ARGS__)}; \
    return table;                                                 \
  }                                                               \
  CallsOfClass callsOf##Class##_{this, CallsOf##Class()};         \
                                                                  \
 public:                                                          \
  static_assert(calls::Register<Class, calls::IsOwnSource(__FILE__, __BASE_FILE__)>());
