#pragma once

#include <cstddef>
#include <string>
#include <string_view>

// Cuts the bytes of a connection into frames, wherever the blocks that they come in begin and end.
//
//   stream.Add(std::move(block));
//   for (std::string_view frame = stream.Next(); !frame.empty(); frame = stream.Next()) Handle(frame);
class FrameStream {
 public:
  void Add(std::string block);  // what was received next

  // The next frame, valid until the next Add; empty as long as its end is missing. Throws MessageError for
  // bytes with which no frame begins: nothing after them makes sense.
  std::string_view Next();

 private:
  std::string bytes_;
  std::size_t read_ = 0;
};
