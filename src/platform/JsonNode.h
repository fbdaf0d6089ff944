#pragma once

#include <cstddef>
#include <cstdint>
#include <memory>
#include <memory_resource>
#include <string_view>
#include <vector>

#include "platform/Json.h"

// How Json keeps its values. Only the sources of Json include this.
//
// Numbers and flags stand in their container. Containers are counted, and since none can lie inside itself,
// counting frees everything. What a parsed text consists of lies in one pool that lives as long as any of it.

// The memory of one parsed text, or of one container made by code.
struct Json::Pool {
  std::uint32_t users = 0;  // containers that lie here, and texts that are being looked at
  std::unique_ptr<std::uint8_t[]> texts;
  std::pmr::monotonic_buffer_resource memory;

  explicit Pool(std::size_t size) : memory(size) {}
  template <class T, class... Args>
  T* New(Args&&... args) {
    return new (memory.allocate(sizeof(T), alignof(T))) T(std::forward<Args>(args)...);
  }
};

// The names of an object's members. The records of a table share one list, which saves memory and keeps the
// names that are compared in the nearest cache; an object takes a list of its own when its names change.
struct Json::Keys {
  static constexpr std::size_t kMissing = -1;

  std::pmr::vector<Value> names;
  mutable std::pmr::vector<std::uint32_t> index;  // of a long list: place + 1 by hash, empty until needed

  explicit Keys(Pool& pool) : names(&pool.memory), index(&pool.memory) {}
  std::size_t Find(std::string_view key) const;
  void Add(Value name);
  void Remove(std::size_t place);
  static std::uint8_t Tag(std::string_view key) {
    return key.empty() ? 0 : static_cast<std::uint8_t>(key.back());
  }

 private:
  void Index(std::size_t place) const;
};

struct Json::Node {
  Pool* pool;
  std::pmr::vector<Value> values;
  Keys* keys = nullptr;
  Node* nextDead = nullptr;
  std::uint32_t users = 1;
  Kind kind;
  bool sharedKeys = false;
  bool flat = true;  // holds neither containers nor counted texts, so there is nothing to let go

  bool Holds(const Node& other) const;
  Keys& OwnKeys();

  Node(Pool& home, Kind container) : pool(&home), values(&home.memory), kind(container) { ++home.users; }
};
