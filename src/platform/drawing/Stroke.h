#pragma once

#include <algorithm>
#include <cstdint>
#include <memory>
#include <span>
#include <vector>

#include "platform/drawing/Geometry.h"

struct SDL_Renderer;
struct SDL_Texture;

// Whole pixels of the screen, from its top left corner; `right` and `bottom` lie just outside.
struct PixelBox {
  int left = 0, top = 0, right = 0, bottom = 0;
  int width() const { return right - left; }
  int height() const { return bottom - top; }
  bool empty() const { return right <= left || bottom <= top; }
  PixelBox intersected(const PixelBox& other) const {
    return {std::max(left, other.left), std::max(top, other.top), std::min(right, other.right),
            std::min(bottom, other.bottom)};
  }
  friend bool operator==(const PixelBox&, const PixelBox&) = default;
};

// Pixels that were painted once and never change.
struct Image {
  std::uint64_t id = 0;  // no other ever has it
  int width = 0, height = 0;
  bool opaque = false;
  // As in a Bitmap, with a line and four pixels to spare at the end, since several are read at a time.
  std::vector<std::uint32_t> pixels;
  // Of each line: outside `seen` it is clear, within `solid` it is opaque.
  struct Line {
    int seenFrom, solidFrom, solidTo, seenTo;
  };
  std::vector<Line> lines;
  std::shared_ptr<SDL_Texture> texture;  // takes the place of the pixels when a graphics card draws
};

// One copy onto the screen. A frame is a list of them, from the back to the front.
struct Stroke {
  Image* image = nullptr;    // none: white all over
  PixelBox seen;             // nothing beyond is touched
  Vec2 corner, right, down;  // where the image's top left corner lies, and where its sides go from there
  std::uint32_t ink = 0;     // opacity, red, green and blue, by which each pixel is multiplied
  bool additive = false;
};

// Draws a frame by a graphics card, which draws all of it.
void Render(SDL_Renderer* renderer, std::span<const Stroke> strokes);

// Mixes one more number into a hash.
inline std::uint64_t Mixed(std::uint64_t hash, std::uint64_t value) {
  hash = (hash ^ value) * 0x9e3779b97f4a7c15;
  hash = (hash ^ hash >> 32) * 0xd6e8feb86659fd93;
  return hash ^ hash >> 32;
}
