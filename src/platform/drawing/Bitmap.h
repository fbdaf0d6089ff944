#pragma once

#include <array>
#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "platform/drawing/Geometry.h"

class Picture;

// Pixels as the canvas works with them: opacity, red, green, blue from the highest byte down, colours already
// multiplied by the opacity, from the top left corner on.
class Bitmap {
 public:
  Bitmap() = default;
  Bitmap(int width, int height);
  explicit Bitmap(const Picture& picture);

  int width() const { return width_; }
  int height() const { return height_; }
  bool empty() const { return pixels_.empty(); }
  std::uint32_t* row(int y) { return pixels_.data() + static_cast<std::ptrdiff_t>(y) * width_; }
  const std::uint32_t* row(int y) const { return pixels_.data() + static_cast<std::ptrdiff_t>(y) * width_; }
  std::vector<std::uint32_t>& pixels() { return pixels_; }
  const std::vector<std::uint32_t>& pixels() const { return pixels_; }

  void Mirror();
  void Grey();
  void Tint(Color color);  // its red, green and blue; opacity stays
  // Puts a shape over what is there, in one colour (0xrrggbb) or its own.
  void Stamp(const Bitmap& shape, int left, int top, std::optional<std::uint32_t> rgb);
  std::vector<std::uint32_t> Straight() const;  // colours not multiplied, as libraries want them
  std::shared_ptr<const Picture> ToPicture(std::string name = {}) const;

 private:
  static std::size_t Count(int width, int height) {
    return static_cast<std::size_t>(width) * static_cast<std::size_t>(height);
  }
  int width_ = 0, height_ = 0;
  std::vector<std::uint32_t> pixels_;
};

// A colour without its opacity, as 0xrrggbb.
std::uint32_t Packed(Color color);
// Such a colour over a pixel, covering it from 0 to 255.
std::uint32_t Over(std::uint32_t pixel, std::uint32_t rgb, std::uint32_t cover);

// A part of a bitmap in its pixels, from the top left; y grows downward. Fractions of pixels are fine.
struct Patch {
  float x = 0, y = 0, width = 0, height = 0;
};

// The whole of a bitmap, or a patch of it, in another size: averaged when it gets smaller, smooth when
// larger.
Bitmap Scaled(const Bitmap& source, const Patch& patch, int width, int height);
Bitmap Scaled(const Picture& source, const Patch& patch, int width, int height);
// The same with the four borders (left, bottom, right, top, in pixels of the source) kept at `borderScale`,
// and only the middle stretched.
Bitmap Sliced(const Bitmap& source, const Rect& borders, float borderScale, int width, int height);
// The bitmap laid side by side, each tile `tileWidth` by `tileHeight`, from the top left.
Bitmap Tiled(const Bitmap& source, int tileWidth, int tileHeight, int width, int height);
