#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "platform/drawing/Geometry.h"

// Pixels, red green blue opacity, a byte each, from the top left corner on. Decoded once and shared.
class Picture {
 public:
  Picture(int width, int height, std::vector<unsigned char> rgba, std::string name = {});
  ~Picture();
  // Throws std::runtime_error for bytes that are no PNG, JPEG, BMP or SVG, or more than 4096 by 4096 pixels.
  static std::shared_ptr<const Picture> Decode(std::string_view bytes, std::string name = {});
  std::string EncodePng() const;

  const std::string& name() const { return name_; }
  int width() const { return width_; }
  int height() const { return height_; }
  Vec2 size() const { return {static_cast<float>(width_), static_cast<float>(height_)}; }
  const std::vector<unsigned char>& rgba() const { return rgba_; }
  Color pixel(int x, int y) const;          // from the top left; outside: clear
  std::uint64_t id() const { return id_; }  // no other picture ever has it

 private:
  int width_, height_;
  std::vector<unsigned char> rgba_;
  std::string name_;
  std::uint64_t id_;
};
