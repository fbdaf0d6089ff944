/*
 * Cuts shapes into stencils and lays colour through them onto a bitmap. A shape is a distance
 * function, and the combining ones wrap others by changing the point they ask about or the
 * distance they get back. Cut asks the shape about squares and pixels and stores the cover of each
 * pixel, Draw blends a fill through that cover line by line, and Keep uses it to fade what is
 * already there. A stencil has no width of its own, so it fits only a pen whose bitmap has the
 * same size.
 */
#include "platform/drawing/Pen.h"

#include <bit>
#include <cmath>

namespace shape {
namespace {

constexpr float kRadians = 3.14159265f / 180;
float Dot(Vec2 a, Vec2 b) {
  return a.x * b.x + a.y * b.y;
}
float ToSegment(Vec2 p, Vec2 a, Vec2 b) {
  Vec2 along = b - a, from = p - a;
  float length = Dot(along, along);
  // Two equal ends would divide by 0; the distance is then the one to that point.
  float part = length == 0 ? 0 : std::clamp(Dot(from, along) / length, 0.f, 1.f);
  return (from - along * part).length();
}

}  // namespace

Shape Box(Rect box, float radius) {
  return [=, centre = box.centre()](Vec2 p) {
    // Measured from a box that is smaller by the radius on each side. For a 10 by 10 box with
    // radius 2, the point 5 to the right of the centre gives x = 2 and y = -3, so 2 + 0 - 2 = 0:
    // on the edge. The centre gives -3 - 2 = -5.
    float x = std::abs(p.x - centre.x) - box.width() / 2 + radius,
          y = std::abs(p.y - centre.y) - box.height() / 2 + radius;
    return Vec2{std::max(x, 0.f), std::max(y, 0.f)}.length() + std::min(std::max(x, y), 0.f) - radius;
  };
}

Shape Circle(Vec2 centre, float radius) {
  return [=](Vec2 p) { return (p - centre).length() - radius; };
}

Shape Line(Vec2 from, Vec2 to, float width) {
  return [=](Vec2 p) { return ToSegment(p, from, to) - width / 2; };
}

Shape Path(std::vector<Vec2> points, float width) {
  return [points = std::move(points), width](Vec2 p) {
    // With fewer than two points this stays, and the path covers nothing.
    float nearest = 1e9f;
    for (std::size_t i = 1; i < points.size(); ++i)
      nearest = std::min(nearest, ToSegment(p, points[i - 1], points[i]));
    return nearest - width / 2;
  };
}

Shape Polygon(std::vector<Vec2> corners, float rounding) {
  return [corners = std::move(corners), rounding](Vec2 p) {
    float nearest = 1e9f;
    bool inside = false;
    // j starts at the last corner, so the edge that closes the polygon is counted too. Without
    // corners the loop does not run.
    for (std::size_t i = 0, j = corners.size() - 1; i < corners.size(); j = i++) {
      Vec2 a = corners[i], b = corners[j];
      nearest = std::min(nearest, ToSegment(p, a, b));
      // Counts the edges to the right of the point; an odd number means inside. A level edge fails
      // the first test, so the division by b.y - a.y never meets 0.
      if ((a.y > p.y) != (b.y > p.y) && p.x < (b.x - a.x) * (p.y - a.y) / (b.y - a.y) + a.x) inside = !inside;
    }
    return (inside ? -nearest : nearest) - rounding;
  };
}

Shape Star(Vec2 centre, float outer, float inner, int points, float rounding) {
  std::vector<Vec2> corners;
  for (int i = 0; i < points * 2; ++i) {
    // Tips and notches take turns, so five points make ten corners 36 degrees apart. With sine for
    // x and cosine for y the first tip points straight up.
    float angle = static_cast<float>(i) * 180 / static_cast<float>(points) * kRadians;
    float radius = i % 2 ? inner : outer;
    corners.push_back(centre + Vec2{std::sin(angle) * radius, std::cos(angle) * radius});
  }
  return Polygon(std::move(corners), rounding);
}

Shape Both(Shape a, Shape b) {
  return [=](Vec2 p) { return std::min(a(p), b(p)); };
}
Shape Common(Shape a, Shape b) {
  return [=](Vec2 p) { return std::max(a(p), b(p)); };
}
Shape Without(Shape a, Shape b) {
  return [=](Vec2 p) { return std::max(a(p), -b(p)); };
}
Shape Grown(Shape a, float by) {
  return [=](Vec2 p) { return a(p) - by; };
}
Shape Hollow(Shape a, float width) {
  return [=](Vec2 p) {
    float away = a(p);
    // Inside while the distance is between -width and 0. With width 2, a distance of -1 stays -1,
    // but -3 becomes 1 and is outside.
    return std::max(away, -away - width);
  };
}
Shape Turned(Shape a, float degrees, Vec2 around) {
  float c = std::cos(degrees * kRadians), s = std::sin(degrees * kRadians);
  return [=](Vec2 p) {
    Vec2 from = p - around;
    // The point is turned clockwise, which makes the shape appear turned the other way.
    return a(around + Vec2{from.x * c + from.y * s, from.y * c - from.x * s});
  };
}
Shape Moved(Shape a, Vec2 by) {
  return [=](Vec2 p) { return a(p - by); };
}

}  // namespace shape

