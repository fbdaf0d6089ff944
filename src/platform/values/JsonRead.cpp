#include <fmt/format.h>
#include <simdjson.h>

#include <array>
#include <cstring>
#include <iterator>
#include <memory>
#include <optional>
#include <span>

#include "platform/values/JsonFault.h"
#include "platform/values/JsonNode.h"

namespace dom = simdjson::dom;

// Turns the parser's document into nodes. Each value is written where it stays: copying one that was just
// put together costs more than making it. Hidden, so that its many calls need no detour through the library's
// table of symbols.
class [[gnu::visibility("hidden")]] Json::Reader {
 public:
  explicit Reader(Pool& pool) : pool_(pool) {}

  void Read(const dom::element& element, Value& value) {
    switch (element.type()) {
      case dom::element_type::ARRAY:
        value = {.kind = Kind::Array, .node = ReadArray(element.get_array().value_unsafe())};
        break;
      case dom::element_type::OBJECT:
        value = {.kind = Kind::Object, .node = ReadObject(element.get_object().value_unsafe())};
        break;
      case dom::element_type::INT64:
        value = {.kind = Kind::Integer, .integer = element.get_int64().value_unsafe()};
        break;
      case dom::element_type::UINT64: {
        const std::uint64_t number = element.get_uint64().value_unsafe();
        value = {.kind = Kind::Integer, .large = true, .integer = static_cast<std::int64_t>(number)};
        break;
      }
      case dom::element_type::DOUBLE:
        value = {.kind = Kind::Real, .real = element.get_double().value_unsafe()};
        break;
      case dom::element_type::STRING:
        ReadText(element.get_string().value_unsafe(), value);
        break;
      case dom::element_type::BOOL:
        value = {.kind = Kind::Bool, .integer = element.get_bool().value_unsafe()};
        break;
      case dom::element_type::NULL_VALUE:
        value = {.kind = Kind::Null, .integer = 0};
        break;
    }
  }

 private:
  void ReadText(std::string_view text, Value& value) {
    const auto length = static_cast<std::uint32_t>(text.size());
    if (length <= Value::kShort) {
      value = {.kind = Kind::Text, .length = length, .integer = 0};
      std::memcpy(value.letters, text.data(), Value::kShort);  // the parser's memory goes on behind each text
    } else {
      value = {.kind = Kind::Text, .placed = true, .length = length, .text = pool_.Keep(text).data()};
    }
  }

  Node* ReadArray(const dom::array& array) {
    Node* node = NewNode(Kind::Array, array);
    Value* value = node->values.data();
    ++depth_;
    for (const dom::element item : array) ReadInto(*node, *value++, item);
    --depth_;
    return node;
  }

  Node* ReadObject(const dom::object& object) {
    Node* node = NewNode(Kind::Object, object);
    const std::size_t size = node->values.size();
    // The record before this one that had as many members most likely had the same names.
    Keys*& recent = recentKeys_[(depth_ * 8 + size) % recentKeys_.size()];
    Keys* last = recent;
    Keys* own = last && last->names.size() == size ? nullptr : NewKeys({}, size);
    Value* values = node->values.data();
    std::size_t place = 0;
    ++depth_;
    for (const auto [name, item] : object) {
      if (!own && last->names[place].view() != name) own = NewKeys({last->names.data(), place}, size);
      if (own) {
        if (const std::size_t earlier = own->Find(name); earlier != Keys::kMissing) {
          Discard(values[earlier]);
          ReadInto(*node, values[earlier], item);
          continue;
        }
        own->Add(pool_.Keep(name));
      }
      ReadInto(*node, values[place++], item);
    }
    --depth_;
    node->values.resize(place);
    recent = node->keys = own ? own : last;
    node->sharedKeys = true;
    return node;
  }

  Node* NewNode(Kind kind, const auto& items) {
    constexpr std::size_t kMostCounted = 0xFFFFFF;  // the parser counts no further
    Node* node = pool_.New<Node>(pool_, kind);
    const std::size_t size = items.size();
    node->values.resize(
        size < kMostCounted ? size : static_cast<std::size_t>(std::distance(items.begin(), items.end())));
    return node;
  }

  Keys* NewKeys(std::span<const Keys::Name> start, std::size_t size) {
    Keys* keys = pool_.New<Keys>(pool_);
    keys->names.reserve(size);
    keys->names.assign(start.begin(), start.end());
    return keys;
  }

  void ReadInto(Node& node, Value& value, const dom::element& item) {
    if (item.is_string()) return ReadText(item.get_string().value_unsafe(), value);  // most are
    Read(item, value);
    if (value.kind >= Kind::Array) node.held |= std::uint64_t{1} << ((&value - node.values.data()) % 64);
  }

  Pool& pool_;
  std::size_t depth_ = 0;
  std::array<Keys*, 64> recentKeys_{};
};

// A value takes many times the bytes that tell of it, so an answer that packs well can ask for gigabytes.
// Each but the first stands behind one of these and takes another byte, so only long texts are counted.
static bool HasTooManyValues(std::string_view text) {
  constexpr std::ptrdiff_t kMostValues = 2'000'000;  // the largest tables have some 200,000
  return std::ssize(text) > 2 * kMostValues &&
         std::ranges::count_if(text, [](char c) { return c == ',' || c == '[' || c == '{'; }) > kMostValues;
}

Json Json::Parse(std::string_view text) {
  if (HasTooManyValues(text)) throw JsonError("too many values");
  // The parser's memory is several times the text; it is kept for the next one unless that makes it a burden.
  constexpr std::size_t kKept = 4 << 20;
  thread_local dom::parser kept;
  std::optional<dom::parser> passing;
  dom::parser& parser = text.size() <= kKept ? kept : passing.emplace();

  // The parser may look at a few bytes behind the text. Whatever they are, they can be read within a page.
  constexpr std::size_t kPage = 4096;
  const std::size_t last = (reinterpret_cast<std::uintptr_t>(text.data()) + text.size() - 1) % kPage;
  const bool copy = last + simdjson::SIMDJSON_PADDING >= kPage;

  dom::element root;
  if (const auto error = parser.parse(text.data(), text.size(), copy).get(root)) {
    const auto [line, column] = FaultPlace(text);
    throw JsonError(fmt::format("{} in line {}, column {}", simdjson::error_message(error), line, column));
  }
  if (root.is_string()) return Json(root.get_string().value_unsafe());
  auto pool = std::make_unique<Pool>(text.size() * 2 + 256);
  Json json;
  Reader(*pool).Read(root, json.value_);
  if (json.node()) pool.release();
  return json;
}

Json Json::TryParse(std::string_view text) noexcept {
  try {
    return Parse(text);
  } catch (const std::exception&) {
    return {};
  }
}
