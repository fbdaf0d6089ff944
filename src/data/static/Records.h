#pragma once

#include <atomic>
#include <forward_list>
#include <functional>
#include <stdexcept>
#include <string>
#include <string_view>
#include <unordered_map>
#include <utility>
#include <vector>

#include "platform/values/Json.h"

// The records of one list, in the server's order and by their ids.
template <class T>
class Records {
 public:
  Records() = default;
  // Throws for a list that is none, and for an element without an id of its own.
  Records(const Json& list, std::string_view idKey) {
    if (!list.isArray()) throw std::runtime_error("there is no list");
    all_.reserve(list.size());
    byId_.reserve(list.size());
    for (Json each : list) {
      std::string id = each[idKey].text();
      if (id.empty()) throw std::runtime_error("a record has no " + std::string(idKey));
      const T& record = all_.emplace_back(std::move(each));
      if (!byId_.emplace(std::move(id), &record).second) {
        throw std::runtime_error("two records have the " + std::string(idKey) + " " +
                                 record.OriginalData()[idKey].text());
      }
    }
  }

  const T* Find(std::string_view id) const {
    auto found = byId_.find(id);
    return found == byId_.end() ? nullptr : found->second;
  }
  auto begin() const { return all_.begin(); }
  auto end() const { return all_.end(); }
  std::size_t size() const { return all_.size(); }

 private:
  struct Hash : std::hash<std::string_view> {
    using is_transparent = void;
  };
  std::vector<T> all_;
  std::unordered_map<std::string, const T*, Hash, std::equal_to<>> byId_;
};

// What a table holds now. Windows and fights keep pointers into it, so what an answer replaces stays where it
// is; the server's tables change too seldom for that to matter. Other threads may read it meanwhile.
template <class T>
class Lasting {
 public:
  const T& operator*() const { return *now_.load(std::memory_order_acquire); }
  const T* operator->() const { return &**this; }
  void Replace(T next) { now_.store(&all_.emplace_front(std::move(next)), std::memory_order_release); }

 private:
  std::forward_list<T> all_{T()};
  std::atomic<const T*> now_{&all_.front()};
};
