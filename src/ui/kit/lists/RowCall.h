#pragma once

#include <fmt/format.h>

#include <functional>
#include <tuple>

#include "platform/scene/Layout.h"
#include "platform/system/Log.h"

namespace row_call {

// What a function takes: first the row, then what it wants to know.
template <class F>
struct Taker : Taker<decltype(&F::operator())> {};
template <class R, class C, class First, class... Rest>
struct Taker<R (C::*)(First&, Rest...) const> {
  using Row = First;
  using Wanted = std::index_sequence_for<Rest...>;
};
template <class F>
struct MethodTaker;
template <class R, class C, class... Rest>
struct MethodTaker<R (C::*)(Rest...)> {
  using Row = C;
  using Wanted = std::index_sequence_for<Rest...>;
};

template <class Row>
Row& Find(Object& object) {
  if constexpr (std::is_same_v<Row, Object>) {
    return object;
  } else {
    if (Row* row = object.GetBelow<Row>()) return *row;
    throw LayoutError(fmt::format("{} holds no {}", object.path(), ComponentKind::Of<Row>().name));
  }
}

}  // namespace row_call

// How a list lets a row be filled. It is written as a function that takes the row, as the component that it
// is or as an object, and then as many of the list's arguments as it needs; or as an operation of the row:
//
//   m_list->Init(ranks.size(), [this](RankRow& row, int index) { row.Show(ranks[index]); });
//   FillGrid(m_gridCards, m_row, cards, &CardRow::Show);
//
// A row that cannot be filled is logged, and the others come all the same.
template <class... Args>
class RowCall {
 public:
  RowCall() = default;
  template <class F>
    requires(!std::is_base_of_v<RowCall, F>)
  RowCall(F fill) {
    using Taker =
        std::conditional_t<std::is_member_pointer_v<F>, row_call::MethodTaker<F>, row_call::Taker<F>>;
    call_ = [fill](Object& row, std::tuple<Args&...> args) {
      [&]<std::size_t... I>(std::index_sequence<I...>) {
        std::invoke(fill, row_call::Find<typename Taker::Row>(row), std::get<I>(args)...);
      }(typename Taker::Wanted());
    };
  }

  void operator()(Object& row, Args... args) const {
    if (call_) Log::Guard("list row", [&] { call_(row, std::tie(args...)); });
  }
  explicit operator bool() const { return static_cast<bool>(call_); }

 private:
  std::function<void(Object&, std::tuple<Args&...>)> call_;
};
