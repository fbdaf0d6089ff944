#pragma once

#include <span>
#include <string_view>

#include "platform/drawing/Pen.h"
#include "platform/look/Look.h"

// How the pictures of the look are kept: each is a function that draws it and a line in one of three tables.
namespace Look {

struct Entry {
  std::string_view name;
  void (*draw)(Pen&);
  Vec2 size;         // in units
  float border = 0;  // kept on all sides when it is stretched
};
std::span<const Entry> Surfaces();
std::span<const Entry> Controls();
std::span<const Entry> Icons();
std::span<const Entry> Places();
std::span<const Entry> Battle();

inline constexpr Color kShade = Hex(0x000000, 0.45f);
Color Lighter(Color color, float by);
Color Darker(Color color, float by);
// Something that can be held: shaded, with an edge that catches the light.
void Solid(Pen& pen, const Shape& body, Color color, float line = 1.4f);
// Signs of bright lines.
void Strokes(Pen& pen, const std::vector<std::vector<Vec2>>& paths, float width);

}  // namespace Look
