/*
 * Stores a picture as runs of equal pixels, in reading order, and writes them out again. Entry n
 * of lengths_ belongs to entry n of pixels_, and the lengths add up to width times height, which
 * is what keeps Unpack within its buffer.
 */
#include "platform/drawing/PackedPicture.h"

PackedPicture::PackedPicture(const Picture& picture) : width_(picture.width()), height_(picture.height()) {
  const std::vector<unsigned char>& rgba = picture.rgba();
  for (std::size_t at = 0; at < rgba.size(); at += 4) {
    std::uint32_t pixel;
    std::memcpy(&pixel, &rgba[at], 4);
    // A length is one byte, so a run of 600 pixels is kept as 255, 255 and 90.
    if (!pixels_.empty() && pixels_.back() == pixel && lengths_.back() < 255) {
      ++lengths_.back();
    } else {
      pixels_.push_back(pixel);
      lengths_.push_back(1);
    }
  }
  pixels_.shrink_to_fit();
  lengths_.shrink_to_fit();
}

std::shared_ptr<const Picture> PackedPicture::Unpack(std::string name) const {
  std::vector<unsigned char> rgba(std::size_t{4} * unsigned(width_) * unsigned(height_));
  unsigned char* to = rgba.data();
  auto length = lengths_.begin();
  for (const std::uint32_t pixel : pixels_) {
    for (int left = *length++; left > 0; --left, to += 4) std::memcpy(to, &pixel, 4);
  }
  return std::make_shared<Picture>(width_, height_, std::move(rgba), std::move(name));
}
