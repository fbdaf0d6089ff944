/*
 * Draws a group of moving sparks without storing any state for each. Frame() keeps the age of the
 * whole group, and Draw() works out every spark's place, size and opacity from that age and from
 * Chance(), which returns the same value for the same arguments.
 */
#include "battle/stage/effects/Sparks.h"

#include <numbers>

#include "platform/drawing/Atlas.h"
#include "platform/drawing/Canvas.h"
#include "platform/scene/Stage.h"
#include "platform/system/Time.h"

namespace {

constexpr float kDegree = std::numbers::pi_v<float> / 180;

// The canvas keeps pixels for each size and angle that it has drawn, so sparks come in few of them.
float UsualSize(float size) {
  constexpr float kSteps = 8;  // from one size to its double
  // Sizes 49 and 50 both become about 49.35. The minimum of 1 keeps the logarithm from going below
  // zero.
  return std::exp2(std::round(std::log2(std::max(size, 1.f)) * kSteps) / kSteps);
}
float UsualAngle(float degrees) {
  return std::round(degrees / 15) * 15;
}

}  // namespace

void Sparks::Created() {
  static unsigned made = 0;
  // A different seed for each object, so that two groups with equal settings do not look alike.
  seed_ = ++made;
  SetSize({1, 1});
}

void Sparks::Frame() {
  if (born_ < 0) born_ = Time::Now();
  // This tests the age from the previous frame, so there is one more redraw after the last spark
  // ends, which clears it from the screen.
  if (loop || age_ <= delay + during + life) Stage::Changed();
  age_ = Time::Now() - born_;
}

float Sparks::Chance(int spark, int round, int what) const {
  unsigned mixed = seed_;
  for (int part : {spark, round, what}) {
    mixed = (mixed ^ static_cast<unsigned>(part)) * 2246822519u + 374761393u;
    mixed ^= mixed >> 15;
  }
  return static_cast<float>(mixed % 1024) / 1023;
}

void Sparks::Draw(Canvas& canvas) {
  const auto picture = Atlas::Find({}, *sprite);
  const std::string key = fmt::format("sparks {}", picture->id);
  const Canvas::Paint paint = [&](int width, int height) {
    const Bitmap& source = picture->bitmap;
    const Patch all{0, 0, static_cast<float>(source.width()), static_cast<float>(source.height())};
    return Scaled(source, all, width, height);
  };
  for (int i = 0; i < count; ++i) {
    // Counts lifetimes since birth. With count 4 and during 0.8, spark 2 is born at 0.4; with life
    // 0.5 it is halfway, at 0.5, when the age is 0.65. When looping, the whole part becomes the
    // round and brings new chances.
    const double lives = (age_ - delay - during * i / count) / life;
    if (lives < 0 || (lives >= 1 && !loop)) continue;
    const int round = static_cast<int>(lives);
    const float part = static_cast<float>(lives - round), eased = part * (2 - part);
    const auto chance = [&](int what) { return Chance(i, round, what); };

    // Each has its own slice of the fan, so that few of them still go everywhere.
    const float slice = (static_cast<float>(i) + chance(0)) / static_cast<float>(count);
    float heading = direction + fan * (slice - 0.5f);
    const float far = std::lerp(way->x, way->y, chance(1)) * (inward ? 1 - part * part : eased);
    Vec2 at{box->x * (chance(2) - 0.5f), box->y * (chance(3) - 0.5f) - fall * part * part};
    at = at + Vec2{std::cos(heading * kDegree), std::sin(heading * kDegree)} * far;
    // The factor falls from 1 at birth to 0 at the end; halfway it is still 0.65.
    at = at + origin * (1 - part * (0.4f + 0.6f * part));
    // Changed only after the path has used the old heading; from here on it affects just the drawn
    // angle.
    if (origin != Vec2{}) heading = std::atan2(-origin.y, -origin.x) / kDegree;

    const float size =
        UsualSize(std::lerp(grain->x, grain->y, chance(4)) * std::lerp(grow->x, grow->y, eased));
    // Full opacity is reached at part 0.075 and kept until hold, then it falls to 0. With hold at
    // 1 the division by zero is not reached, since part stays below 1.
    const float opacity = std::min({1.f, 0.4f + part * 8, part <= hold ? 1 : (1 - part) / (1 - hold)});
    const Transform place(at, {0, 0, aligned ? UsualAngle(heading) : 0}, {size, size, 1});
    canvas.Draw(object().world() * place, Rect::Around({}, {1, picture->size.y / picture->size.x}), key,
                {.color = color->faded(opacity), .grey = grey, .additive = additive}, paint);
  }
}
