#pragma once

#include <functional>
#include <initializer_list>
#include <vector>

#include "platform/drawing/Bitmap.h"
#include "platform/drawing/Geometry.h"

// Shapes are functions: how far a point lies from the edge, below 0 inside. They are in units, with y growing
// upward.
using Shape = std::function<float(Vec2)>;

namespace shape {
Shape Box(Rect box, float radius = 0);
Shape Circle(Vec2 centre, float radius);
Shape Line(Vec2 from, Vec2 to, float width);  // with round ends
Shape Path(std::vector<Vec2> points, float width);
Shape Polygon(std::vector<Vec2> corners, float rounding = 0);
Shape Star(Vec2 centre, float outer, float inner, int points, float rounding = 0);
Shape Both(Shape a, Shape b);    // what lies in one of them, or in both
Shape Common(Shape a, Shape b);  // what lies in both
Shape Without(Shape a, Shape b);
Shape Grown(Shape a, float by);
Shape Hollow(Shape a, float width);                      // its edge, `width` wide, inside it
Shape Turned(Shape a, float degrees, Vec2 around = {});  // counter-clockwise
Shape Moved(Shape a, Vec2 by);
}  // namespace shape

// How much of each pixel a shape covers, for pens of one size. Working that out is what takes time, so a
// shape that many pictures have in common is cut once.
struct Stencil {
  std::vector<std::uint8_t> cover;  // 0 to 255
  int first = 0, last = -1;         // the rows that have any
};

// Draws shapes with smooth edges into a bitmap whose centre is the origin.
class Pen {
 public:
  explicit Pen(Vec2 size, float resolution = 2);

  // One colour, or two that run into each other from the shape's top to its bottom.
  struct Fill {
    Color top, bottom;
    Fill(Color one) : top(one), bottom(one) {}
    Fill(Color top_, Color bottom_) : top(top_), bottom(bottom_) {}
  };
  void Draw(const Stencil& stencil, const Fill& fill);
  void Draw(const Shape& shape, const Fill& fill) { Draw(Cut(shape), fill); }
  void Edge(const Shape& shape, float width, const Fill& fill) { Draw(shape::Hollow(shape, width), fill); }
  void Shadow(const Shape& shape, Vec2 offset, float blur, Color color) {
    Draw(CutShadow(shape, offset, blur), color);
  }
  void Glow(Vec2 centre, float radius, Color color) { Draw(CutGlow(centre, radius), color); }
  void Keep(const Shape& shape);  // only what lies inside it

  Stencil Cut(const Shape& shape) const { return Cut(shape, 1 / resolution_, false); }
  Stencil CutShadow(const Shape& shape, Vec2 offset, float blur) const {
    return Cut(shape::Moved(shape, offset), blur * 2, true);
  }
  Stencil CutGlow(Vec2 centre, float radius) const;  // strongest in the middle

  Rect bounds() const { return Rect::Around({}, size_); }
  Bitmap Take() { return std::move(bitmap_); }

 private:
  Vec2 At(int x, int y) const;  // the middle of a pixel
  Stencil Cut(const Shape& shape, float softness, bool smooth) const;
  Vec2 size_;
  float resolution_;
  Bitmap bitmap_;
};
