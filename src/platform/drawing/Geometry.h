#pragma once

#include <array>
#include <cstdint>
#include <string>
#include <string_view>

struct Vec2 {
  float x = 0, y = 0;
  friend bool operator==(const Vec2&, const Vec2&) = default;
  friend Vec2 operator+(Vec2 a, Vec2 b) { return {a.x + b.x, a.y + b.y}; }
  friend Vec2 operator-(Vec2 a, Vec2 b) { return {a.x - b.x, a.y - b.y}; }
  friend Vec2 operator*(Vec2 a, float f) { return {a.x * f, a.y * f}; }
  float length() const;
};

struct Vec3 {
  float x = 0, y = 0, z = 0;
  constexpr Vec3() = default;
  constexpr Vec3(float x_, float y_, float z_ = 0) : x(x_), y(y_), z(z_) {}
  constexpr Vec3(Vec2 v, float z_ = 0) : x(v.x), y(v.y), z(z_) {}
  Vec2 xy() const { return {x, y}; }
  friend bool operator==(const Vec3&, const Vec3&) = default;
  friend Vec3 operator+(Vec3 a, Vec3 b) { return {a.x + b.x, a.y + b.y, a.z + b.z}; }
  friend Vec3 operator-(Vec3 a, Vec3 b) { return {a.x - b.x, a.y - b.y, a.z - b.z}; }
  friend Vec3 operator*(Vec3 a, float f) { return {a.x * f, a.y * f, a.z * f}; }
  float length() const;
};

// Red, green, blue and opacity, each from 0 to 1.
struct Color {
  float r = 1, g = 1, b = 1, a = 1;
  friend bool operator==(const Color&, const Color&) = default;
  friend Color operator*(Color x, Color y) { return {x.r * y.r, x.g * y.g, x.b * y.b, x.a * y.a}; }
  Color faded(float alpha) const { return {r, g, b, a * alpha}; }
  static Color Bytes(int r, int g, int b, int a = 255);
  static bool Parse(std::string_view hex, Color& out);  // "rrggbb" or "rrggbbaa", a leading # allowed
};

// A rectangle with y growing upward.
struct Rect {
  float left = 0, bottom = 0, right = 0, top = 0;
  static Rect Around(Vec2 centre, Vec2 size) {
    return {centre.x - size.x / 2, centre.y - size.y / 2, centre.x + size.x / 2, centre.y + size.y / 2};
  }
  float width() const { return right - left; }
  float height() const { return top - bottom; }
  Vec2 centre() const { return {(left + right) / 2, (bottom + top) / 2}; }
  bool empty() const { return right <= left || top <= bottom; }
  bool contains(Vec2 p) const { return p.x >= left && p.x <= right && p.y >= bottom && p.y <= top; }
  Rect joined(const Rect& other) const;       // the smallest that holds both; an empty one counts for nothing
  Rect intersected(const Rect& other) const;  // empty when they do not meet
  friend bool operator==(const Rect&, const Rect&) = default;
};

// Where an object's own space lies in the space above it.
class Transform {
 public:
  Transform() = default;
  Transform(Vec3 position, Vec3 degrees, Vec3 scale);
  Vec3 operator()(Vec3 point) const;
  Transform operator*(const Transform& inner) const;  // first inner, then this
  Transform inverse() const;  // a flat one (scale 0) gives a flat one, never infinities
  Vec3 origin() const { return {m_[3], m_[7], m_[11]}; }
  Vec3 axis(int i) const { return {m_[i], m_[4 + i], m_[8 + i]}; }

 private:
  std::array<float, 12> m_{1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1, 0};  // three rows of four
};
