/*
 * Collects blocks in one string and hands out views into it, which is why Add, not Next, drops
 * what was read.
 */
#include "net/FrameStream.h"

#include <fmt/format.h>

#include "net/ProtocolBase.h"

void FrameStream::Add(std::string block) {
  if (read_ == bytes_.size()) {
    bytes_ = std::move(block);
  } else {
    bytes_.erase(0, read_);
    bytes_ += block;
  }
  read_ = 0;
}

std::string_view FrameStream::Next() {
  const std::string_view rest = std::string_view(bytes_).substr(read_);
  std::int32_t size = 0;
  if (rest.size() < sizeof size) return {};
  std::memcpy(&size, rest.data(), sizeof size);
  // Checked before the wait for the rest, so that a senseless size fails at once instead of
  // waiting for bytes.
  if (size < 2 || size > static_cast<std::int32_t>(ProtocolBase::MAX_MESSAGE_SIZE)) {
    throw ProtocolBase::MessageError(fmt::format("No frame has a size of {}", size));
  }
  // The size does not count its own prefix.
  const std::size_t length = ProtocolBase::kSizeLength + static_cast<std::size_t>(size);
  if (rest.size() < length) return {};
  read_ += length;
  return rest.substr(0, length);
}
