/*
 * Parses a text with simdjson and turns the resulting document into nodes laid out in one pool.
 * Parse owns the pool until the whole document has been read, then leaves it to the containers,
 * which count themselves in it. Reader walks the elements recursively, and objects met one after
 * another at the same depth share a list of names as long as these agree in order.
 */
#include <fmt/format.h>
#include <simdjson.h>

#include <span>
#include <vector>

#include "platform/JsonFault.h"
#include "platform/JsonNode.h"

namespace dom = simdjson::dom;

// Turns the parser's document into nodes.
class Json::Reader {
 public:
  explicit Reader(Pool& pool) : pool_(pool) {}

  Value Read(const dom::element& element) {
    switch (element.type()) {
      case dom::element_type::ARRAY:
        return ReadArray(element.get_array().value_unsafe());
      case dom::element_type::OBJECT:
        return ReadObject(element.get_object().value_unsafe());
      case dom::element_type::INT64:
        return {.kind = Kind::Integer, .integer = element.get_int64().value_unsafe()};
      case dom::element_type::UINT64:
        // Such a number lies beyond the signed range, so its bits are kept and the flag tells how
        // to read them: 18446744073709551615 is stored as -1.
        return {.kind = Kind::Integer,
                .large = true,
                .integer = static_cast<std::int64_t>(element.get_uint64().value_unsafe())};
      case dom::element_type::DOUBLE:
        return {.kind = Kind::Real, .real = element.get_double().value_unsafe()};
      case dom::element_type::STRING:
        return Text(element.get_string().value_unsafe());
      case dom::element_type::BOOL:
        return {.kind = Kind::Bool, .integer = element.get_bool().value_unsafe()};
      case dom::element_type::NULL_VALUE:
        break;
    }
    return {.kind = Kind::Null, .integer = 0};
  }

 private:
  // Texts stay where the parser put them; the pool keeps that memory.
  static Value Text(std::string_view text) {
    return {.kind = Kind::Text, .length = static_cast<std::uint32_t>(text.size()), .text = text.data()};
  }

  static Value Name(std::string_view name) {
    Value value = Text(name);
    value.tag = Keys::Tag(name);
    return value;
  }

  Value ReadArray(const dom::array& array) {
    Node* node = pool_.New<Node>(pool_, Kind::Array);
    node->values.reserve(array.size());
    ++depth_;
    for (const dom::element item : array) Put(*node, Read(item));
    --depth_;
    return {.kind = Kind::Array, .node = node};
  }

  Value ReadObject(const dom::object& object) {
    Node* node = pool_.New<Node>(pool_, Kind::Object);
    const std::size_t size = object.size();
    node->values.reserve(size);
    if (depth_ >= lastKeys_.size()) lastKeys_.resize(depth_ + 1);
    // The record before this one most likely had the same names.
    Keys* last = lastKeys_[depth_];
    Keys* own = last && last->names.size() == size ? nullptr : NewKeys({}, size);
    ++depth_;
    for (const auto [name, item] : object) {
      const std::size_t place = node->values.size();
      // Parts from the shared list at the first name that differs, taking over those before it:
      // after a record with a, b, c, the names a, b, d start a new list with a and b.
      if (!own && last->names[place].view() != name) own = NewKeys({last->names.data(), place}, size);
      if (own) {
        // Of a name that occurs twice the later value wins, in the earlier place: a 1, b 2, a 3
        // ends as a 3, b 2. While the shared list still fits, no search is needed, since its names
        // all differ.
        if (const std::size_t earlier = own->Find(name); earlier != Keys::kMissing) {
          Release(std::exchange(node->values[earlier], Read(item)), nullptr);
          continue;
        }
        own->Add(Name(name));
      }
      Put(*node, Read(item));
    }
    --depth_;
    node->keys = own ? own : last;
    node->sharedKeys = true;
    lastKeys_[depth_] = node->keys;
    return {.kind = Kind::Object, .node = node};
  }

  Keys* NewKeys(std::span<const Value> start, std::size_t size) {
    Keys* keys = pool_.New<Keys>(pool_);
    keys->names.reserve(size);
    keys->names.assign(start.begin(), start.end());
    return keys;
  }

  static void Put(Node& node, const Value& value) {
    node.flat = node.flat && value.kind < Kind::Array;
    node.values.push_back(value);
  }

  Pool& pool_;
  std::size_t depth_ = 0;
  std::vector<Keys*> lastKeys_;  // by depth
};

Json Json::Parse(std::string_view text) {
  dom::parser parser;
  dom::document document;
  dom::element root;
  if (const auto error = parser.parse_into_document(document, text.data(), text.size()).get(root)) {
    const auto [line, column] = FaultPlace(text);
    throw JsonError(fmt::format("{} in line {}, column {}", simdjson::error_message(error), line, column));
  }
  auto pool = std::make_unique<Pool>(text.size() + 256);
  Json json;
  json.value_ = Reader(*pool).Read(root);
  // The characters of a lone text lie in the document's buffer, which ends with this call, so a
  // new Json is made from them.
  if (json.value_.kind == Kind::Text) json = Json(json.value_.view());
  if (json.value_.kind < Kind::Array) return json;
  // Names and texts point into this buffer, so it must move into the pool before the document
  // goes. The containers are already counted as users of the pool, so the local owner can let go.
  pool->texts = std::move(document.string_buf);
  pool.release();
  return json;
}

Json Json::TryParse(std::string_view text) noexcept {
  try {
    return Parse(text);
  } catch (const std::exception&) {
    return {};
  }
}