namespace {

Color Mixed(Color a, Color b, float part) {
  auto mix = [&](float x, float y) { return x + (y - x) * part; };
  return {mix(a.r, b.r), mix(a.g, b.g), mix(a.b, b.b), mix(a.a, b.a)};
}

// An edge that is soft for long, as that of a shadow, should begin and end gently.
float Gently(float part) {
  return part * part * (3 - 2 * part);
}

std::uint8_t Byte(float part) {
  // Needs a part from 0 to 1, as a float that does not fit the byte has no defined result. The 0.5
  // rounds to the nearest.
  return static_cast<std::uint8_t>(part * 255 + 0.5f);
}

// `Over` for a line, four pixels at a time: blue and red in one vector, green and opacity in another.
void CoverLine(std::uint32_t* row, const std::uint8_t* cover, int count, std::uint32_t rgb,
               std::uint32_t opacity) {
  using Pixels = std::uint32_t __attribute__((vector_size(16)));
  using Lanes = std::uint16_t __attribute__((vector_size(16)));
  using Covers = std::uint8_t __attribute__((vector_size(4)));
  // Divides by 255 with rounding and without a division. The largest product, 255 * 255 + 128 =
  // 65153, still fits 16 bits, and so does the sum below: 65153 + 254, shifted, gives 255.
  const auto times = [](Lanes channels, Lanes factors) {
    const Lanes product = channels * factors + 128;
    return (product + (product >> 8)) >> 8;
  };
  // The ink's opacity is 255, so the opacity channel can be blended by the same formula as the
  // colours.
  const auto ink = Lanes(Pixels{} + (rgb | 0xff000000));
  int x = 0;
  for (; x + 4 <= count; x += 4) {
    std::uint32_t four;
    std::memcpy(&four, cover + x, sizeof four);
    if (four == 0) continue;
    const auto each = __builtin_convertvector(std::bit_cast<Covers>(four), Pixels);
    // Each cover stands in both halves of its pixel, since each vector holds two channels of a
    // pixel.
    const Lanes part = times(Lanes(each | each << 16), Lanes{} + static_cast<std::uint16_t>(opacity));
    Lanes pixels;
    std::memcpy(&pixels, row + x, sizeof pixels);
    pixels = (times(pixels & 255, 255 - part) + times(ink & 255, part)) |
             (times(pixels >> 8, 255 - part) + times(ink >> 8, part)) << 8;
    std::memcpy(row + x, &pixels, sizeof pixels);
  }
  // The last one to three pixels, which do not fill a vector.
  for (; x < count; ++x) row[x] = Over(row[x], rgb, (cover[x] * opacity + 127) / 255);
}

}  // namespace

Pen::Pen(Vec2 size, float resolution)
    : size_(size),
      resolution_(resolution),
      bitmap_(static_cast<int>(std::lround(size.x * resolution)),
              static_cast<int>(std::lround(size.y * resolution))) {}

// Rows count downward while y grows upward. For size 10 and resolution 2, pixel 0, 0 has its
// middle at -4.75, 4.75.
Vec2 Pen::At(int x, int y) const {
  return {(static_cast<float>(x) + 0.5f) / resolution_ - size_.x / 2,
          size_.y / 2 - (static_cast<float>(y) + 0.5f) / resolution_};
}

