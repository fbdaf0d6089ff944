/*
 * Builds, reads, compares and changes JSON values that are small handles on counted nodes. Readers
 * ask for the kind, answer from the handle or its node, and fall back to the caller's default or
 * an absent value where nothing fits. What is put in passes through StoredIn, which turns it into
 * a counted entry, and what it replaces goes to Discard. An object's names and values are parallel
 * lists: the place of a name is the place of its value, so both must change together.
 */
#include "platform/values/Json.h"

#include <fmt/format.h>

#include <algorithm>
#include <limits>
#include <memory>

#include "platform/values/JsonNode.h"
#include "platform/values/Numbers.h"
#include "platform/values/Text.h"

namespace {

// Folds A to Z in `text` only, so `lower` must be lower case already. Texts of unequal length do
// not match, since std::equal gets both ends.
bool EqualsIgnoringCase(std::string_view text, std::string_view lower) {
  return std::equal(text.begin(), text.end(), lower.begin(), lower.end(),
                    [](char a, char b) { return (a >= 'A' && a <= 'Z' ? a + ('a' - 'A') : a) == b; });
}

}  // namespace

// --- Making values

Json::Json(std::nullptr_t) {
  value_.kind = Kind::Null;
}
Json::Json(bool value) : value_{.kind = Kind::Bool, .integer = value} {}
Json::Json(std::int64_t value) : value_{.kind = Kind::Integer, .integer = value} {}
// Keeps the bits and marks what the signed range cannot hold: 2^64 - 1 is stored as -1 with
// `large` set, so a reader has to look at both.
Json::Json(std::uint64_t value)
    : value_{.kind = Kind::Integer,
             .large = value > std::numeric_limits<std::int64_t>::max(),
             .integer = static_cast<std::int64_t>(value)} {}
Json::Json(double value) : value_{.kind = Kind::Real, .real = value} {}
Json::Json(std::string_view value) : value_(Own(value)) {}

// The node counts itself as a user of its pool, so after release() the pool deletes itself when
// its last user leaves. Until then the unique_ptr frees it if making the node throws.
Json Json::Make(Kind container) {
  auto pool = std::make_unique<Pool>(256);
  Json made;
  made.value_.node = pool->New<Node>(*pool, container);
  made.value_.kind = container;
  pool.release();
  return made;
}

Json Json::Array(std::initializer_list<Json> items) {
  Json list = Make(Kind::Array);
  for (const Json& item : items) list.push(item);
  return list;
}

Json Json::Object(std::initializer_list<std::pair<std::string_view, Json>> members) {
  Json object = Make(Kind::Object);
  for (const auto& [key, value] : members) object.set(key, value);
  return object;
}

// Texts get letters of their own, so the copy does not keep the source's pool alive. Containers
// are rebuilt through set and push, with one level of recursion for each level of nesting.
Json Json::clone() const {
  if (isText()) return Json(value_.view());
  if (!node()) return *this;
  Json copy = Make(kind());
  for (std::size_t i = 0; i < size(); ++i) {
    if (isObject()) {
      copy.set(KeyAt(i), at(static_cast<std::int64_t>(i)).clone());
    } else {
      copy.push(at(static_cast<std::int64_t>(i)).clone());
    }
  }
  return copy;
}

// --- Reading

Json::Kind Json::ContainerKind() const {
  // Asked of the node, since an empty array may have become an object through another view, while
  // older handles still say Array. A handle's own kind therefore only tells that there is a node.
  return value_.node->kind;
}

std::string Json::text(std::string_view otherwise) const {
  if (isText()) return std::string(value_.view());
  return kind() == Kind::Bool || isNumber() ? dump() : std::string(otherwise);
}

std::int64_t Json::integer(std::int64_t otherwise) const {
  switch (kind()) {
    case Kind::Bool:
    case Kind::Integer:
      // The bits of a large number would read as negative here, so it gives the upper bound
      // instead.
      return value_.large ? kLargestWhole : Bounded(value_.integer);
    case Kind::Real:
      return Bounded(Truncate(value_.real));
    case Kind::Text:
      // Tried before the real, since a double cannot hold every whole number above 2^53.
      if (const auto whole = Text::Whole(value_.view())) return *whole;
      if (const auto real = Text::Real(value_.view())) return Bounded(Truncate(*real));
      return otherwise;
    default:
      return otherwise;
  }
}

double Json::real(double otherwise) const {
  switch (kind()) {
    case Kind::Bool:
    case Kind::Integer:
      return value_.large ? static_cast<double>(static_cast<std::uint64_t>(value_.integer))
                          : static_cast<double>(value_.integer);
    case Kind::Real:
      return value_.real;
    case Kind::Text:
      return Text::Real(value_.view()).value_or(otherwise);
    default:
      return otherwise;
  }
}

bool Json::flag(bool otherwise) const {
  switch (kind()) {
    case Kind::Bool:
    case Kind::Integer:
      return value_.integer != 0;
    case Kind::Real:
      return value_.real != 0;
    case Kind::Text:
      if (value_.view() == "1" || EqualsIgnoringCase(value_.view(), "true")) return true;
      // A text that says neither, such as "yes", gives the default.
      return value_.view() == "0" || EqualsIgnoringCase(value_.view(), "false") ? false : otherwise;
    default:
      return otherwise;
  }
}

std::size_t Json::size() const {
  return node() ? node()->values.size() : 0;
}

bool Json::has(std::string_view key) const {
  return isObject() && node()->keys && node()->keys->Find(key) != Keys::kMissing;
}

