/*
 * Paints pictures from signed distances. The functions in shape build closures that tell how far a
 * point lies from an edge, negative inside, and others combine or move such closures. Cover
 * samples a shape into one share from 0 to 1 for each pixel; Draw, Shadow and Keep then walk the
 * bitmap in the same order to apply the shares, while Glow computes its own. Each call works on
 * what earlier ones left, so their order matters. Points are in units from the picture's centre,
 * with y upwards.
 */
#include "platform/Pen.h"

#include <cmath>

namespace shape {
namespace {

constexpr float kRadians = 3.14159265f / 180;
float Dot(Vec2 a, Vec2 b) {
  return a.x * b.x + a.y * b.y;
}
// Finds the point of the segment nearest to p and measures to it. The variable length is the
// squared length; it is zero when a and b coincide, and part 0 then avoids the division and
// measures to a.
float ToSegment(Vec2 p, Vec2 a, Vec2 b) {
  Vec2 along = b - a, from = p - a;
  float length = Dot(along, along);
  float part = length == 0 ? 0 : std::clamp(Dot(from, along) / length, 0.f, 1.f);
  return (from - along * part).length();
}

}  // namespace

// Taking abs folds all four quarters into one. For a 10 by 10 box with radius 2, the middle of a
// side gives x = 2 and y = -3, thus 2 + 0 - 2 = 0, right on the edge; the centre gives 0 - 3 - 2 =
// -5.
Shape Box(Rect box, float radius) {
  return [=, centre = box.centre()](Vec2 p) {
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
    // Fewer than two points leave this huge value standing, so nothing is covered.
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
    for (std::size_t i = 0, j = corners.size() - 1; i < corners.size(); j = i++) {
      Vec2 a = corners[i], b = corners[j];
      nearest = std::min(nearest, ToSegment(p, a, b));
      // Each edge crossed by a ray from p to the right flips the answer. Level edges fail the
      // first test, so the division never meets a zero.
      if ((a.y > p.y) != (b.y > p.y) && p.x < (b.x - a.x) * (p.y - a.y) / (b.y - a.y) + a.x) inside = !inside;
    }
    // Taking off the rounding moves the edge outwards, beyond the corners given.
    return (inside ? -nearest : nearest) - rounding;
  };
}

Shape Star(Vec2 centre, float outer, float inner, int points, float rounding) {
  std::vector<Vec2> corners;
  for (int i = 0; i < points * 2; ++i) {
    // The first corner points straight up; 5 points give 10 corners, 36 degrees apart.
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
    // The band lies within the old edge: with width 2, a point 1 inside gives -1, while one 3
    // inside gives 1 and is out.
    return std::max(away, -away - width);
  };
}
Shape Turned(Shape a, float degrees, Vec2 around) {
  float c = std::cos(degrees * kRadians), s = std::sin(degrees * kRadians);
  return [=](Vec2 p) {
    Vec2 from = p - around;
    // The point is turned back instead of the shape, so positive degrees turn the picture
    // counterclockwise.
    return a(around + Vec2{from.x * c + from.y * s, from.y * c - from.x * s});
  };
}
Shape Moved(Shape a, Vec2 by) {
  return [=](Vec2 p) { return a(p - by); };
}

}  // namespace shape

namespace {

// Lays a colour over a pixel whose colours are multiplied by its opacity.
std::uint32_t Blend(std::uint32_t below, Color color, float cover) {
  float opacity = std::clamp(color.a * cover, 0.f, 1.f);
  auto part = [&](int shift, float own) {
    // What lies below is multiplied already, so just the new colour is multiplied here. White at
    // opacity 0.5 over an empty pixel gives 128 in all four bytes.
    float value =
        std::clamp(own, 0.f, 1.f) * 255 * opacity + static_cast<float>(below >> shift & 255) * (1 - opacity);
    return static_cast<std::uint32_t>(value + 0.5f) << shift;
  };
  return part(24, 1) | part(16, color.r) | part(8, color.g) | part(0, color.b);
}

Color Mixed(Color a, Color b, float part) {
  auto mix = [&](float x, float y) { return x + (y - x) * part; };
  return {mix(a.r, b.r), mix(a.g, b.g), mix(a.b, b.b), mix(a.a, b.a)};
}

}  // namespace

Pen::Pen(Vec2 size, float resolution)
    : size_(size),
      resolution_(resolution),
      bitmap_(static_cast<int>(std::lround(size.x * resolution)),
              static_cast<int>(std::lround(size.y * resolution))) {}

