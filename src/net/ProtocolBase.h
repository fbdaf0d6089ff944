#pragma once

#include <concepts>
#include <cstdint>
#include <cstring>
#include <stdexcept>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

#include "net/Fields.h"

// The messages of the live connection. Each is a plain struct that lists its fields and has its type as `id`:
//
//   struct EnterChannel {
//     enum { id = 107 };
//     std::string channel;
//   };
//
// On the wire it is a frame: the number of bytes that follow (int32), the type (uint16), then the fields in
// their order. Numbers are little-endian; a text is its length in bytes (int32) and its UTF-8, a list its
// length (int16) and its items.
namespace ProtocolBase {

constexpr std::size_t MAX_MESSAGE_SIZE = 65532;

struct msgHead {
  std::int32_t size = 0;  // of all that follows this number
  std::uint16_t type = 0;
};
constexpr std::size_t kSizeLength = 4, kHeadLength = 6;

template <class T>
concept Number = (std::integral<T> && !std::same_as<T, bool>) || std::is_enum_v<T>;

class MessageError : public std::runtime_error {
 public:
  using std::runtime_error::runtime_error;
};

// A name that a player has chosen. No more of it is sent or kept than an honest one can have.
struct Name : std::string {
  static constexpr std::size_t kLongest = 64;
  using std::string::string;
  Name(const std::string& text);
};

// One frame, while it is written or read.
class Message {
 public:
  explicit Message(std::uint16_t type);         // a new one
  explicit Message(std::string_view received);  // must outlive this; nothing is read beyond the frame's end

  // Throws MessageError when the frame would get too long.
  template <class T>
  void AddObject(const T& value) {
    if constexpr (Number<T>) {
      Append(&value, sizeof value);
    } else if constexpr (std::convertible_to<const T&, std::string_view>) {
      const std::string_view text = value;
      AddObject(static_cast<std::int32_t>(text.size()));
      Append(text.data(), text.size());
    } else {
      fields::Each(value, [&](const auto& field) { AddObject(field); });
    }
  }
  const std::string& Result();  // the frame, ready to be sent

  std::uint16_t type() const { return head_.type; }
  // Throws MessageError, and has read nothing, when the frame ends before the value does.
  template <class T>
  T ReadObject() {
    T value{};
    std::string_view rest = unread_;
    if (!Read(rest, value)) throw TooShort(fields::TypeName<T>());
    unread_ = rest;
    return value;
  }

 private:
  void Append(const void* bytes, std::size_t count);
  static MessageError TooShort(std::string_view type);

  template <Number T>
  static bool Read(std::string_view& rest, T& number) {
    if (rest.size() < sizeof number) return false;
    std::memcpy(&number, rest.data(), sizeof number);
    rest.remove_prefix(sizeof number);
    return true;
  }
  static bool Read(std::string_view& rest, std::string& text);
  static bool Read(std::string_view& rest, Name& name);
  template <class T>
  static bool Read(std::string_view& rest, std::vector<T>& list) {
    std::int16_t count = 0;
    if (!Read(rest, count) || count < 0) return false;
    for (; count > 0; --count) {
      if (!Read(rest, list.emplace_back())) return false;
    }
    return true;
  }
  template <class Record>
  static bool Read(std::string_view& rest, Record& record) {
    bool whole = true;
    fields::Each(record, [&](auto& field) { whole = whole && Read(rest, field); });
    return whole;
  }

  msgHead head_;
  std::string written_;
  std::string_view unread_;
};

// The frame of a whole message.
template <class M>
std::string Pack(const M& message) {
  Message frame(M::id);
  frame.AddObject(message);
  return frame.Result();
}

}  // namespace ProtocolBase