Json Json::operator[](std::string_view key) const {
  // A container made by code has no list of names until its first member is set.
  if (!isObject() || !node()->keys) return {};
  const std::size_t place = node()->keys->Find(key);
  // The result counts as a user of what it refers to, so it stays readable after the member is
  // replaced or erased.
  return place == Keys::kMissing ? Json() : Json(node()->values[place], node()->pool);
}

Json Json::at(std::int64_t index) const {
  if (index < 0 || static_cast<std::size_t>(index) >= size()) return {};
  return Json(node()->values[static_cast<std::size_t>(index)], node()->pool);
}

std::string_view Json::KeyAt(std::size_t index) const {
  return node()->keys->names[index].view();
}

bool operator==(const Json& a, const Json& b) {
  using Kind = Json::Kind;
  if (a.kind() != b.kind()) return false;
  switch (a.kind()) {
    case Kind::Absent:
    case Kind::Null:
      return true;
    case Kind::Bool:
    case Kind::Integer:
      return a.value_.integer == b.value_.integer && a.value_.large == b.value_.large;
    case Kind::Real:
      return a.value_.real == b.value_.real;
    case Kind::Text:
      return a.value_.view() == b.value_.view();
    case Kind::Array:
    case Kind::Object:
      break;
  }
  if (a.node() == b.node()) return true;
  if (a.size() != b.size()) return false;
  for (std::size_t i = 0; i < a.size(); ++i) {
    // Members are matched by name, not place. A name that `b` lacks gives an absent value, which
    // differs from everything stored, since StoredIn turns absent into null. With equal sizes and
    // no name twice, looking from one side is enough.
    if (a[i] != (a.isObject() ? b[a.KeyAt(i)] : b[i])) return false;
  }
  return true;
}

// --- Writing

Json::Node& Json::Writable(Kind wanted) const {
  if (value_.kind >= Kind::Array) {
    Node& node = *value_.node;
    // Changes the shared node, so every view of it turns with it. An empty object does not turn
    // into an array.
    if (node.kind == Kind::Array && node.values.empty()) node.kind = wanted;
    if (node.kind == wanted) return node;
  }
  throw JsonError(wanted == Kind::Object ? "Only an object can take members"
                                         : "Only an array can take items");
}

// The value as it stands in a container, counted.
Json::Value Json::StoredIn(Node& container) const {
  if (value_.kind == Kind::Absent) return {.kind = Kind::Null, .integer = 0};
  if (!value_.counted()) return value_;
  // The container already keeps this pool alive, so its texts are stored without a count; Discard
  // relies on that.
  if (isText() && !value_.own && pool_ == container.pool) return value_;
  // The place is not known here, so every bit is set: EachHeld may visit too many places, but must
  // not miss one.
  container.held = ~std::uint64_t{0};
  // Letters in another pool are copied, or this container would have to keep that whole pool
  // alive.
  if (isText() && !value_.own) return Own(value_.view());
  // A container that only the caller refers to lies in no other.
  if (value_.kind >= Kind::Array &&
      (value_.node == &container || (container.users > 1 && value_.node->Holds(container)))) {
    throw JsonError("A value cannot be put inside itself");
  }
  Retain();
  return value_;
}

void Json::set(std::string_view key, const Json& value) {
  Node& object = Writable(Kind::Object);
  const Value stored = value.StoredIn(object);
  const std::size_t place = object.keys ? object.keys->Find(key) : Keys::kMissing;
  // The new value was counted before the old one is let go, so setting a member to the value it
  // already has does not free it in between.
  if (place != Keys::kMissing) return Discard(std::exchange(object.values[place], stored));
  object.OwnKeys().AddCopy(key);
  object.values.push_back(stored);
}

void Json::set(std::int64_t index, const Json& value) {
  // A value that is no container has size 0 and throws here, before its node would be touched.
  if (index < 0 || static_cast<std::size_t>(index) >= size()) {
    throw JsonError(fmt::format("There is no item {} to set, the size is {}", index, size()));
  }
  Node& list = *value_.node;
  const Value stored = value.StoredIn(list);
  Discard(std::exchange(list.values[static_cast<std::size_t>(index)], stored));
}

void Json::push(const Json& value) {
  Node& list = Writable(Kind::Array);
  list.values.push_back(value.StoredIn(list));
}

void Json::erase(std::string_view key) {
  if (has(key)) {
    erase(static_cast<std::int64_t>(node()->keys->Find(key)));
  } else if (!empty() || !node()) {
    // Nothing is removed here; the call is made for its exception when this is a plain value or an
    // array with items. An empty array is left as it is.
    Writable(Kind::Object);
  }
}

void Json::erase(std::int64_t index) {
  if (!node()) throw JsonError("Only an array or an object can lose items");
  if (index < 0 || static_cast<std::size_t>(index) >= size()) return;
  Node& container = *value_.node;
  const Value gone = container.values[static_cast<std::size_t>(index)];
  container.values.erase(container.values.begin() + index);
  // Later items move down one place, so their bits no longer fit: a text at place 5 is now at 4.
  // Zero stays right, since nothing counted stands here.
  if (container.held) container.held = ~std::uint64_t{0};
  if (container.kind == Kind::Object) container.OwnKeys().Remove(static_cast<std::size_t>(index));
  // Let go only after values and names agree again, as this may free a whole tree.
  Discard(gone);
}

void Json::clear() {
  if (!node()) throw JsonError("Only an array or an object can be cleared");
  // Goes from the end, so that no item has to move.
  for (std::size_t left = size(); left > 0; --left) erase(static_cast<std::int64_t>(left - 1));
}
