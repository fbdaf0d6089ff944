#pragma once

#include <compare>
#include <cstddef>
#include <functional>
#include <numeric>
#include <utility>
#include <vector>

// A list that keeps its order while items are added:
//
//   SortList<Card> cards([](const Card& a, const Card& b) { return a.level <=> b.level; });
//   cards.Add(card);
//
// What else a vector can do puts nothing in order. Where equal items end up among each other follows from how
// the place is searched; decks and lists that players know depend on it, so it is not std::upper_bound.
template <class T>
class SortList : public std::vector<T> {
 public:
  using Order = std::function<std::weak_ordering(const T&, const T&)>;

  explicit SortList(Order comparer) : comparer_(std::move(comparer)) {}

  bool Reverse = false;  // the greatest comes first; to be set before anything is added
  const Order& Comparer() const { return comparer_; }

  void Add(T item) { AddTo(std::move(item), 0, this->size()); }

  // Looks for the place only from `start` on and before `end`.
  void AddTo(T item, std::size_t start, std::size_t end) {
    while (start < end) {
      std::size_t middle = std::midpoint(start, end);
      std::weak_ordering order = comparer_(item, (*this)[middle]);
      if (order == 0) {
        start = middle + 1;  // right behind the first equal one that is met
        break;
      }
      if ((order < 0) != Reverse)
        end = middle;
      else
        start = middle + 1;
    }
    this->insert(this->begin() + static_cast<std::ptrdiff_t>(start), std::move(item));
  }

 private:
  Order comparer_;
};

namespace ZFramework::Utilities {
using ::SortList;
}
