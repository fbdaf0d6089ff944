#pragma once

#include <concepts>
#include <cstddef>
#include <cstdint>
#include <initializer_list>
#include <iterator>
#include <stdexcept>
#include <string>
#include <string_view>
#include <utility>

class JsonError : public std::runtime_error {
 public:
  using std::runtime_error::runtime_error;
};

// A JSON value that is shared, not copied: every Json that was taken from a document is a view of the
// same node, so a write through one of them is seen by all.
//
//   Json answer = Json::Parse(text);
//   for (Json card : answer["data"]["Cards"]) Show(card["CardId"].text(), card["Level"].integer());
//   answer["data"].set("Coins", 300);
//
// Reading is forgiving, since servers are not: a missing member is an absent value that can be read on,
// `integer()` also reads "12" and true, and every reader takes the default that stands for nothing.
// Objects keep the order of their members, and `1`, `"1"` and `true` stay different values.
class Json {
 public:
  enum class Kind : std::uint8_t { Absent, Null, Bool, Integer, Real, Text, Array, Object };

  Json() = default;  // absent
  Json(std::nullptr_t);
  Json(bool value);
  Json(int value) : Json(static_cast<std::int64_t>(value)) {}
  Json(std::int64_t value);
  Json(long long value) : Json(static_cast<std::int64_t>(value)) {}
  Json(unsigned value) : Json(static_cast<std::int64_t>(value)) {}
  Json(std::uint64_t value);
  Json(double value);
  Json(const char* value) : Json(std::string_view(value)) {}
  Json(const std::string& value) : Json(std::string_view(value)) {}
  Json(std::string_view value);
  template <class T>
  Json(T*) = delete;  // a pointer would otherwise become true

  Json(const Json& other) : value_(other.value_), pool_(other.pool_) { Retain(); }
  Json(Json&& other) noexcept : value_(std::exchange(other.value_, {})), pool_(other.pool_) {}
  Json& operator=(Json other) noexcept {
    std::swap(value_, other.value_);
    std::swap(pool_, other.pool_);
    return *this;
  }
  ~Json() { Release(); }

  static Json Array(std::initializer_list<Json> items = {});
  static Json Object(std::initializer_list<std::pair<std::string_view, Json>> members = {});

  // Throws JsonError, which says where the text went wrong. Runs on any thread; all that comes from one
  // text then belongs to one thread at a time.
  static Json Parse(std::string_view text);
  // The same, with an absent value for a text that is no JSON.
  static Json TryParse(std::string_view text) noexcept;

  Kind kind() const { return value_.kind < Kind::Array ? value_.kind : ContainerKind(); }
  explicit operator bool() const { return kind() > Kind::Null; }  // there is a value, and it is not null
  bool isObject() const { return kind() == Kind::Object; }
  bool isArray() const { return kind() == Kind::Array; }
  bool isText() const { return kind() == Kind::Text; }
  bool isNumber() const { return kind() == Kind::Integer || kind() == Kind::Real; }

  std::string text(std::string_view otherwise = {}) const;  // numbers and flags as they are written
  std::int64_t integer(std::int64_t otherwise = 0) const;   // "12", 12.7 (12), true (1)
  double real(double otherwise = 0) const;
  bool flag(bool otherwise = false) const;  // true, "true" in any case, "1", numbers but 0

  // Members and items. An empty array also reads as an empty object.
  std::size_t size() const;
  bool empty() const { return size() == 0; }
  bool has(std::string_view key) const;
  Json operator[](std::string_view key) const;  // absent when missing
  Json operator[](const char* key) const { return (*this)[std::string_view(key)]; }
  template <std::integral I>
  Json operator[](I index) const {
    return at(static_cast<std::int64_t>(index));
  }
  Json at(std::int64_t index) const;  // an object's members count in their order

