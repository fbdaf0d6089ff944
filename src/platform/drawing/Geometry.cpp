/*
 * Does the arithmetic of lengths, colours, rectangles and transforms. A Transform holds the upper
 * three rows of a 4 by 4 matrix, row after row, with the translation at 3, 7 and 11. Its fourth
 * row is taken to be 0 0 0 1 by the product, the inverse and the mapping of points alike, so they
 * must change together if the layout does.
 */
#include "platform/drawing/Geometry.h"

#include <algorithm>
#include <charconv>
#include <cmath>

float Vec2::length() const {
  return std::sqrt(x * x + y * y);
}
float Vec3::length() const {
  return std::sqrt(x * x + y * y + z * z);
}

Color Color::Bytes(int r, int g, int b, int a) {
  return {static_cast<float>(r) / 255.f, static_cast<float>(g) / 255.f, static_cast<float>(b) / 255.f,
          static_cast<float>(a) / 255.f};
}

// Leaves out as it was when it returns false.
bool Color::Parse(std::string_view hex, Color& out) {
  if (hex.starts_with('#')) hex.remove_prefix(1);
  if (hex.size() != 6 && hex.size() != 8) return false;
  unsigned value = 0;
  auto [end, error] = std::from_chars(hex.data(), hex.data() + hex.size(), value, 16);
  // from_chars stops at the first character that is no hex digit, so "12345g" is refused for its
  // end rather than for an error.
  if (error != std::errc() || end != hex.data() + hex.size()) return false;
  // Six digits get full opacity: ff8000 becomes ff8000ff, and both forms are then taken apart
  // alike.
  if (hex.size() == 6) value = value << 8 | 0xff;
  auto byte = [&](int shift) { return static_cast<int>(value >> shift & 0xff); };
  out = Bytes(byte(24), byte(16), byte(8), byte(0));
  return true;
}

Rect Rect::joined(const Rect& other) const {
  // Without these two tests an empty rectangle at 0, 0 would stretch the result to the origin.
  if (empty()) return other;
  if (other.empty()) return *this;
  return {std::min(left, other.left), std::min(bottom, other.bottom), std::max(right, other.right),
          std::max(top, other.top)};
}

Rect Rect::intersected(const Rect& other) const {
  Rect common{std::max(left, other.left), std::max(bottom, other.bottom), std::min(right, other.right),
              std::min(top, other.top)};
  // Sides that have crossed over are replaced by zeros, so that all empty results compare equal.
  return common.empty() ? Rect{} : common;
}

Transform::Transform(Vec3 position, Vec3 degrees, Vec3 scale) {
  constexpr float kRadians = 3.14159265358979f / 180;
  float cx = 1, sx = 0, cy = 1, sy = 0, cz = 1, sz = 0;
  // An angle of 0 keeps the exact 1 and 0 from above and spares two calls.
  if (degrees.x != 0) cx = std::cos(degrees.x * kRadians), sx = std::sin(degrees.x * kRadians);
  if (degrees.y != 0) cy = std::cos(degrees.y * kRadians), sy = std::sin(degrees.y * kRadians);
  if (degrees.z != 0) cz = std::cos(degrees.z * kRadians), sz = std::sin(degrees.z * kRadians);
  // About z first, then x, then y.
  m_ = {(cy * cz + sy * sx * sz) * scale.x,
        (-cy * sz + sy * sx * cz) * scale.y,
        sy * cx * scale.z,
        position.x,
        cx * sz * scale.x,
        cx * cz * scale.y,
        -sx * scale.z,
        position.y,
        (-sy * cz + cy * sx * sz) * scale.x,
        (sy * sz + cy * sx * cz) * scale.y,
        cy * cx * scale.z,
        position.z};
}

Vec3 Transform::operator()(Vec3 p) const {
  return {m_[0] * p.x + m_[1] * p.y + m_[2] * p.z + m_[3], m_[4] * p.x + m_[5] * p.y + m_[6] * p.z + m_[7],
          m_[8] * p.x + m_[9] * p.y + m_[10] * p.z + m_[11]};
}

Transform Transform::operator*(const Transform& inner) const {
  Transform out;
  for (int row = 0; row < 3; ++row) {
    const float* a = &m_[static_cast<std::size_t>(row) * 4];
    const auto& b = inner.m_;
    float* to = &out.m_[static_cast<std::size_t>(row) * 4];
    for (std::size_t column = 0; column < 4; ++column) {
      to[column] = a[0] * b[column] + a[1] * b[4 + column] + a[2] * b[8 + column];
    }
    // The inner translation has been turned and scaled in the loop; this one's own is added to it
    // unchanged.
    to[3] += a[3];
  }
  return out;
}

Transform Transform::inverse() const {
  const auto& m = m_;
  // Cofactors of the first row, which serve for the determinant and again as the first column of
  // the inverse.
  float c0 = m[5] * m[10] - m[6] * m[9], c1 = m[6] * m[8] - m[4] * m[10], c2 = m[4] * m[9] - m[5] * m[8];
  float determinant = m[0] * c0 + m[1] * c1 + m[2] * c2;
  // A factor of 0 makes all nine entries 0, so a flat transform sends each point to the origin.
  float f = std::abs(determinant) < 1e-30f ? 0 : 1 / determinant;
  Transform out;
  out.m_ = {c0 * f, (m[2] * m[9] - m[1] * m[10]) * f, (m[1] * m[6] - m[2] * m[5]) * f, 0,
            c1 * f, (m[0] * m[10] - m[2] * m[8]) * f, (m[2] * m[4] - m[0] * m[6]) * f, 0,
            c2 * f, (m[1] * m[8] - m[0] * m[9]) * f,  (m[0] * m[5] - m[1] * m[4]) * f, 0};
  // out has no translation yet, so this is where the old position lands. With scale 2 and position
  // 10 it is 5, and taking it away maps 14 to 7 - 5 = 2, the point that came from there.
  Vec3 back = out(origin());
  out.m_[3] = -back.x;
  out.m_[7] = -back.y;
  out.m_[11] = -back.z;
  return out;
}
