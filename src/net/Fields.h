#pragma once

#include <cstddef>
#include <string_view>
#include <type_traits>

// The fields of a plain struct, in the order of their declaration, so that what is written and read field by
// field needs no second list of them.
namespace fields {

struct Anything {
  template <class T>
  operator T() const;  // only asked whether it would fit, never called
};

template <class Record, class... Given>
consteval std::size_t Count() {
  if constexpr (std::is_empty_v<Record>) {
    return 0;
  } else if constexpr (requires { Record{Given()..., Anything()}; }) {
    return Count<Record, Given..., Anything>();
  } else {
    return sizeof...(Given);
  }
}

// Calls `visit` with each field.
template <class Record, class Visit>
void Each(Record& record, Visit visit) {
  constexpr std::size_t count = Count<std::remove_const_t<Record>>();
  static_assert(count <= 8, "a struct with more fields needs another line below");
  auto all = [&](auto&... field) { (visit(field), ...); };
  // clang-format off
  if constexpr (count == 1) { auto& [a] = record; all(a); }
  if constexpr (count == 2) { auto& [a, b] = record; all(a, b); }
  if constexpr (count == 3) { auto& [a, b, c] = record; all(a, b, c); }
  if constexpr (count == 4) { auto& [a, b, c, d] = record; all(a, b, c, d); }
  if constexpr (count == 5) { auto& [a, b, c, d, e] = record; all(a, b, c, d, e); }
  if constexpr (count == 6) { auto& [a, b, c, d, e, f] = record; all(a, b, c, d, e, f); }
  if constexpr (count == 7) { auto& [a, b, c, d, e, f, g] = record; all(a, b, c, d, e, f, g); }
  if constexpr (count == 8) { auto& [a, b, c, d, e, f, g, h] = record; all(a, b, c, d, e, f, g, h); }
  // clang-format on
}

template <class T>
constexpr std::string_view TypeName() {
  std::string_view name = __PRETTY_FUNCTION__;  // ends in "[T = ChatProtocol::Heart]"
  name.remove_prefix(name.find("T = ") + 4);
  name.remove_suffix(1);
  return name;
}

}  // namespace fields
