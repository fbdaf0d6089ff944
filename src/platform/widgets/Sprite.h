#pragma once

#include "platform/widgets/Widget.h"

enum class SpriteType { Simple, Sliced, Filled, Tiled };
constexpr std::string_view NamesOf(SpriteType) {
  return "simple sliced filled tiled";
}
enum class FillFrom { Left, Right, Bottom, Top, Clockwise, CounterClockwise };
constexpr std::string_view NamesOf(FillFrom) {
  return "left right bottom top clockwise counterClockwise";
}

// A picture of an atlas. Sliced keeps the picture's corners as they are, which suits panels and buttons.
class Sprite : public Widget {
 public:
  SETTING(std::string, atlas, {});   // empty: the client's own look
  SETTING(std::string, sprite, {});  // the picture's name in the atlas
  SETTING(SpriteType, type, SpriteType::Sliced);
  SETTING(float, fill, 1);  // the part shown of a filled one, 0 to 1
  SETTING(FillFrom, fillFrom, FillFrom::Left);
  SETTING(bool, mirrored, false);

  Vec2 pixelSize() const;  // of the picture itself
  void MakePixelPerfect() { SetSize(pixelSize()); }
  void Draw(Canvas& canvas) override;
  CALLS(Sprite)
};
