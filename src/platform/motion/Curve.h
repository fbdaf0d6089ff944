#pragma once

#include <string_view>
#include <vector>

#include "platform/drawing/Geometry.h"

// A line through points from the left to the right, level beyond its ends. It shapes how something changes,
// and is called like a function. Layouts write its points in pairs: curve="0 0 0.7 1.1 1 1".
class Curve {
 public:
  Curve() = default;
  Curve(std::initializer_list<Vec2> points) : points_(points) {}
  explicit Curve(std::vector<Vec2> points) : points_(std::move(points)) {}
  bool empty() const { return points_.empty(); }
  double operator()(double x) const;  // an empty one answers x itself
  friend bool operator==(const Curve&, const Curve&) = default;
  friend bool Parse(std::string_view text, Curve& out);

 private:
  std::vector<Vec2> points_;
};