  // Writing. A value that is put in stays shared: later writes through either view are seen by both.
  // Writing into something that is no object (or no array) throws JsonError, and so does putting a value
  // inside itself. An empty array becomes an object when a member is put in.
  void set(std::string_view key, const Json& value);
  void set(std::int64_t index, const Json& value);
  void push(const Json& value);
  void erase(std::string_view key);
  void erase(std::int64_t index);
  void clear();

  Json clone() const;                                    // a deep copy with a document of its own
  std::string dump() const;                              // compact, members in order
  std::string pretty() const;                            // two blanks a level, for people
  friend bool operator==(const Json& a, const Json& b);  // the same value, whatever the order of members

  // `for (Json item : list)` and `for (auto [key, value] : object.members())`. The loop may change what it
  // walks through; a key is readable as long as its member exists.
  class Iterator;
  class Members;
  Iterator begin() const;
  std::default_sentinel_t end() const { return {}; }
  Members members() const;

 private:
  struct Pool;
  struct Node;
  struct Keys;
  class Reader;
  class Writer;

  // What stands in a container: a number, a flag or a short text itself, the place of a longer text, or a
  // reference to a container of its own.
  struct Value {
    static constexpr std::size_t kShort = 8;

    Kind kind = Kind::Absent;
    bool large = false;   // a whole number above the signed range
    bool placed = false;  // a text that lies elsewhere: in the pool, or, when it is its `own`, by itself
    bool own = false;     // and with a count of its users
    std::uint32_t length = 0;
    union {
      std::int64_t integer = 0;
      double real;
      char letters[kShort];
      const char* text;
      Node* node;
    };

    std::string_view view() const { return {placed ? text : letters, length}; }
    bool counted() const { return placed || kind >= Kind::Array; }
  };

  Json(const Value& value, Pool* pool) : value_(value), pool_(pool) { Retain(); }
  static Json Make(Kind container);
  static Value Own(std::string_view text);
  static void Retain(const Value& value, Pool* pool);  // this and the next: values that count their users
  static void Release(const Value& value, Pool* pool);
  static void Discard(const Value& value);
  static void Free(Node* dead);
  void Retain() const {
    if (value_.counted()) Retain(value_, pool_);
  }
  void Release() const {
    if (value_.counted()) Release(value_, pool_);
  }
  Kind ContainerKind() const;
  const Node* node() const { return value_.kind < Kind::Array ? nullptr : value_.node; }
  Node& Writable(Kind wanted) const;
  Value StoredIn(Node& container) const;
  std::string_view KeyAt(std::size_t index) const;

  Value value_;
  Pool* pool_ = nullptr;  // where the text lies, when it is not its own
};

class Json::Iterator {
 public:
  using value_type = Json;
  using difference_type = std::ptrdiff_t;

  Iterator() = default;
  explicit Iterator(Json list) : list_(std::move(list)) {}
  Json operator*() const { return list_[index_]; }
  Iterator& operator++() { return ++index_, *this; }
  void operator++(int) { ++index_; }
  bool operator==(std::default_sentinel_t) const { return index_ >= list_.size(); }

 private:
  Json list_;
  std::size_t index_ = 0;
};

inline Json::Iterator Json::begin() const {
  return Iterator(*this);
}

class Json::Members {
 public:
  struct Member {
    std::string_view key;
    Json value;
  };

  class Iterator {
   public:
    using value_type = Member;
    using difference_type = std::ptrdiff_t;

    Iterator() = default;
    explicit Iterator(Json object) : object_(std::move(object)) {}
    Member operator*() const { return {object_.KeyAt(index_), object_[index_]}; }
    Iterator& operator++() { return ++index_, *this; }
    void operator++(int) { ++index_; }
    bool operator==(std::default_sentinel_t) const { return index_ >= object_.size(); }

   private:
    Json object_;
    std::size_t index_ = 0;
  };

  explicit Members(Json object) : object_(std::move(object)) {}
  Iterator begin() const { return Iterator(object_); }
  std::default_sentinel_t end() const { return {}; }

 private:
  Json object_;
};

inline Json::Members Json::members() const {
  return Members(isObject() ? *this : Json());
}
