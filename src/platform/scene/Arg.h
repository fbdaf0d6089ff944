/*
 * Carries one value from a caller to an operation whose parameter type the caller need not know.
 * Storing folds related types into one form each: integers and enums into std::int64_t,
 * floating-point numbers into double, texts into std::string, pointers to tracked objects into
 * Ref<Tracked>. Reading then picks the conversion by the parameter's type, so an enum that was
 * sent can arrive as an int or a double.
 */
#pragma once

#include <any>
#include <cstdint>
#include <stdexcept>
#include <string>
#include <string_view>
#include <type_traits>

#include "platform/scene/Ref.h"

class Object;
class Component;

class WrongArg : public std::invalid_argument {
 public:
  using std::invalid_argument::invalid_argument;
};

// The one argument of a call by name: a whole number, a flag, a text, an object, or any value that sender and
// receiver both know. What a receiver declares decides how it is read, and a wrong kind throws WrongArg.
class Arg {
 public:
  Arg() = default;
  // Without the constraint, copying a non-const Arg would pick this template and wrap one Arg
  // inside another.
  template <class T>
    requires(!std::is_same_v<std::remove_cvref_t<T>, Arg>)
  Arg(T&& value) : value_(Store(std::forward<T>(value))) {}

  bool empty() const { return !value_.has_value(); }

  // Reads the value as an operation's parameter of type P.
  template <class P>
  decltype(auto) as() const {
    using T = std::remove_cvref_t<P>;
    if constexpr (std::is_same_v<T, bool>) {
      return static_cast<bool>(number());
    } else if constexpr (std::is_enum_v<T> || std::is_integral_v<T>) {
      return static_cast<T>(whole());
    } else if constexpr (std::is_floating_point_v<T>) {
      return static_cast<T>(number());
    } else if constexpr (std::is_same_v<T, std::string_view>) {
      // The view points into this Arg's own string, so it must not outlive the Arg.
      return std::string_view(exactly<std::string>());
    } else if constexpr (std::is_pointer_v<T>) {
      // A pointer parameter receives null for a destroyed target; a reference parameter cannot, so
      // that case throws Gone.
      return tracked<std::remove_cv_t<std::remove_pointer_t<T>>>();
    } else if constexpr (std::is_base_of_v<Tracked, T>) {
      T* target = tracked<T>();
      if (!target) throw Gone("the argument has been destroyed");
      return static_cast<T&>(*target);
    } else {
      return exactly<T>();
    }
  }

 private:
  template <class T>
  static std::any Store(T&& value) {
    using V = std::decay_t<T>;
    // Tested before the integers, because bool counts as integral too.
    if constexpr (std::is_same_v<V, bool>) {
      return value;
    } else if constexpr (std::is_enum_v<V> || std::is_integral_v<V>) {
      return static_cast<std::int64_t>(value);
    } else if constexpr (std::is_floating_point_v<V>) {
      return static_cast<double>(value);
    } else if constexpr (std::is_convertible_v<V, std::string_view>) {
      return std::string(std::string_view(value));
    } else if constexpr (std::is_convertible_v<V, const Tracked*>) {
      return Ref<Tracked>(const_cast<Tracked*>(static_cast<const Tracked*>(value)));
    } else {
      return std::any(std::forward<T>(value));
    }
  }
  double number() const;
  std::int64_t whole() const;
  template <class T>
  const T& exactly() const {
    if (const T* value = std::any_cast<T>(&value_)) return *value;
    throw Mismatch(typeid(T));
  }
  template <class T>
  T* tracked() const {
    // The Ref is stored for the base Tracked whatever class was sent, so the wanted class is found
    // at run time.
    Tracked* target = exactly<Ref<Tracked>>().get();
    if (!target) return nullptr;
    if (T* found = dynamic_cast<T*>(target)) return found;
    throw Mismatch(typeid(T));
  }
  WrongArg Mismatch(const std::type_info& wanted) const;

  std::any value_;
};