// Goes row by row from the top, left to right. Callers step through Cover's result alongside
// without an index, so this order must stay the same as there.
template <class F>
void Pen::Each(F&& pixel) {
  for (int y = 0; y < bitmap_.height(); ++y) {
    std::uint32_t* row = bitmap_.row(y);
    for (int x = 0; x < bitmap_.width(); ++x) row[x] = pixel(row[x], At(x, y));
  }
}

Vec2 Pen::At(int x, int y) const {
  return {(static_cast<float>(x) + 0.5f) / resolution_ - size_.x / 2,
          size_.y / 2 - (static_cast<float>(y) + 0.5f) / resolution_};
}

// Since a shape tells how far away its edge is, most squares of pixels are known to lie inside or outside as
// soon as it was asked about their middle.
std::vector<float> Pen::Cover(const Shape& shape, float softness) const {
  constexpr int kSide = 8;
  // The pixel asked about is at most 4 by 4 pixels, about 5.7, away from the others in its square,
  // so 8 leaves more than 2 to spare.
  const float reach = kSide / resolution_ + softness;  // with some room for shapes that are not quite exact
  const int width = bitmap_.width(), height = bitmap_.height();
  std::vector<float> cover(bitmap_.pixels().size());
  for (int top = 0; top < height; top += kSide) {
    for (int left = 0; left < width; left += kSide) {
      const float middle = shape(At(left + kSide / 2, top + kSide / 2));
      if (middle > reach) continue;
      for (int y = top; y < std::min(top + kSide, height); ++y) {
        float* row = cover.data() + static_cast<std::ptrdiff_t>(y) * width;
        for (int x = left; x < std::min(left + kSide, width); ++x) {
          // The ramp is centred on the edge: distance 0 gives 0.5, half the softness inwards gives
          // 1, as much outwards gives 0.
          row[x] = middle < -reach ? 1 : std::clamp(0.5f - shape(At(x, y)) / softness, 0.f, 1.f);
        }
      }
    }
  }
  return cover;
}

void Pen::Draw(const Shape& shape, const Fill& fill) {
  const std::vector<float> cover = Cover(shape, 1 / resolution_);
  // The colours run over the shape's own height, which only the shape can tell.
  auto covered = [](float part) { return part > 0; };
  auto first = std::ranges::find_if(cover, covered);
  if (first == cover.end()) return;
  auto last = std::find_if(cover.rbegin(), cover.rend(), covered);
  auto height = [&](auto rows) { return At(0, static_cast<int>(rows / bitmap_.width())).y; };
  const float top = height(first - cover.begin()), bottom = height(cover.rend() - last - 1);
  auto part = cover.begin();
  Each([&](std::uint32_t pixel, Vec2 at) {
    const float own = *part++;
    if (own == 0) return pixel;
    // A shape one row high has top equal to bottom and takes the upper colour, which avoids
    // dividing by zero.
    return Blend(pixel, top > bottom ? Mixed(fill.top, fill.bottom, (top - at.y) / (top - bottom)) : fill.top,
                 own);
  });
}

void Pen::Shadow(const Shape& shape, Vec2 offset, float blur, Color color) {
  // A ramp twice as wide as the blur reaches that far to either side of the edge.
  const std::vector<float> cover = Cover(shape::Moved(shape, offset), blur * 2);
  auto next = cover.begin();
  Each([&](std::uint32_t pixel, Vec2) {
    const float part = *next++;
    return part == 0 ? pixel : Blend(pixel, color, part * part * (3 - 2 * part));
  });
}

void Pen::Glow(Vec2 centre, float radius, Color color) {
  Each([&](std::uint32_t pixel, Vec2 at) {
    float part = std::clamp(1 - (at - centre).length() / radius, 0.f, 1.f);
    return part == 0 ? pixel : Blend(pixel, color, part * part * (3 - 2 * part));
  });
}

void Pen::Keep(const Shape& shape) {
  const std::vector<float> cover = Cover(shape, 1 / resolution_);
  auto next = cover.begin();
  Each([&](std::uint32_t pixel, Vec2) {
    const float part = *next++;
    auto scaled = [&](int shift) {
      return static_cast<std::uint32_t>(static_cast<float>(pixel >> shift & 255) * part + 0.5f) << shift;
    };
    // Alpha shrinks by the same share as the colours, so they stay multiplied by the opacity.
    return scaled(24) | scaled(16) | scaled(8) | scaled(0);
  });
}
