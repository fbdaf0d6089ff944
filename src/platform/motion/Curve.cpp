/*
 * Reads a curve from text, refusing points that do not run from left to right, and answers heights
 * between them.
 */
#include "platform/motion/Curve.h"

#include <algorithm>
#include <cmath>

#include "platform/scene/Field.h"

double Curve::operator()(double x) const {
  if (points_.empty()) return x;
  auto next = std::ranges::find_if(points_, [&](Vec2 point) { return point.x >= x; });
  if (next == points_.begin()) return next->y;
  if (next == points_.end()) return points_.back().y;
  const Vec2 before = next[-1];
  // Here before.x < x <= next->x, so the divisor is above 0 even where points share an x.
  return std::lerp(before.y, next->y, (x - before.x) / (next->x - before.x));
}

bool Parse(std::string_view text, Curve& out) {
  Curve read;
  if (!field::Parse(text, read.points_)) return false;
  if (!std::ranges::is_sorted(read.points_, {}, &Vec2::x)) return false;
  out = std::move(read);
  return true;
}