// Since a shape tells how far away its edge is, most squares of pixels are known to lie inside or outside as
// soon as it was asked about their middle.
Stencil Pen::Cut(const Shape& shape, float softness, bool smooth) const {
  constexpr int kSide = 16;
  const int width = bitmap_.width(), height = bitmap_.height();
  // first beyond the end and last at -1 make an empty range, so a shape that covers nothing draws
  // nothing.
  Stencil stencil{std::vector<std::uint8_t>(bitmap_.pixels().size()), height, -1};
  const auto cut = [&](const auto& self, int left, int top, int side) -> void {
    if (left >= width || top >= height) return;
    const int half = side / 2;
    const float middle = shape(At(left + half, top + half));
    // With some room for shapes that are not quite exact.
    const float reach = static_cast<float>(side) / resolution_ + softness / 2;
    if (middle > reach) return;
    const bool inside = middle < -reach;
    // Squares at the edge are split from 16 to 8 to 4 pixels; at 4 each pixel is asked about.
    if (!inside && side > 4) {
      for (int quarter = 0; quarter < 4; ++quarter)
        self(self, left + quarter % 2 * half, top + quarter / 2 * half, half);
      return;
    }
    const int right = std::min(left + side, width);
    for (int y = top; y < std::min(top + side, height); ++y) {
      std::uint8_t* row = stencil.cover.data() + static_cast<std::ptrdiff_t>(y) * width;
      bool any = inside;
      if (inside) std::fill(row + left, row + right, 255);
      for (int x = left; x < right && !inside; ++x) {
        // The edge itself gets one half. With softness 0.5, a pixel 0.125 inside gets 0.5 + 0.25 =
        // 0.75, which Byte makes 191.
        const float part = std::clamp(0.5f - shape(At(x, y)) / softness, 0.f, 1.f);
        row[x] = Byte(smooth ? Gently(part) : part);
        any = any || row[x] > 0;
      }
      if (any) {
        stencil.first = std::min(stencil.first, y);
        stencil.last = std::max(stencil.last, y);
      }
    }
  };
  for (int top = 0; top < height; top += kSide) {
    for (int left = 0; left < width; left += kSide) cut(cut, left, top, kSide);
  }
  return stencil;
}

Stencil Pen::CutGlow(Vec2 centre, float radius) const {
  // All rows count as covered here, so a fill of two colours runs over the whole bitmap instead of
  // the glow's own height.
  Stencil stencil{{}, 0, bitmap_.height() - 1};
  stencil.cover.reserve(bitmap_.pixels().size());
  for (int y = 0; y < bitmap_.height(); ++y) {
    for (int x = 0; x < bitmap_.width(); ++x) {
      stencil.cover.push_back(Byte(Gently(std::clamp(1 - (At(x, y) - centre).length() / radius, 0.f, 1.f))));
    }
  }
  return stencil;
}

void Pen::Draw(const Stencil& stencil, const Fill& fill) {
  const int width = bitmap_.width();
  for (int y = stencil.first; y <= stencil.last; ++y) {
    // The colours run over the shape's own height.
    const float part =
        static_cast<float>(y - stencil.first) / static_cast<float>(std::max(stencil.last - stencil.first, 1));
    const Color color = Mixed(fill.top, fill.bottom, part);
    const std::uint32_t rgb = Packed(color), opacity = Byte(std::clamp(color.a, 0.f, 1.f));
    const std::uint8_t* cover = stencil.cover.data() + static_cast<std::ptrdiff_t>(y) * width;
    CoverLine(bitmap_.row(y), cover, width, rgb, opacity);
  }
}

void Pen::Keep(const Shape& shape) {
  const Stencil stencil = Cut(shape);
  auto cover = stencil.cover.begin();
  for (std::uint32_t& pixel : bitmap_.pixels()) {
    const std::uint32_t part = *cover++;
    // All four channels shrink alike, because CoverLine leaves colours already multiplied by their
    // opacity. Fading the opacity alone would make them too bright.
    auto scaled = [&](int shift) { return ((pixel >> shift & 255) * part + 127) / 255 << shift; };
    pixel = scaled(24) | scaled(16) | scaled(8) | scaled(0);
  }
}
