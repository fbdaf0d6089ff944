/*
 * Finds members by name and counts the users of containers, texts and pools, freeing each with its
 * last user. Nodes and lists of names lie in a pool and go with it, while texts put in by code are
 * allocated one by one and must be dropped one by one. The counts are plain integers, so values
 * that share them must stay on one thread at a time.
 */
#include "platform/values/JsonNode.h"

#include <algorithm>
#include <bit>
#include <functional>
#include <new>

namespace {

// The letters of a text that was put in by code, with the number of its users in front.
struct OwnText {
  std::uint32_t users = 1;

  // Allocates the count and the letters as one block and returns the address of the letters; Of
  // steps back from there to the count. No terminating zero is added, so the length must be kept
  // elsewhere.
  static const char* New(std::string_view text) {
    auto* own = new (::operator new(sizeof(OwnText) + text.size())) OwnText;
    return static_cast<const char*>(std::memcpy(own + 1, text.data(), text.size()));
  }
  static OwnText& Of(const char* letters) {
    return *reinterpret_cast<OwnText*>(const_cast<char*>(letters) - sizeof(OwnText));
  }
  static void Drop(const char* letters) {
    OwnText& own = Of(letters);
    if (--own.users == 0) ::operator delete(&own);
  }
};

constexpr std::size_t kScanned = 48;  // names that are searched one by one

}  // namespace

// Changes the mutable index although it is const, so two threads must not search the same long
// list at once.
std::size_t Json::Keys::Find(std::string_view key) const {
  if (names.size() <= kScanned) {
    const char last = key.empty() ? '\0' : key.back();
    for (std::size_t i = 0; i < names.size(); ++i) {
      if (names[i].length == key.size() && names[i].last == last && names[i].view() == key) return i;
    }
    return kMissing;
  }
  if (index.empty()) {
    // At least twice as many slots as names, in a power of two so that a mask can replace the
    // remainder: 49 names get 128 slots. The empty slots end each search for a missing name.
    index.resize(std::bit_ceil(names.size() * 2));
    for (std::size_t i = 0; i < names.size(); ++i) Index(i);
  }
  const std::size_t mask = index.size() - 1;
  for (std::size_t slot = std::hash<std::string_view>()(key) & mask; index[slot]; slot = (slot + 1) & mask) {
    if (names[index[slot] - 1].view() == key) return index[slot] - 1;
  }
  return kMissing;
}

void Json::Keys::Index(std::size_t place) const {
  const std::size_t mask = index.size() - 1;
  std::size_t slot = std::hash<std::string_view>()(names[place].view()) & mask;
  while (index[slot]) slot = (slot + 1) & mask;
  index[slot] = static_cast<std::uint32_t>(place + 1);
}

void Json::Keys::Add(std::string_view name, bool own) {
  names.push_back(
      {name.data(), static_cast<std::uint32_t>(name.size()), name.empty() ? '\0' : name.back(), own});
  if (index.empty()) return;
  // Keeps the index at most half full: 128 slots serve 64 names, and the 65th clears them, so that
  // the next long search builds 256.
  if (names.size() * 2 > index.size()) {
    index.clear();
  } else {
    Index(names.size() - 1);
  }
}

void Json::Keys::AddCopy(std::string_view name) {
  Add({OwnText::New(name), name.size()}, true);
}

void Json::Keys::Remove(std::size_t place) {
  if (names[place].own) OwnText::Drop(names[place].letters);
  names.erase(names.begin() + static_cast<std::ptrdiff_t>(place));
  // Later names have moved down one place, so the places in the index are wrong.
  index.clear();
}

Json::Value Json::Own(std::string_view text) {
  Value value{.kind = Kind::Text, .length = static_cast<std::uint32_t>(text.size()), .integer = 0};
  if (text.size() <= Value::kShort) {
    std::copy(text.begin(), text.end(), value.letters);
  } else {
    value.placed = value.own = true;
    value.text = OwnText::New(text);
  }
  return value;
}

// Callers check counted() first; a short text or number would end in the last branch, where `pool`
// may be null.
void Json::Retain(const Value& value, Pool* pool) {
  if (value.kind >= Kind::Array) {
    ++value.node->users;
  } else if (value.own) {
    ++OwnText::Of(value.text).users;
  } else {
    ++pool->users;
  }
}

void Json::Release(const Value& value, Pool* pool) {
  if (value.kind >= Kind::Array) {
    if (--value.node->users == 0) Free(value.node);
  } else if (value.own) {
    OwnText::Drop(value.text);
  } else {
    pool->Leave();
  }
}

// Lets go of what stood in a container, whose pool needs no counting for its own texts.
void Json::Discard(const Value& value) {
  // Texts in the pool were stored without a count, so they are skipped, and Release needs no pool
  // for the rest.
  if (value.kind >= Kind::Array || value.own) Release(value, nullptr);
}

// With a list of the dead in place of recursion, since nesting may be deep.
void Json::Free(Node* dead) {
  while (dead) {
    // Takes the next dead node off the list, to which the visit below adds children that lost
    // their last user. Each still counts in its pool, so its memory lasts until its turn.
    Node* node = std::exchange(dead, dead->nextDead);
    node->EachHeld([&](const Value& item) {
      if (item.kind < Kind::Array) {
        Discard(item);
      } else if (--item.node->users == 0) {
        item.node->nextDead = std::exchange(dead, item.node);
      }
    });
    // Shared lists come from parsing and hold only names that lie in the pool.
    if (node->keys && !node->sharedKeys) {
      for (const Keys::Name& name : node->keys->names) {
        if (name.own) OwnText::Drop(name.letters);
      }
    }
    // Must come last, as it may delete the memory that the node itself lies in.
    node->pool->Leave();
  }
}

bool Json::Node::Holds(const Node& other) const {
  if (this == &other) return true;
  bool found = false;
  EachHeld(
      [&](const Value& item) { found = found || (item.kind >= Kind::Array && item.node->Holds(other)); });
  return found;
}

// Gives the node a list that it may change without renaming the members of other objects. Copied
// names need no new count, since those of a shared list lie in the pool.
Json::Keys& Json::Node::OwnKeys() {
  if (!keys || sharedKeys) {
    Keys* own = pool->New<Keys>(*pool);
    if (keys) own->names = keys->names;
    keys = own;
    sharedKeys = false;
  }
  return *keys;
}
