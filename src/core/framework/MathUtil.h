#pragma once

#include "platform/drawing/Geometry.h"

namespace ZFramework::Utilities::MathUtil {

// Division that rounds down, and up, also below zero.
constexpr int FloorDiv(int a, int b) {
  return a / b - (a % b != 0 && (a < 0) != (b < 0));
}
constexpr int CeilDiv(int a, int b) {
  return a / b + (a % b != 0 && (a < 0) == (b < 0));
}

// The middles of a rectangle's edges: top, bottom, left, right.
inline Vec2 CenterT(const Rect& rect) {
  return {rect.centre().x, rect.top};
}
inline Vec2 CenterB(const Rect& rect) {
  return {rect.centre().x, rect.bottom};
}
inline Vec2 CenterL(const Rect& rect) {
  return {rect.left, rect.centre().y};
}
inline Vec2 CenterR(const Rect& rect) {
  return {rect.right, rect.centre().y};
}

}  // namespace ZFramework::Utilities::MathUtil
