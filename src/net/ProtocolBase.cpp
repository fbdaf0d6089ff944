/*
 * Builds and reads the frames of the live connection. A new Message starts with its head and grows
 * through Append, and Result fills in the length last. A received one is a view that shrinks as
 * values are read from it.
 */
#include "net/ProtocolBase.h"

#include <fmt/format.h>

#include <bit>

#include "platform/values/Text.h"

namespace ProtocolBase {

static_assert(std::endian::native == std::endian::little,
              "numbers are copied to and from the wire as they are");

// The size goes in as 0 to keep its four bytes free for Result.
Message::Message(std::uint16_t type) : head_{.type = type} {
  AddObject(head_);
}

Name::Name(const std::string& text) : std::string(Text::CutToUtf16(text, kLongest)) {}

Message::Message(std::string_view received) : unread_(received) {
  head_ = ReadObject<msgHead>();
  // The size also counts the two bytes of the type: 10 leaves 8 for the fields. Anything below 2,
  // negative ones included, leaves none.
  const std::size_t content = head_.size < 2 ? 0 : static_cast<std::size_t>(head_.size) - 2;
  unread_ = unread_.substr(0, content);
}

void Message::Append(const void* bytes, std::size_t count) {
  // Subtracting cannot wrap around, since written_ never grows beyond the maximum.
  if (count > MAX_MESSAGE_SIZE - written_.size()) {
    throw MessageError(fmt::format("A message of type {} is too long to be sent", type()));
  }
  written_.append(static_cast<const char*>(bytes), count);
}

const std::string& Message::Result() {
  // A frame of 14 bytes in all gets the size 10.
  const auto size = static_cast<std::int32_t>(written_.size() - kSizeLength);
  std::memcpy(written_.data(), &size, sizeof size);
  return written_;
}

bool Message::Read(std::string_view& rest, std::string& text) {
  std::int32_t length = 0;
  if (!Read(rest, length) || length < 0 || static_cast<std::size_t>(length) > rest.size()) return false;
  text = rest.substr(0, static_cast<std::size_t>(length));
  rest.remove_prefix(text.size());
  return true;
}

bool Message::Read(std::string_view& rest, Name& name) {
  std::string text;
  if (!Read(rest, text)) return false;
  name = text;
  return true;
}

MessageError Message::TooShort(std::string_view type) {
  return MessageError(fmt::format("Message read type:{}  error, buff too short", type));
}

}  // namespace ProtocolBase
