#pragma once

#include <functional>
#include <list>
#include <ranges>
#include <stdexcept>
#include <unordered_map>
#include <utility>
#include <vector>

namespace ZFramework::Utilities {

// A map that remembers the order in which its values were put in, at either end. What is asked of a key that
// it lacks gives the value type's default.
template <class TKey, class TValue>
class DicList {
 public:
  DicList() = default;
  DicList(const DicList&) = delete;  // the index points into the chain
  DicList& operator=(const DicList&) = delete;

  // False, and nothing changes, when the key is there already.
  bool AddLast(const TKey& key, TValue value) { return Add(chain_.end(), key, std::move(value)); }
  bool AddFirst(const TKey& key, TValue value) { return Add(chain_.begin(), key, std::move(value)); }
  void Set(const TKey& key, TValue value) {  // a new value at the old place; no new key
    if (auto found = index_.find(key); found != index_.end()) *found->second = std::move(value);
  }
  TValue Remove(const TKey& key) {
    auto entry = index_.extract(key);
    if (entry.empty()) return {};
    TValue value = std::move(*entry.mapped());
    chain_.erase(entry.mapped());
    return value;
  }
  void Clear() {
    index_.clear();
    chain_.clear();
  }

  bool Contains(const TKey& key) const { return index_.contains(key); }
  TValue Find(const TKey& key) const {
    auto found = index_.find(key);
    return found == index_.end() ? TValue() : *found->second;
  }
  int Count() const { return static_cast<int>(chain_.size()); }
  const TValue& First() const { return NotEmpty().front(); }
  const TValue& Last() const { return NotEmpty().back(); }
  std::vector<TKey> Keys() const {  // in no order
    auto keys = std::views::keys(index_);
    return {keys.begin(), keys.end()};
  }
  std::vector<TValue> Values() const { return {chain_.begin(), chain_.end()}; }

  // These visit the values that are there when the walk begins, so that `action` may add and remove what it
  // likes. It stops the last two by answering false.
  void Each(const std::function<void(const TValue&)>& action) const {
    if (!action) return;
    for (const TValue& value : Values()) action(value);
  }
  void EachInterruptible(const std::function<bool(const TValue&)>& action) const {
    for (const TValue& value : Values()) {
      if (!action(value)) return;
    }
  }
  void EachReverseOrder(const std::function<bool(const TValue&)>& action) const {
    for (const TValue& value : std::vector<TValue>(chain_.rbegin(), chain_.rend())) {
      if (!action(value)) return;
    }
  }

 private:
  using Chain = std::list<TValue>;
  bool Add(typename Chain::iterator place, const TKey& key, TValue value) {
    if (Contains(key)) return false;
    index_.emplace(key, chain_.insert(place, std::move(value)));
    return true;
  }
  const Chain& NotEmpty() const {
    if (chain_.empty()) throw std::out_of_range("an empty DicList has no first and no last value");
    return chain_;
  }

  Chain chain_;
  std::unordered_map<TKey, typename Chain::iterator> index_;
};

}  // namespace ZFramework::Utilities
