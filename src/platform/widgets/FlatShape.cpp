/*
 * Draws a polygon by handing the canvas its bounding box, a key made of the outline and the
 * corners, and a painter that fits the shape to the bitmap's size.
 */
#include "platform/widgets/FlatShape.h"

#include "platform/drawing/Canvas.h"
#include "platform/drawing/Pen.h"

Rect FlatShape::area() const {
  if (polygon->empty()) return {};
  Rect box = Rect::Around(polygon->front(), {});
  for (auto [x, y] : *polygon)
    box = {std::min(box.left, x), std::min(box.bottom, y), std::max(box.right, x), std::max(box.top, y)};
  return box;
}

void FlatShape::Draw(Canvas& canvas) {
  const Rect box = area();
  // The scale below divides by the box's width and height.
  if (box.empty()) return;
  Canvas::Key key("shape", *outline);
  for (Vec2 corner : *polygon) key.Add(corner.x, corner.y);
  canvas.Draw(object().world(), box, key, {color, grey, additive}, [&](int width, int height) {
    const Vec2 pixels{static_cast<float>(width), static_cast<float>(height)};
    const Vec2 scale{pixels.x / box.width(), pixels.y / box.height()};
    std::vector<Vec2> corners;
    for (Vec2 corner : *polygon) {
      // Corners become pixels around the box's centre: with 20 units on 40 pixels, one 10 units to
      // the right lands at 20.
      const Vec2 around = corner - box.centre();
      corners.push_back({around.x * scale.x, around.y * scale.y});
    }
    const Shape whole = shape::Polygon(std::move(corners));
    Pen pen(pixels, 1);
    pen.Draw(outline > 0 ? shape::Hollow(whole, outline * scale.y) : whole, Color{});
    return pen.Take();
  });
}
