/*
 * Draws a picture of an atlas scaled, sliced, tiled or filled in part. Draw works out the ink and
 * a key, then hands the canvas a function that makes the bitmap for a size in pixels. A straight
 * fill only narrows what the ink shows, while a round one is cut out of the bitmap and so has to
 * be part of the key.
 */
#include "platform/widgets/Sprite.h"

#include "platform/drawing/Atlas.h"
#include "platform/drawing/Canvas.h"

namespace {

// Leaves the part of a picture that a pointer has passed which started upward and turned around the centre.
void CutSector(Bitmap& bitmap, float fill, bool clockwise) {
  constexpr float kTurn = 6.28318531f;
  auto width = static_cast<float>(bitmap.width()), height = static_cast<float>(bitmap.height());
  for (int y = 0; y < bitmap.height(); ++y) {
    std::uint32_t* row = bitmap.row(y);
    float up = height / 2 - static_cast<float>(y) - 0.5f;
    for (int x = 0; x < bitmap.width(); ++x) {
      float right = static_cast<float>(x) + 0.5f - width / 2;
      // A part of a turn, counted from upward: clockwise, a pixel straight to the right gets 0.25
      // and one straight to the left -0.25, which becomes 0.75.
      float angle = std::atan2(clockwise ? right : -right, up) / kTurn;
      if (angle < 0) angle += 1;
      if (angle > fill) row[x] = 0;
    }
  }
}

bool HasOneColour(const Bitmap& bitmap) {
  // When no two neighbours differ, all pixels are equal.
  return std::ranges::adjacent_find(bitmap.pixels(), std::not_equal_to()) == bitmap.pixels().end();
}

}  // namespace

Vec2 Sprite::pixelSize() const {
  return Atlas::Find(*atlas, *sprite)->size;
}

void Sprite::Draw(Canvas& canvas) {
  auto picture = Atlas::Find(*atlas, *sprite);
  Canvas::Ink ink{color, grey, additive};
  float part = std::clamp<float>(fill, 0, 1);
  bool sector = false;
  if (type == SpriteType::Filled) {
    switch (fillFrom) {
      case FillFrom::Left:
        ink.shown.right = part;
        break;
      case FillFrom::Right:
        ink.shown.left = 1 - part;
        break;
      case FillFrom::Bottom:
        ink.shown.top = part;
        break;
      case FillFrom::Top:
        ink.shown.bottom = 1 - part;
        break;
      default:
        sector = part < 1;
    }
    if (part == 0) return;
  }
  Vec2 units{std::abs(size().x), std::abs(size().y)};
  // A filled picture that has borders is sliced, too; without borders it is just scaled.
  bool sliced = type != SpriteType::Simple && type != SpriteType::Tiled && picture->borders != Rect{};
  Canvas::Key key("sprite", picture->id, static_cast<int>(*type), *mirrored);
  // How much of the bitmap a border or a tile takes depends on the size in units, so that belongs
  // to the key, in tenths.
  if (sliced || type == SpriteType::Tiled) key.Add(std::round(units.x * 10), std::round(units.y * 10));
  // In thousandths, so that a fill of 0.2504 shares the key of 0.25.
  if (sector) key.Add(std::round(part * 1000), static_cast<int>(*fillFrom));

  canvas.Draw(object().world(), area(), key, ink, [&](int width, int height) {
    const Bitmap& source = picture->bitmap;
    // Masks and grounds fill the screen, and one pixel says all about them.
    if (!sector && HasOneColour(source)) return Scaled(source, {0, 0, 1, 1}, 1, 1);
    Vec2 scale{static_cast<float>(width) / units.x, static_cast<float>(height) / units.y};  // pixels a unit
    Bitmap made;
    if (sliced) {
      float resolution = picture->resolution;
      // Borders come in units, the source in pixels: 10 units at resolution 2 are 20 source
      // pixels. Drawn at 3 pixels a unit, they are scaled by 3 / 2 to 30.
      Rect borders{picture->borders.left * resolution, picture->borders.bottom * resolution,
                   picture->borders.right * resolution, picture->borders.top * resolution};
      made = Sliced(source, borders, std::min(scale.x, scale.y) / resolution, width, height);
    } else if (type == SpriteType::Tiled) {
      made = Tiled(source, static_cast<int>(std::lround(picture->size.x * scale.x)),
                   static_cast<int>(std::lround(picture->size.y * scale.y)), width, height);
    } else {
      made = Scaled(source, {0, 0, static_cast<float>(source.width()), static_cast<float>(source.height())},
                    width, height);
    }
    if (mirrored) made.Mirror();
    // Cut after the mirroring, which would otherwise reverse the direction of the sector.
    if (sector) CutSector(made, part, fillFrom == FillFrom::Clockwise);
    return made;
  });
}
