#pragma once

#include <bit>
#include <cstddef>
#include <cstdint>
#include <cstring>
#include <memory_resource>
#include <string_view>
#include <utility>
#include <vector>

#include "platform/values/Json.h"

// How Json keeps its values. Only the sources of Json include this.
//
// Numbers and flags stand in their container. Containers are counted, and since none can lie inside itself,
// counting frees everything. What a parsed text consists of lies in one pool that lives as long as any of it.

// The memory of one parsed text, or of one container made by code.
struct Json::Pool {
  std::uint32_t users = 0;  // containers that lie here, and texts that are being looked at
  std::pmr::monotonic_buffer_resource memory;

  explicit Pool(std::size_t size) : memory(size) {}
  void Leave() {
    if (--users == 0) delete this;
  }
  std::string_view Keep(std::string_view text) {
    if (text.empty()) return "";
    return {static_cast<char*>(std::memcpy(memory.allocate(text.size(), 1), text.data(), text.size())),
            text.size()};
  }
  template <class T, class... Args>
  T* New(Args&&... args) {
    return new (memory.allocate(sizeof(T), alignof(T))) T(std::forward<Args>(args)...);
  }
};

// The names of an object's members. The records of a table share one list, which saves memory and keeps the
// names that are compared in the nearest cache; an object takes a list of its own when its names change.
struct Json::Keys {
  static constexpr std::size_t kMissing = -1;

  struct Name {
    const char* letters;
    std::uint32_t length;
    char last;         // letter, tells most names of one length apart
    bool own = false;  // put in by code, see Value

    std::string_view view() const { return {letters, length}; }
  };

  std::pmr::vector<Name> names;
  mutable std::pmr::vector<std::uint32_t> index;  // of a long list: place + 1 by hash, empty until needed

  explicit Keys(Pool& pool) : names(&pool.memory), index(&pool.memory) {}
  std::size_t Find(std::string_view key) const;
  void Add(std::string_view name, bool own = false);  // whose letters last as long as this list
  void AddCopy(std::string_view name);
  void Remove(std::size_t place);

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
  std::uint64_t held = 0;  // where containers and own texts may stand: a bit for each place, modulo 64

  // Calls `visit` for those; a table has many more values of the other kinds.
  void EachHeld(auto visit) const {
    for (std::uint64_t places = held; places; places &= places - 1) {
      for (std::size_t i = static_cast<std::size_t>(std::countr_zero(places)); i < values.size(); i += 64) {
        visit(values[i]);
      }
    }
  }

  bool Holds(const Node& other) const;
  Keys& OwnKeys();

  Node(Pool& home, Kind container) : pool(&home), values(&home.memory), kind(container) { ++home.users; }
};
