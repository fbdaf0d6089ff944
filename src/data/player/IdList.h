#pragma once

#include <cstddef>
#include <functional>
#include <string>
#include <string_view>
#include <unordered_map>
#include <utility>
#include <vector>

#include "core/SortList.h"

// Things that have an id each, found by it and kept in the order in which they came:
//
//   for (const auto& [id, card] : cards) Show(card);
//   if (UserCardInfo card = cards.Find(id)) Show(card);
template <class T>
class IdList {
 public:
  struct Entry {
    std::string id;
    T value;
  };

  // Puts it at the end, or in the place of what had this id.
  void Set(std::string_view id, T value) {
    auto [place, isNew] = places_.try_emplace(std::string(id), entries_.size());
    if (isNew)
      entries_.push_back({std::string(id), std::move(value)});
    else
      entries_[place->second].value = std::move(value);
  }
  void RemoveIf(const std::function<bool(const Entry&)>& unwanted) {
    if (std::erase_if(entries_, unwanted) == 0) return;
    places_.clear();
    for (const Entry& entry : entries_) places_.emplace(entry.id, places_.size());
  }

  bool Contains(std::string_view id) const { return places_.contains(id); }
  T Find(std::string_view id) const {  // an empty one when there is none
    auto found = places_.find(id);
    return found == places_.end() ? T() : entries_[found->second].value;
  }
  std::vector<std::string> Ids() const {
    std::vector<std::string> ids;
    for (const Entry& entry : entries_) ids.push_back(entry.id);
    return ids;
  }

  // Put in order one by one, so that SortList decides where equal ones end up.
  template <class Comparer>
  std::vector<std::string> SortedIds(Comparer comparer) const {
    SortList<const Entry*> sorted([&](auto* x, auto* y) { return comparer(x->value, y->value); });
    for (const Entry& entry : entries_) sorted.Add(&entry);
    std::vector<std::string> ids;
    for (const Entry* entry : sorted) ids.push_back(entry->id);
    return ids;
  }

  template <class What>
  int Sum(What what) const {  // of a member, or of what a function gives for each
    int sum = 0;
    for (const Entry& entry : entries_) sum += std::invoke(what, entry.value);
    return sum;
  }

  int size() const { return static_cast<int>(entries_.size()); }
  bool empty() const { return entries_.empty(); }
  auto begin() const { return entries_.begin(); }
  auto end() const { return entries_.end(); }

 private:
  struct Hash : std::hash<std::string_view> {
    using is_transparent = void;
  };
  std::vector<Entry> entries_;
  std::unordered_map<std::string, std::size_t, Hash, std::equal_to<>> places_;
};
