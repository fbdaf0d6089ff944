#pragma once

#include <cstdint>
#include <string>
#include <string_view>

namespace sample {

// A message of the chat connection, built piece by piece: the number of bytes that follow (four bytes), the
// type (two), then the content. Numbers are little-endian; a text is its length in bytes and its UTF-8.
class Frame {
 public:
  explicit Frame(int type);
  Frame& Number(std::int32_t value);
  Frame& Short(int value);  // two bytes
  Frame& Text(std::string_view text);
  std::string bytes() const;  // ready for the wire

 private:
  std::string bytes_;
};

// Reads a frame's content in order. Throws Complaint for content that is shorter than it says.
class FrameReader {
 public:
  explicit FrameReader(std::string_view content) : rest_(content) {}
  std::int32_t Number();
  int Short();
  std::string Text();
  void End() const;  // nothing may follow

 private:
  std::string_view rest_;
};

// The number that these bytes hold, lowest byte first.
std::uint32_t LittleEndian(std::string_view bytes);

}  // namespace sample
