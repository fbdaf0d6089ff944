/*
 * Writes and reads the fields of chat frames as little-endian bytes. A Frame gathers type and
 * content and puts the length in front when bytes() is called, so fields can be added until then.
 * A FrameReader cuts each field off the front of a view, so the calls must follow the sender's
 * order and the content must outlive the reader.
 */
#include "sample/Frame.h"

#include <fmt/format.h>

#include "sample/Request.h"

namespace sample {
namespace {

// The lowest byte comes first: 258 in two bytes is 02 01. Bits above the count are dropped.
std::string Bytes(std::uint32_t value, int count) {
  std::string bytes;
  for (int i = 0; i < count; ++i) bytes += static_cast<char>(value >> 8 * i & 255);
  return bytes;
}

}  // namespace

std::uint32_t LittleEndian(std::string_view bytes) {
  std::uint32_t value = 0;
  // Starts at the last byte, the highest: 02 01 gives 1, then 1 * 256 + 2 = 258. Without the cast,
  // bytes from 80 on could be negative and set all the bits above them.
  for (std::size_t i = bytes.size(); i--;) value = value << 8 | static_cast<unsigned char>(bytes[i]);
  return value;
}

Frame::Frame(int type) : bytes_(Bytes(static_cast<std::uint32_t>(type), 2)) {}

Frame& Frame::Number(std::int32_t value) {
  bytes_ += Bytes(static_cast<std::uint32_t>(value), 4);
  return *this;
}

Frame& Frame::Short(int value) {
  bytes_ += Bytes(static_cast<std::uint32_t>(value), 2);
  return *this;
}

Frame& Frame::Text(std::string_view text) {
  Number(static_cast<std::int32_t>(text.size()));
  bytes_ += text;
  return *this;
}

std::string Frame::bytes() const {
  // The length counts the type but not itself: Frame(5).Number(2) has 6 and is 10 bytes long on
  // the wire.
  return Bytes(static_cast<std::uint32_t>(bytes_.size()), 4) + bytes_;
}

std::int32_t FrameReader::Number() {
  if (rest_.size() < 4) throw Complaint("a frame that ends where a number should stand");
  const auto value = static_cast<std::int32_t>(LittleEndian(rest_.substr(0, 4)));
  rest_.remove_prefix(4);
  return value;
}

int FrameReader::Short() {
  if (rest_.size() < 2) throw Complaint("a frame that ends where a number should stand");
  // Short is signed: FF FF reads as -1.
  const auto value = static_cast<std::int16_t>(LittleEndian(rest_.substr(0, 2)));
  rest_.remove_prefix(2);
  return value;
}

std::string FrameReader::Text() {
  const std::int32_t length = Number();
  if (length < 0 || static_cast<std::size_t>(length) > rest_.size())
    throw Complaint(fmt::format("a text of {} bytes in a frame that has {} left", length, rest_.size()));
  // A copy, which stays valid when the buffer behind the view is filled anew.
  const std::string text(rest_.substr(0, static_cast<std::size_t>(length)));
  rest_.remove_prefix(text.size());
  return text;
}

void FrameReader::End() const {
  if (!rest_.empty()) throw Complaint(fmt::format("{} bytes behind the last field of a frame", rest_.size()));
}

}  // namespace sample
